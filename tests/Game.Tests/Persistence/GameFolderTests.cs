
/*
 * Exercises FileManager on real files, in a separate folder for each test. FreshFolder points
 * PathUtil at a subfolder named after the test's ID, Put fills the games folder with files of
 * known text and age, and Files lists what lies there. A test lets FileManager act and then
 * compares the listing, a path or a slot number with what it expects. The path in PathUtil
 * outlives a test, so OldFolder has to restore it.
 */
namespace Zorvik.Tests;

/// <summary>Where games lie, and that nothing else is touched.</summary>
public sealed class GameFolderTests
{
    string documents = "", games = "";

    [SetUp]
    public void FreshFolder()
    {
        documents = PathUtil.MyDocuments();
        PathUtil.SetMyDocuments(PathUtil.Combine(documents, TestContext.CurrentContext.Test.ID));
        games = PathUtil.Combine(PathUtil.MyDocuments(), "QuorvaneDesktop");
    }

    /// <summary>
    /// The logs are initialised again while the path still leads to the test's folder; only then
    /// does the old path return.
    /// </summary>
    [TearDown]
    public void OldFolder()
    {
        LogUtil.InitLogs();
        PathUtil.SetMyDocuments(documents);
    }

    /// <summary>A file below the folder of the games, its text its name. The later it is named, the younger it is.</summary>
    void Put(params string[] files)
    {
        foreach (string file in files)
        {
            FileManager.Write(PathUtil.Combine(games, file), System.Text.Encoding.UTF8.GetBytes(file));
            // Dates start at 4 June 1942 and rise by a day per position, so the third file gets 6
            // June. Each call begins at position zero again, and a name given twice keeps the date
            // of its first position.
            File.SetLastWriteTimeUtc(PathUtil.Combine(games, file), new DateTime(1942, 6, 4).AddDays(Array.IndexOf(files, file)));
        }
    }

    /// <summary>
    /// Ordinal order puts '.' before digits, so 7-GameData.xml precedes 7-GameData12-0000.xml.
    /// Paths containing "Log" are left out, and a missing folder gives an empty list.
    /// </summary>
    List<string> Files() => Directory.Exists(games)
        ? [.. Directory.EnumerateFiles(games, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(games, file)).Where(file => !file.Contains("Log")).Order(StringComparer.Ordinal)]
        : [];

    static string Slot(int slot) => $"Solo/{slot}/{slot}-GameData.xml";

    [Test]
    public void APhaseHasABackUpBesideItsGame()
    {
        var clock = new GameSequence(new EmptyScenario(days: 20)) { day = 12, turn = 1, segmentNumber = 100 };
        // Offset 0 names the phase on the clock, day 12 at 0000; offset -1 below steps back over
        // midnight to day 11 at 2340.
        string backUp = FileManager.SaveDataPhaseBackUpFilePath(GameType.Solo, "7", 0, clock);
        Assert.That(Path.GetRelativePath(games, backUp), Is.EqualTo("Solo/7/7-GameData12-0000.xml"));
        string phaseBefore = FileManager.SaveDataPhaseBackUpFilePath(GameType.Online, "Midway-1942", -1, clock);
        Assert.That(Path.GetRelativePath(games, phaseBefore), Is.EqualTo("Online/Midway-1942/Midway-1942-GameData11-2340.xml"));
    }

    /// <summary>The program was killed while it wrote.</summary>
    [Test]
    public void HalfAFileGoesWithTheNextPhase()
    {
        // Only slot 7 gets a backup, so only its unfinished file may go; that of slot 8 has to
        // stay.
        Put(Slot(7), "Solo/7/7-GameData11-2340.unfinished", "Solo/8/8-GameData.unfinished");
        FileManager.WriteBackUp(GameType.Solo, "7", new GameSequence(new EmptyScenario(days: 20)) { day = 12, turn = 1, segmentNumber = 100 }, []);
        Assert.That(Files(), Is.EqualTo(new[] { Slot(7), "Solo/7/7-GameData12-0000.xml", "Solo/8/8-GameData.unfinished" }));
    }

    [Test]
    public void ANewGameTakesTheLowestFreeSlotOrThatOfTheOldestGame()
    {
        // The folders notes and 07 don't count as slots, although each holds a game file named
        // after it. That leaves 3 as the lowest gap.
        Put(Slot(1), Slot(2), Slot(4), "Solo/notes/notes-GameData.xml", "Solo/07/07-GameData.xml");
        Assert.That(FileManager.NextAvailableSoloGameSlotNumber(), Is.EqualTo(3));
        Assert.That(FileManager.ListOfSavedGames(GameType.Solo).Select(game => game.slotNumber), Is.EqualTo(new[] { 4, 2, 1 }), "the newest first");

        // Now all 99 slots are full. Slot 42 is named first and so is the oldest, slot 1 the next.
        // Copying 42 has to pass over the source itself and overwrite slot 1.
        Put([Slot(42), .. Enumerable.Range(1, 99).Where(slot => slot != 42).Select(Slot)]);
        Assert.That(FileManager.DuplicateSavedSoloGame(42)?.slotNumber, Is.EqualTo(1), "a game never makes room for its own copy");
        Assert.That(File.ReadAllText(PathUtil.Combine(games, Slot(1))), Is.EqualTo(Slot(42)));
        Assert.That(FileManager.NextAvailableSoloGameSlotNumber(), Is.EqualTo(1), "as old as its source, the copy lies before it");
    }

    [Test]
    public void OldGamesMoveIntoTheirSlots()
    {
        // Game 3 moves together with its backup. Game 5 stays because its slot is occupied, and
        // the backup of 33 stays because it has no game beside it and must not be mistaken for one
        // of game 3.
        Put("3-GameData.xml", "3-GameData2-0740.xml", "5-GameData.xml", "33-GameData2-0740.xml", Slot(5));
        FileManager.MigrateFromOldtoNewFileSystem();
        Assert.That(Files(), Is.EqualTo(new[] { "33-GameData2-0740.xml", "5-GameData.xml", Slot(3), "Solo/3/3-GameData2-0740.xml", Slot(5) }));
        Assert.That(File.ReadAllText(PathUtil.Combine(games, Slot(5))), Is.EqualTo(Slot(5)), "the slot was taken");
    }

    [Test]
    public void NamesFromFilesStayInTheirFolder([Values("", ".", "..", "a/b", "a\\b", "C:x", "../../x", "a\0", "games.")] string name)
    {
        Put(Slot(1), "Online/Midway/Midway-GameData.xml", "UserData3.xml");
        var before = Files();
        var header = new GameHeader { gameName = name };
        // Deleting by such a name does nothing and raises nothing, whereas asking for a path
        // throws an IOException.
        FileManager.DeleteOnlineArchive(header);
        FileManager.DeleteSavedPBEM(name);
        Assert.That(() => FileManager.PathForMultiPlayerGame(header), Throws.InstanceOf<IOException>());
        Assert.That(() => FileManager.PathForOnlineRestoreFile(name), Throws.InstanceOf<IOException>());
        Assert.That(Files(), Is.EqualTo(before));
    }

    [Test]
    public void OnlyOneProgramPlaysInAFolder()
    {
        using (var first = FileManager.HoldGames())
        {
            Assert.That(first, Is.Not.Null);
            Assert.That(FileManager.HoldGames(), Is.Null);
        }
        var next = FileManager.HoldGames();
        Assert.That(next, Is.Not.Null);

        // Whoever is started again while the last program still sends something gets his turn, and nobody else waits.
        FileManager.AnnounceEnd();
        _ = Task.Delay(200).ContinueWith(_ => next!.Dispose());
        // The holder has announced its end, so this call waits until the task above disposes the
        // hold after 200 ms.
        using var again = FileManager.HoldGames(TimeSpan.MaxValue);
        Assert.That(again, Is.Not.Null);
        // The present holder has announced nothing, so even an unlimited wait must give null at
        // once. Running it as a task lets the test fail after a minute instead of hanging.
        var other = Task.Run(() => FileManager.HoldGames(TimeSpan.MaxValue));
        Assert.That(other.Wait(TimeSpan.FromMinutes(1)), "it waits for a program that plays on");
        Assert.That(other.Result, Is.Null);
    }

    [Test]
    public void ADeletedFolderIsHeldAgainWithTheNextSave()
    {
        string inUse = PathUtil.Combine(games, "InUse");
        using var hold = FileManager.HoldGames();
        PathUtil.DeleteDir(games);
        // The file behind the hold went with the folder. Saving has to create both again and take
        // the hold anew, or the next HoldGames would succeed.
        Save();
        Assert.That(FileManager.HoldGames(), Is.Null);

        PathUtil.DeleteDir(games);
        Directory.CreateDirectory(games);
        // Opening InUse without sharing plays the part of another holder. Once the stream is
        // disposed, the same save succeeds.
        using (new FileStream(inUse, FileMode.Create, FileAccess.ReadWrite, FileShare.None)) Assert.That(Save, Throws.InstanceOf<IOException>(), "another program plays here now");
        Assert.That(Save, Throws.Nothing);

        static void Save() => FileManager.WriteSave(GameType.Solo, "1", [1]);
    }

    [Test]
    public void TheLastPhaseIsTheNewestWhateverTheClockSays()
    {
        var clock = new GameSequence(new EmptyScenario(days: 3)) { day = 2, turn = 12, segmentNumber = 100 };
        Put(Slot(7), "Solo/7/7-GameData2-0900.xml", "Solo/7/7-GameData2-1000.xml");
        // This backup is dated three hours ahead, so the ones written in the loop would not come
        // first by a plain comparison with the present time.
        File.SetLastWriteTimeUtc(PathUtil.Combine(games, "Solo/7/7-GameData2-1000.xml"), DateTime.UtcNow.AddHours(3));
        for (int turn = 1; turn <= 2; turn++)
        {
            clock.turn++;
            FileManager.WriteBackUp(GameType.Solo, "7", clock, [1]);
            Assert.That(FileManager.BackUpsOfSlot(7)[0], Is.EqualTo(FileManager.SaveDataPhaseBackUpFilePath(GameType.Solo, "7", 0, clock)));
        }
        Assert.That(FileManager.BackUpsOfSlot(7).Select(Path.GetFileNameWithoutExtension).Skip(2), Is.EqualTo(new[] { "7-GameData2-1000", "7-GameData2-0900" }));
    }

    [Test]
    public void AFileLongerThanAnyWarIsListedUnread()
    {
        Put(Slot(3));
        // 700 << 20 is 700 MiB. The game must still be listed, but without a scenario and with
        // less than 1 MiB allocated on this thread, which rules out reading the file into memory
        // here.
        using (var file = File.OpenWrite(PathUtil.Combine(games, Slot(3)))) file.SetLength(700 << 20);
        long memory = GC.GetAllocatedBytesForCurrentThread();
        Assert.That(FileManager.ListOfSavedGames(GameType.Solo).Single().scenario, Is.Null);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - memory, Is.LessThan(1 << 20));
    }

    [Test]
    public void ADeletedGameTakesItsBackUpsAlong()
    {
        Put(Slot(1), "Solo/1/1-GameData2-0740.xml", Slot(2), "Online/Midway/Midway-GameData.xml");
        FileManager.DeleteSavedSoloGame(1);
        // Slot -1 matches no game, and deleting it must leave slot 2 alone.
        FileManager.DeleteSavedSoloGame(-1);
        FileManager.DeleteOnlineArchive(new GameHeader { gameName = "Midway" });
        Assert.That(Files(), Is.EqualTo(new[] { Slot(2) }));
    }
}
