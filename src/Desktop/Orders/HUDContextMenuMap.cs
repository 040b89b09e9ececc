using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What lies at a hex, and what the player may order there.</summary>
public sealed class HUDContextMenuMap : Component
{
    HUDContextMenuMapDetailsSea _MenuDetailsForce = null!;
    HUDContextMenuMapDetailsAir _MenuDetailsAirStrike = null!;
    HUDContextMenuMapIntermediate _MenuIntermediate = null!;

    /// <summary>Whether the panels lie above the hex.</summary>
    bool displayMenuAbove;

    /// <summary>What a window or a choice of a target has hidden that began here. It comes back after that.</summary>
    (HexCellView Hex, Func<object?> Piece)? interrupted;

    /// <summary>The camera whose moves leave the hex behind.</summary>
    MapCamera? camera;

    /// <summary>The size of the screen for which the panels are arranged.</summary>
    Vector2 screen;

    /// <summary>Whether it only shows what can be chosen.</summary>
    bool isPartOfChoice;

    /// <summary>The hex whose menu is open.</summary>
    public HexCellView? SelectedHexCell { get; private set; }

    public bool isVisible => Details != null || _MenuIntermediate.Node.Active;

    static MapSelector? Choice => GD.mapView?.mapSelector;

    /// <summary>Whether the player is busy with what he has opened from here, and will be back.</summary>
    static bool IsInterrupting => GD.hud is { } hud && (hud.CurrentSubWindow() != null || hud.CurrentWindow() is OrganizeTaskForceViewController) || Choice is { running: true };

    HUDContextMenu? Details =>
        _MenuDetailsForce.Node.Active ? _MenuDetailsForce : _MenuDetailsAirStrike.Node.Active ? _MenuDetailsAirStrike : null;

    protected override void OnCreate()
    {
        _MenuDetailsForce = Add<HUDContextMenuMapDetailsSea>();
        _MenuDetailsAirStrike = Add<HUDContextMenuMapDetailsAir>();
        _MenuIntermediate = Add<HUDContextMenuMapIntermediate>();
        _MenuIntermediate.onChosen = Choose;

        T Add<T>() where T : HUDContextMenu, new()
        {
            var panel = new Node(typeof(T).Name, Node).Add<T>();
            panel.Show(false);
            return panel;
        }
    }

    /// <param name="allowSelection">Whether the player may pick one of several pieces. Otherwise he only looks.</param>
    public void Show(HexCellView hexCell, bool allowSelection)
    {
        if (allowSelection && GE.GetOrCreate<SelectedMapPieceGameEvent>().IsRightClick()) TellWeather(hexCell);
        else Open(hexCell, allowSelection);
    }

    /// <summary>Counters explain themselves. Without any, the weather is left.</summary>
    static void TellWeather(HexCellView hexCell)
    {
        if (GD.hud is not { } hud || hud.GetSubWindow<SubWindowLocalWeather>() is not { } window) return;
        if (GD.mapView is not { weatherVisible: true } || PiecesAt(hexCell).Count > 0) return;

        window.Set(hexCell.hexNumber);
        window.AdjustAnchorsFromHexCellView(hexCell);
        window.PlaySound(hexCell.hexNumber);
        hud.ShowSubWindow(window);
    }

    static List<MapPiece> PiecesAt(HexCellView hexCell) => hexCell.GetAll<MapPiece>(static piece => piece.Node.Active);

    void Open(HexCellView hexCell, bool allowSelection)
    {
        var pieces = PiecesAt(hexCell);
        if (pieces.Count == 0) return;

        FollowCamera();
        SelectedHexCell = hexCell;
        isPartOfChoice = Choice is { running: true };
        displayMenuAbove = ShouldDisplayMenuAbove(hexCell, isStack: pieces.Count > 1);
        HidePanels();
        if (pieces.Count > 1)
        {
            _MenuIntermediate.Set(pieces);
            _MenuIntermediate.Show(true);
            _MenuIntermediate.Dock(displayMenuAbove, null);
            return;
        }

        if (isPartOfChoice && allowSelection) Choice!.SetSelected(pieces[0].Node);
        if (pieces[0] is MapPieceAirStrike || !isPartOfChoice) ShowDetails(ContentOf(pieces[0]));
    }

    void FollowCamera()
    {
        if (camera == CM.main) return;

        camera?.onCameraMove -= Hide;
        camera = CM.main;
        camera?.onCameraMove += Hide;
    }

    static object? ContentOf(MapPiece piece) => (piece as MapPieceAirStrike)?.GetLandingBox() ?? (object?)piece.GetEntity();

    /// <summary>The panels lie at the lower edge, where the hand expects their buttons, unless they would cover the hex.</summary>
    bool ShouldDisplayMenuAbove(HexCellView hexCell, bool isStack)
    {
        const float Panel = 0.3f, PanelOnStack = 0.38f;
        return CM.main?.camera.ToScreen(hexCell.position).Y / Scene.Host.Size.Y < (isStack ? PanelOnStack : Panel);
    }

    /// <summary>The player has pointed at a piece of the stack, or clicked it.</summary>
    void Choose(object piece, bool isPointedAt)
    {
        // A click that chooses a target has told the choice already.
        if (isPointedAt != (Choice is { running: true })) return;

        ShowDetails(piece);
        if (piece is FixedAirBase) return;

        _MenuIntermediate.SetSelected(piece);
        if (piece is GameEntity unit) SelectedHexCell?.stack?.SetOnTop(unit);
    }

    /// <summary>An own base has no panel: its aircraft have a window of their own.</summary>
    void ShowDetails(object? piece)
    {
        switch (piece)
        {
            case Force force: Show(_MenuDetailsForce, panel => panel.Set(force)); break;
            case AirStrike strike: Show(_MenuDetailsAirStrike, panel => panel.Set(strike)); break;
            case LandingBox box: Show(_MenuDetailsAirStrike, panel => panel.Set(box)); break;
            case FixedAirBase airBase when Choice is not { running: true }: AircraftWindow.Open(airBase); break;
        }
    }

    void Show<T>(T panel, Action<T> fill) where T : HUDContextMenu
    {
        if (Details is { } other && other != panel) other.Show(false);
        panel.Show(true);
        fill(panel);
        Arrange(panel);
    }

    public void Hide()
    {
        // What was opened from here.
        if (isVisible && !isPartOfChoice && IsInterrupting)
            interrupted = (SelectedHexCell!, ContentNow());
        HidePanels();
        SelectedHexCell = null;
    }

    /// <summary>What is shown now. After an order, the same aircraft may belong to another strike.</summary>
    Func<object?> ContentNow()
    {
        object? content = Details?.Content;
        var unit = (content as AirStrike)?.GetAll().First();
        return unit == null ? () => content : () => HUDContextMenuMapDetailsAir.StrikeOf(unit);
    }

    void HidePanels()
    {
        _MenuDetailsForce.Show(false);
        _MenuDetailsAirStrike.Show(false);
        _MenuIntermediate.Show(false);
    }

    protected override void OnFrame()
    {
        if (isPartOfChoice && isVisible && Choice is not { running: true }) Hide();
        if (interrupted is { } before) ComeBack(before.Hex, before.Piece);
        if (Details is { IsGone: true }) Hide();
        if (Scene.Host.Size != screen) FollowScreen();
    }

    /// <summary>On a small one, letters need more room.</summary>
    void FollowScreen()
    {
        screen = Scene.Host.Size;
        if (_MenuIntermediate.Node.Active) _MenuIntermediate.Dock(displayMenuAbove, null);
        RefreshDetailsAir();
        RefreshDetailsSea();
    }

    /// <summary>The menu stands there again with what the player has changed, unless he has gone on to something else.</summary>
    void ComeBack(HexCellView hex, Func<object?> pieceBefore)
    {
        if (GD.hud is not { } hud) return;

        bool isElsewhere = hud.CurrentWindow() is not (null or OrganizeTaskForceViewController) || hud.isUIInteractionsBlocked || hex.Destroyed;
        if (!isElsewhere && IsInterrupting) return;

        interrupted = null;
        if (isElsewhere || isVisible) return;

        GD.mapView?.CatchUp();
        BringIntoSight(hex);
        Open(hex, allowSelection: true);
        if (pieceBefore() is { } piece && _MenuIntermediate.Holds(piece)) Choose(piece, isPointedAt: false);
    }

    /// <summary>Meanwhile the player may have looked elsewhere.</summary>
    static void BringIntoSight(HexCellView hex)
    {
        if (CM.main is { } map && !map.Shows(hex.position)) map.CenterOn(hex);
    }

    public void RefreshDetailsAir() => Refresh(_MenuDetailsAirStrike, _MenuDetailsAirStrike.RefreshView);

    public void RefreshDetailsSea() => Refresh(_MenuDetailsForce, _MenuDetailsForce.RefreshView);

    void Refresh(HUDContextMenu panel, Action refresh)
    {
        refresh();
        if (panel.Node.Active) Arrange(panel);
    }

    /// <summary>A stack stays below the pointer, and the panel of what was picked from it lies beside it. If it made room instead, the second
    /// press of a double click would give an order.</summary>
    void Arrange(HUDContextMenu panel) => panel.Dock(displayMenuAbove, _MenuIntermediate.Node.Active ? _MenuIntermediate : null);

    public bool IsMousePositionInContextMenu(bool log) =>
        _MenuDetailsForce.IsMousePositionInContextMenu() || _MenuDetailsAirStrike.IsMousePositionInContextMenu() || _MenuIntermediate.IsMousePositionInContextMenu();
}
