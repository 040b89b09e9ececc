/*
 * Checks the game-wide state behind GD: forces and their numbers, lists of air bases, losses, who
 * plays which side, options, the log and the prediction clock. A new game on an EmptyScenario is
 * made before each test, and header and game are dropped afterwards, because GD is shared by the
 * tests. Most tests change that state through GD or GD.shared and then query it again. The last
 * test runs a table of lookups that must answer null instead of throwing.
 */
namespace Zorvik.Tests;

public sealed class GameDataTests
{
    [SetUp]
    public void NewGame() => GD.NewGame(new EmptyScenario());

    [TearDown]
    public void Clear()
    {
        // Two tests install a header, and NewGame takes options from it, so one left behind would
        // reach into the next test's set-up.
        GD.SetGameHeader(null);
        GD.Clear();
    }

    static Force ForceOf(SideType side, string name, params Ship[] ships)
    {
        // The ships go in before the force enters play. The name given here is not the one the
        // base lists show: those use the number, as in Force1.
        var force = new Force { side = side, taskForceName = name };
        foreach (var ship in ships) force.AddShip(ship);
        GD.SetNewForceInPlay(force);
        return force;
    }

    [Test]
    public void ForcesTakeTheNextNumberAndSavedOnesKeepTheirs()
    {
        GD.SetNewForceInPlay(new Force());
        var second = new Force();
        // The first force took number 1, so this one gets 2. Its air base is named after that
        // number and takes over the hex.
        GD.SetNewForceInPlayInHex(second, 3050);
        Assert.That((second.number, second.airBase.name, second.airBase.hexNumber), Is.EqualTo((2, "Force2", 3050)));

        // A number passed in is kept. After 7 the counter stands past it, and the later 3 must not
        // pull it back, or the next force would collide with a number in use; hence 8.
        GD.shared.SetNewForceInPlay(new Force(), 7);
        GD.shared.SetNewForceInPlay(new Force(), 3);
        var next = new Force();
        GD.SetNewForceInPlay(next);
        Assert.That(next.number, Is.EqualTo(8));

        GD.Clear();
        Assert.That(GD.GetForce(8), Is.Null);
        Assert.That(GD.shared.forceNumberIncrement, Is.EqualTo(1));
    }

    // Dice pick bases by their place in a list, so each list keeps its own order.
    [Test]
    public void EachListOfAirBasesHasItsOwnOrder()
    {
        foreach (string name in new[] { "Rabaul", "Guadalcanal" }) GD.LandAirBaseByName(name)!.isActive = true;
        GD.SeaPlaneBaseByName("Tulagi")!.isActive = true;
        GD.LandAirBaseByName("Rabaul")!.side = SideType.Japanese;
        // These become Force1, Force2 and Force3. The third has no ships and so appears in none of
        // the lists below, while Force2 is listed though its one ship is a Fletcher. Rabaul was
        // handed to Japan above, which keeps it out of the US lists.
        ForceOf(SideType.US, "TF 17", new Essex());
        ForceOf(SideType.Japanese, "Covering", new Fletcher());
        ForceOf(SideType.US, "without ships");

        // Assert.Multiple goes on after a failure, so one run shows which of the orders have
        // changed.
        Assert.Multiple(() =>
        {
            Assert.That(Names(GD.ActiveFixedAirBases()), Is.EqualTo("Rabaul, Guadalcanal, Tulagi"));
            Assert.That(Names(GD.AllActiveAirBases()), Is.EqualTo("Tulagi, Rabaul, Guadalcanal, Force1, Force2"));
            Assert.That(Names(GD.shared.AllActiveAirbasesIncludingNonCarriers()),
                Is.EqualTo("Force1, Force2, Rabaul, Guadalcanal, Tulagi"));
            Assert.That(Names(GD.shared.ActiveCarrierAndLandAirBases()), Is.EqualTo("Rabaul, Guadalcanal, Force1, Force2"));
            Assert.That(Names(GD.AllActiveLandAndCarrierAirbases()), Is.EqualTo("Force2, Force1, Rabaul, Guadalcanal"));
            Assert.That(Names(GD.shared.AllActiveLandAndCarrierAirbasesForSide(SideType.US)), Is.EqualTo("Force1, Guadalcanal"));
            Assert.That(Names(GD.AllActiveFixedAirbasesForSide(SideType.US)), Is.EqualTo("Guadalcanal, Tulagi"));
            Assert.That(Names(GD.AllActiveFixedAirbasesForSide(SideType.Both)), Is.EqualTo("Rabaul, Guadalcanal, Tulagi"));
        });

        static string Names(IEnumerable<AirBase> bases) => string.Join(", ", bases.Select(airBase => airBase.name));
    }

    // The second search box of a base must hold a unit that can still search; in the first one a survivor is enough.
    [Test]
    public void BasesSearchWhileTheirScoutsAreInTheAir()
    {
        var rabaul = GD.LandAirBaseByName("Rabaul")!;
        rabaul.isActive = true;
        // Neither box counts yet: the first holds just a destroyed unit, and the second a damaged
        // one, which is not enough there.
        rabaul.searchBox.Add(new PBY { isDestroyed = true });
        rabaul.searchBox2.Add(new PBY { _IsDamaged = true });
        Assert.That(GD.shared.AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits(), Is.Empty);

        // The same damaged state that failed in the second box is enough in the first. The second
        // box needs the undamaged unit added next.
        rabaul.searchBox.Add(new PBY { _IsDamaged = true });
        rabaul.searchBox2.Add(new PBY());
        Assert.That(GD.shared.AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits(),
            Is.EqualTo(new[] { rabaul.searchBox, rabaul.searchBox2 }));
    }

    [TestCase("", ExpectedResult = "3 A6M, 1 F4F")]
    [TestCase("Option_AdvancedFogOfWar", ExpectedResult = "5 A6M, 1 F4F")]
    public string LossesAsTheAmericansKnowThem(string option)
    {
        GD.scenario.aiSide = SideType.Japanese;
        GD.scenario.LoadOptionsFromString(option);
        // The two calls for the A6M feed separate tallies and are not summed to 8. The Americans
        // read the true 3 without the option and the observed 5 with it. The F4F is their own
        // loss, so its 1 shows in both cases although no observed loss was recorded.
        GD.shared.RecordAirUnitLossQuantity(new A6M(), 3, observed: false);
        GD.shared.RecordAirUnitLossQuantity(new A6M(), 5, observed: true);
        GD.shared.RecordAirUnitLoss(new F4F(), observed: false);
        return $"{GD.AirUnitsLostForSide(SideType.Japanese).count} A6M, {GD.AirUnitsLostForSide(SideType.US).count} F4F";
    }

    /// <summary>
    /// With aiSide at None the options decide who the computer plays, and without any of them the
    /// player gets the US. In the last case an aiSide that is already set outweighs Option_AIvsAI,
    /// so a human still plays Japan.
    /// </summary>
    [TestCase(SideType.None, "", ExpectedResult = "US against Japanese")]
    [TestCase(SideType.None, "Option_USAI", ExpectedResult = "Japanese against US")]
    [TestCase(SideType.None, "Option_AIvsAI", ExpectedResult = "None against Both")]
    [TestCase(SideType.US, "Option_AIvsAI", ExpectedResult = "Japanese against US")]
    public string PlayerAndComputer(SideType aiSide, string option)
    {
        GD.scenario.aiSide = aiSide;
        GD.scenario.LoadOptionsFromString(option);
        // Whatever the setting, a side must belong to exactly one of computer and human.
        foreach (var side in GD.scenario.Sides()) Assert.That(GD.IsSidePlayedByComputer(side), Is.Not.EqualTo(GD.IsSidePlayedByHuman(side)));
        return $"{GD.SidePlayedByHumanPlayerOnThisDevice()} against {GD.AISide()}";
    }

    /// <summary>
    /// This device plays the US. It may act just while the game is ongoing and the US is the active
    /// side; a finished game is read-only even in its own turn.
    /// </summary>
    [TestCase(SideType.US, GameStatusType.Ongoing, ExpectedResult = false)]
    [TestCase(SideType.Japanese, GameStatusType.Ongoing, ExpectedResult = true)]
    [TestCase(SideType.US, GameStatusType.Finished, ExpectedResult = true)]
    public bool PlayerOnlyWatchesWhen(SideType turnOf, GameStatusType status)
    {
        GD.SetGameHeader(new GameHeader
        {
            activeSide = turnOf,
            status = status,
            players =
            [
                new Player { side = SideType.Japanese, user = new User { cloudID = "opponent" } },
                ThisDevice.Plays(SideType.US),
            ],
        });
        return GD.ReadOnlyMode();
    }

    [Test]
    public void AnOnlineGamePlaysTheOptionsThatBothWant()
    {
        // The header must be in place before NewGame, which reads the options from it. Entries are
        // split at the double dash and lose their question mark, and Option_Submarines drops out
        // because this player doesn't want it.
        GD.SetGameHeader(new GameHeader { options = "Option_Submarines? -- Option_Wind? -- Option_Midway_NoAL?" });
        GD.NewGame(new EmptyScenario());
        Assert.That(GD.scenario.OptionsToString(), Is.EqualTo("Option_Wind -- Option_Midway_NoAL"), "this player plays without submarines");
    }

    [Test]
    public void AScenarioRemembersItsVariantsButNotTheFeaturesOfEveryGame()
    {
        var scenario = new EmptyScenario();
        scenario.LoadOptionsFromString("Option_Wind -- Option_Submarines -- Option_Midway_NoAL");
        // Starting the game is what stores the preferences, under the scenario's title. Wind and
        // Submarines are in force but are not stored.
        GD.NewGame(scenario);
        Assert.That(UD.GetOptionsPreferences(scenario.title), Is.EqualTo(new[] { "Option_Midway_NoAL" }));

        UD.RecordOptionsPreferences(scenario.title, ["Option_Zeppelins", "Option_Midway_NoAL"]);
        Assert.That(UD.GetOptionsPreferences(scenario.title), Is.EqualTo(new[] { "Option_Midway_NoAL" }), "an unknown option is nobody's choice");
    }

    [Test]
    public void ASideReadsItsOwnLogAndTheCommonOneNewestFirst()
    {
        GD.AddLogEvent(new LogEvent { title = "both", side = SideType.Both });
        GD.AddLogEvent(new LogEvent { title = "hidden", side = SideType.US, visibleInLog = false });
        GD.AddLogEvent(new LogEvent { title = "enemy", side = SideType.Japanese });
        GD.AddLogEvent(new LogEvent { title = "own", side = SideType.US });

        Assert.That(GD.GetLogEventsForSide(SideType.US).Select(entry => entry.title), Is.EqualTo(new[] { "own", "both" }));
        // Two entries are visible to the US, at indexes 0 and 1, so index 2 lies just past the end
        // and gives null.
        Assert.That(GD.GetLogEventForSideAtIndex(SideType.US, 2), Is.Null);
    }

    // The clock of a prediction is a copy: asking the future must not move the game.
    [Test]
    public void APredictionLeavesTheGameWhereItWas()
    {
        GD.shared.StartPredictionMode();
        // GD.GameSequence() has to be asked again each time, since it hands out another clock
        // while the prediction runs.
        GD.GameSequence().RecordNewTurn();
        Assert.That(GD.GameSequence().turn, Is.EqualTo(5));

        GD.shared.StopPredictionMode();
        Assert.That(GD.GameSequence().turn, Is.EqualTo(4));
    }

    /// <summary>
    /// NUnit reads this list before any SetUp has run, so the lookups are wrapped in functions and
    /// run later, inside the test, when a game exists.
    /// </summary>
    static IEnumerable<TestCaseData> UnknownNames()
    {
        yield return Case("ship", () => GD.GetShip("Titanic"));
        yield return Case("no ship", () => GD.GetShip(null));
        yield return Case("ship to build", () => Ship.BuildShipFromName("Titanic"));
        // A type that does exist in .NET but is no ship must be turned down as well.
        yield return Case("ship class", () => Ship.BuildShipFromClass("System.String"));
        yield return Case("aircraft", () => AirUnit.BuildAirUnit("Camel"));
        yield return Case("force", () => GD.GetForce(99));
        yield return Case("force by nickname", () => GD.GetForceByNickName("Nelson"));
        yield return Case("air base", () => GD.AirBaseByName("Atlantis"));
        yield return Case("fixed air base", () => GD.FixedAirBaseByName("Atlantis"));
        yield return Case("base of a force that is gone", () => GD.AirBaseByName("Force12"));
        // Option names are case-sensitive: Option_Wind is known, this spelling is not.
        yield return Case("option", () => Option.BuildOptionFromName("option_wind"));
        // An enum can't be null, so None is translated to null to fit the common assertion.
        yield return Case("side", () => GD.Side(2) == SideType.None ? null : "a third side");
        yield return Case("options of a header", () =>
        {
            // Unknown names, a lone question mark and an empty piece between separators are
            // skipped and leave no option behind.
            GD.scenario.LoadOptionsFromString("Option_Zeppelins -- ? --  -- Option_Midway_NoSurprise?");
            return GD.scenario.options.Count == 0 ? null : "an option";
        });

        static TestCaseData Case(string what, Func<object?> answer) => new TestCaseData(answer).SetName("Unknown: " + what);
    }

    [TestCaseSource(nameof(UnknownNames))]
    public void NothingAnswersToAnUnknownName(Func<object?> answer) => Assert.That(answer(), Is.Null);
}
