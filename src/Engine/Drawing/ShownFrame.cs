using System.Runtime.InteropServices;

namespace Zorvik.Engine;

/// <summary>A copy of the frame that the window shows. One that equals it needn't be drawn again: that would keep the machine busy for
/// nothing.</summary>
sealed class ShownFrame
{
    readonly List<(Pixels? Target, int Batches, int Indices)> passes = [];
    readonly List<Batch> batches = [];
    int[] indices = [];
    Vertex[] vertices = [];
    int vertexCount;

    public void Keep(DrawList list)
    {
        Forget();
        vertexCount = Copy(list.VertexArray, list.VertexCount, ref vertices, 0);
        int indexCount = 0;
        foreach (var pass in list.Passes)
        {
            passes.Add((pass.Target, pass.Batches.Count, pass.IndexCount));
            batches.AddRange(pass.Batches);
            indexCount = Copy(pass.IndexArray, pass.IndexCount, ref indices, indexCount);
        }
    }

    /// <summary>Has the next frame drawn, whatever it holds.</summary>
    public void Forget()
    {
        passes.Clear();
        batches.Clear();
    }

    /// <summary>Whether a frame would look the same: its triangles are, and no picture or mesh in it has new content.</summary>
    public bool Equals(DrawList list)
    {
        if (passes.Count != list.Passes.Count || !Same(vertices.AsSpan(0, vertexCount), list.VertexArray.AsSpan(0, list.VertexCount))) return false;

        int firstBatch = 0, firstIndex = 0;
        for (int i = 0; i < passes.Count; i++)
        {
            var pass = list.Passes[i];
            if (passes[i] != (pass.Target, pass.Batches.Count, pass.IndexCount)) return false;
            if (!Same(indices.AsSpan(firstIndex, pass.IndexCount), pass.IndexArray.AsSpan(0, pass.IndexCount))) return false;

            for (int j = 0; j < pass.Batches.Count; j++)
                if (pass.Batches[j] != batches[firstBatch + j] || HasNews(pass.Batches[j])) return false;
            firstBatch += pass.Batches.Count;
            firstIndex += pass.IndexCount;
        }

        return true;
    }

    static bool HasNews(in Batch batch) =>
        batch.Texture is { Copies: not null } or { Parts.Count: > 0 } || batch.Mesh is { List.VertexCount: > 0 };

    static bool Same<T>(ReadOnlySpan<T> one, ReadOnlySpan<T> other) where T : struct =>
        MemoryMarshal.AsBytes(one).SequenceEqual(MemoryMarshal.AsBytes(other));

    /// <summary>Copies so many items behind those that are there. Returns how many there are now.</summary>
    static int Copy<T>(T[] from, int count, ref T[] to, int place)
    {
        if (to.Length < place + count) Array.Resize(ref to, Math.Max(place + count, to.Length * 2));
        Array.Copy(from, 0, to, place, count);
        return place + count;
    }
}
