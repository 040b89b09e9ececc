using System.Numerics;
using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>A corner of a triangle as the graphics card reads it. The colour is premultiplied, red in the lowest byte.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
readonly record struct Vertex(Vector3 Position, uint Colour, Vector2 Texture);

enum Blending
{
    /// <summary>Over what is there.</summary>
    Over,

    /// <summary>Keeps of what is there only as much as the new alpha says.</summary>
    Mask,

    /// <summary>In place of what is there, pixel by pixel.</summary>
    Copy,
}

/// <summary>Triangles that are drawn in one call.</summary>
record struct Batch
{
    public Pixels Texture;
    public Blending Blending;
    public int FirstIndex, IndexCount;

    /// <summary>From the vertices' space to what the camera shows; null when they are pixels of the target.</summary>
    public Matrix4x4? Projection;

    /// <summary>The mesh that holds the triangles, if they are not in the list itself, and what multiplies its colours.</summary>
    public WorldMesh? Mesh;
    public Vector4 Tint;
}

/// <summary>What is drawn into one target, in order. The target is null for the window.</summary>
sealed class Pass(Pixels? target)
{
    int[] indices = new int[384];

    public Pixels? Target { get; } = target;

    /// <summary>Whether it begins with black, not with nothing.</summary>
    public bool IsOpaque { get; init; } = target == null;

    public List<Batch> Batches { get; } = [];
    public int IndexCount { get; private set; }

    /// <summary>Where its indices begin among those of all passes on the graphics card.</summary>
    public int Start { get; set; }

    /// <summary>The indices, with unused room behind them.</summary>
    public int[] IndexArray => indices;

    public void Clear()
    {
        Batches.Clear();
        IndexCount = 0;
    }

    /// <summary>Room for indices that draw with this texture, in the same call as those before them if nothing else differs.</summary>
    public Span<int> Add(Pixels texture, int count, in Matrix4x4? projection, Blending blending)
    {
        if (IndexCount + count > indices.Length) Array.Resize(ref indices, Math.Max(IndexCount + count, indices.Length * 2));
        var room = indices.AsSpan(IndexCount, count);

        var batches = CollectionsMarshal.AsSpan(Batches);
        if (batches.Length > 0 && Continues(batches[^1], texture, projection, blending)) batches[^1].IndexCount += count;
        else Batches.Add(new() { Texture = texture, Blending = blending, FirstIndex = IndexCount, IndexCount = count, Projection = projection });

        IndexCount += count;
        return room;
    }

    /// <summary>Adds what another pass draws into the same target.</summary>
    public void Add(Pass other)
    {
        foreach (var batch in other.Batches)
            other.indices.AsSpan(batch.FirstIndex, batch.IndexCount).CopyTo(Add(batch.Texture, batch.IndexCount, batch.Projection, batch.Blending));
    }

    /// <summary>The same without any unused room.</summary>
    public Pass Trimmed()
    {
        var copy = new Pass(Target) { IsOpaque = IsOpaque, indices = indices[..IndexCount], IndexCount = IndexCount };
        copy.Batches.AddRange(Batches);
        return copy;
    }

    /// <summary>The same with all of a texture in one go, in the order in which the textures first come.</summary>
    public Pass Gathered()
    {
        var copy = new Pass(Target) { IsOpaque = IsOpaque, indices = new int[IndexCount] };
        foreach (var batch in Batches.GroupBy(batch => batch.Texture).SelectMany(same => same))
            indices.AsSpan(batch.FirstIndex, batch.IndexCount).CopyTo(copy.Add(batch.Texture, batch.IndexCount, batch.Projection, batch.Blending));
        return copy;
    }

    static bool Continues(in Batch batch, Pixels texture, in Matrix4x4? projection, Blending blending) =>
        batch.Texture == texture && batch.Blending == blending && batch.Mesh == null && Nullable.Equals(batch.Projection, projection);
}

/// <summary>One frame as data: what the painter has drawn, in the order in which the graphics card gets it.</summary>
sealed class DrawList
{
    Vertex[] vertices = new Vertex[256];

    public int VertexCount { get; private set; }
    public List<Pass> Passes { get; } = [];

    /// <summary>What lies behind all else. The frame shows it as a picture, which is drawn anew only when it has changed.</summary>
    public DrawList? Ground { get; set; }

    /// <summary>The vertices, with unused room behind them.</summary>
    public Vertex[] VertexArray => vertices;

    public void Clear()
    {
        VertexCount = 0;
        Passes.Clear();
        Ground = null;
    }

    /// <summary>The same without any unused room.</summary>
    public DrawList Trimmed()
    {
        var copy = new DrawList { vertices = vertices[..VertexCount], VertexCount = VertexCount };
        copy.Passes.AddRange(Passes.Select(pass => pass.Trimmed()));
        return copy;
    }

    /// <summary>Room for the corners of one convex shape, around it in order. Its triangles are added here.</summary>
    public Span<Vertex> Shape(Pass pass, Pixels texture, int corners, in Matrix4x4? projection = null, Blending blending = Blending.Over)
    {
        var indices = pass.Add(texture, (corners - 2) * 3, projection, blending);
        for (int i = 2, next = 0; i < corners; i++)
        {
            indices[next++] = VertexCount;
            indices[next++] = VertexCount + i - 1;
            indices[next++] = VertexCount + i;
        }

        return Take(corners);
    }

    /// <summary>Room for corners whose triangles the caller adds.</summary>
    public Span<Vertex> Take(int count)
    {
        if (VertexCount + count > vertices.Length) Array.Resize(ref vertices, Math.Max(VertexCount + count, vertices.Length * 2));
        VertexCount += count;
        return vertices.AsSpan(VertexCount - count, count);
    }
}
