using Zorvik.Engine;

namespace Zorvik;

/// <summary>The strip along the left edge of the map, for the commands of the game.</summary>
public sealed class HUDCommandPanel : Component
{
    /// <summary>In design units.</summary>
    public const float baseWidth = 111.3f;

    const float ScreenWidth = 1920;

    Node _Background = null!;
    HUDSideFlag _Flag = null!;

    public bool isVisible => Node.Active;

    /// <summary>In pixels: always the same part of the window, so that windows can stand beside it by their anchors.</summary>
    public float Width => (_Background.AnchorMax.X - _Background.AnchorMin.X) * Scene.Host.Size.X;

    protected override void OnCreate()
    {
        // A little larger than the window, so that only its right edge is seen.
        _Background = new Node("Background", Node) { AnchorMin = new(0), AnchorMax = new(baseWidth / ScreenWidth, 1), Size = new(8), Offset = new(-4, 0) };
        _Background.Add(new Backdrop { Radius = 0 });
        _Flag = new Node("Flag", Node).Add<HUDSideFlag>();
    }

    /// <summary>The map looks at what is left of the window.</summary>
    protected override void OnShow()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        if (runtime.gameBegan || runtime.gameEnded) GE.GetOrCreate<HUDGameEvent>().SendHUDCommandPanelEnbled();
    }

    /// <summary>Brings the flag and all buttons up to date.</summary>
    public void UpdateView2() => _Flag.UpdateFlag();

    public void EnableInteractions(bool state) { }

    public void ReactToNextPhase() { }

    public bool IsMousePositionInRect() => isVisible && _Background.Contains(InputManager.GetMousePosition());

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;
}
