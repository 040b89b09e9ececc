using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class WindowTests
{
    Frame frame = null!;

    HUDManager Hud => frame.Hud;

    [SetUp]
    public void OpenFrame() => frame = new();

    [TearDown]
    public void CloseFrame()
    {
        GE.GetOrCreate<TutorialGameEvent>().Reset();
        frame.Dispose();
    }

    static void BeginLesson()
    {
        var scenario = new AirSearchOfficerScenario();
        scenario.LoadTutorialSteps();
        GE.GetOrCreate<TutorialGameEvent>().SetScenario(scenario);
        GE.GetOrCreate<TutorialGameEvent>().Start();
    }

    // What its opener hears, and whether the question is still open then; after that, what is open in the end.
    [TestCase("yes", ExpectedResult = "confirmed while open; nothing")]
    [TestCase("no", ExpectedResult = "cancelled while open; nothing")]
    [TestCase("Escape", ExpectedResult = "cancelled while open; nothing")]
    [TestCase("write in it, Escape", ExpectedResult = "cancelled while open; nothing")]
    [TestCase("in a lesson, Escape", ExpectedResult = "Question")]
    [TestCase("Enter", ExpectedResult = "confirmed while open; nothing")]
    [TestCase("write in it, Enter", ExpectedResult = "Question")]
    [TestCase("write in it, Enter, Enter", ExpectedResult = "confirmed while open; nothing")]
    [TestCase("in a lesson, Enter", ExpectedResult = "confirmed while open; nothing")]
    [TestCase("another sub-window", ExpectedResult = "Notice")]
    [TestCase("a window", ExpectedResult = "Report")]
    [TestCase("press beside it", ExpectedResult = "nothing")]
    [TestCase("press in it", ExpectedResult = "Question")]
    [TestCase("over a report, press beside it", ExpectedResult = "Report")]
    [TestCase("over a form, press beside it", ExpectedResult = "Form, Question")]
    [TestCase("over a form, Escape", ExpectedResult = "cancelled while open; Form")]
    [TestCase("a message, Escape", ExpectedResult = "Question")]
    [TestCase("a message, Enter", ExpectedResult = "Question")]
    [TestCase("a message, Escape, Escape", ExpectedResult = "cancelled while open; nothing")]
    [TestCase("hide it", ExpectedResult = "nothing")]
    public string EachWayOutOfAWindowRunsItsCallback(string ways)
    {
        string heard = "";
        var question = Hud.GetSubWindow<Question>()!;
        if (ways.StartsWith("over a report")) Hud.ShowWindow<Report>();
        if (ways.StartsWith("over a form")) Hud.ShowWindow<Form>();
        if (ways.StartsWith("in a lesson")) BeginLesson();
        Hud.ShowSubWindow<Question>(() => Hear("confirmed"), () => Hear("cancelled"));
        frame.Host.Run(2);
        foreach (string way in ways.Split(", "))
        {
            switch (way)
            {
                case "yes": frame.Click(question.Node.Find<UIButtonValidate>()!); break;
                case "no": frame.Click(question.Node.Find<UIButtonCancel>()!); break;
                case "Escape": frame.Press(Key.Escape); break;
                case "Enter": frame.Press(Key.Enter); break;
                case "write in it": frame.Click(question.Name); frame.Host.Typed("Hornet"); break;
                case "another sub-window": Hud.ShowSubWindow<Notice>(); break;
                case "a window": Hud.ShowWindow<Report>(); break;
                case "press beside it": frame.ClickAt(new(300, 20)); break;
                case "press in it": frame.ClickAt(question.Node.Rect.Corner + new Vector2(5)); break;
                case "a message": Hud.ShowMessage("News", "The fleet has sailed."); frame.Host.Run(); break;
                case "hide it": Hud.HideAllSubWindows(); break;
            }
        }

        string?[] open = [Hud.CurrentWindow()?.GetType().Name, Hud.CurrentSubWindow()?.GetType().Name];
        return heard + string.Join(", ", open.OfType<string>().DefaultIfEmpty("nothing"));

        void Hear(string answer) => heard += $"{answer} while {(question.isVisible ? "open" : "closed")}; ";
    }

    [Test]
    public void AButtonKeepsWhatItsWindowGaveIt()
    {
        string heard = "";
        var yes = Hud.GetSubWindow<Question>()!.Node.Find<UIButtonValidate>()!;
        yes.onPointerClick = () => heard = "applied";
        Hud.ShowSubWindow<Question>(() => heard = "confirmed");
        frame.Host.Run(2);
        frame.Click(yes);
        Assert.That((heard, Hud.CurrentSubWindow()), Is.EqualTo(("applied", Hud.GetSubWindow<Question>())));
    }

    // The notice reaches from 880 to 1520 and from 180 to 720.
    [TestCase(880, 180, ExpectedResult = true)]
    [TestCase(1519, 719, ExpectedResult = true)]
    [TestCase(879, 400, ExpectedResult = false)]
    [TestCase(1520, 400, ExpectedResult = false)]
    [TestCase(1000, 720, ExpectedResult = false)]
    public bool TheMapLeavesAloneWhatLiesOnASubWindow(float x, float y)
    {
        var notice = Hud.GetSubWindow<Notice>()!;
        frame.Host.PointerMoved(new(x, y));
        frame.Host.Run();
        Assert.That(notice.IsMousePositionInRect(), Is.False, "it is hidden");
        Hud.ShowSubWindow(notice);
        return notice.IsMousePositionInRect();
    }

    [Test]
    public void AMistakeInACallbackIsLoggedAndKeepsNothingOpen()
    {
        LogUtil.InitLogs();
        Hud.ShowSubWindow<Question>(() => throw new InvalidOperationException("No such force."), null);
        Hud.GetSubWindow<Question>()!.OnConfirm();
        Assert.That(Hud.CurrentSubWindow(), Is.Null);
        Assert.That(LogUtil.Instance.ToString(), Does.Contain("No such force."));

        string answer = "";
        Hud.ShowMessage("News", "Sail?", () => throw new InvalidOperationException("No such force."), () => answer = "no");
        frame.Host.Run();
        frame.Click(Hud.Node.Find<UIGameMessageBox>()!.Node.Find<UIButtonValidate>()!);
        Hud.ShowMessage("News", "Sail?", null, () => answer = "no");
        frame.Press(Key.Escape);
        Assert.That((answer, Hud.Node.Find<UIGameMessageBox>()!.Node.Active), Is.EqualTo(("no", false)));
    }

    [TestCase("the question", ExpectedResult = "TextField, PushButton Cancel, PushButton OK, TextField")]
    [TestCase("a message", ExpectedResult = "PushButton OK, PushButton OK")]
    public string TabStaysWithinWhatHasToBeAnswered(string opened)
    {
        Hud.ShowWindow<Form>();
        Hud.ShowSubWindow<Question>();
        if (opened == "a message") Hud.ShowMessage("News", "The fleet has sailed.");
        frame.Host.Run();
        var reached = new List<string>();
        for (int i = 0; i < 4 && reached.Count(name => name == reached[0]) < 2; i++)
        {
            frame.Press(Key.Tab);
            reached.Add($"{frame.Host.Scene.Input.Focus?.GetType().Name} {(frame.Host.Scene.Input.Focus as PushButton)?.Text}".Trim());
        }

        return string.Join(", ", reached);
    }

    [Test]
    public void TheModalPanelIsThereOnlyForAModalSubWindow()
    {
        var panel = Hud.Node.Child("Modal panel")!;
        Hud.ShowSubWindow<Notice>(null, null, modal: false);
        Assert.That(panel.Active, Is.False);

        Hud.ShowSubWindow<Question>();
        Assert.That((panel.Active, panel.Alpha), Is.EqualTo((true, 0f)));

        frame.Host.Run(30);
        Hud.ShowSubWindow<Notice>();
        Assert.That((panel.Active, panel.Alpha), Is.EqualTo((true, 1f)), "nothing flashes up between two of them");

        Hud.GetSubWindow<Notice>()!.OnClose();
        Assert.That(panel.Active, Is.False, "it closed by itself");
    }

    [Test]
    public void WindowsAreReadyBeforeTheyAreFirstShown()
    {
        var report = Hud.GetWindow<Report>()!;
        Assert.That((report.isVisible, report.heard), Is.EqualTo((false, new[] { "shown" })));

        Hud.ShowWindow(report);
        Hud.ShowWindow(report);
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.SendPlayerPhase();
        Hud.HideCurrentWindow();
        runtime.SendPlayerPhase();
        Assert.That(report.heard, Is.EqualTo(new[] { "shown", "shown", "updated" }));
    }

    [Test]
    public void WindowsAreFoundByTheirClassAndShownWithThoseDerivedFromIt()
    {
        Hud.ShowWindow<Report>();
        Assert.That(Hud.GetWindow<LongReport>()!.isVisible, Is.True);
        Assert.That(Hud.GetWindow<BaseViewController>(), Is.Null);

        Hud.ShowSubWindow<Question>();
        Hud.ShowSubWindow<Unlisted>();
        Assert.That((Hud.CurrentSubWindow(), Hud.GetSubWindow<Unlisted>()), Is.EqualTo((default(SubWindowViewController), default(Unlisted))));
    }

    sealed class Unlisted : SubWindowViewController;

    [Test]
    public void TheCommandPanelStepsAsideForWindowsThatNeedTheWholeScreen()
    {
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        try
        {
            Hud.ShowWindow<Report>();
            var report = Hud.GetWindow<Report>()!;
            Assert.That((Hud.IsCommandPanelVisible(), report.Node.Rect.X), Is.EqualTo((true, Hud.CommandPanelWidth)).Within(0.01f));

            Hud.ShowWindow<Form>();
            Assert.That(Hud.IsCommandPanelVisible(), Is.False);
            Hud.GetWindow<Form>()!.Hide();
            Assert.That(Hud.IsCommandPanelVisible(), Is.False, "a window that only hides itself doesn't bring it back");
            Hud.HideCurrentWindow();
            Assert.That(Hud.IsCommandPanelVisible(), Is.True);
        }
        finally
        {
            GE.GetOrCreate<RuntimeGameEvent>().QuitCurrentGame();
        }
    }

    [Test]
    public void EscapeLeadsOutAndThenToTheMenu()
    {
        Hud.ShowWindow<Form>();
        frame.Press(Key.Escape);
        Assert.That(Hud.CurrentWindow(), Is.Null);

        frame.Press(Key.Escape);
        Assert.That(Hud.CurrentSubWindow(), Is.TypeOf<InGameMenuViewController>());
        frame.Press(Key.Escape);
        Assert.That(Hud.CurrentSubWindow(), Is.Null);
    }
}
