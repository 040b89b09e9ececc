using System.Numerics;

namespace Zorvik.Engine;

/// <summary>
/// Where groups are drawn before they appear as one picture. Groups side by side share a texture and so a drawing call; a
/// group within another needs one of its own, which is drawn earlier.
/// </summary>
sealed class Layers
{
    sealed class Layer(Pixels target)
    {
        public readonly Pass Pass = new(target);
        int x, y, rowHeight;

        public int Depth { get; private set; }

        /// <summary>For how many frames nobody has needed it.</summary>
        public int Rest { get; set; }

        public bool Fits(int width, int height) => width <= Pass.Target!.Width && height <= Pass.Target.Height;

        public void Begin(int depth)
        {
            Pass.Clear();
            Depth = depth;
            x = y = rowHeight = Rest = 0;
        }

        /// <summary>A free rectangle, row by row; null when the texture is full or too narrow.</summary>
        public Vector2? Take(int width, int height)
        {
            if (width > Pass.Target!.Width) return null;
            if (x + width > Pass.Target.Width) (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (y + height > Pass.Target.Height) return null;

            var corner = new Vector2(x, y);
            x += width;
            rowHeight = Math.Max(rowHeight, height);
            return corner;
        }
    }

    /// <summary>In frames: until then, a group may well fade again.</summary>
    const int LongestRest = 100;

    /// <summary>They stay for later frames, of which each uses as many from the first on as it needs.</summary>
    readonly List<Layer> layers = [];
    int used;

    /// <summary>Finds the place for a group within so many others.</summary>
    public (Pass Pass, Vector2 Corner) Take(int depth, int width, int height)
    {
        for (int i = 0; i < used; i++)
            if (layers[i].Depth == depth && layers[i].Take(width, height) is { } corner) return (layers[i].Pass, corner);

        var next = Next(width, height);
        next.Begin(depth);
        return (next.Pass, next.Take(width, height)!.Value);
    }

    /// <summary>Hands all groups over for drawing, the innermost first, and begins anew.</summary>
    /// <param name="isShown">Else the graphics card knows nothing of this frame.</param>
    public void Finish(List<Pass> passes, bool isShown)
    {
        int deepest = 0;
        for (int i = 0; i < used; i++) deepest = Math.Max(deepest, layers[i].Depth);
        for (int depth = deepest; depth > 0; depth--)
            for (int i = 0; i < used; i++)
                if (layers[i].Depth == depth) passes.Add(layers[i].Pass);

        // Each takes as much memory as a window.
        for (int i = used; isShown && i < layers.Count; i++)
            if (++layers[i].Rest == LongestRest) layers[i].Pass.Target!.Release();
        used = 0;
    }

    /// <summary>The next texture. A larger window may have outgrown the one that was there.</summary>
    Layer Next(int width, int height)
    {
        int index = used++;
        if (index < layers.Count && layers[index].Fits(width, height)) return layers[index];

        var added = new Layer(new(Roomy(width), Roomy(height), levels: 1) { IsTarget = true });
        if (index == layers.Count)
        {
            layers.Add(added);
        }
        else
        {
            layers[index].Pass.Target!.Release();
            layers[index] = added;
        }

        return added;

        static int Roomy(int length) => Math.Max(1024, (length + 255) / 256 * 256);
    }
}
