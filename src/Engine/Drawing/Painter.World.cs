using System.Numerics;

namespace Zorvik.Engine;

// In the world, components draw on the plane of their node: X runs along its x axis and Y along its z axis, in world units.
// All else works as in the interface.
public sealed partial class Painter
{
    /// <summary>Where meshes are drawn before they have their own size. If each grew by itself, a new map would leave 20 MB of refuse.</summary>
    readonly DrawList recorded = new();
    readonly Pass recording = new(null);

    Pass? plane;
    Matrix4x4? projection;
    Vector3 origin, east, up, north;

    /// <summary>Draws a mesh with its own origin at the node's.</summary>
    /// <param name="tint">Multiplies the mesh's colours.</param>
    public void Draw(WorldMesh mesh, Vector4? tint = null)
    {
        if (projection == null) throw new InvalidOperationException("A mesh can be drawn in the world only.");

        mesh.Update(this, glyphs.Generation);
        var place = new Matrix4x4(
            east.X, east.Y, east.Z, 0,
            up.X, up.Y, up.Z, 0,
            north.X, north.Y, north.Z, 0,
            origin.X, origin.Y, origin.Z, 1);
        var colour = tint ?? white;
        colour.W *= fade;
        foreach (var batch in mesh.Seen(place * projection.Value)) current.Batches.Add(batch with { Tint = colour });
    }

    /// <summary>Draws triangles with a colour for each corner. Points are relative to the node, with y up.</summary>
    /// <param name="triangles">Three places in the list of points for each triangle.</param>
    public void Triangles(ReadOnlySpan<Vector3> points, ReadOnlySpan<Vector4> colours, ReadOnlySpan<int> triangles) =>
        Triangles(Plain, points, colours, triangles, []);

    /// <summary>The same with a picture spread over the triangles, whose colours multiply its own.</summary>
    /// <param name="places">Which point of the picture each corner shows, as a fraction from its bottom left.</param>
    public void Triangles(Picture? picture, ReadOnlySpan<Vector3> points, ReadOnlySpan<Vector4> colours, ReadOnlySpan<int> triangles,
        ReadOnlySpan<Vector2> places)
    {
        if (Find(picture) is { } patch) Triangles(patch, points, colours, triangles, places);
    }

    void Triangles(Patch patch, ReadOnlySpan<Vector3> points, ReadOnlySpan<Vector4> colours, ReadOnlySpan<int> triangles, ReadOnlySpan<Vector2> places)
    {
        if (projection == null) throw new InvalidOperationException("Triangles can be drawn in the world only.");

        var indices = current.Add(patch.Pixels, triangles.Length, projection, blending);
        for (int i = 0; i < triangles.Length; i++) indices[i] = list.VertexCount + triangles[i];

        var vertices = list.Take(points.Length);
        for (int i = 0; i < points.Length; i++)
        {
            var point = origin + east * points[i].X + up * points[i].Y + north * points[i].Z;
            vertices[i] = new(point, Premultiplied(colours[i]), patch.At(places.IsEmpty ? default : places[i]));
        }
    }

    void DrawWorld(Scene scene, Vector2 size)
    {
        if (scene.IsWorldCovered || scene.Camera is not { } camera) return;

        var nodes = scene.WorldOrder.Nodes;
        if (Reader == null) ShowPlane(nodes, camera, Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        for (int i = 0; i < nodes.Count; i++)
        {
            if (!nodes[i].Node.IsFlat) continue;

            DrawNodes(nodes, i, nodes[i].End);
            i = nodes[i].End - 1;
        }
    }

    /// <summary>Shows what lies on the plane as a picture, which stays as long as only counters and windows move in front of it.</summary>
    void ShowPlane(List<Drawn> nodes, WorldCamera camera, int width, int height)
    {
        if (plane?.Target is not { } target || (target.Width, target.Height) != (width, height))
        {
            plane?.Target!.Release();
            plane = new(target = new(width, height, levels: 1) { IsTarget = true }) { IsOpaque = true };
        }

        ground.Clear();
        plane.Clear();
        (list, drawn, current) = (ground, ground, plane);
        DrawPlane(nodes, camera);
        ground.Passes.Add(plane);
        (list, drawn, current) = (frame, frame, window);
        if (plane.Batches.Count == 0) return;

        frame.Ground = ground;
        (isBent, blending) = (false, Blending.Copy);
        Quad(Patch.Whole(target), new(0, 0, width, height), white);
        blending = Blending.Over;
    }

    void DrawPlane(List<Drawn> nodes, WorldCamera camera)
    {
        projection = camera.Projection;
        foreach (var (node, _) in nodes)
        {
            if (node.IsFlat) continue;

            float alpha = AlphaWithAncestors(node);
            if (alpha <= 0) continue;

            fade = alpha;
            Stand(node.Matrix);
            DrawComponents(node);
        }

        fade = 1;
        projection = null;
    }

    void QuadInWorld(Patch patch, Rect area, Vector4 bottom, Vector4 top)
    {
        uint low = Premultiplied(bottom), high = bottom == top ? low : Premultiplied(top);
        Vector3 corner = origin + east * area.X + north * area.Y, along = east * area.Width, above = north * area.Height;
        var corners = list.Shape(current, patch.Pixels, 4, projection);
        corners[0] = new(corner, low, new(patch.Left, patch.Bottom));
        corners[1] = new(corner + along, low, new(patch.Right, patch.Bottom));
        corners[2] = new(corner + along + above, high, new(patch.Right, patch.Top));
        corners[3] = new(corner + above, high, new(patch.Left, patch.Top));
    }

    void ShapeInWorld(Pixels texture, ReadOnlySpan<Corner> shape)
    {
        var vertices = list.Shape(current, texture, shape.Length, projection);
        for (int i = 0; i < shape.Length; i++)
            vertices[i] = new(origin + east * shape[i].Point.X + north * shape[i].Point.Y, Premultiplied(shape[i].Colour), shape[i].Texture);
    }

    /// <summary>Has everything drawn on the plane of a place in the world.</summary>
    void Stand(in Matrix4x4 place)
    {
        origin = place.Translation;
        east = new(place.M11, place.M12, place.M13);
        up = new(place.M21, place.M22, place.M23);
        north = new(place.M31, place.M32, place.M33);
    }

    /// <summary>What an action draws in the world, as a list of its own.</summary>
    internal DrawList Record(Action<Painter> draw)
    {
        var outer = (list, current, projection, fade, IsLight, origin, east, up, north);
        recorded.Clear();
        recording.Clear();
        (list, current) = (recorded, recording);
        list.Passes.Add(current);
        (projection, fade, IsLight) = (Matrix4x4.Identity, 1, false);
        Stand(Matrix4x4.Identity);
        try
        {
            draw(this);
            return list.Trimmed();
        }
        finally
        {
            (list, current, projection, fade, IsLight, origin, east, up, north) = outer;
        }
    }
}
