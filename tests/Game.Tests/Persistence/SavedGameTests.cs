/*
 * Checks that a game comes back from its file, or from the other player's device, as it was saved.
 * A test sets up a game with SavedWar or PlayersGame, saves it through GD, alters the file or the
 * settings where needed, then loads it and compares XML text, unit counts or single values. Older
 * formats are covered by rewriting a fresh save, by parsing short handwritten elements and by
 * loading whole games from OlderGames. GD, UD and VersionManager hold state that outlives a test,
 * so whatever is replaced there has to be put back.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Xml;
using Zorvik.WholeGames;

namespace Zorvik.Tests;

public sealed class SavedGameTests
{
    /// <summary>
    /// The second case uses a decimal comma and the minus sign U+2212 instead of the hyphen. A
    /// number written with the current culture but read with the invariant one, or the reverse,
    /// would then fail or change.
    /// </summary>
    [TestCase(".", "-")]
    [TestCase(",", "−")]
    public void SavedTextSurvivesLoading(string decimalSign, string minus)
    {
        var before = CultureInfo.CurrentCulture;
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (culture.NumberFormat.NumberDecimalSeparator, culture.NumberFormat.NegativeSign) = (decimalSign, minus);
        CultureInfo.CurrentCulture = culture;
        try
        {
            using var war = new SavedWar().Rages();
            GD.Save();
            string saved = SavedWar.Text();
            Assert.That(GD.LoadGame(GD.shared.saveSlot1P), Is.True, LogUtil.Instance.ToString());
            // Comparing line by line makes a failure show the line that differs. Zip stops at the
            // shorter text, so the lengths are compared as well.
            foreach (var (line, original) in SavedWar.Text().Split('\n').Zip(saved.Split('\n'))) Assert.That(line, Is.EqualTo(original));
            Assert.That(SavedWar.Text(), Has.Length.EqualTo(saved.Length));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Test]
    public void FullDiskLeavesTheOldSaveWhole()
    {
        using var war = new SavedWar();
        GD.Save();
        string saved = File.ReadAllText(SavedWar.File);
        int warnings = 0;
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.onReadWriteError += Warn;
        try
        {
            for (int phase = 1; phase <= 2; phase++)
            {
                // On Linux each write to /dev/full fails for lack of space, and the link puts it
                // where the save first writes its unfinished file. Creating the link a second time
                // works only if the failed save has removed it.
                File.CreateSymbolicLink(Path.ChangeExtension(SavedWar.File, "unfinished"), "/dev/full");
                GD.GameSequence().day = 3;
                GD.Save();
            }
            // Two failed saves leave the old text untouched and raise a single warning.
            Assert.That((File.ReadAllText(SavedWar.File), warnings), Is.EqualTo((saved, 1)));

            // No link is in the way now, so day 3 reaches the file.
            GD.Save();
            Assert.That(File.ReadAllText(SavedWar.File), Is.Not.EqualTo(saved), "there is room again");
        }
        finally
        {
            runtime.onReadWriteError -= Warn;
        }

        void Warn() => warnings++;
    }

    [Test]
    public void ACommandIsSavedWithAllItsEffects()
    {
        using var war = new SavedWar();
        GD.Save();
        GD.SaveAfterwards();
        // The day changes after SaveAfterwards, so day 2 in the file shows that writing waited for
        // the scheduler's step and took in what happened in between.
        GD.GameSequence().day = 2;
        Assert.That(SegmentScheduler.Step(), Is.False, "the player acts");
        Assert.That(File.ReadAllText(SavedWar.File), Does.Contain("<GameSequence day=\"2\""));
    }

    [Test]
    public void ALongOnlineGameForgetsItsBegin()
    {
        using var war = new SavedWar();
        GD.SetGameHeader(new GameHeader { gameName = "Midway-19420604" });
        GD.AddLogEvent(new MessageLogEvent());
        for (int entry = 0; entry < 12; entry++)
        {
            var message = new MessageLogEvent();
            // 'é' takes two bytes in UTF-8, so each message has 100,000 bytes and the twelve
            // together 1.2 million. A file of 500,000 to 900,000 bytes therefore must have dropped
            // some of them, but not nearly all.
            message.SetMessage(new string('é', 50_000));
            GD.AddLogEvent(message);
        }
        GD.Save();
        // The file may be looked at only after this task has finished.
        GameDocuments.Of("Midway-19420604").Lies().Wait();
        Assert.That(new FileInfo(FileManager.PathForMultiPlayerGame(GD.GameHeader()!)).Length, Is.InRange(500_000, 900_000));
        Assert.That(File.ReadAllText(FileManager.PathForMultiPlayerGame(GD.GameHeader()!)), Does.Not.Contain("dice="), "the opponent could choose them");
    }

    [Test]
    public void OnlyOnlineGamesKeepACopyToRestore()
    {
        using var war = new SavedWar();
        // The game has no online header yet, so this call must not even create the online folder.
        GD.shared.SaveOnlineGameLocally();
        Assert.That(FileManager.PathForSaveDirectory(GameType.Online), Does.Not.Exist);

        GD.SetGameHeader(new GameHeader { gameName = "Midway-19420604" });
        GD.shared.SaveOnlineGameLocally();
        Assert.That(SavedDigest.Remove(File.ReadAllText(FileManager.PathForOnlineRestoreFile("Midway-19420604"))), Is.EqualTo(GD.shared.ToXML(updateAppVersion: true)));
    }

    [Test]
    public void AScenarioIsNoTutorial()
    {
        using var war = new SavedWar();
        // The refused call also has to leave the running scenario in place.
        Assert.That((GD.LoadTutorial(ScenarioTitle.Midway), GD.scenario.title), Is.EqualTo((false, ScenarioTitle.Midway)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AnotherGameDoesNotDecideWhoCommandsTheSeaplanes(bool automatic)
    {
        using var war = new SavedWar();
        var usual = UD.shared;
        UD.shared = new UserData { automaticSeaPlanes = automatic };
        try
        {
            GD.Save();
            int slot = GD.shared.saveSlot1P;
            // This changes the setting after the save, as a choice made for another game would.
            // With automatic true, the saved game still denies the player command of the seaplanes
            // after loading, because the file decides.
            new Option_SeaPlanes().Select(automatic);
            Assert.That(CommandsAfterLoading(), Is.EqualTo(!automatic));

            UD.shared.SetAutomaticSeaPlanes(!automatic);
            Assert.That(GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes(), Is.EqualTo(automatic), "he chooses anew");

            // Renaming the element hides the saved setting from the reader, so the user's present
            // choice counts. The digest has to go first, since it was made for the unedited text.
            File.WriteAllText(SavedWar.File, SavedDigest.Remove(File.ReadAllText(SavedWar.File)).Replace("<SideSettings ", "<Unheard "));
            Assert.That(CommandsAfterLoading(), Is.EqualTo(automatic), "an older game doesn't tell");

            bool CommandsAfterLoading()
            {
                Assert.That(GD.LoadGame(slot), Is.True, LogUtil.Instance.ToString());
                return GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
            }
        }
        finally
        {
            UD.shared = usual;
        }
    }

    // Games of older programs

    static readonly (string New, string Old)[] olderForms =
    [
        ("<F ", "<Force "), ("</F>", "</Force>"), ("<S ", "<Ship "), ("</S>", "</Ship>"), ("<AU ", "<AirUnit "),
        (" s=", " side="), (" h=", " hexNumber="), (" ph=", " previousHexNumber="), (" lkh=", " lastKnownHex="),
        (" issn=", " initialSurfaceShipsNumber="), (" di=", " displayedIntelligence="), (" tma=", " taskForceNameMajor="),
        (" ser=", " surfaceEngamentRationInCaseOfEnemyAttack="), (" on=", " objectiveName="), (" cd=", " criticalDamage="),
        (" ta=", " timeAloft="), (" mn=", " missionNumber="), (" pl=\"", " payLoad=\"AirUnitPayload_"),
        ("<a2sbsle ", "<A2SBattleStartedLogEvent "), ("</a2sbsle>", "</A2SBattleStartedLogEvent>"),
    ];

    [Test]
    public void OldFormsStillRead()
    {
        using var war = new SavedWar().Rages();
        GD.Save();
        string saved = SavedWar.Text(), old = SavedDigest.Remove(File.ReadAllText(SavedWar.File)), battles = Battles();
        // Each short form must occur in the save, or its old counterpart would go untested; a form
        // added to the list needs something in SavedWar.Rages that writes it. The spaces and
        // equals signs in the pairs keep a short name from matching inside a longer one.
        foreach (var (now, then) in olderForms)
        {
            Assert.That(old, Does.Contain(now));
            old = old.Replace(now, then);
        }

        int slot = GD.shared.saveSlot1P;
        File.WriteAllText(SavedWar.File, old);
        Assert.That(GD.LoadGame(slot), Is.True, LogUtil.Instance.ToString());
        // Battles are compared by content, since the movies' text keeps the old names after
        // loading.
        Assert.That(Battles(), Is.EqualTo(battles));

        // Movies are kept as they were written.
        string loaded = SavedWar.Text();
        // TakeFrom takes the movies out of the text it is given by reference, so only the rest is
        // compared.
        BattleMovie.TakeFrom(ref saved);
        BattleMovie.TakeFrom(ref loaded);
        Assert.That(loaded, Is.EqualTo(saved));

        // Gives one line per battle step with the attacking aircraft, their fate and payload, then
        // the defending ships and their damage. A missing list counts as empty, and steps that are
        // no SurfaceBattle have no ships.
        static string Battles() => string.Join('\n', GD.shared.battleMovies.Values.SelectMany(movie => movie._BattleSteps, (movie, step) =>
            $"{movie.battleNumber} {step.Key}: {string.Join(" ", step.Value.AttackingAirUnits?.Select(unit => unit.name + unit.isDestroyed + unit.payLoad) ?? [])} "
            + string.Join(" ", ((step.Value as SurfaceBattle)?.defendingShips ?? []).Select(ship => ship.name + ship.damage))));
    }

    /// <summary>No program writes these attributes any more.</summary>
    [Test]
    public void OlderAttributesStillRead()
    {
        using var war = new SavedWar();
        // The version is set before anything is parsed; under it 7 fuel points are read as 14.
        GD.shared.gameDataVersion = "1.9.3";

        var reader = new ScenarioXMLParser();
        reader.Parse(ShipRecordTests.Parse("<Scenario title=\"Watch Tower\" fleetRetirementIndex_Japan=\"7\" fleetRetires_US=\"YES\"/>"));
        var scenario = reader.scenario!;
        Assert.That((scenario.title, scenario.fleetRetirementIndex[SideType.Japanese], scenario.fleetRetires[SideType.US]), Is.EqualTo((ScenarioTitle.Watchtower, 7, true)));

        GD.map.ReadXML(ShipRecordTests.Parse(
            "<HexGrid><LandAirBase name=\"Midway\" isHavingFuelLimits=\"YES\" fuelPoints=\"7\"/><Objective name=\"Midway\" unloadedTroopsJapanese=\"3\"/></HexGrid>"));
        Assert.That((AirGame.Midway.fuelPoints, GD.map.GetObjective("Midway")!.unloadedTroops[SideType.Japanese]), Is.EqualTo((14, 3)), "drums of twice the size");

        var strikes = new AirStrikeXMLParser();
        // The attribute is spelled without its final t here and must still set
        // hasReachedReturnWayPoint.
        strikes.Parse(ShipRecordTests.Parse("<AirStrike hasReachedReturnWayPoin=\"YES\"><AirUnit name=\"SBD\" payLoad=\"AirUnitPayload_Bombs\"/></AirStrike>"));
        Assert.That((strikes.airstrike!.hasReachedReturnWayPoint, strikes.airstrike.AirUnits.Single().payLoad), Is.EqualTo((true, PayLoadType.AirUnitPayload_Bombs)));

        var cripple = new Force();
        // Without the attributes tt and hm the force counts as towed. The second reading uses the
        // same object, so it has to clear the flag again.
        cripple.ReadXML(ShipRecordTests.Parse("<F n=\"1\" s=\"US\"/>"));
        Assert.That(cripple.isTowed, "she has waited long enough for a tow");
        cripple.ReadXML(ShipRecordTests.Parse("<F n=\"1\" s=\"US\" tt=\"3\" hm=\"YES\"/>"));
        Assert.That(cripple.isTowed, Is.False);

        var log = new LogEventManager();
        log.ParseEventLog(ShipRecordTests.Parse("<Logs><drle side=\"US\" day=\"1\" hour=\"24:00\"/></Logs>"));
        Assert.That((log[0]!.day, log[0]!.hour), Is.EqualTo((2, "00:00")), "midnight begins the next day");
    }

    /// <summary>Each scenario on its second day, as saved before games bore a digest.</summary>
    [TestCaseSource(typeof(OlderGames), nameof(OlderGames.Titles))]
    public void AnOlderGameGoesOnWithAllUnits(ScenarioTitle title)
    {
        using var war = new SavedWar();
        // The units are counted in the old text itself, before any loading could lose one.
        var units = UnitCount.Of(OlderGames.Of(title));
        FileManager.Write(SavedWar.File, Encoding.UTF8.GetBytes(OlderGames.Of(title)));
        // The first round loads the old text, the second what this program saved from it, so a
        // loss in either reading or writing shows.
        for (int evening = 1; evening <= 2; evening++)
        {
            Assert.That(GD.LoadGame(GD.shared.saveSlot1P), Is.True, LogUtil.Instance.ToString());
            Assert.That(UnitCount.Of(SavedWar.Text()), Is.EquivalentTo(units));
            GD.Save();
        }
    }

    /// <summary>Whatever the players have written to each other.</summary>
    [Test]
    public void TheOtherDeviceGetsTheGameAsItWasWritten()
    {
        using var war = new SavedWar().Rages();
        var header = new GameHeader { gameName = "Midway19420604" };
        GD.SetGameHeader(header);
        var message = new MessageLogEvent();
        // Quotes, markup, a line break, a backslash, a surrogate pair, a line separator and half a
        // pair each need care in XML or JSON. The text has to pass through both formats unchanged.
        message.SetMessage("\"Où ça?\" <b>&\r\n\t\\ 珊瑚海 🚢 \u2028 half: \ud83d");
        GD.AddLogEvent(message);
        GD.shared.SaveOnlineGameLocally();
        string game = File.ReadAllText(FileManager.PathForOnlineRestoreFile(header.gameName));

        string document = new OnlineGame { header = header, data = game }.REST_PATCH_FullPayLoad(withHeaders: true);
        string arrived = OnlineGame.FromJSON(JsonDocument.Parse(document).RootElement.GetProperty("fields")).data!;
        Assert.That(() => Load(arrived), Throws.Nothing);
        // SavedWar sets turn 8, so the replacement alters the game. The exception proves that
        // loading notices a change, which gives the line above its weight.
        Assert.That(() => Load(arrived.Replace("turn=\"8\"", "turn=\"9\"")), Throws.InstanceOf<XmlException>());

        static void Load(string game)
        {
            GD.shared.InitGameData();
            GD.shared.LoadXML(game);
        }
    }

    // Lists of games

    [Test]
    public void AListTellsAGameAndWhatIsLeftOfADamagedOne()
    {
        using var war = new SavedWar();
        int slot = GD.shared.saveSlot1P;
        // Naming the game also writes it, so the file can be read without a call to Save.
        GD.AddNickNameInGame("\"Turning\" point");
        string text = File.ReadAllText(SavedWar.File);
        // Slot 5 is cut off before the first objective, yet what the list shows comes earlier and
        // survives. Slot 6 holds no XML at all and is listed with an empty name and no scenario.
        FileManager.Write(FileManager.PathForSaveSlot(5), Encoding.UTF8.GetBytes(text[..text.IndexOf("<Objective")]));
        FileManager.Write(FileManager.PathForSaveSlot(6), [1, 2, 3]);
        string dice = DiceUtil.State!;

        var games = FileManager.ListOfSavedGames(GameType.Solo).OrderBy(game => game.slotNumber).ToList();
        Assert.That(games.Select(game => (game.slotNumber, game.nickName, game.scenario?.title, game.gameSequence?.turn, game.PlayerSide())), Is.EqualTo(new[]
        {
            (slot, "\"Turning\" point", (ScenarioTitle?)ScenarioTitle.Midway, (int?)8, SideType.US),
            (5, "\"Turning\" point", ScenarioTitle.Midway, 8, SideType.US),
            (6, "", null, null, SideType.None),
        }));
        Assert.That(DiceUtil.State, Is.EqualTo(dice), "looking takes no rolls");

        // Slots with a readable version drop out of the list, while slot 6 has none to compare and
        // stays. The versions are emptied again before the assertion, so that a failure doesn't
        // carry them into other tests.
        VersionManager.allVersions = new() { ["now"] = new Version { majorKey = VersionManager.AppMajorVersionKey(), isObsolete = true } };
        var playable = FileManager.ListOfSavedGames(GameType.Solo);
        VersionManager.allVersions = [];
        Assert.That(playable.Select(game => game.slotNumber), Is.EqualTo([6]), "the server calls games of this version obsolete");
    }

    [Test]
    public void ANewNameChangesNothingElse()
    {
        using var war = new SavedWar();
        GD.Save();
        string saved = File.ReadAllText(SavedWar.File);
        var summary = FileManager.ListOfSavedGames(GameType.Solo).Single();
        // The names contain characters that XML must escape, a group reference that a regular
        // expression replacement would expand, and text that looks like the digest attribute.
        foreach (string name in new[] { "First & \"last\"", "$1 <b>", "digest=" })
        {
            summary.nickName = name;
            GD.AddNickName(summary);
            Assert.That(FileManager.ListOfSavedGames(GameType.Solo).Single().nickName, Is.EqualTo(name));
            // Without the name the file equals the first save, digest included. The digest
            // therefore must not depend on the name, and the game still loads at the end.
            Assert.That(SavedWar.Nameless(File.ReadAllText(SavedWar.File)), Is.EqualTo(saved));
        }
        Assert.That(GD.LoadGame(summary.slotNumber));
    }

    /// <summary>The list of games shows first what was played last.</summary>
    [Test]
    public void LookingAtAnEndedGameSavesNothing()
    {
        using var game = new PlayersGame(ScenarioTitle.BismarckSea, SideType.US);
        // The game first runs to the player's turn; then the clock jumps to turn 15 of the last
        // day, and ending phases brings it to its end.
        Assert.That(game.WaitsForPlayer());
        (GD.GameSequence().day, GD.GameSequence().turn) = (GD.scenario.numberOfDays, 15);
        while (game.WaitsForPlayer()) PlayersGame.EndPhase();

        var (slot, longAgo) = (GD.shared.saveSlot1P, new DateTime(2000, 1, 1));
        string save = FileManager.PathForSaveSlot(slot);
        // A save would replace this date with the present one, so the date tells whether anything
        // was written.
        File.SetLastWriteTime(save, longAgo);
        GE.Replace(new ScenarioLoadEvent(slot, null, false));
        Assert.That(GD.LoadGame(slot));
        GE.GetOrCreate<RuntimeGameEvent>().SendBeginGame();
        // Steps run until none is left, so a save scheduled by beginning the loaded game would
        // happen before the check.
        while (SegmentScheduler.Step()) { }
        Assert.That((GD.GameSequence().GameEnds(), File.GetLastWriteTime(save)), Is.EqualTo((true, longAgo)));
    }
}
