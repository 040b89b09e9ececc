using System.Numerics;

namespace Zorvik.Engine;

/// <summary>
/// Where groups are drawn before they appear as one picture. Groups side by side share a texture and so a drawing call; a
/// group within another needs one of its own, which is drawn earlier.
/// </summary>
sealed class Layers
{
    sealed class Layer(Pixels target, int depth)
    {
        public readonly Pass Pass = new(target);
        public readonly int Depth = depth;
        public int X, Y, RowHeight;

        /// <summary>A free rectangle, row by row; null when the texture is full or too narrow.</summary>
        public Vector2? Take(int width, int height)
        {
            if (width > Pass.Target!.Width) return null;
            if (X + width > Pass.Target.Width) (X, Y, RowHeight) = (0, Y + RowHeight, 0);
            if (Y + height > Pass.Target.Height) return null;

            var corner = new Vector2(X, Y);
            X += width;
            RowHeight = Math.Max(RowHeight, height);
            return corner;
        }
    }

    readonly List<Layer> layers = [];
    readonly List<Pixels> targets = [];

    /// <summary>Finds the place for a group within so many others.</summary>
    public (Pass Pass, Vector2 Corner) Take(int depth, int width, int height)
    {
        foreach (var layer in layers)
            if (layer.Depth == depth && layer.Take(width, height) is { } corner) return (layer.Pass, corner);

        var added = new Layer(Target(width, height), depth);
        layers.Add(added);
        return (added.Pass, added.Take(width, height)!.Value);
    }

    /// <summary>Hands all groups over for drawing, the innermost first, and begins anew.</summary>
    public void Finish(List<Pass> passes)
    {
        if (layers.Count == 0) return;

        layers.Sort((a, b) => b.Depth - a.Depth);
        foreach (var layer in layers) passes.Add(layer.Pass);
        layers.Clear();
    }

    /// <summary>The textures stay for later frames, unless a larger window has outgrown them.</summary>
    Pixels Target(int width, int height)
    {
        int index = layers.Count;
        if (index < targets.Count && targets[index].Width >= width && targets[index].Height >= height) return targets[index];

        var target = new Pixels(Roomy(width), Roomy(height), levels: 1) { IsTarget = true };
        if (index == targets.Count)
        {
            targets.Add(target);
        }
        else
        {
            targets[index].Release();
            targets[index] = target;
        }

        return target;

        static int Roomy(int length) => Math.Max(1024, (length + 255) / 256 * 256);
    }
}
