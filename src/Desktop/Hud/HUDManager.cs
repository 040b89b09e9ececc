using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// The frame of all screens, from the main menu to the last battle. It shows one window and one sub-window at a time, keeps the
/// command panel in step with them, and blocks the player's hands while the game moves on. There is one, reached by <c>GD.hud</c>.
/// </summary>
public sealed partial class HUDManager : Component
{
    HUDContextMenuMap _ContextMenu = null!;
    HUDMapSelector _MapSelector = null!;
    HUDInGameEvents _InGameEvents = null!;
    GameViewController _ViewsController = null!;
    GameSubWindowViewController _SubWindowViewsController = null!;
    HUDCommandPanel _CommandPanel = null!;
    UIGameMessageBox _GameMessageBox = null!;

    /// <summary>The classes of all windows and sub-windows. There is one of each, hidden until somebody shows it.</summary>
    public IReadOnlyList<ScreenTemplate> Windows { get; init; } = ScreenTemplate.Windows;

    protected override void OnCreate()
    {
        // From the back to the front. The command panel can be used beside a sub-window, but not below a message.
        _ContextMenu = Layer("Context menu").Add<HUDContextMenuMap>();
        _MapSelector = Layer("Map selector").Add<HUDMapSelector>();
        _InGameEvents = Layer("Notices").Add<HUDInGameEvents>();
        Layer("Progress").Add<HUDProgress>();
        _ViewsController = Layer("Views").Add<GameViewController>();
        var modalPanel = Layer("Modal panel").Add<ModalPanel>();
        modalPanel.Node.Add<FadeIn>();
        _CommandPanel = Layer("Command panel").Add<HUDCommandPanel>();
        _SubWindowViewsController = Layer("Sub-windows").Add(new GameSubWindowViewController { _ModalPanel = modalPanel.Node });
        AddLessons();
        _GameMessageBox = PM.Get<UIGameMessageBox>(Node)!;

        _CommandPanel.Hide();
        _MapSelector.Close();
        Node.Add<TranslateScene>();
        unbuilt.AddRange(Windows);
        if (!BuildsWindowsLater) BuildWindows();
        JoinTurn();
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += SpeakAnew;

        Node Layer(string name) => new Node(name, Node).Fill();
    }

    protected override void OnDestroy()
    {
        LeaveTurn();
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged -= SpeakAnew;
    }

    protected override void OnFrame()
    {
        Scene.IsWorldCovered = CurrentWindow() is { HidesChart: true };
        if (isUIInteractionsBlocked && GD.shared.HasMap && GD.GameSequence().GameEnds()) EnableUIInteractions(true);
        // Some close what is open while they are built.
        if (unbuilt.Count > 0 && CurrentSubWindow() == null) Build(unbuilt[0]);
        WatchOnlineGames();
        KeepOrders();
        ReactToKeys();
    }
}

public static class HudOfGame
{
    static HUDManager? hud;

    extension(GD)
    {
        /// <summary>The frame of all screens; null while the scene has none.</summary>
        public static HUDManager? hud => Stage.Holds(hud) ? hud : hud = Stage.Scene.Interface.Find<HUDManager>();
    }
}
