using Microsoft.Xna.Framework.Graphics;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

using Color = Microsoft.Xna.Framework.Color;
using GameWindow = Engine.GameWindow;

/// <summary>A game on all its screens, drawn down to the pixels. Needs a screen of the system's.</summary>
sealed class DrawnScreen
{
    const int Width = 1600, Height = 900;

    readonly Painter painter = new();
    readonly Color[] pixel = new Color[1];
    readonly GameWindow window = new("Benchmark", 64, 64) { Ticked = _ => { }, Drawn = () => false };
    readonly Renderer renderer;
    readonly RenderTarget2D target;

    /// <summary>Until the player can act.</summary>
    public DrawnScreen(OpenedGame game)
    {
        TemporaryFolder.Use();
        window.FrameRate = 60;
        window.RunOneFrame();
        target = new(window.GraphicsDevice, Width, Height);
        renderer = new(window.GraphicsDevice);
        Picture.DecodesAhead = true;

        SceneServices.Open(Host.Scene);
        Theatre.Build(Host.Scene);
        Hud = new Node("Frame", Host.Scene.Interface).Fill().Add<HUDManager>();
        game.Request();
        OpenedGame.Load();
        while (!GD.GameSequence().isPlayerActing) Host.Run();
        Frames(30);
    }

    public HeadlessHost Host { get; } = new(Width, Height);

    public HUDManager Hud { get; }

    public Color Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Host.Run();
            renderer.Show(painter.Draw(Host.Scene, Host.Size), target);
            target.GetData(0, new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), pixel, 0, 1); // Waits until all is drawn.
        }
        return pixel[0];
    }

    /// <summary>New counters are painted over several frames, and a scene comes when its picture is decoded.</summary>
    public Color Whole()
    {
        do Frames(3);
        while (painter.IsWaiting);
        return pixel[0];
    }
}
