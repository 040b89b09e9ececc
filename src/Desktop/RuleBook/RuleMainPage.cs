using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The book: its chapters on three tabs, or the page of the chapter that is open.</summary>
public sealed class RuleMainPage : Component
{
    const float Gap = 20;
    const int CardsPerRow = 5;

    readonly Dictionary<SceneType, RulePage> _LoadedPages = [];
    Node list = null!, chapter = null!, chapters = null!, cards = null!, pageView = null!;
    TutorialTopMenu tutorials = null!;
    ToggleButton[] tabs = [];
    RuleLeftMenu leftMenu = null!;
    TextLabel title = null!, subtitle = null!;
    bool isListSeen;

    /// <summary>The game in which the loaded pages were made.</summary>
    Scenario? gameOfPages;

    public RuleModeType mode { get; private set; } = RuleModeType.Basics;

    /// <summary>The open chapter; it stays open at its page when the reader leaves the book.</summary>
    public Rule? currentRule { get; private set; }

    protected override void OnCreate()
    {
        list = new Node("Chapters", Node).Fill();
        WriteList();
        chapter = new Node("Chapter", Node).Fill();
        WriteChapter();
    }

    void WriteList()
    {
        list.Add(new Column { Stretch = true });
        BookHead(list, "RuleMainPage", out _);
        var board = new Node("Board", list) { Grow = 1 };
        board.Add(new Column { Padding = new(48, 24, 48, 24), Spacing = 24, Stretch = true });

        var line = board.TabRow();
        tabs = [Tab(RuleModeType.Basics), Tab(RuleModeType.Advanced), Tab(RuleModeType.Tutorial)];
        new Node("Gap", line) { Grow = 1 };
        if (Pages.Address("Manual") is not "" and var manual)
        {
            var button = line.Put(new PushButton { Text = "RuleMainPage_Manual" }, 220);
            button.Node.Add(new UILocalizedText { key = button.Text });
            button.Clicked += () =>
            {
                UISounds.Press();
                Scene.Host.OpenLink(manual);
            };
        }

        var room = new Node("Room", board) { Grow = 1 };
        chapters = new Node("Chapters", room).Fill();
        cards = chapters.Add(new ScrollView { HasBar = true }).Content;
        cards.Add(new Column { Spacing = Gap, Stretch = true });
        tutorials = new Node("Tutorials", room).Fill().Add(new TutorialTopMenu { OpenChapter = GoToRule });

        ToggleButton Tab(RuleModeType shown)
        {
            string text = NameOf(shown);
            var tab = line.Tab(text).Get<ToggleButton>()!;
            tab.Node.Add(new UILocalizedText { key = text });
            tab.Node.Add(new RuleBottomMenuButton { mode = shown });
            tab.Changed += chosen =>
            {
                if (!chosen || mode == shown) return;

                if (shown == RuleModeType.Tutorial) UISounds.Click();
                mode = shown;
                UpdateView();
            };
            return tab;
        }
    }

    /// <summary>The key of a tab's name.</summary>
    static string NameOf(RuleModeType tab) => tab switch
    {
        RuleModeType.Basics => "Help_Title_BasicRules",
        RuleModeType.Advanced => "Help_Title_AdvancedRules",
        _ => "Help_Title_Tutorial",
    };

    void WriteChapter()
    {
        chapter.Add(new Row { Stretch = true });
        leftMenu = new Node("Menu", chapter) { Size = new(112, 0) }.Add(new RuleLeftMenu { Book = this });
        var page = new Node("Page", chapter) { Grow = 1 };
        page.Add(new Column { Stretch = true });
        title = BookHead(page, "", out subtitle);
        pageView = new Node("Content", page) { Grow = 1 };
    }

    TextLabel BookHead(Node parent, string text, out TextLabel beside)
    {
        var head = new Node("Head", parent) { Size = new(0, 96) };
        head.Add(new Row { Padding = new(48, 0, 48, 0), Spacing = 24, Align = new(0, 0.5f) });
        head.Add<Hairline>();
        var label = new Node("Title", head) { Fit = Fit.Both }.Add(new TextLabel { Text = text, Size = 38, Face = Typefaces.Title, MaxLines = 1 });
        beside = head.Put(new TextLabel { Size = 26, Face = Typefaces.Title, Colour = Scene.Theme.Accent, Align = new(0, 0.5f), MaxLines = 1 }, height: 60);
        head.AddCross(() => Node.FindUp<RulePageViewController>()!.Leave());
        return label;
    }

    protected override void OnShow() => isListSeen = false;

    protected override void OnFrame()
    {
        if (currentRule == null || GD.hud?.CurrentSubWindow() != null) return;

        var input = Scene.Input;
        if (input.Pressed(Key.Space) || input.Pressed(Key.Right) || input.Pressed(Key.PageDown)) GoNextPage();
        else if (input.Pressed(Key.Left) || input.Pressed(Key.PageUp)) GoToPreviousPage();
    }

    /// <summary>The chapters are there at once. While somebody chooses one, the game behind the examples begins, and the page that would
    /// take longest to open is made.</summary>
    protected override void OnLateFrame()
    {
        if (isListSeen && GD.scenario == null) HelpGame.Prepare();
        else if (isListSeen && _LoadedPages.Count == 0) MakeAhead(SceneType.RuleShipsAndForcesShipsFeaturesPage);
        isListSeen = list.Active;
    }

    /// <summary>Who has played a lesson reads on where the rules begin.</summary>
    public void OpenAtRules() => (mode, currentRule) = (RuleModeType.Basics, null);

    void MakeAhead(SceneType type)
    {
        // Pages are made when their room is visible.
        chapter.Active = true;
        Load(type)!.Show(false);
        chapter.Active = false;
    }

    public void UpdateView()
    {
        if (gameOfPages != GD.scenario) UnloadPages();
        list.Active = currentRule == null;
        chapter.Active = currentRule != null;
        if (currentRule == null) ShowChapters();
        else ShowPage(currentRule);
    }

    void ShowChapters()
    {
        foreach (var (index, tab) in tabs.Index())
        {
            tab.SetSilently(index == (int)mode);
            tab.Node.Get<RuleBottomMenuButton>()!.UpdateNotification();
        }
        chapters.Active = mode != RuleModeType.Tutorial;
        tutorials.Show(mode == RuleModeType.Tutorial);
        cards.DestroyChildren();
        if (mode == RuleModeType.Tutorial) tutorials.InitSceanrios();
        else
            WriteCards(Rule.GetRules(mode));
    }

    void WriteCards(List<Rule> rules)
    {
        Node row = null!;
        for (int i = 0; i < rules.Count; i++)
        {
            if (i % CardsPerRow == 0) row = AddRow();
            var card = PM.Get<RuleSectionButton>(row)!;
            (card.Node.Size, card.Node.Grow) = (new(0, RuleSectionButton.Height), 1);
            card.Set(rules[i], GoToRule);
        }
        int free = CardsPerRow - rules.Count % CardsPerRow;
        if (free is 1 or CardsPerRow) (row, free) = (AddRow(), CardsPerRow);

        // As wide as two cards, with the gap between them. What stays free keeps all columns in line.
        new Node("Lessons", row) { Size = new(Gap, RuleSectionButton.Height), Grow = 2 }.Add<LessonsCard>().Clicked += () => tabs[(int)RuleModeType.Tutorial].Value = true;
        if (free > 2) new Node("Rest", row) { Size = new((free - 3) * Gap, 0), Grow = free - 2 };

        Node AddRow()
        {
            var added = new Node("Row", cards) { Size = new(0, RuleSectionButton.Height) };
            added.Add(new Row { Spacing = Gap, Stretch = true });
            return added;
        }
    }

    /// <summary>Begins the tutorial, in place of the game under way.</summary>
    public void GoToTutorial(ScenarioTitle title) => Tutorials.Start(title);

    public void GoToRule(RuleType name)
    {
        var rule = Rule.BuildRule(name);
        if (rule.scenes.Count == 0) return;

        currentRule = rule;
        UISounds.Press();
        UpdateView();
    }

    void ShowPage(Rule rule)
    {
        var type = rule.scenes[rule.currentPageNumber];
        if (!_LoadedPages.TryGetValue(type, out var page)) page = Load(type);
        foreach (var (other, loaded) in _LoadedPages) loaded.Show(other == type);
        title.Text = page?.Title ?? "";
        subtitle.Text = $"{rule.DisplayName()} · {L.Str(NameOf(rule.Tab))}";
        leftMenu.UpdateView(rule);
    }

    RulePage? Load(SceneType type)
    {
        if (RulePages.Make(type) is not { } page) return null;

        var room = new Node($"{type}", pageView).Fill();
        room.Add(page);
        gameOfPages = GD.scenario;
        return _LoadedPages[type] = page;
    }

    /// <summary>Their counters are those of another month. Pages shown later are made in the game of that time.</summary>
    void UnloadPages()
    {
        pageView.DestroyChildren();
        _LoadedPages.Clear();
    }

    public void GoNextPage() => Turn(1);

    public void GoToPreviousPage() => Turn(-1);

    /// <summary>Beyond its first and last page, a chapter closes.</summary>
    void Turn(int pages)
    {
        int next = currentRule!.currentPageNumber + pages;
        if (next < 0 || next >= currentRule.scenes.Count)
        {
            CloseRuleSection();
            return;
        }

        SoundManager.Instance.PlayAudioClip("SND_Typewriter");
        currentRule.currentPageNumber = next;
        UpdateView();
    }

    /// <summary>However it is closed, the chapter counts as read.</summary>
    public void CloseRuleSection()
    {
        UD.AddAchievementAndSave($"{currentRule!.name}");
        currentRule = null;
        UpdateView();
    }
}
