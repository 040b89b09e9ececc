using System.Numerics;

namespace Zorvik.Engine;

/// <summary>From where a picture that shows a fraction is filled.</summary>
public enum Filling
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Around the middle, from the top.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>
/// Draws the interface. Rectangles and points are in pixels of the window, from its bottom left; a colour is red, green,
/// blue and alpha from 0 to 1, not premultiplied. Later things lie on top. Missing pictures and texts draw nothing.
/// </summary>
public sealed partial class Painter
{
    /// <summary>In pixels. Larger round corners are stretched, and a little softer.</summary>
    const float LargestRadius = 256;

    /// <summary>The same for what fades: nobody sees that it is stretched, and it leaves room for letters.</summary>
    const float LargestSoftRadius = 64;

    static readonly Vector4 white = Vector4.One;

    readonly Glyphs glyphs;
    readonly Shapes shapes;

    internal Painter()
    {
        glyphs = new(Sheets);
        shapes = new(Sheets);
        list = drawn = frame;
    }

    /// <summary>The rectangle outside of which nothing shows: the window, or what its clipping ancestors leave of it.</summary>
    public Rect Clip { get; internal set; }

    /// <summary>Whether what is drawn shines onto what lies below instead of covering it: fire, flashes. It is off at the start of
    /// each component's drawing.</summary>
    public bool IsLight { get; set; }

    /// <summary>Who reads along; mostly nobody.</summary>
    internal Reader? Reader { get; set; }

    internal Sheets Sheets { get; } = new();

    /// <summary>Where small painted pictures lie.</summary>
    internal Sheets PaintedSheets { get; } = new(arePainted: true);

    /// <summary>What is being drawn into; null for the window.</summary>
    internal Pixels? Target => current.Target;

    /// <summary>Fills a rectangle, with round corners if a radius is given.</summary>
    public void Fill(Rect area, Vector4 colour, float radius = 0)
    {
        Cover(area, colour.W);

        // A corner of a single pixel can't be round, only pale.
        radius = Whole(radius);
        if (radius > (projection == null ? 1 : 0)) Sliced(shapes.Disc(radius * Detail(radius)), area, radius, colour);
        else Quad(Plain, area, colour);
    }

    /// <summary>Fills a rectangle with colours that run into each other from the bottom to the top.</summary>
    public void Gradient(Rect area, Vector4 bottom, Vector4 top)
    {
        Cover(area, MathF.Min(bottom.W, top.W));
        Quad(Plain, area, bottom, top);
    }

    /// <summary>Draws the edge of a rectangle, inwards from it.</summary>
    public void Frame(Rect area, Vector4 colour, float thickness = 1, float radius = 0)
    {
        if (radius > 0)
        {
            radius = MathF.Max(Whole(radius), projection == null ? MathF.Ceiling(thickness) : thickness);
            float detail = Detail(radius);
            Sliced(shapes.Ring(radius * detail, thickness * detail), area, radius, colour, hollow: true);
            return;
        }

        float inner = area.Height - 2 * thickness;
        Quad(Plain, area with { Height = thickness }, colour);
        Quad(Plain, area with { Y = area.Top - thickness, Height = thickness }, colour);
        Quad(Plain, new(area.X, area.Y + thickness, thickness, inner), colour);
        Quad(Plain, new(area.Right - thickness, area.Y + thickness, thickness, inner), colour);
    }

    /// <summary>Draws a soft shadow of a rectangle, half of its blur outside of it.</summary>
    public void Shadow(Rect area, Vector4 colour, float blur, float radius = 0)
    {
        (radius, blur) = (Whole(radius), projection == null ? MathF.Max(1, MathF.Round(blur)) : blur);
        float detail = MathF.Min(Detail(radius + blur), LargestSoftRadius / (radius + blur));
        Sliced(shapes.Shadow(radius * detail, blur * detail), area.Inset(-blur / 2), radius + blur, colour);
    }

    /// <summary>Draws a round spot that fades from its middle to its edge.</summary>
    public void Spot(Rect area, Vector4 colour) => Quad(shapes.Spot, area, colour);

    /// <summary>Draws a straight line with smooth edges.</summary>
    public void Line(Vector2 from, Vector2 to, Vector4 colour, float thickness = 1)
    {
        if (from == to) return;

        // The stroke's picture has clear margins, so its edges stay smooth however small it is seen. In the world that may be
        // less than a pixel.
        var (stroke, width) = projection == null ? (shapes.Stroke, 2) : (shapes.FineStroke, 8);
        var across = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * thickness * width / 2;
        float middle = (stroke.Left + stroke.Right) / 2;
        Shape(stroke.Pixels,
        [
            new(from - across, new(middle, stroke.Bottom), colour),
            new(to - across, new(middle, stroke.Bottom), colour),
            new(to + across, new(middle, stroke.Top), colour),
            new(from + across, new(middle, stroke.Top), colour),
        ]);
    }

    /// <summary>Fills a convex shape; its corners run counter-clockwise. Its edges are smooth in the interface.</summary>
    public void Polygon(ReadOnlySpan<Vector2> corners, Vector4 colour)
    {
        Span<Corner> inner = stackalloc Corner[corners.Length];
        Span<Corner> outer = stackalloc Corner[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            // Half a pixel inside the edge the shape is opaque, half a pixel outside it has faded away.
            Vector2 before = corners[(i + corners.Length - 1) % corners.Length], here = corners[i], after = corners[(i + 1) % corners.Length];
            Vector2 first = Outwards(before, here), second = Outwards(here, after);
            var outwards = projection == null ? (first + second) / MathF.Max(0.5f, 1 + Vector2.Dot(first, second)) / 2 : Vector2.Zero;
            inner[i] = new(here - outwards, new(Sheets.White), colour);
            outer[i] = new(here + outwards, new(Sheets.White), colour with { W = 0 });
        }

        Shape(Plain.Pixels, inner);
        for (int i = 0; projection == null && i < corners.Length; i++)
        {
            int next = (i + 1) % corners.Length;
            Shape(Plain.Pixels, [inner[i], outer[i], outer[next], inner[next]]);
        }

        static Vector2 Outwards(Vector2 from, Vector2 to)
        {
            var along = to - from;
            return along == Vector2.Zero ? along : Vector2.Normalize(new(along.Y, -along.X));
        }
    }

    /// <summary>Draws a picture over a rectangle. Over one with a negative width it is seen as in a mirror.</summary>
    /// <param name="tint">Multiplies the picture's colours; nothing leaves them as they are.</param>
    /// <param name="part">The part to show, in pixels of the picture from its bottom left; nothing means all of it.</param>
    /// <param name="angle">How far the rectangle is turned about its middle with all that it shows; in degrees, counter-clockwise.</param>
    /// <returns>Whether the picture is there. While it isn't, another one may take its place.</returns>
    public bool Draw(Picture? picture, Rect area, Vector4? tint = null, Rect? part = null, float angle = 0)
    {
        if (picture == null) return false;

        if (angle != 0)
        {
            var outer = (transform, isBent, origin, east, north);
            Turn(area.Centre, float.DegreesToRadians(angle));
            bool isThere = Draw(picture, area, tint, part);
            (transform, isBent, origin, east, north) = outer;
            return isThere;
        }

        if (Find(picture) == null) return false;

        Cover(area, tint?.W ?? 1);

        // What is filled is only known now.
        var shown = part ?? new(Vector2.Zero, picture.Size);
        var (seen, scale) = (shown.Common(picture.Filled), area.Size / shown.Size);
        var (patch, place) = (Find(picture, seen)!.Value, new Rect(area.Corner + (seen.Corner - shown.Corner) * scale, seen.Size * scale));
        if (place.Width < 0) (patch, place) = (patch.Part(1, 0, 0, 1), new(place.Right, place.Y, -place.Width, place.Height));
        Quad(patch, place, tint ?? white);
        return true;
    }

    /// <summary>Draws a picture, in its own size, that hides all that lies below it. Over a whole window, that is much quicker than to mix
    /// it with that.</summary>
    public void Cover(Picture? picture, Rect area)
    {
        blending = Blending.Copy;
        Draw(picture, area);
        blending = Blending.Over;
    }

    /// <summary>Has everything drawn turned about a point.</summary>
    void Turn(Vector2 middle, float angle)
    {
        if (projection == null)
        {
            transform = Matrix3x2.CreateRotation(angle, middle) * (isBent ? transform : Matrix3x2.Identity);
            isBent = true;
            return;
        }

        var (sin, cos) = MathF.SinCos(angle);
        origin += east * middle.X + north * middle.Y;
        (east, north) = (east * cos + north * sin, north * cos - east * sin);
        origin -= east * middle.X + north * middle.Y;
    }

    /// <summary>Draws a picture whose edges keep their width while the middle stretches.</summary>
    /// <param name="edges">In pixels of the picture.</param>
    /// <param name="scale">Pixels on the window for each pixel of the edges.</param>
    public void DrawSliced(Picture? picture, Rect area, Edges edges, Vector4? tint = null, float scale = 1)
    {
        if (Find(picture) is not { } patch) return;

        var inner = new Edges(edges.Left / picture!.Width, edges.Bottom / picture.Height, edges.Right / picture.Width, edges.Top / picture.Height);
        Sliced(patch, inner, area, new(edges.Left * scale, edges.Bottom * scale, edges.Right * scale, edges.Top * scale), tint ?? white);
    }

    /// <summary>Draws a fraction of a picture, from 0 to 1, and leaves the rest out.</summary>
    public void DrawFilled(Picture? picture, Rect area, Filling filling, float fraction, Vector4? tint = null)
    {
        if (Find(picture) is { } patch) Filled(patch, area, filling, Math.Clamp(fraction, 0, 1), tint ?? white);
    }

    /// <summary>Draws a text with the bottom left corner of its block at a point. Colours in the text's tags win over this one.</summary>
    /// <param name="scale">In the world: units for each pixel of the block.</param>
    public void Write(TextBlock? text, Vector2 corner, Vector4 colour, float scale = 1)
    {
        if (text == null) return;
        if (projection == null && Reader is { By: { } by }) Reader.Write(text, AreasOf(text, corner, scale), Clip, AlphaWithAncestors(by.Node));

        if (projection == null && isBent && transform is { M11: > 0, M12: 0, M21: 0 } && transform.M11 == transform.M22)
        {
            // Only seen smaller or larger, as on a counter far below: letters of that size are sharper than stretched ones.
            isBent = false;
            Write(text.Find(glyphs, transform.M11), Vector2.Transform(corner, transform), colour, scale);
            isBent = true;
            return;
        }

        Write(text.Find(glyphs), corner, colour, scale);
    }

    /// <summary>Where each letter is seen on the window.</summary>
    List<Rect> AreasOf(TextBlock text, Vector2 corner, float scale)
    {
        List<Rect> areas = [];
        foreach (var letter in text.Find(glyphs)) areas.Add(OnWindow(new(corner + letter.Area.Corner * scale, letter.Area.Size * scale)));
        return areas;
    }

    void Cover(Rect area, float opacity)
    {
        if (projection == null && Reader is { By: { } by } reader) reader.Cover(OnWindow(area), opacity * AlphaWithAncestors(by.Node));
    }

    Rect OnWindow(Rect area)
    {
        if (!isBent) return area;

        Vector2 one = Vector2.Transform(area.Corner, transform), other = Vector2.Transform(area.At(Vector2.One), transform);
        return new(Vector2.Min(one, other), Vector2.Abs(other - one));
    }

    void Write(ReadOnlySpan<GlyphQuad> letters, Vector2 corner, Vector4 colour, float scale)
    {
        // On whole pixels, or every stroke of the letters is smeared over two.
        bool isExact = projection == null && !isBent;
        if (isExact) corner = new(MathF.Round(corner.X), MathF.Round(corner.Y));
        foreach (var glyph in letters)
        {
            var (patch, area) = (glyph.Patch, glyph.Area);
            if (!isExact)
            {
                // With its clear margin, so that its edges stay smooth between the pixels of the window. Half a pixel short of it, or the
                // neighbour on the sheet would shine in.
                float margin = Sheets.GlyphMargin((int)area.Height) - 0.5f, x = margin / area.Width, y = margin / area.Height;
                (patch, area) = (patch.Part(-x, -y, 1 + x, 1 + y), area.Inset(-margin));
            }

            var tint = glyph.Colour is { } own ? own with { W = own.W * colour.W } : colour;
            Quad(patch, new(corner.X + area.X * scale, corner.Y + area.Y * scale, area.Width * scale, area.Height * scale), tint);
        }
    }

    float Whole(float length) => projection == null ? MathF.Round(length) : length;

    /// <summary>How much larger than it is asked for a round corner is made, because it is seen enlarged or isn't measured in
    /// pixels. One that would take too much room is made smaller.</summary>
    float Detail(float radius)
    {
        if (projection != null) return 32 / radius;

        float enlarged = isBent ? MathF.Max(1, MathF.Ceiling(MathF.Sqrt(MathF.Abs(transform.GetDeterminant())))) : 1;
        return MathF.Min(enlarged, LargestRadius / radius);
    }

    Patch Plain => new(current.Batches.Count > 0 && current.Batches[^1].Texture is { IsShared: true, IsTarget: false } sheet ? sheet : Sheets.First,
        Sheets.White, Sheets.White, Sheets.White, Sheets.White);

    Patch? Find(Picture? picture, Rect? part = null)
    {
        if (picture?.Find(this) is not { } patch) return null;

        return part is { } p
            ? patch.Part(p.X / picture.Width, p.Y / picture.Height, p.Right / picture.Width, p.Top / picture.Height)
            : patch;
    }

    void Sliced(Patch patch, Rect area, Edges edges, Vector4 colour, bool hollow = false) =>
        Sliced(patch, 0.5f, area, edges, colour, hollow);

    /// <param name="inner">The edges as fractions of the patch.</param>
    /// <param name="edges">The edges in pixels of the window. Where the area is too small for both, they shrink.</param>
    void Sliced(Patch patch, Edges inner, Rect area, Edges edges, Vector4 colour, bool hollow = false)
    {
        float shrink = MathF.Min(1, MathF.Min(area.Width / (edges.Left + edges.Right), area.Height / (edges.Bottom + edges.Top)));
        Span<float> x = [area.X, area.X + edges.Left * shrink, area.Right - edges.Right * shrink, area.Right];
        Span<float> y = [area.Y, area.Y + edges.Bottom * shrink, area.Top - edges.Top * shrink, area.Top];
        Span<float> u = [0, inner.Left, 1 - inner.Right, 1];
        Span<float> v = [0, inner.Bottom, 1 - inner.Top, 1];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                if (hollow && row == 1 && column == 1) continue;

                Quad(patch.Part(u[column], v[row], u[column + 1], v[row + 1]),
                    new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]), colour);
            }
    }

    void Filled(Patch patch, Rect area, Filling filling, float fraction, Vector4 colour)
    {
        switch (filling)
        {
            case Filling.FromLeft: Part(0, 0, fraction, 1); break;
            case Filling.FromRight: Part(1 - fraction, 0, 1, 1); break;
            case Filling.FromBottom: Part(0, 0, 1, fraction); break;
            case Filling.FromTop: Part(0, 1 - fraction, 1, 1); break;
            default: Pie(patch, area, fraction, filling == Filling.Clockwise, colour); break;
        }

        void Part(float left, float bottom, float right, float top) =>
            Quad(patch.Part(left, bottom, right, top),
                new(area.X + left * area.Width, area.Y + bottom * area.Height, (right - left) * area.Width, (top - bottom) * area.Height), colour);
    }

    /// <summary>Triangles from the middle to the rectangle's edge, one for each eighth of the turn or part of it.</summary>
    void Pie(Patch patch, Rect area, float fraction, bool clockwise, Vector4 colour)
    {
        Vector2 middle = new(0.5f), from = OnEdge(0);
        for (float turn = 0; turn < fraction;)
        {
            turn = MathF.Min(fraction, (MathF.Floor(turn * 8 + 0.001f) + 1) / 8);
            var to = OnEdge(clockwise ? turn : -turn);
            Shape(patch.Pixels, [At(middle), At(from), At(to)]);
            from = to;
        }

        static Vector2 OnEdge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(0.5f) + new Vector2(sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)) / 2;
        }

        Corner At(Vector2 fraction) => new(area.At(fraction), patch.At(fraction), colour);
    }
}
