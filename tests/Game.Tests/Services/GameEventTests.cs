namespace Zorvik.Tests;

/// <summary>The states that events carry from one screen to the next.</summary>
public sealed class GameEventTests
{
    static MultiPlayerGameEvent TwoPlayerGame => GE.GetOrCreate<MultiPlayerGameEvent>();

    [TearDown]
    public void ForgetTheHeader() => TwoPlayerGame.SetAsSolo();

    [Test]
    public void ATutorialLeadsThroughItsStepsAndEnds()
    {
        var heard = new List<string>();
        var tutorial = new TutorialGameEvent();
        tutorial.onStart += () => heard.Add("start");
        tutorial.onNextStep += () => heard.Add(tutorial.GetCurrentStep()!.text);
        tutorial.onEnd += () => heard.Add("end");

        tutorial.NextStep();
        tutorial.SetScenario(new AirSearchOfficerScenario
        {
            tutorialSteps = [new(TutorialStepType.Search_Intro, "search", false), new(TutorialStepType.Check, "strike", true)],
        });
        tutorial.Start();
        tutorial.NextStep();
        tutorial.NextStep();
        tutorial.NextStep();
        Assert.That(heard, Is.EqualTo(new[] { "start", "search", "strike", "end" }));
        Assert.That((tutorial.GetCurrentStep(), tutorial.isActive, tutorial.didStart), Is.EqualTo((default(TutorialStep), false, false)));

        tutorial.SetScenario(new AirSearchOfficerScenario());
        tutorial.Start();
        Assert.That(heard.Last(), Is.EqualTo("end"), "without steps it ends at once");
    }

    [TestCase(-1, null, ExpectedResult = true)]
    [TestCase(3, null, ExpectedResult = false)]
    [TestCase(3, GameStatusType.New, ExpectedResult = true)]
    [TestCase(-1, GameStatusType.Ongoing, ExpectedResult = false)]
    public bool ANewGameIsToBeLoaded(int slot, GameStatusType? status)
    {
        var request = new ScenarioLoadEvent(slot, new EmptyScenario(), false);
        if (status is { } known) request.SetGameHeader(new GameHeader { status = known });
        return request.IsNewGame();
    }

    [Test]
    public void AResetLeavesTheHeaderOfTheNextGame()
    {
        var menu = GE.GetOrCreate<GameGameEvent>();
        menu.SelectScenario(new EmptyScenario());
        var request = new ScenarioLoadEvent();
        request.SetGameHeader(new GameHeader());
        GE.Reset();
        Assert.That(menu.selectedScenario, Is.Null);
        Assert.That(menu.gameHeader, Is.Not.Null.And.SameAs(TwoPlayerGame.gameHeader));

        menu.SetGameType(GameType.Solo, notify: false);
        Assert.That(TwoPlayerGame.gameHeader, Is.Null, "who plays alone has no opponent");
    }

    [TestCase("ours", ExpectedResult = SideType.Japanese)]
    [TestCase("a stranger", ExpectedResult = SideType.US)] // who watches sees the side that is to play
    public SideType TheSideOfThisDevice(string account)
    {
        string known = UD.shared.user.cloudID;
        UD.shared.user.cloudID = account;
        TwoPlayerGame.SetGameHeader(new GameHeader
        {
            activeSide = SideType.US,
            players = [Player(SideType.US, "theirs"), Player(SideType.Japanese, "ours")],
        });
        var side = TwoPlayerGame.SidePlayedByHumanPlayerOnThisDevice();
        UD.shared.user.cloudID = known;
        return side;

        static Player Player(SideType side, string cloudID) => new() { side = side, user = new User { cloudID = cloudID } };
    }
}
