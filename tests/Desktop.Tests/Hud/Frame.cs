using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The frame of all screens over an empty map, with a few windows that tell what becomes of them.</summary>
sealed class Frame : IDisposable
{
    public Frame(float width = 1600, float height = 900)
    {
        Host = new(width, height);
        Stage.Open(Host.Scene);
        new Node("Sounds", Host.Scene.World).Add<SoundManager>();
        Hud = new Node("Frame", Host.Scene.Interface).Fill().Add(new HUDManager
        {
            Windows =
            [
                .. ScreenTemplate.Windows, ScreenTemplate.Of<Report>(), ScreenTemplate.Of<LongReport>(), ScreenTemplate.Of<Form>(),
                ScreenTemplate.Of<Question>(), ScreenTemplate.Of<Notice>(),
            ],
        });
        Host.Run();
    }

    public HeadlessHost Host { get; }
    public HUDManager Hud { get; }

    public void Dispose() => Hud.Node.Destroy();

    public void ClickAt(Vector2 point, int button = 0)
    {
        Host.PointerMoved(point);
        Host.PointerDown(button);
        Host.PointerUp(button);
        Host.Run(3);
    }

    public void Click(Component control) => ClickAt(control.Node.Bounds.Centre);

    public void Press(Key key)
    {
        Host.KeyDown(key);
        Host.KeyUp(key);
        Host.Run(3);
    }
}

/// <summary>Stands beside the command panel, and lets go of a sub-window as the map does.</summary>
class Report : BaseViewController
{
    public readonly List<string> heard = [];

    public override bool ClosesSubWindowsOnPress => true;

    protected override void OnCreate() => this.Page("Report");

    protected override void OnShow() => heard.Add("shown");

    public override void UpdateView() => heard.Add("updated");
}

sealed class LongReport : Report;

/// <summary>Covers the whole screen.</summary>
sealed class Form : BaseViewController
{
    public Form() => hideCommandPanel = true;

    protected override void OnCreate() => this.Page("Form");
}

sealed class Question : SubWindowViewController
{
    public TextField Name { get; private set; } = null!;

    protected override void OnCreate()
    {
        Name = this.Dialogue("Question").Entry("Name").Put(new TextField());
        this.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }
}

sealed class Notice : SubWindowViewController
{
    protected override void OnCreate()
    {
        (Node.AnchorMin, Node.AnchorMax) = (new(0.55f, 0.2f), new(0.95f, 0.8f));
        this.Sheet("Notice");
    }
}
