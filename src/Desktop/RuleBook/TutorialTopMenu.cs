using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The tab of the tutorials: both lessons, what the chosen one is about, and the chapters with the films that show the same.</summary>
public sealed class TutorialTopMenu : Component
{
    const float ChapterWidth = 349, Gap = 20, PictureHeight = 390;

    static readonly ScenarioTitle[] lessons = [ScenarioTitle.Tutorial_Search, ScenarioTitle.Tutorial_CarrierBattle];

    readonly List<Component> frames = [];
    Node chapters = null!;
    TextLabel title = null!, summary = null!;
    List<Scenario> scenarios = [];

    public Scenario? selectedScenario { get; private set; }

    /// <summary>Opens a chapter of the book.</summary>
    public required Action<RuleType> OpenChapter { get; init; }

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = Gap, Stretch = true });
        var lesson = new Node("Lesson", Node) { Grow = 1 };
        lesson.Add(new Column { Spacing = Gap, Stretch = true });
        var introduction = Head(lesson, "TutorialTopMenu_Lessons").Put(new PushButton { Text = "Rule_Introduction" }, 220);
        introduction.Node.Add(new UILocalizedText { key = "Rule_Introduction" });
        introduction.Clicked += () => OpenChapter(RuleType.Rule_Introduction);
        var pictures = new Node("Lessons", lesson) { Size = new(0, PictureHeight) };
        pictures.Add(new Row { Spacing = Gap, Stretch = true });
        for (int i = 0; i < lessons.Length; i++) AddPicture(pictures, i);

        var chosen = new Node("Chosen", lesson) { Fit = Fit.Height };
        chosen.Add(new Backdrop());
        chosen.Add(new Row { Padding = new(32, 28, 32, 28), Spacing = 40, Align = new(0, 0.5f) });
        var words = new Node("Words", chosen) { Grow = 1, Fit = Fit.Height };
        words.Add(new Column { Spacing = 12, Stretch = true });
        title = words.Write("", 28);
        title.IsHeading = true;
        summary = words.Write("", 21);
        var start = chosen.Put(new PushButton { Text = "TutorialTopMenu_Start", Look = ButtonLook.Accent }, 260, 68);
        start.Node.Add(new UILocalizedText { key = "TutorialTopMenu_Start" });
        start.Clicked += () => Tutorials.Start(selectedScenario!.title);

        var films = new Node("Films", Node) { Size = new(ChapterWidth, 0) };
        films.Add(new Column { Spacing = Gap, Stretch = true });
        Head(films, "TutorialTopMenu_Films");
        chapters = new Node("Chapters", films) { Fit = Fit.Height };
        chapters.Add(new Column { Spacing = Gap, Stretch = true });

        static Node Head(Node column, string key)
        {
            var line = column.Line();
            line.Put(new TextLabel { Text = key, Size = 24, Align = new(0, 0.5f) }).Node.Add(new UILocalizedText { key = key });
            return line;
        }
    }

    void AddPicture(Node line, int index)
    {
        var card = new Node($"{lessons[index]}", line) { Grow = 1 };
        card.Add(new PushButton()).Clicked += () =>
        {
            UISounds.Click();
            GotoTutorial(index);
        };
        var picture = new Node("Picture", card) { PassPointer = true }.Fill(2, 2, 2, 2);
        picture.Add(new Scenery(PathData.HistoryBundleName) { Title = Scenario.BuildScenario(lessons[index])!.imageName });
        new Node("Dusk", picture).Fill().Add(new Dusk { Share = 0.4f });
        string name = $"Scenario_{lessons[index]}_Title";
        new Node("Name", picture).Fill(24, 16, 24, 0).Add(new TextLabel { Text = name, Size = 28, Face = Typefaces.Title, Align = Vector2.Zero }).Node.Add(new UILocalizedText { key = name });
        frames.Add(new Node("Chosen", card) { PassPointer = true }.Fill(-3, -3, -3, -3).Add(new Backdrop { Colour = Vector4.Zero, Edge = Scene.Theme.Accent }));
    }

    public void InitSceanrios()
    {
        scenarios = [.. lessons.Select(title => Scenario.BuildScenario(title)!)];
        GotoTutorial(Array.IndexOf(lessons, Tutorials.Next));
        chapters.DestroyChildren();
        foreach (var chapter in (RuleType[])[RuleType.Rule_AirSearch, RuleType.Rule_AirStrike])
        {
            var card = PM.Get<RuleSectionButton>(chapters)!;
            card.Node.Size = new(ChapterWidth, RuleSectionButton.Height);
            card.Set(Rule.BuildRule(chapter), OpenChapter);
        }
    }

    public void GotoTutorial(int index)
    {
        if (index < 0 || index >= scenarios.Count) return;

        selectedScenario = scenarios[index];
        updateScreen();
    }

    void updateScreen()
    {
        title.Text = selectedScenario!.DisplayTitle();
        summary.Text = L.Str(selectedScenario.summary);
        foreach (var (index, frame) in frames.Index()) frame.Show(scenarios[index] == selectedScenario);
    }
}
