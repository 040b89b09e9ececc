using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>What a task force is, and what it is taken for. The player on this device leads the US fleet.</summary>
public sealed class TaskForceTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => GD.Clear();

    static string Names(IEnumerable<Ship> ships) => string.Join(", ", ships.Select(ship => ship.name));

    /// <summary>As long as only a label is known, it tells the kind. At level 4 the ships do.</summary>
    [TestCase("L4", "Akagi, Nowaki", ExpectedResult = "carrier")]
    [TestCase("L4", "Kirishima, Nowaki", ExpectedResult = "surface")]
    [TestCase("L4", "Brazil Maru, Nowaki", ExpectedResult = "transport")]
    [TestCase("L0", "Akagi, Nowaki", ExpectedResult = "unknown")]
    [TestCase("L1 Large", "", ExpectedResult = "unknown")]
    [TestCase("L3 CV +  CV + CVL ; 9", "", ExpectedResult = "carrier")]
    [TestCase("L2 Small Transport", "", ExpectedResult = "transport")]
    [TestCase("L3 Small DD", "", ExpectedResult = "surface")]
    public string AForceIsOfOneKind(string label, string ships)
    {
        var force = AirGame.Sail(AirGame.OpenSea, ships.Split(", ", StringSplitOptions.RemoveEmptyEntries));
        force.intelligence = label;
        var kinds = new List<string>();
        if (force.IsCarrier()) kinds.Add("carrier");
        if (force.IsTransport()) kinds.Add("transport");
        if (force.IsSurface()) kinds.Add("surface");
        if (force.IsUnspecified()) kinds.Add("unknown");
        return string.Join(" and ", kinds);
    }

    [Test]
    public void ADestroyerWithTroopsIsATransport()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Hammann", "Morris");
        force._Ships[0]._CargoLoaded = 1;
        Assert.That((force.IsTransport(), force.IsSurface()), Is.EqualTo((true, false)));
        force._Ships[0].Sink();
        Assert.That((force.IsTransport(), force.IsSurface()), Is.EqualTo((false, true)));
    }

    /// <summary>Its counter would else change colour whenever it is drawn.</summary>
    [Test]
    public void AMixedSquadronSailsUnderOneFlag()
    {
        var squadron = AirGame.Sail(AirGame.OpenSea, "Chicago", "Australia");
        var flags = Enumerable.Range(1, 20).ToDictionary(number => number, number =>
        {
            squadron.number = number;
            return Enumerable.Range(0, 5).Select(_ => squadron.MainNation()!.nationType).Distinct().ToArray();
        });
        Assert.That(flags.Values, Has.All.Length.EqualTo(1));
        Assert.That(flags.Values.Select(flag => flag[0]).Distinct(), Is.EquivalentTo([NationType.USA, NationType.Australia]));
    }

    [Test]
    public void ListsOfShipsBeginWithTheMostImportant()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Zeilin", "Hammann", "Ranger", "Astoria", "Yorktown", "Morris");
        GD.GetShip("Morris")!.Sink();
        Assert.That(Names(force.SortedShips()), Is.EqualTo("Yorktown, Ranger, Morris, Astoria, Hammann, Zeilin"));

        GD.GetShip("Zeilin")!.attackedByAirUnitGroup.Add(AirGame.Unit("D3A"));
        Assert.That(force.SortedShips()[0].name, Is.EqualTo("Zeilin"));
    }

    /// <summary>
    /// Under advanced fog of war a false claim must not send a fleet home, and a cruiser taken for a battleship is one in
    /// the enemy's eyes only.
    /// </summary>
    [Test]
    public void TheEnemyCountsWhatHeBelieves()
    {
        GD.scenario.options["Option_AdvancedFogOfWar"] = new Option("Option_AdvancedFogOfWar");
        var force = AirGame.Sail(AirGame.OpenSea, "Kirishima", "Tone", "Chikuma");
        GD.GetShip("Kirishima")!.SinkObserved();
        GD.GetShip("Tone")!.observedName = "Haruna";

        Assert.That(Counts(observed: false), Is.EqualTo("1 BB, 2 CA"));
        Assert.That(Counts(observed: true), Is.EqualTo("1 BB, 1 CA"));
        Assert.That(Names(force.OperativeBB(true)), Is.EqualTo("Tone"));

        GD.GetShip("Kirishima")!.Sink();
        Assert.That(Counts(observed: false), Is.EqualTo("0 BB, 2 CA"));

        string Counts(bool observed) => $"{force.NumberOfOperativeBB(observed)} BB, {force.NumberOfOperativeCA(observed)} CA";
    }

    [TestCase("TF 1", 0, 0)]
    [TestCase("TF 17", 17, 0)]
    [TestCase("TG 17.2", 17, 2)]
    [TestCase("Sub", 17, 0, "submarine")]
    [TestCase("Mobile", 17, 0, "nickname")]
    [TestCase("Tokyo Ex. 17", 17, 2, "express")]
    public void ForcesHaveNames(string name, int major, int minor, string kind = "")
    {
        var force = AirGame.Sail(AirGame.OpenSea);
        force.SetTaskGroupMinor(major, minor);
        if (kind == "submarine") force.AddShip(new Gato());
        if (kind == "nickname") force.nickName = "Mobile";
        force.isTokyoExpress = kind == "express";
        Assert.That((force.TaskForceName(), force.CloneForLog().TaskForceName()), Is.EqualTo((name, name)));
    }

    [Test]
    public void AGroupSplitOffTakesTheNextNumber()
    {
        var parent = AirGame.Sail(AirGame.OpenSea, "Yorktown");
        parent.SetTaskForce(17);
        AirGame.Sail(AirGame.OpenSea, "Hammann").SetTaskGroupMinor(17, 3);
        AirGame.Sail(AirGame.OpenSea, "Hornet").SetTaskGroupMinor(16, 8);
        var detached = new Force();
        Assert.That((parent.NameDetachedTaskForce(detached), detached.TaskForceName()), Is.EqualTo((4, "TG 17.4")));

        var nameless = AirGame.Sail(AirGame.OpenSea, "Enterprise");
        nameless.NameDetachedTaskForce(detached);
        Assert.That(detached.TaskForceName(), Is.EqualTo($"TG {nameless.number}.1"));
    }

    [Test]
    public void AForceAskedAboutAnotherHexStaysWhereItIs()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Hammann");
        Assert.That(() =>
        {
            using (force.At(AirGame.Atoll))
            {
                Assert.That(force.hexNumber, Is.EqualTo(AirGame.Atoll));
                throw new InvalidOperationException();
            }
        }, Throws.InvalidOperationException);
        Assert.That(force.hexNumber, Is.EqualTo(AirGame.OpenSea));
    }

    /// <summary>What has happened to a ship later is not yet in the log.</summary>
    [Test]
    public void AnEntryOfTheLogKeepsTheShipsAsTheyWere()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Tone");
        var tone = GD.GetShip("Tone")!;
        tone.observedName = "Haruna";
        tone.hangarBox.Add(AirGame.Unit("E13A"));
        var (snapshot, entry) = (force.Clone(), force.CloneForLog());
        tone.Sink();

        Assert.That((snapshot[0]!.IsSunk(), entry[0]!.IsSunk()), Is.EqualTo((true, false)));
        Assert.That(entry.ToXMLForLog(true, true), Does.Contain("<S on=\"Haruna\" n=\"Tone\" />"));
        Assert.That(entry[0]!.NbAirUnitsOnCV(), Is.Zero);
        Assert.That(entry.number, Is.EqualTo(-1));
    }

    // The saved element

    [Test]
    public void ASavedForceLeavesOutWhatSaysNothing()
    {
        var force = AirGame.Sail(AirGame.OpenSea, "Hammann");
        force.hexBeforePlayerNavalMove = force.hexNumber;
        Assert.That(force.ToXML(), Does.StartWith(
            "<F s=\"US\"  h=\"2341\"  ph=\"-1\"  lkh=\"-1\"  lkd=\"None\"  issn=\"1\"  di=\"L0\"  tma=\"0\"  ser=\"1:1\"  n=\"1\" >\n"
            + "<S n=\"Hammann\" />\n<CarrierAirBase "));

        force.lastKnownHexAbsoluteTurnPhase = 37.02;
        force.isHavingFuelLimits = true;
        force.fuelPoints = 40;
        force.nickName = "\"Bull\"";
        Assert.That(force.ToXML(), Does.StartWith("<F nn=\"&quot;Bull&quot;\"  s=").And.Contain(" lkhatp=\"37.02\" ")
            .And.Contain(" ser=\"1:1\" fl=\"YES\" fp=\"40\"  n="));

        force.removedFromPlayReason = "SetUp";
        Assert.That(force.ToXML(), Is.Empty);
    }

    [Test]
    public void ASubmarineRemembersWhereItMayBePlaced()
    {
        GD.GameSequence().segmentNumber = 40;
        GD.GameSequence().turn = GD.scenario.startTurn;
        var force = AirGame.Sail(AirGame.OpenSea);
        force.AddShip(new Gato());
        force.setUpArea = SubPatrolArea.Midway_West;
        Assert.That(force.ToXML(), Does.Contain(" sua=\"Midway_West\" ").And.Contain("<S cn=\"Gato\" />"));
    }
}
