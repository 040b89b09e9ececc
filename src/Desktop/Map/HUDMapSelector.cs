using Zorvik.Engine;

namespace Zorvik;

/// <summary>The bar that asks for a hex or a counter of the map, in place of the command panel.</summary>
public sealed class HUDMapSelector : Component
{
    const float Width = 1100, Margin = 24;

    /// <summary>How long the menu stays from which a finger has given the order, in seconds.</summary>
    const float MenuStays = 0.3f;

    TextLabel _Text = null!;
    PushButton cancel = null!;
    Node bar = null!;

    public bool isVisible => Node.Active;

    /// <summary>How much of the window's upper edge it takes, in pixels.</summary>
    internal float Reach => isVisible ? Scene.Host.Size.Y - bar.Rect.Y : 0;

    protected override void OnCreate()
    {
        bar = new Node("Bar", Node) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1), Offset = new(0, -Margin), Size = new(Width, 0), Fit = Fit.Height };
        bar.Add(new Backdrop { Shadow = 32 });
        bar.Add(new Row { Padding = new(28, 14, 14, 14), Spacing = 20, Align = new(0, 0.5f) });
        _Text = bar.Write("");
        _Text.Node.Grow = 1;
        cancel = bar.Put(new PushButton { Text = L.Str("MessageBox_Cancel") }, 160);
        cancel.Node.Add(new UILocalizedText { key = "MessageBox_Cancel" });
        cancel.Clicked += () =>
        {
            UISounds.Press();
            OnCancel();
        };
    }

    /// <summary>What is asked about a target lies in front of the bar, and has its own way back.</summary>
    protected override void OnFrame() => cancel.Enabled = GD.hud?.CurrentSubWindow() == null;

    public void Open()
    {
        GD.hud?.HideCurrentWindow();
        GD.hud?.HideCurrentSubWindow();
        Node.Active = true;
        if (GD.mapView?.mapSelector is { } selector)
        {
            Set(selector.messageHUD);
            if (selector.target is { Destroyed: false } focus && CM.main is { } camera && !camera.Shows(focus.Position)) camera.CenterOn(focus);
        }

        if (ScreenUtil.IsMobile()) Call("Menu", MenuStays, () => GD.hud?.HideContextualMenu());
        else GD.hud?.HideContextualMenu();
    }

    public void Close() => Node.Active = false;

    /// <summary>Asks for something, or tells why what was picked can't be chosen.</summary>
    public void Set(string text) => _Text.Text = text;

    public void OnCancel()
    {
        Close();
        GD.mapView?.mapSelector.Stop();
    }
}
