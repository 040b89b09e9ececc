using Zorvik.Engine;

namespace Zorvik;

/// <summary>A sub-window that explains a counter, on the half of the screen where that isn't.</summary>
public abstract class CounterInfoWindow : SubWindowViewController
{
    /// <summary>Where it lies, in shares of the screen's width.</summary>
    readonly record struct Sides(float Left, float Right);

    TextLabel title = null!;

    protected override void OnCreate()
    {
        this.Sheet("", isAsHighAsContent: true);
        title = Node.Child("Head")!.Find<TextLabel>()!;
        title.Plain = true;
        Lie(0);
    }

    /// <param name="text">As it is, also when a player has typed it.</param>
    protected void SetTitle(string text) => title.Text = text;

    /// <summary>Beside the hex.</summary>
    public void AdjustAnchorsFromHexCellView(HexCellView? hex)
    {
        if (hex != null && CM.main is { } map) Lie(map.camera.ToScreen(hex.position).X);
    }

    /// <summary>Beside a counter in another window.</summary>
    public void AdjustAnchorsFromWidget(Component counter) => Lie(counter.Node.Bounds.Centre.X);

    void Lie(float explained)
    {
        var (left, right) = explained < Scene.Host.Size.X / 2 ? new Sides(0.55f, 0.95f) : new(0.08f, 0.48f);
        (Node.AnchorMin, Node.AnchorMax) = (new(left, 0.5f), new(right, 0.5f));
    }
}
