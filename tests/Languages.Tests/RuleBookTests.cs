using Zorvik.Engine;

namespace Zorvik.Tests;

public class RuleBookTests
{
    static IEnumerable<RuleType> Chapters => Enum.GetValues<RuleType>().Where(type => Rule.BuildRule(type).scenes.Count > 0);

    /// <summary>Turns all pages, and reads them. Whatever the book says must stand on its page.</summary>
    [TestCase(1024, 768)]
    [TestCase(1280, 720)]
    [TestCase(1600, 900)]
    [TestCase(3840, 1080)]
    public void EveryPageIsWhole(int width, int height)
    {
        using (var evening = new Evening())
        {
            evening.Host.Resize(width, height);
            evening.Press("MainMenuRulesButton");
            TurnAllPages(evening.Host, evening.Hud);
        }

        // The command panel stays beside the book.
        using var game = new GameOnScreen(ScenarioTitle.Midway);
        game.Host.Resize(width, height);
        game.Hud.ShowWindow<RulePageViewController>();
        TurnAllPages(game.Host, game.Hud);
    }

    static void TurnAllPages(Host host, HUDManager hud)
    {
        host.Run(2);
        var book = Book(host);
        List<string> faults = [];
        List<RuleType> read = [];
        foreach (var tab in book.Node.All<RuleBottomMenuButton>().ToList())
        {
            Click(tab.Node);
            for (int card = 0; Doors().ElementAtOrDefault(card) is { } door; card++)
            {
                Click(door);
                Read(book.currentRule!);
            }
        }

        // This one has no door: all of its pages stand in another chapter.
        Assert.That(read, Is.EquivalentTo(Chapters.Except([RuleType.Rule_AirOpAdvanced])));
        Assert.That(faults, Is.Empty, string.Join("\n", faults.Distinct()));

        void Read(Rule chapter)
        {
            read.Add(chapter.name);
            foreach (var type in chapter.scenes)
            {
                host.Paint();
                faults.AddRange(Faults(type, book, host));
                AskAboutExamples(book, host, hud);
                Click(book.Node.Find<RuleLeftMenu>()!.Node.Child("RuleLeftMenu_Next")!);
            }
            Assert.That(book.currentRule, Is.Null, $"{chapter.name} has more pages than it tells.");
        }

        IEnumerable<Node> Doors() => book.Node.All<RuleSectionButton>(inactive: false).Select(card => card.Node)
            .Concat(book.Node.All<PushButton>(inactive: false).Where(button => button.Text == L.Str("Rule_Introduction")).Select(button => button.Node));

        void Click(Node node)
        {
            host.PointerMoved(node.Bounds.Centre);
            host.PointerDown();
            host.PointerUp();
            host.Run(3);
        }
    }

    /// <summary>A right click explains an example, as everywhere else.</summary>
    static void AskAboutExamples(RuleMainPage book, Host host, HUDManager hud)
    {
        foreach (var counter in book.Node.All<CounterFace>(inactive: false).Where(IsCounter).ToList())
        {
            host.PointerMoved(counter.Node.Bounds.Centre);
            host.PointerDown(1);
            host.PointerUp(1);
            host.Run(3);
            if (hud.CurrentSubWindow() == null) Assert.Fail($"{book.currentRule!.name}, page {book.currentRule.currentPageNumber + 1}: nothing explains an example.");
            hud.HideAllSubWindows();
        }
    }

    static bool IsCounter(CounterFace face) => face.Node.Get<IClick>() != null && face.Node.FindUp<ScrollView>() == null;

    static RuleMainPage Book(Host host) => host.Scene.Interface.All<RuleMainPage>(inactive: false).First();

    static IEnumerable<string> Faults(SceneType type, RuleMainPage book, Host host)
    {
        if (book.Node.Find<RulePage>(inactive: false) is not { } page)
        {
            yield return $"{type}: there is no page";
            yield break;
        }

        var labels = page.Node.All<TextLabel>(inactive: false).ToList();
        var seen = labels.ConvertAll(label => label.Text);
        foreach (string part in (string[])["", "Piece_", "Row_", "Column_"])
            for (int i = 1; L.Find($"RulePage_{type}_{part}{i}") is { } text; i++)
                if (!seen.Exists(shown => shown.Contains(text))) yield return $"{type}: {part}{i} is not on the page";
        foreach (var label in labels)
        {
            if (label.Text.StartsWith("RulePage_", StringComparison.Ordinal)) yield return $"{type}: a key stands for a text, {label.Text}";
            if (label.Text != "" && label.Node.FindUp<ScrollView>() == null && !new Rect(default, host.Size).Inset(-1).Covers(label.Node.Bounds))
                yield return $"{type}: \"{label.Text}\" reaches beyond the window";
        }
        if (page.Node.All<CounterFace>(inactive: false).Any(face => CounterPrint.Whole(face) == "")) yield return $"{type}: a counter is empty";
        foreach (var (_, fault) in Eyes.Read(host)) yield return $"{type}: {fault}";
    }

    /// <summary>Save, dice, chart and saved games are the same afterwards, and the war goes on as if nobody had read.</summary>
    [Test]
    public void ReadingChangesNothing()
    {
        string asleep = Play(read: false), awake = Play(read: true);
        Assert.That(awake, Is.EqualTo(asleep));

        static string Play(bool read)
        {
            using var game = new GameOnScreen(ScenarioTitle.Midway, SideType.Japanese, seed: 3, until: "2-0840", options: Constants.ScenarioOption_AdvancedFogOfWar);
            if (read)
            {
                game.Hud.ShowWindow<RulePageViewController>();
                var book = game.Hud.GetWindow<RulePageViewController>()!.Node.Find<RuleMainPage>()!;
                foreach (var chapter in Chapters)
                {
                    book.GoToRule(chapter);
                    while (book.currentRule != null) book.GoNextPage();
                }
                game.Hud.HideCurrentWindow();
                game.Host.Run(2);
                Assert.That(new Eyes(game).Look(), Is.Empty, "The chart");
            }
            int saves = Directory.GetFiles(FileManager.PathForSaveDirectory(GameType.Solo)).Length;
            for (int phase = 0; phase < 6; phase++) game.NextPhase();
            return $"{saves} saved games\n{WithoutNumbers(GD.shared.ToXML(updateAppVersion: false))}";
        }
    }

    /// <summary>Nobody wants to end his phase while he turns pages, neither by a key nor by the wrong one of two buttons.</summary>
    [Test]
    public void ReadingNeverEndsThePhase()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0840");
        game.Host.Run(2);
        var next = game.Hud.Node.Find<CommandPanelNextPhase>(inactive: true)!;
        int phase = GD.GameSequence().Phase();
        game.Hud.ShowWindow<RulePageViewController>();
        game.Host.Run(2);
        Assert.That(next.Node.Visible, Is.False);

        var book = Book(game.Host);
        book.GoToRule(RuleType.Rule_Time);
        Press(Key.Space);
        Assert.That(book.currentRule?.currentPageNumber, Is.EqualTo(1), "Space turns the page.");
        Press(Key.Left);
        Assert.That(book.currentRule?.currentPageNumber, Is.Zero);
        Press(Key.Space);
        Press(Key.Space);
        Assert.That(book.currentRule, Is.Null, "Behind the last page are the chapters.");
        Press(Key.Space);
        Assert.That((GD.GameSequence().Phase(), game.Hud.CurrentWindow()), Is.EqualTo((phase, game.Hud.GetWindow<RulePageViewController>())));

        Press(Key.Escape);
        Assert.That(next.Node.Visible);

        void Press(Key key)
        {
            game.Host.KeyDown(key);
            game.Host.KeyUp(key);
            game.Host.Run(2);
        }
    }

    /// <summary>Examples take numbers of air units, which go on behind them.</summary>
    static string WithoutNumbers(string save) => System.Text.RegularExpressions.Regex.Replace(save, """ (?:n|number|builtAirUnits)="\d+" """, " ");

    /// <summary>Pages that show the same aircraft again, because they arrange them otherwise.</summary>
    static readonly SceneType[] mayRepeat = [SceneType.RuleAiirCombatProcedurePage, SceneType.RuleAirCombatTablePage, SceneType.RuleAirUnitsInventoryPage];

    /// <summary>No two examples of a page look the same, and the same page looks the same to everybody, at every hour.</summary>
    [Test]
    public void ExamplesShowWhatTheyTeach()
    {
        List<string> faults = [];
        Dictionary<SceneType, string> asFirstSeen = [];
        foreach (var side in (SideType[])[SideType.US, SideType.Japanese])
        {
            using var game = new GameOnScreen(ScenarioTitle.Midway, side);
            Compare($"{side}, set-up");
            var clock = GD.GameSequence();
            (int turn, int days) = (clock.turn, GD.scenario.numberOfDays);
            foreach (int hour in (int[])[1, 13, 17])
            {
                clock.turn = hour;
                Compare($"{side}, turn {hour}");
            }
            (clock.turn, clock.day, GD.scenario.numberOfDays) = (turn, 2, 1);
            Compare($"{side}, after the end");
            GD.scenario.numberOfDays = days;

            void Compare(string when)
            {
                foreach (var type in Chapters.SelectMany(chapter => Rule.BuildRule(chapter).scenes).Distinct())
                {
                    var prints = Prints(type, game.Host);
                    if (!mayRepeat.Contains(type) && prints.Distinct().Count() < prints.Count) faults.Add($"{type}: two examples look the same ({when})");
                    string all = string.Join("\n\n", prints);
                    if (asFirstSeen.TryAdd(type, all) || asFirstSeen[type] == all) continue;

                    faults.Add($"{type} looks different ({when})");
                }
            }
        }
        Assert.That(faults, Is.Empty, string.Join("\n", faults));
    }

    static List<string> Prints(SceneType type, Host host)
    {
        if (RulePages.Make(type) is not { } page) return [];

        var room = new Node("Page", host.Scene.Interface) { Size = new(1712, 900) };
        room.Add(page);
        host.Run();
        var prints = room.All<CounterFace>(inactive: false).Select(CounterPrint.Whole).Where(print => print != "").ToList();
        room.Destroy();
        return prints;
    }

    /// <summary>Also on a page that was already read in the menu, or in another game.</summary>
    [Test]
    public void AircraftFlyAsInTheMonthOfTheGame()
    {
        using var evening = new Evening();
        Assert.That(Seen(), Is.EqualTo("[A20] 1 3 1 2 8"), "1942");

        evening.Press(Key.Escape);
        evening.Begin(ScenarioTitle.Hailstone);
        Assert.That(Seen(), Is.EqualTo("[A20] 1 2 1 2 22"), "1944");

        string Seen()
        {
            evening.Hud.ShowWindow<RulePageViewController>();
            evening.Host.Run(2);
            var book = Book(evening.Host);
            if (book.currentRule == null) book.GoToRule(RuleType.Rule_AirUnits);
            while (book.currentRule!.currentPageNumber < 2) book.GoNextPage();
            evening.Host.Run(2);
            return CounterPrint.Words(book.Node.Find<RulePage>(inactive: false)!.Node.Find<MapPieceUIAirUnit>(inactive: false)!);
        }
    }

    /// <summary>By each of the three ways out. The menu tells how many are left.</summary>
    [Test]
    public void AClosedChapterIsRead()
    {
        using var evening = new Evening();
        evening.Press("MainMenuRulesButton");
        var book = Book(evening.Host);
        Assert.That(Badge(), Is.EqualTo("3"));

        evening.Press("MainMenuRulesButton");
        book.GoToRule(RuleType.Rule_Night);
        book.GoNextPage();
        book.GoToRule(RuleType.Rule_Wind);
        book.GoToPreviousPage();
        Assert.That(Badge(), Is.EqualTo("1"));

        evening.Press("MainMenuRulesButton");
        book.GoToRule(RuleType.Rule_Submarines);
        book.CloseRuleSection();
        Assert.That(Badge(), Is.Null);

        string? Badge()
        {
            evening.Press(Key.Escape);
            return evening.Host.Scene.Interface.Find<MainMenuRulesButton>(inactive: false)!.Node.Find<CommandPanelButtonNotification>(inactive: false)?.Node.Find<TextLabel>()!.Text;
        }
    }

    // Scouts, hexes, ships, arc, weather, large, leak
    [TestCase(1, 4, 1, 60, "Clear sky", false, false, ExpectedResult = "100%")]
    [TestCase(2, 6, 10, 120, "Rain", true, false, ExpectedResult = "34%")]
    [TestCase(1, 2, 1, 360, "Clear sky", false, false, ExpectedResult = "44%")]
    [TestCase(3, 8, 4, 180, "Storm", false, true, ExpectedResult = "20%")]
    [TestCase(2, 5, 12, 240, "Clouds", true, true, ExpectedResult = "43%")]
    [TestCase(1, 7, 6, 60, "Rain", false, false, ExpectedResult = "24%", TestName = "24.5% count as 24%")]
    [TestCase(3, 7, 6, 60, "Rain", false, false, ExpectedResult = "74%", TestName = "73.5% count as 74%")]
    public string? TheCalculatorTellsTheChanceOfASighting(int scouts, int hexes, int ships, int arc, string weather, bool isLarge, bool leaks)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway);
        var room = new Node("Page", game.Host.Scene.Interface) { Size = new(1712, 900) };
        room.Add(RulePages.Make(SceneType.RuleAirSearchTablePage)!);
        foreach (var (slider, value) in room.All<ValueSlider>().Zip([scouts, hexes, ships])) slider.Value = value;
        var toggles = room.All<ToggleButton>().ToList();
        foreach (string choice in (string[])[arc == 360 ? "All around" : $"{arc}°", weather]) toggles.Find(toggle => toggle.Text == choice)!.Value = true;
        (toggles[^2].Value, toggles[^1].Value) = (isLarge, leaks);
        return room.All<TextLabel>().Last().Text;
    }

    /// <summary>The page has the chances of the table that fights the battles.</summary>
    [Test]
    public void TablesAreThoseOfTheRules()
    {
        string[] results = ["AirBattleResult_F", "AirBattleResult_B", "AirBattleResult_2", "AirBattleResult_C", "AirBattleResult_NE"];
        for (int column = 0; column < RuleAirCombatTablePage.Differentials.Length; column++)
        {
            int[] counted = new int[results.Length];
            for (int roll = 1; roll <= 100; roll++)
                using (new ScriptedDice(roll)) counted[Array.IndexOf(results, CAP.AirCombatTableWithDifferential(column - 4))]++;
            Assert.That(RuleAirCombatTablePage.Chances.Select(row => row[column]), Is.EqualTo(counted), RuleAirCombatTablePage.Differentials[column]);
        }
    }
}
