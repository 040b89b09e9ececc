using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>
/// Thousands of things that stand still in the world, kept on the graphics card and drawn in a few calls. What they are is
/// drawn once, with the same <see cref="Painter"/> as everything else.
/// </summary>
/// <param name="draw">Called before the mesh is first shown. Pictures must be ready by then.</param>
public sealed class WorldMesh(Action<Painter> draw) : IDisposable
{
    int glyphs;

    /// <summary>What was drawn, until the graphics card has it.</summary>
    internal DrawList? List { get; private set; }
    internal List<Batch> Batches { get; private set; } = [];
    internal VertexBuffer? Vertices { get; set; }
    internal IndexBuffer? Indices { get; set; }

    /// <summary>Has the content drawn anew before it is next shown.</summary>
    public void Redraw() => glyphs = 0;

    public void Dispose()
    {
        Redraw();
        Batches = [];
        List = null;
        Release();
    }

    /// <summary>Draws the content if that hasn't happened since the glyphs were last placed.</summary>
    internal void Update(Painter painter, int glyphGeneration)
    {
        if (glyphs == glyphGeneration) return;

        glyphs = glyphGeneration;
        Release();
        List = painter.Record(draw);
        Batches = List.Passes[0].Batches;
    }

    /// <summary>The graphics card has the content: the copy here can go.</summary>
    internal void Delivered() => List = null;

    void Release()
    {
        Vertices?.Dispose();
        Indices?.Dispose();
        (Vertices, Indices) = (null, null);
    }
}
