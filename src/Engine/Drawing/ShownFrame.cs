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
                if (pass.Batches[j] != batches[firstBatch + j] || HasNews(list, pass, pass.Batches[j])) return false;
            firstBatch += pass.Batches.Count;
            firstIndex += pass.IndexCount;
        }

        return true;
    }

    static bool HasNews(DrawList list, Pass pass, in Batch batch) =>
        batch.Texture.Copies != null || batch.Mesh is { List.VertexCount: > 0 } || batch.Texture.Parts.Count > 0 && ShowsNewPart(list, pass, batch);

    /// <summary>A sheet gets new letters in most frames, and few have anything to do with the map. A mesh is itself made anew when its letters
    /// move.</summary>
    static bool ShowsNewPart(DrawList list, Pass pass, in Batch batch)
    {
        if (batch.Mesh != null) return false;

        var sheet = batch.Texture;
        foreach (int index in pass.IndexArray.AsSpan(batch.FirstIndex, batch.IndexCount))
        {
            var place = list.VertexArray[index].Texture;
            float x = place.X * sheet.Width, y = place.Y * sheet.Height;
            foreach (var part in sheet.Parts.Values)
                if (x >= part.Left && x <= part.Left + part.Width && y >= part.Top && y <= part.Top + part.Height) return true;
        }

        return false;
    }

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
