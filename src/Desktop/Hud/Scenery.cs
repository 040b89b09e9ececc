using Zorvik.Engine;

namespace Zorvik;

/// <summary>A painted scene that covers its node. One fills 8 MB on the graphics card, so it is there only while it can be seen.</summary>
public sealed class Scenery(string bundle = PathData.BackgroundsAssetBundleName) : Component, IDraw
{
    Picture? picture;

    /// <summary>The name of the scene; null shows none.</summary>
    public string? Title
    {
        get;
        set
        {
            if (field == value) return;

            Release();
            field = value;
        }
    }

    // Not in OnShow, which also comes while all windows are built.
    protected override void OnLateFrame()
    {
        if (picture == null && Title != null) picture = AM.LoadResourceFromBundle<Picture>(PathUtil.Combine(PathData.AssetBundlesDirectory, bundle), Title);
    }

    protected override void OnHide() => Release();

    void Release()
    {
        picture?.Dispose();
        picture = null;
    }

    public void Draw(Painter painter)
    {
        if (picture == null) return;

        var area = Node.Rect;
        float scale = MathF.Min(picture.Width / area.Width, picture.Height / area.Height);
        var seen = area.Size * scale;
        painter.Draw(picture, area, part: new((picture.Size - seen) / 2, seen));
    }
}
