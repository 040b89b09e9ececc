using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>How a scene is seen.</summary>
/// <param name="Light">Multiplies its colours.</param>
/// <param name="IsMirrored">Whether left and right are exchanged.</param>
/// <param name="Share">How much of its height and width is in sight at most.</param>
/// <param name="Middle">Which part that is: from 0, its left and lower edges, to 1; null leaves it to the scenery.</param>
public readonly record struct SceneryLook(Vector4 Light, bool IsMirrored = false, float Share = 1, Vector2? Middle = null);

/// <summary>A painted scene that covers its node. One fills 8 MB on the graphics card, so it is there only while it can be seen.</summary>
public sealed class Scenery(string bundle = PathData.BackgroundsAssetBundleName) : Component, IDraw
{
    /// <summary>As a share of the scene's height.</summary>
    const float LeastHeight = 0.6f;

    readonly SideFade fade = new();
    Picture? picture, washed;
    bool isWashed;

    /// <summary>The name of the scene; null shows none.</summary>
    public string? Title
    {
        get;
        set
        {
            if (field == value) return;

            Release();
            ReleaseWashed();
            field = value;
        }
    }

    public SceneryLook Look
    {
        get;
        set
        {
            if (field == value) return;

            ReleaseWashed();
            field = value;
        }
    } = new(Vector4.One);

    /// <summary>Which part of the width stays in sight where the scene is wider than its node: from 0, its left edge, to 1.</summary>
    public float Focus { get; init; } = 0.5f;

    /// <summary>What the scene fades into on its left, where the node is so wide that its subject would be cut off above and below; null covers
    /// the node all the same.</summary>
    public Vector4? Ground { get; init; }

    /// <summary>What lies over the whole scene and never moves. Where much else does, both are painted into one picture, which then stays:
    /// that takes the place of the scene, and is there at once when it is seen again.</summary>
    public Action<Painter, Rect>? Wash { get; init; }

    // Not in OnShow, which also comes while all windows are built.
    protected override void OnLateFrame()
    {
        if (isWashed) Release();
        else Load();
    }

    /// <summary>Has the scene ready when it is first seen. Who asks shows it at once.</summary>
    public void Load()
    {
        if (picture == null && Title != null && !isWashed) picture = AM.LoadResourceFromBundle<Picture>(PathUtil.Combine(PathData.AssetBundlesDirectory, bundle), Title);
    }

    protected override void OnHide()
    {
        Release();
        fade.Dispose();
    }

    protected override void OnDestroy() => ReleaseWashed();

    void Release()
    {
        picture?.Dispose();
        picture = null;
    }

    void ReleaseWashed()
    {
        washed?.Dispose();
        (washed, isWashed) = (null, false);
    }

    public void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        if (Wash == null)
        {
            DrawScene(painter, area);
            return;
        }

        if (washed?.Size != area.Size)
        {
            ReleaseWashed();
            washed = Picture.Painted((int)area.Width, (int)area.Height, Paint, hasOneSize: true);
        }
        else if (!isWashed) washed.Repaint();
        painter.Cover(washed, area);
    }

    void Paint(Painter painter)
    {
        var area = new Rect(default, washed!.Size);
        isWashed = false;
        Load();
        painter.Fill(area, Scene.Theme.Room);
        isWashed = DrawScene(painter, area);
        Wash!(painter, area);
    }

    bool DrawScene(Painter painter, Rect area)
    {
        if (picture == null) return false;

        float widest = area.Height * picture.Width / (picture.Height * LeastHeight);
        if (Ground is { } ground && area.Width > widest)
        {
            area = area with { X = area.Right - MathF.Round(widest), Width = MathF.Round(widest) };
            bool isDrawn = DrawPart(painter, area);
            fade.Draw(painter, area with { Width = area.Width / 3 }, ground);
            return isDrawn;
        }
        return DrawPart(painter, area);
    }

    bool DrawPart(Painter painter, Rect area)
    {
        float scale = MathF.Min(picture!.Width / area.Width, picture.Height / area.Height);
        var seen = area.Size * scale * Look.Share;
        if (Look.IsMirrored) area = area with { X = area.Right, Width = -area.Width };
        return painter.Draw(picture, area, Look.Light, new((picture.Size - seen) * (Look.Middle ?? new(Focus, 0.5f)), seen));
    }
}

/// <summary>A colour that covers all on the left and nothing on the right.</summary>
sealed class SideFade : IDisposable
{
    const int Shades = 256;

    /// <summary>In strips of one colour each, the eye would see every edge.</summary>
    Picture? picture;

    public void Draw(Painter painter, Rect area, Vector4 colour) => painter.Draw(picture ??= Make(), area, colour);

    static Picture Make()
    {
        var pixels = new byte[Shades * 4];
        for (int i = 0; i < Shades; i++)
        {
            float way = i / (Shades - 1f);
            pixels.AsSpan(i * 4, 3).Fill(255);
            pixels[i * 4 + 3] = (byte)MathF.Round(255 * (1 - way * way * (3 - 2 * way)));
        }
        return Picture.FromPixels(Shades, 1, pixels);
    }

    public void Dispose()
    {
        picture?.Dispose();
        picture = null;
    }
}
