using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>
/// Thousands of things that stand still in the world, kept on the graphics card and drawn in a few calls. What they are is
/// drawn once, with the same <see cref="Painter"/> as everything else. Best go from one end of the world to the other: then what the
/// camera sees is one stretch of it, and the rest costs nothing.
/// </summary>
/// <param name="draw">Called before the mesh is first shown. Pictures must be ready by then.</param>
public sealed class WorldMesh(Action<Painter> draw) : IDisposable
{
    /// <summary>In indices.</summary>
    const int BlockLength = 3 * 256;

    /// <summary>What is drawn in one call, and what each block of its triangles covers.</summary>
    readonly record struct Part(Batch Batch, Box[] Blocks);

    List<Part> parts = [];
    int glyphs;

    /// <summary>Whether what is drawn later lies on nothing but the first things. Then letters that have come to different textures don't
    /// take a call each.</summary>
    public bool IsLoose { get; init; }

    /// <summary>What was drawn, until the graphics card has it.</summary>
    internal DrawList? List { get; private set; }
    internal VertexBuffer? Vertices { get; set; }
    internal IndexBuffer? Indices { get; set; }

    /// <summary>Has the content drawn anew before it is next shown.</summary>
    public void Redraw() => glyphs = 0;

    public void Dispose()
    {
        Redraw();
        Release();
    }

    /// <summary>Draws the content if that hasn't happened since the glyphs were last placed.</summary>
    internal void Update(Painter painter, int glyphGeneration)
    {
        if (glyphs == glyphGeneration) return;

        glyphs = glyphGeneration;
        Release();
        List = painter.Record(draw);
        if (IsLoose) List.Passes[0] = List.Passes[0].Gathered();
        parts = [.. List.Passes[0].Batches.Select(batch => new Part(batch, BlocksOf(batch)))];
    }

    Box[] BlocksOf(Batch batch)
    {
        var indices = List!.Passes[0].IndexArray.AsSpan(batch.FirstIndex, batch.IndexCount);
        var blocks = new Box[(indices.Length + BlockLength - 1) / BlockLength];
        for (int i = 0; i < blocks.Length; i++)
            blocks[i] = Box.Around(List.VertexArray, indices[(i * BlockLength)..Math.Min(indices.Length, (i + 1) * BlockLength)]);
        return blocks;
    }

    /// <summary>What to draw, each batch from the first of its blocks that is in sight to the last one.</summary>
    /// <param name="projection">From the mesh to the cube that the graphics card shows.</param>
    internal IEnumerable<Batch> Seen(Matrix4x4 projection)
    {
        var sight = Sight.Of(projection);
        foreach (var (batch, blocks) in parts)
        {
            int first = 0, last = blocks.Length - 1;
            while (first <= last && !sight.Meets(blocks[first])) first++;
            if (first > last) continue;

            while (!sight.Meets(blocks[last])) last--;
            int start = first * BlockLength, end = Math.Min(batch.IndexCount, (last + 1) * BlockLength);
            yield return batch with { Mesh = this, Projection = projection, FirstIndex = batch.FirstIndex + start, IndexCount = end - start };
        }
    }

    /// <summary>The graphics card has the content: the copy here can go.</summary>
    internal void Delivered() => List = null;

    void Release()
    {
        Vertices?.Dispose();
        Indices?.Dispose();
        (Vertices, Indices, List, parts) = (null, null, null, []);
    }

    /// <param name="Reach">From the centre to each side.</param>
    readonly record struct Box(Vector3 Centre, Vector3 Reach)
    {
        public static Box Around(Vertex[] vertices, ReadOnlySpan<int> indices)
        {
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (int index in indices) (low, high) = (Vector3.Min(low, vertices[index].Position), Vector3.Max(high, vertices[index].Position));
            return new((low + high) / 2, (high - low) / 2);
        }
    }

    /// <summary>The left, right, lower and upper side of the window, as planes in the mesh's space that face what is seen. They are kept
    /// side by side, so that a box is held against all four at once: a map has thousands in each frame.</summary>
    readonly record struct Sight(Vector4 X, Vector4 Y, Vector4 Z, Vector4 Distance)
    {
        public static Sight Of(in Matrix4x4 projection)
        {
            return new(Sides(projection.X), Sides(projection.Y), Sides(projection.Z), Sides(projection.W));

            static Vector4 Sides(Vector4 row) => new(row.W + row.X, row.W - row.X, row.W + row.Y, row.W - row.Y);
        }

        /// <summary>False only if all of the box lies beyond one side of the window.</summary>
        public bool Meets(in Box box)
        {
            var nearest = X * box.Centre.X + Y * box.Centre.Y + Z * box.Centre.Z + Distance
                + Vector4.Abs(X) * box.Reach.X + Vector4.Abs(Y) * box.Reach.Y + Vector4.Abs(Z) * box.Reach.Z;
            return Vector4.GreaterThanOrEqualAll(nearest, Vector4.Zero);
        }
    }
}
