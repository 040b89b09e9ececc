/*
 * Times the same page of rectangles drawn in two ways into one offscreen target: by painter and
 * renderer from the node tree, and by a plain sprite batch. OpenWindow builds the page, draws it
 * once and lets CollectSprites turn its draw list into the sprites that the baseline replays. Both
 * benchmarks end in Finish, so both times include the work of the graphics card.
 */
using BenchmarkDotNet.Attributes;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;
using Zorvik.Tests;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;
using GameWindow = Engine.GameWindow;

/// <summary>
/// What it costs to draw a page of 4,000 small nodes, from the tree to the pixels. The same rectangles through a bare
/// sprite batch are the measure: twice their time is the most that a page may take. Needs a screen.
/// </summary>
public class DrawingBenchmarks
{
    readonly HeadlessHost host = new();
    readonly Painter painter = new();
    readonly List<(Texture2D Texture, Rectangle Area, Rectangle Part, Color Colour)> sprites = [];
    readonly Color[] pixel = new Color[1];
    GameWindow window = null!;
    Renderer renderer = null!;
    SpriteBatch batch = null!;
    RenderTarget2D target = null!;

    [GlobalSetup]
    public void OpenWindow()
    {
        window = new("Benchmark", 64, 64) { Ticked = _ => { }, Drawn = () => false };
        window.FrameRate = 60;
        window.RunOneFrame();
        target = new(window.GraphicsDevice, (int)host.Size.X, (int)host.Size.Y);
        renderer = new(window.GraphicsDevice);
        batch = new(window.GraphicsDevice);

        _ = new CrowdedPage(host.Scene);
        host.Run();
        // CollectSprites takes the texture of each batch as not null, so the page goes through the
        // renderer once before.
        Page();
        CollectSprites(painter.Draw(host.Scene, host.Size));
    }

    [Benchmark(Baseline = true)]
    public Color SpriteBatch()
    {
        window.GraphicsDevice.SetRenderTarget(target);
        window.GraphicsDevice.Clear(Color.Black);
        batch.Begin();
        foreach (var (texture, area, part, colour) in sprites) batch.Draw(texture, area, part, colour);
        batch.End();
        // A target can't be read while it is still set on the device, and Finish reads it next.
        window.GraphicsDevice.SetRenderTarget(null);
        return Finish();
    }

    [Benchmark]
    public Color Page()
    {
        renderer.Show(painter.Draw(host.Scene, host.Size), target);
        return Finish();
    }

    /// <summary>Waits until all is drawn: reading a pixel needs it.</summary>
    Color Finish()
    {
        target.GetData(0, new Rectangle(0, 0, 1, 1), pixel, 0, 1);
        return pixel[0];
    }

    void CollectSprites(DrawList list)
    {
        foreach (var shown in list.Passes[0].Batches)
            for (int i = shown.FirstIndex; i < shown.FirstIndex + shown.IndexCount; i += 6)
            {
                // Six indices make one rectangle, and the first of them points to its four
                // vertices; corners 0 and 2 lie opposite each other.
                var corners = list.VertexArray.AsSpan(list.Passes[0].IndexArray[i], 4);
                float side = shown.Texture.Width;
                var (low, high) = (corners[0], corners[2]);
                // Positions count upwards, sprites downwards: at a height of 900, a rectangle from
                // 100 to 140 gets its top at 900 - 140 = 760. Texture coordinates are scaled by
                // the width alone, which takes square textures for granted.
                sprites.Add((shown.Texture.Texture!,
                    new((int)low.Position.X, (int)(host.Size.Y - high.Position.Y), (int)(high.Position.X - low.Position.X), (int)(high.Position.Y - low.Position.Y)),
                    new((int)(low.Texture.X * side), (int)(high.Texture.Y * side), (int)((high.Texture.X - low.Texture.X) * side), (int)((low.Texture.Y - high.Texture.Y) * side)),
                    new Color { PackedValue = low.Colour }));
            }
    }
}
