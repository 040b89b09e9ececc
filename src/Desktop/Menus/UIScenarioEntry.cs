using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A line in the list of scenarios.</summary>
public sealed class UIScenarioEntry : Component
{
    /// <summary>The seventeen battles stand on one page.</summary>
    const float Height = 55;

    PushButton button = null!;
    TextLabel name = null!, month = null!;

    public Scenario? scenario { get; private set; }

    public Action<Scenario>? onSelected;

    internal static void Furnish(UIScenarioEntry entry)
    {
        entry.Node.Size = new(0, Height);
        entry.button = entry.Node.Add(new PushButton { Look = ButtonLook.Bare });
        entry.Node.Add(new Row { Padding = new(22, 0, 20, 0), Spacing = 16, Align = new(0, 0.5f) });
        entry.name = entry.Node.Put(new TextLabel { Size = 25, Face = Typefaces.Title, Align = new(0, 0.5f), MaxLines = 1 }, height: Height);
        entry.month = entry.Node.Put(new TextLabel { Size = 17, Align = new(1, 0.5f), Plain = true }, 100, Height);
        entry.button.Clicked += () =>
        {
            UISounds.Click();
            if (entry.scenario != null) entry.onSelected?.Invoke(entry.scenario);
        };
    }

    public void Set(Scenario scenario)
    {
        this.scenario = scenario;
        bool isTutorial = scenario is TutorialScenario;
        name.Text = isTutorial ? L.Str("Help_Title_Lesson", scenario.DisplayTitle()) : scenario.DisplayTitle();
        month.Text = isTutorial ? "" : GameSequence.DisplayedMonth(scenario.YYYYMM[4..], scenario.YYYYMM[..4]);
    }

    public void SetSelected(bool selected) => button.Look = selected ? ButtonLook.Accent : ButtonLook.Bare;
}

/// <summary>What the chosen scenario is about.</summary>
public sealed class UIScenarioInfos : Component
{
    Scenery picture = null!;
    TextLabel title = null!, date = null!, description = null!;

    internal static UIScenarioInfos In(Node panel)
    {
        var made = panel.Add<UIScenarioInfos>();
        // It takes what the words leave.
        var scene = new Node("Picture", panel) { Grow = 1 };
        made.picture = scene.Add(new Scenery(PathData.HistoryBundleName));
        new Node("Dusk", scene).Fill().Add(new Dusk());

        var texts = new Node("Texts", panel) { Fit = Fit.Height };
        texts.Add(new Column { Padding = new(46, 34, 46, 34), Spacing = 10, Stretch = true });
        made.title = texts.Write("", 52);
        made.title.Face = Typefaces.Title;
        made.date = texts.Write("", 21);
        made.date.Colour = panel.Scene!.Theme.Accent;
        made.description = texts.Write("", 24);
        // Lines of this length are still easy to follow.
        made.description.Node.Size = new(-260, 0);
        return made;
    }

    public void Set(Scenario scenario)
    {
        picture.Title = scenario.imageName;
        title.Text = scenario.DisplayTitle();
        date.Text = scenario is HistoricalScenario { date: { } fought } ? $"{L.Name(fought)}   {L.Str("Scenario_Length", scenario.numberOfDays)}" : "";
        date.Node.Active = date.Text != "";
        description.Text = L.Str(scenario.summary ?? "");
    }
}

/// <summary>Lets the lower edge of a picture sink into the panel below it, so that letters can stand there.</summary>
sealed class Dusk : Component, IDraw
{
    /// <summary>How much of its height is darkened.</summary>
    public float Share { get; init; } = 0.42f;

    public void Draw(Painter painter)
    {
        var (area, panel) = (Node.Rect, Scene.Theme.Panel);
        painter.Gradient(area with { Height = area.Height * Share }, panel, panel with { W = 0 });
    }
}
