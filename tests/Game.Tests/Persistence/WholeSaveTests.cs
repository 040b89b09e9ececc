using System.Text;
using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>Whatever happens to a game, the last whole one stays, until there is a newer whole one.</summary>
public sealed class WholeSaveTests
{
    /// <summary>What happens to the saved game of slot 1, and what must be true then.</summary>
    public sealed record Danger(string What, Action<WholeSaveTests> Happens)
    {
        public override string ToString() => What;
    }

    static readonly Danger[] dangers =
    [
        new("a segment throws", test => test.StopsWhen(() =>
        {
            GD.GameSequence().ScheduleSegment(new FailingSegment());
            SegmentScheduler.Step();
        })),
        new("a battle throws that the player has begun or watched", test => test.StopsWhen(new SurfaceBattleSequence { segments = { [50] = new FailingSegment() } }.Run)),
        new("the disk is full", test => test.TheDiskIsFull()),
        new("the folder refuses", test => test.TheFolderRefuses()),
        .. new[] { "Scenario", "GameSequence", "HexGrid", "Ships", "Forces" }.Select(part => new Danger($"{part} is missing", test => test.APartIsMissing(part))),
        new("a newer program has written it", test => test.ANewerProgramHasWrittenIt()),
        new("the lines end as on Windows", test => test.TheLinesEndIn("\r\n", test.whole)),
        new("there are no lines", test => test.TheLinesEndIn("", SavedDigest.Remove(test.whole))),
        new("the settings are another program's", test => test.TheSettingsAreAnotherPrograms()),
        new("an online game was played before", test => test.AnOnlineGameWasPlayedBefore()),
    ];

    readonly string documents = PathUtil.MyDocuments();
    string folder = "", whole = "";

    static string File1 => FileManager.PathForSaveSlot(1);

    /// <summary>The third morning in the Coral Sea, with battles to be watched again.</summary>
    [OneTimeSetUp]
    public void Play()
    {
        folder = GameFolder.Create();
        new PlayedGame(new GameSetup(ScenarioTitle.CoralSea, Seed: 1)) { IsEnough = () => PlayedGame.Clock() == "3-0820" }.Play(folder);
        whole = File.ReadAllText(File1);
    }

    [OneTimeTearDown]
    public void Leave()
    {
        GE.Remove<ScenarioLoadEvent>();
        LogUtil.InitLogs();
        PathUtil.SetMyDocuments(documents);
        Directory.Delete(folder, recursive: true);
    }

    [TearDown]
    public void Clear() => GD.Clear();

    [TestCaseSource(nameof(dangers))]
    public void NothingWorseTakesItsPlace(Danger danger)
    {
        File.WriteAllText(File1, whole);
        Assert.That(GD.LoadGame(1), GD.shared.loadProblem);
        danger.Happens(this);
    }

    /// <summary>It gets as far as the first force.</summary>
    sealed class FailingSegment : Segment
    {
        public override void Run()
        {
            GD.GetForces()[0]!.hexNumber++;
            throw new InvalidOperationException("half of it is done");
        }
    }

    void StopsWhen(Action run)
    {
        int told = 0;
        HandlerList count = () => told++;
        GE.GetOrCreate<RuntimeGameEvent>().onGameStopped += count;
        Assert.That(run, Throws.InvalidOperationException);
        GE.GetOrCreate<RuntimeGameEvent>().onGameStopped -= count;

        GD.AddNickNameInGame("Half a phase");
        GD.SaveAfterwards();
        SegmentScheduler.Step();
        Assert.That((File.ReadAllText(File1), told), Is.EqualTo((whole, 1)));

        Assert.That(GD.LoadGame(1));
        GD.AddNickNameInGame("Whole");
        Assert.That(File.ReadAllText(File1), Does.Contain("nickName=\"Whole\""));
    }

    void TheDiskIsFull()
    {
        var backUps = FileManager.BackUpsOfSlot(1);
        File.CreateSymbolicLink(Path.ChangeExtension(File1, "unfinished"), "/dev/full");
        GD.AddNickNameInGame("Newer");
        Assert.That((File.ReadAllText(File1).Contains("nickName=\"Newer\""), GD.shared.isUnsaved), Is.EqualTo((true, false)));
        Assert.That(FileManager.BackUpsOfSlot(1), Is.EquivalentTo(backUps.SkipLast(1)), "the oldest has made room");
    }

    void TheFolderRefuses()
    {
        var backUps = FileManager.BackUpsOfSlot(1);
        string inTheWay = Path.ChangeExtension(File1, "unfinished");
        Directory.CreateDirectory(inTheWay);
        GD.AddNickNameInGame("Newer");
        Directory.Delete(inTheWay);
        Assert.That((File.ReadAllText(File1), GD.shared.isUnsaved), Is.EqualTo((whole, true)));
        Assert.That(FileManager.BackUpsOfSlot(1), Is.EquivalentTo(backUps));
    }

    void APartIsMissing(string part)
    {
        var root = XMLParser.RootOf(new StringReader(whole));
        root.RemoveChild(root[part]!);
        string damaged = root.OuterXml;
        File.WriteAllText(File1, damaged);
        Assert.That((GD.LoadGame(1), GD.shared.loadProblem), Is.EqualTo((false, L.Str("SavedGame_Damaged"))));

        GD.Save();
        Assert.That(File.ReadAllText(File1), Is.EqualTo(damaged));
    }

    /// <summary>It may hold ships and rules that this program would leave out.</summary>
    void ANewerProgramHasWrittenIt()
    {
        string newer = whole.Replace($"version=\"{VersionManager.AppVersion()}\"", "version=\"2.0.10\"").Replace("<Ships ", "<Airships /><Ships ");
        File.WriteAllText(File1, newer);
        Assert.That((GD.LoadGame(1), GD.shared.loadProblem), Is.EqualTo((false, L.Str("SavedGame_Newer", "2.0.10"))));

        GD.Save();
        Assert.That(File.ReadAllText(File1), Is.EqualTo(newer));
    }

    void TheLinesEndIn(string lineBreak, string game)
    {
        int battles = GD.shared.battleMovies.Count;
        File.WriteAllText(File1, game.ReplaceLineEndings(lineBreak));
        Assert.That((GD.LoadGame(1), GD.shared.battleMovies.Count), Is.EqualTo((true, battles)));

        GD.Save();
        Assert.That((GD.LoadGame(1), GD.shared.battleMovies.Count), Is.EqualTo((true, battles)));
        Assert.That(GD.shared.battleMovies.Values.First()._BattleSteps, Has.Count.EqualTo(3));
    }

    void TheSettingsAreAnotherPrograms()
    {
        const string Foreign = "<Preferences volume=\"11\" />";
        string settings = FileManager.PathForUserData();
        FileManager.Write(settings, Encoding.UTF8.GetBytes(Foreign));
        new UserData().Load();
        Assert.That(File.ReadAllText(Path.ChangeExtension(settings, "damaged")), Is.EqualTo(Foreign));
    }

    void AnOnlineGameWasPlayedBefore()
    {
        const string Name = "CoralSea-1942";
        string online = FileManager.PathForMultiPlayerGame(GameType.Online, Name);
        FileManager.Write(online, Encoding.UTF8.GetBytes(whole));
        GD.SetGameHeader(new GameHeader { gameName = Name, gameType = GameType.Online });

        Assert.That(GD.LoadGame(1));
        Assert.That(GD.IsSidePlayedByComputer(SideType.Japanese));
        GD.AddNickNameInGame("Solo");
        Assert.That((File.ReadAllText(online), File.ReadAllText(File1).Contains("nickName=\"Solo\"")), Is.EqualTo((whole, true)));
    }
}
