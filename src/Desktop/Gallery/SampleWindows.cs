using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Windows as any screen would write them.</summary>
static class SampleWindows
{
    public const string Report =
        "Search aircraft from Midway sight two carriers and their escort, course 135°, speed 25 knots. Fighters rise from the island, then the dive bombers.";

    public static readonly ScreenTemplate[] All =
    [
        ScreenTemplate.Of<SampleForm>(),
        ScreenTemplate.Of<SampleReport>(),
        ScreenTemplate.Of<SampleEdges>(),
        ScreenTemplate.Of<SampleQuestion>(),
        ScreenTemplate.Of<SampleInformation>(),
    ];
}

/// <summary>A full window with a form.</summary>
sealed class SampleForm : BaseViewController
{
    public SampleForm() => hideCommandPanel = true;

    protected override void OnCreate()
    {
        var columns = this.Page("Settings").Columns(2);
        WriteGame(columns[0].Section("Game"));
        WritePlayer(columns[1].Section("Player"));
    }

    static void WriteGame(Node section)
    {
        section.Entry("Language").Put(new DropList { Options = ["English", "Français", "Русский", "中文", "日本語"] });
        section.Entry("Sounds").Put(new ValueSlider { Value = 0.7f });
        section.Entry("Afficher les informations sous le pointeur").Put(new ToggleButton { Value = true });
        var speed = section.Entry("Speed");
        foreach (string name in (string[])["Slow", "Normal", "Fast"]) speed.Put(new ToggleButton { Text = name, IsPlate = true });
        speed.Add<ToggleGroupAdvanced>().Select(1);
    }

    static void WritePlayer(Node section)
    {
        section.Entry("Nickname").Put(new TextField { Value = "Admiral" });
        var flagship = PM.Get<UIEditText>(section)!;
        flagship.SetTitle("Flagship");
        flagship.SetValue("Yorktown");

        var line = section.Line();
        line.Get<Row>()!.Align = new(1, 0.5f);
        line.Put(new PushButton { Text = "Rename a force" }, 220).Clicked += () => GD.hud?.ShowSubWindow<SampleQuestion>();
        line.Put(new PushButton { Text = "Save", Look = ButtonLook.Accent }, 180).Clicked += () =>
            GD.hud?.ShowMessage("Settings", "The new settings are saved.", null, null, UIGameMessageBox.GameMessageBoxIconType.Info);
    }
}

/// <summary>A window that leaves the command panel in sight, with more than fits on it.</summary>
sealed class SampleReport : BaseViewController
{
    protected override void OnCreate()
    {
        var page = this.Page("Log");
        for (int phase = 0; phase < 36; phase++) page.Write($"<b>{5 + phase / 3:00}:{phase % 3 * 20:00}</b>  {SampleWindows.Report}");
    }

    // No game is played here that needs the panel.
    protected override void OnHide() => GD.hud?.HideCommandPanel();
}

/// <summary>Buttons at the edges, where tooltips have the least room.</summary>
sealed class SampleEdges : BaseViewController
{
    public SampleEdges() => hideCommandPanel = true;

    protected override void OnCreate()
    {
        Node.Add(new ChartTable());
        Add("Up", new(0.5f, 0), TooltipManagerEntity.PositionType.Up);
        Add("Down", new(0.5f, 1), TooltipManagerEntity.PositionType.Down);
        Add("Left", new(1, 0.5f), TooltipManagerEntity.PositionType.Left);
        Add("Right", new(0, 0.5f), TooltipManagerEntity.PositionType.Right);
        Add("Corner", new(0, 0), TooltipManagerEntity.PositionType.Up);
        Add("Corner", new(1, 1), TooltipManagerEntity.PositionType.Down);
        new Node("Close", Node) { Size = new(180, 52) }.Add(new PushButton { Text = "Close" }).Node.Add<UIButtonCloseViewController>();
    }

    void Add(string text, Vector2 place, TooltipManagerEntity.PositionType side)
    {
        var button = new Node(text, Node).Dock(place, new(180, 52), new Vector2(16) * (Vector2.One - 2 * place)).Add(new PushButton { Text = text });
        var tooltip = button.Node.Add(new UITooltipComponent { position = side });
        tooltip.Add(text, Colors.Gold);
        tooltip.Add(AM.LoadResource<Picture>(PathData.PathToMap("ObjectiveStarMap_Gold")), SampleWindows.Report, Colors.White, 1);
    }
}

/// <summary>A sub-window that wants a decision.</summary>
sealed class SampleQuestion : SubWindowViewController
{
    TextField name = null!;

    public string Name => name.Value;

    protected override void OnCreate()
    {
        var column = this.Dialogue("Name of the force");
        column.Write("Every report will use it.").Colour = Scene.Theme.FaintInk;
        name = column.Entry("Name", 120).Put(new TextField { Value = "Task Force 16", Limit = 30 });
        name.Entered += _ => OnConfirm();
        this.Answers("SavedGameRenameDuplicateWindow_Rename", "MessageBox_Cancel");
    }

    protected override void OnEnableView() => Scene.Input.Focus = name;

    public override bool AllowsKeyShortcuts() => false;
}

/// <summary>A sub-window on one half of the map, which tells about a piece on the other.</summary>
sealed class SampleInformation : SubWindowViewController
{
    protected override void OnCreate()
    {
        (Node.AnchorMin, Node.AnchorMax) = (new(0.55f, 0.25f), new(0.95f, 0.75f));
        var column = this.Sheet("Task Force 16");
        foreach (string ship in (string[])["Enterprise", "Hornet", "Minneapolis", "New Orleans", "Northampton", "Pensacola", "Vincennes", "Atlanta"])
            column.Write(ship);
    }
}
