using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Keeps the rectangles of the interface up to date, touching only what has changed.</summary>
sealed class LayoutPass(Scene scene)
{
    bool stale, running;
    Vector2 window;
    Rect safeArea;

    /// <summary>How many nodes were laid out since the scene began.</summary>
    public int Count { get; set; }

    public void MarkStale() => stale = true;

    public void Update()
    {
        if (running) return;
        if (window != scene.Host.Size || safeArea != scene.Host.SafeArea) Resize();
        if (!stale) return;

        running = true;
        try
        {
            // A component that measures may change something in turn; a few rounds settle that.
            for (int round = 0; stale && round < 4; round++)
            {
                stale = false;
                scene.Interface.UpdateLayout();
                scene.World.UpdateLayout();
            }

            scene.Input.LookAgain();
        }
        finally
        {
            running = false;
        }
    }

    void Resize()
    {
        window = scene.Host.Size;
        safeArea = scene.Host.SafeArea;
        running = true;
        try
        {
            scene.World.ForgetLayout();
            scene.Interface.ForgetLayout();
            scene.Interface.Put(new(Vector2.Zero, window));
            scene.Input.LookAgain();
        }
        finally
        {
            running = false;
        }
    }
}
