/*
 * Puts a list's vertices into one buffer and the indices of its passes end to end into another,
 * and notes in each pass its Start, which the renderer adds when it draws batches without a mesh,
 * so Send must come first.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>The triangles of a list on the graphics card. Their room stays for the next list.</summary>
sealed class SentTriangles(GraphicsDevice device) : IDisposable
{
    /// <summary>
    /// Position, colour and texture place take 12, 4 and 8 bytes, 24 a vertex, and the list's
    /// vertices must lie in memory just so.
    /// </summary>
    public static readonly VertexDeclaration Layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    public DynamicVertexBuffer? Vertices { get; private set; }
    public DynamicIndexBuffer? Indices { get; private set; }

    public void Send(DrawList list)
    {
        if (list.VertexCount == 0) return;

        if (Vertices == null || Vertices.VertexCount < list.VertexCount)
        {
            Vertices?.Dispose();
            Vertices = new(device, Layout, Roomy(list.VertexCount), BufferUsage.WriteOnly);
        }

        Vertices.SetData(list.VertexArray, 0, list.VertexCount, SetDataOptions.Discard);

        int count = 0;
        // The right side is read first: passes of 6 and 9 indices start at 0 and 6, and count ends
        // at 15.
        foreach (var pass in list.Passes) (pass.Start, count) = (count, count + pass.IndexCount);
        if (Indices == null || Indices.IndexCount < count)
        {
            Indices?.Dispose();
            Indices = new(device, IndexElementSize.ThirtyTwoBits, Roomy(count), BufferUsage.WriteOnly);
        }

        // Discard gives up the previous list's indices; passes further on must keep those just
        // written, hence NoOverwrite.
        foreach (var pass in list.Passes)
            Indices.SetData(pass.Start * sizeof(int), pass.IndexArray, 0, pass.IndexCount, pass.Start == 0 ? SetDataOptions.Discard : SetDataOptions.NoOverwrite);
    }

    public void Dispose()
    {
        Vertices?.Dispose();
        Indices?.Dispose();
    }

    /// <summary>
    /// 5 becomes 8 and 8 stays 8, so a slowly growing list seldom needs a new buffer.
    /// </summary>
    static int Roomy(int count) => (int)BitOperations.RoundUpToPowerOf2((uint)count);
}
