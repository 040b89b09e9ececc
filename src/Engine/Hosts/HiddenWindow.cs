using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Graphics;

namespace Zorvik.Engine;

/// <summary>A window that nobody sees. It lends its graphics card to scenes without one of their own.</summary>
static class HiddenWindow
{
    static readonly BlockingCollection<Task> tasks = [];
    static readonly Lazy<GameWindow> window = new(Open);
    static Renderer? renderer;

    // The card answers only to the thread that has opened it, and tests run on several.
    static readonly Thread worker = new(Work) { Name = "Hidden window", IsBackground = true };

    static HiddenWindow() => worker.Start();

    /// <summary>Runs the action with the graphics card and waits for its end.</summary>
    public static void Run(Action<Renderer> action)
    {
        var task = new Task(() =>
        {
            var card = window.Value.GraphicsDevice;
            action(renderer ??= new(card));
            card.Present(); // Only now does it give back the memory of what has been disposed.
        });
        tasks.Add(task);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Gives back a texture, from any thread. One of this card would wait forever anywhere else.</summary>
    public static void Dispose(Texture2D texture)
    {
        if (window.IsValueCreated && texture.GraphicsDevice == window.Value.GraphicsDevice && Thread.CurrentThread != worker) tasks.Add(new(texture.Dispose));
        else texture.Dispose();
    }

    /// <summary>Keeps a target from the garbage collector, which would wait forever for this card. Of a scene that is gone, some are left over.</summary>
    public static void Keep(RenderTarget2D target)
    {
        if (Thread.CurrentThread == worker) GC.SuppressFinalize(target);
    }

    static void Work()
    {
        foreach (var task in tasks.GetConsumingEnumerable()) task.RunSynchronously();
    }

    static GameWindow Open()
    {
        var window = new GameWindow("", 64, 64) { Ticked = _ => { }, Drawn = () => false, FrameRate = 60 };
        window.RunOneFrame();
        return window;
    }
}
