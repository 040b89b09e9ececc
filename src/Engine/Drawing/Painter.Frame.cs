using System.Numerics;

namespace Zorvik.Engine;

// A frame from its beginning to the list that the graphics card gets: the tree, groups that fade, and painted pictures.
public sealed partial class Painter
{
    /// <summary>How far a component may draw beyond its node, in pixels, when the node fades: room for shadows.</summary>
    const float GroupMargin = 48;

    /// <summary>How many pixels of pictures that don't wait may go to the graphics card in one frame.</summary>
    const int AdmittedPixels = 2 << 20;

    static int frames;

    /// <summary>What the window shows, and what lies on the world's plane.</summary>
    readonly DrawList frame = new(), ground = new();

    /// <summary>Which of them is being drawn, and what is being drawn into: that or a mesh.</summary>
    DrawList drawn, list;
    readonly Pass window = new(null);
    readonly Layers layers = new();
    int depth, admitted;

    /// <summary>Whether the last frame lacks something that is still on its way.</summary>
    internal bool IsWaiting { get; private set; }

    /// <summary>The number of the frame that is being drawn. No other painter's has the same.</summary>
    public int FrameNumber { get; private set; }

    /// <summary>Tells that something will be seen, or look right, only in a later frame: many things at once would hold this one up.</summary>
    public void Postpone() => IsWaiting = true;

    /// <summary>What painted pictures belong to. Those of another one are painted anew.</summary>
    internal object Paintings { get; private set; } = new();

    /// <summary>Draws all that a scene shows on a window of this size.</summary>
    internal DrawList Draw(Scene scene, Vector2 size)
    {
        list.Clear();
        window.Clear();
        current = window;
        Clip = new(Vector2.Zero, size);
        admitted = 0;
        FrameNumber = Interlocked.Increment(ref frames);
        IsWaiting = false;
        glyphs.Tidy();

        DrawWorld(scene, size);
        var nodes = scene.InterfaceOrder.Nodes;
        DrawNodes(nodes, 0, nodes.Count);

        layers.Finish(list.Passes, isShown: Reader == null);
        list.Passes.Add(window);
        return list;
    }

    /// <summary>Whether so many more pixels may be sent in this frame. The first ones always may.</summary>
    internal bool Admits(int pixels)
    {
        if (admitted > 0 && admitted + pixels > AdmittedPixels) return false;

        admitted += pixels;
        return true;
    }

    /// <summary>Has all painted pictures painted anew: no graphics card has heard of the last frames.</summary>
    internal void ForgetPaintings() => Paintings = new();

    /// <summary>Gives back all glyphs, whose sizes a new window size has made useless.</summary>
    internal void ForgetGlyphs() => glyphs.Forget();

    void DrawNodes(List<Drawn> nodes, int from, int end)
    {
        for (int i = from; i < end;)
        {
            var (node, last) = nodes[i];
            float alpha = node.Order == 0 && node.Parent is { IsFlat: true } ? node.Alpha : AlphaWithAncestors(node);
            if (alpha >= 1) DrawBranch(nodes, i, last);
            else if (alpha > 0) DrawFaded(nodes, i, last, alpha);
            i = last;
        }
    }

    /// <summary>Draws a node, then what lies below it.</summary>
    void DrawBranch(List<Drawn> nodes, int index, int end)
    {
        var node = nodes[index].Node;
        var mask = DrawComponents(node);
        if (end == index + 1) return;

        var clip = Clip;
        if (node.Clips || mask != null) Clip = clip.Common(node.Bounds);
        if (Clip.Width > 0 && Clip.Height > 0)
        {
            if (mask == null)
            {
                DrawNodes(nodes, index + 1, end);
            }
            else
            {
                var group = BeginGroup(Clip);
                DrawNodes(nodes, index + 1, end);
                Bend(node);
                Cut(mask, node.Rect);
                EndGroup(group, 1);
            }
        }

        Clip = clip;
    }

    Picture? DrawComponents(Node node)
    {
        Picture? mask = null;
        // Not a foreach: one that draws for the first time may add others.
        for (int i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (component is Mask { Picture: { } shape }) mask = shape;
            if (component is not IDraw drawn) continue;

            Bend(node);
            if (Reader != null) Reader.By = component;
            try
            {
                drawn.Draw(this);
            }
            catch (Exception e)
            {
                Guard.Report(e, component);
            }

            IsLight = false;
        }

        return mask;
    }

    void Bend(Node node)
    {
        isBent = node.IsBent;
        transform = isBent ? node.Transform : Matrix3x2.Identity;
    }

    void DrawFaded(List<Drawn> nodes, int index, int end, float alpha)
    {
        var area = nodes[index].Node.Bounds;
        for (int i = index + 1; i < end; i++)
        {
            var bounds = nodes[i].Node.Bounds;
            var corner = Vector2.Min(area.Corner, bounds.Corner);
            area = new(corner, Vector2.Max(new(area.Right, area.Top), new(bounds.Right, bounds.Top)) - corner);
        }

        area = Clip.Common(area.Inset(-GroupMargin));
        if (area.Width <= 0 || area.Height <= 0) return;

        var group = BeginGroup(area);
        DrawBranch(nodes, index, end);
        EndGroup(group, alpha);
    }

    static float AlphaWithAncestors(Node node)
    {
        float alpha = 1;
        for (var above = node; above != null; above = above.Parent) alpha *= above.Alpha;
        return alpha;
    }

    /// <summary>What to return to after a group, and where the group is.</summary>
    readonly record struct Group(Pass Outer, Vector2 OuterShift, Rect OuterClip, Rect Area, Vector2 Corner);

    /// <summary>From here on, all is drawn into a picture of its own.</summary>
    Group BeginGroup(Rect area)
    {
        Vector2 low = new(MathF.Floor(area.X), MathF.Floor(area.Y)), high = new(MathF.Ceiling(area.Right), MathF.Ceiling(area.Top));
        area = new(low, high - low);
        var (pass, corner) = layers.Take(++depth, (int)area.Width, (int)area.Height);
        var group = new Group(current, shift, Clip, area, corner);
        (current, shift, Clip) = (pass, corner - low, Clip.Common(area));
        return group;
    }

    /// <summary>Shows the group's picture where it was drawn.</summary>
    void EndGroup(Group group, float alpha)
    {
        var target = current.Target!;
        depth--;
        (current, shift, Clip) = (group.Outer, group.OuterShift, group.OuterClip);

        // Targets are filled from the bottom, textures are read from the top.
        float left = group.Corner.X / target.Width, top = 1 - (group.Corner.Y + group.Area.Height) / target.Height;
        var patch = new Patch(target, left, top + group.Area.Height / target.Height, left + group.Area.Width / target.Width, top);
        isBent = false;
        Quad(patch, group.Area, new(1, 1, 1, alpha));
    }

    /// <summary>Leaves of the current group only what lies under the opaque parts of a picture.</summary>
    void Cut(Picture mask, Rect area)
    {
        if (Find(mask) is not { } patch) return;

        blending = Blending.Mask;
        Quad(patch, area, white);
        // The group is as large as the box around a turned picture: its corners go, too.
        float around = area.Width + area.Height;
        if (isBent) Frame(area.Inset(-around), Vector4.Zero, around);
        blending = Blending.Over;
    }

    /// <summary>Draws a picture into its own pixels, ahead of the one that shows it.</summary>
    internal void Paint(Patch place, Action<Painter> paint)
    {
        var outer = (list, current, shift, Clip, transform, isBent, blending, projection, fade, IsLight, Reader);
        var target = place.Pixels;
        var area = new Rect(place.Left * target.Width, (1 - place.Bottom) * target.Height,
            (place.Right - place.Left) * target.Width, (place.Bottom - place.Top) * target.Height);
        var pass = new Pass(target);
        (current, shift, Clip, isBent) = (pass, area.Corner, new(Vector2.Zero, area.Size), false);
        (list, projection, fade, IsLight, Reader) = (drawn, null, 1, false, null);
        if (target.IsShared) EraseWithMargin();
        blending = Blending.Over;

        try
        {
            paint(this);
        }
        catch (Exception e)
        {
            Guard.Report(e);
        }

        // To draw now here and now there takes the graphics card more time than the pictures themselves.
        if (list.Passes.Count > 0 && list.Passes[^1].Target == target) list.Passes[^1].Add(pass);
        else list.Passes.Add(pass);
        (list, current, shift, Clip, transform, isBent, blending, projection, fade, IsLight, Reader) = outer;
    }

    /// <summary>Where a picture has left, a smaller one may come, and beside it nothing of the old one may shine in.</summary>
    void EraseWithMargin()
    {
        var picture = Clip;
        Clip = picture.Inset(-Sheets.Margin);
        blending = Blending.Mask;
        Quad(Plain, Clip, Vector4.Zero);
        Clip = picture;
    }
}
