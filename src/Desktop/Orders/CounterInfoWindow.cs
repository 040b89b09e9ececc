using Zorvik.Engine;

namespace Zorvik;

/// <summary>A sub-window that explains a counter. It leaves in sight what it explains.</summary>
public abstract class CounterInfoWindow : SubWindowViewController
{
    /// <summary>Goes to the half of the window on which the hex is not seen.</summary>
    public void AdjustAnchorsFromHexCellView(HexCellView? hex)
    {
        if (hex != null && CM.main is { } map) AdjustAnchors(map.camera.ToScreen(hex.position).X);
    }

    public void AdjustAnchorsFromWidget(Component counter) => AdjustAnchors(counter.Node.Bounds.Centre.X);

    void AdjustAnchors(float x)
    {
        float left = x < Scene.Host.Size.X / 2 ? 0.54f : 0.07f;
        (Node.AnchorMin, Node.AnchorMax) = (new(left, 0.2f), new(left + 0.41f, 0.8f));
    }
}
