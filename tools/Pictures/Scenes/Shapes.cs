using System.Numerics;

namespace Zorvik.Pictures;

enum Material : byte { Steel, Deck, Dark, Glass, Light, Skin, Ground }

/// <summary>A corner: where it is in the model, and which way the surface faces there.</summary>
readonly record struct Corner(Vector3 Place, Vector3 Normal);

/// <summary>
/// A body of triangles in metres. X runs aft from the stem or nose, Y up from the water or the propeller's axis, Z to starboard.
/// </summary>
sealed class Body
{
    public readonly List<(Corner A, Corner B, Corner C, Material Material)> Faces = [];

    /// <summary>National markings: place, radius, and whether one sees them from above and below or from the side.</summary>
    public readonly List<(Vector3 Place, float Radius, bool OnWing)> Marks = [];

    /// <summary>Turning propellers: centre and radius.</summary>
    public readonly List<(Vector3 Centre, float Radius)> Propellers = [];

    public string Nation = "";
    public float Length;

    /// <summary>How high an island's beach reaches.</summary>
    public float Beach;

    /// <summary>How much farther off something must lie to get a dark line along what stands before it.</summary>
    public float Gap = 2.2f;

    /// <summary>A flight deck's half width, and whether a red disc is painted on it.</summary>
    public float FlightDeck;
    public bool HasDisc;

    public void Triangle(Material material, Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-12f) return;
        normal = Vector3.Normalize(normal);
        Faces.Add((new(a, normal), new(b, normal), new(c, normal), material));
    }

    public void Quad(Material material, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Triangle(material, a, b, c);
        Triangle(material, a, c, d);
    }

    /// <summary>A smooth surface through a grid of points.</summary>
    public void Surface(Material material, Vector3[][] rows)
    {
        int high = rows.Length, wide = rows[0].Length;
        Vector3 Normal(int i, int j)
        {
            var along = rows[Math.Min(i + 1, high - 1)][j] - rows[Math.Max(i - 1, 0)][j];
            bool isRing = Vector3.DistanceSquared(rows[i][0], rows[i][wide - 1]) < 1e-6f;
            int next = isRing && j == wide - 1 ? 1 : Math.Min(j + 1, wide - 1), before = isRing && j == 0 ? wide - 2 : Math.Max(j - 1, 0);
            var normal = Vector3.Cross(along, rows[i][next] - rows[i][before]);
            return normal.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(normal);
        }

        for (int i = 1; i < high; i++)
            for (int j = 1; j < wide; j++)
            {
                Corner a = new(rows[i - 1][j - 1], Normal(i - 1, j - 1)), b = new(rows[i - 1][j], Normal(i - 1, j));
                Corner c = new(rows[i][j], Normal(i, j)), d = new(rows[i][j - 1], Normal(i, j - 1));
                Faces.Add((a, b, c, material));
                Faces.Add((a, c, d, material));
            }
    }

    /// <summary>Rings along X, each with its centre's height and distance, its half height and half width.</summary>
    public void Tube(Material material, IEnumerable<(float X, float Y, float Z, float Up, float Out)> rings, int sides = 16) =>
        Surface(material, [.. rings.Select(r => Enumerable.Range(0, sides + 1).Select(i => i % sides * MathF.Tau / sides)
            .Select(a => new Vector3(r.X, r.Y + r.Up * MathF.Sin(a), r.Z + r.Out * MathF.Cos(a))).ToArray())]);

    /// <summary>A block; its front and back may lean.</summary>
    public void Box(Material material, float x0, float x1, float y0, float y1, float z, float half, float front = 0, float back = 0)
    {
        Vector3 P(float x, float y, float side) => new(x, y, z + side * half);
        Vector3 a = P(x0, y0, 1), b = P(x1, y0, 1), c = P(x1 - back, y1, 1), d = P(x0 + front, y1, 1);
        Vector3 e = P(x0, y0, -1), f = P(x1, y0, -1), g = P(x1 - back, y1, -1), h = P(x0 + front, y1, -1);
        Quad(material, a, b, c, d);
        Quad(material, e, f, g, h);
        Quad(material, a, d, h, e);
        Quad(material, b, c, g, f);
        Quad(material, d, c, g, h);
    }

    public void Bar(Material material, Vector3 from, Vector3 to, float thickness)
    {
        var along = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY)) * thickness / 2;
        var up = Vector3.Cross(along, side);
        Vector3[] around = [side, up, -side, -up, side];
        for (int i = 0; i < 4; i++) Quad(material, from + around[i], from + around[i + 1], to + around[i + 1], to + around[i]);
    }

    /// <summary>Sets another body on this one, its X turned by an angle.</summary>
    public void Add(Body other, Vector3 at, float degrees, Matrix4x4? lean = null)
    {
        var turn = (lean ?? Matrix4x4.Identity) * Matrix4x4.CreateRotationY(degrees * MathF.PI / 180);
        Corner Moved(Corner c) => new(Vector3.Transform(c.Place, turn) + at, Vector3.TransformNormal(c.Normal, turn));
        foreach (var (a, b, c, material) in other.Faces) Faces.Add((Moved(a), Moved(b), Moved(c),
            material == Material.Skin ? Material.Light : material));
    }
}
