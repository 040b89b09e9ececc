/*
 * Checks how many air units may pass between the boxes of a ship or of Midway, which units may
 * enter them, and what a move does to a unit's mission and payload. Begin sets up a game with
 * three ships before each test, and Leave clears the static game state that the helpers read. The
 * table of limits feeds one test, in which a row may first change the game and then asks for its
 * limit. Other tests put units into boxes, move them with ExchangeAirUnit or MoveAirUnit, and read
 * back the unit, the boxes or a strike's target.
 */
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

public sealed class AirBaseBoxTests
{
    /// <summary>
    /// Static fields are set in the order of the text, so these two lines must stay above the table
    /// that uses them. Below it, its rows would be built with the default value of Mission.
    /// </summary>
    static readonly Mission air = Mission.CAPBox, landing = Mission.LandingBox;
    static readonly Mission hangar = Mission.HangarBox, servicing = Mission.ServicingBox, ready = Mission.ReadyBox, unready = Mission.UnreadyBox;

    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        // The rows for Midway rest on two runways with 8 units each, which makes 16.
        AirGame.Midway.runways = 2;
        // The ships lie on different hexes, so a row can bring a storm over one of them alone.
        AirGame.Sail(AirGame.OpenSea, "Yorktown");
        AirGame.Sail(AirGame.OpenSea - 1, "Akagi");
        AirGame.Sail(AirGame.OpenSea + 100, "Chikuma");
    }

    [TearDown]
    public void Leave() => GD.Clear();

    /// <summary>
    /// Looked up at each use, because every test has a new game and an object from an earlier one
    /// would no longer be part of it.
    /// </summary>
    static Ship Yorktown => GD.GetShip("Yorktown")!;
    static LandAirBase Midway => AirGame.Midway;

    /// <summary>
    /// Given is run inside the test and not when the table is built, for only then is there a game
    /// to change. When merely words the case.
    /// </summary>
    public sealed record Limit(string Place, Mission From, Mission To, int Units, string When = "", Action? Given = null)
    {
        /// <summary>
        /// NUnit names the case after this text, so From, To and When together should tell rows of
        /// one place apart.
        /// </summary>
        public override string ToString() => $"{Place}: {From} to {To} {When}";
    }

    /// <summary>
    /// Each row holds the greatest number of units for one move. What was done before comes off: 3
    /// launches leave 5 of 8. Where several limits apply, the smallest counts: servicing alone
    /// allows 8, but 8 units lowered leave 1 of the 9 that the lifts manage. Room counts as well,
    /// so 22 units below leave only 2 landings. On Yorktown a launch and a landing exclude each
    /// other, while on Midway both are taken from one number. Damage counts only for the moves that
    /// need the damaged part: a hole in the deck stops landings, not the lifts.
    /// </summary>
    static readonly Limit[] limits =
    [
        new("Yorktown", ready, air, 8),
        new("Yorktown", ready, air, 5, "after 3 launches", () => Yorktown.readyBox.nbAirUnitsLaunched = 3),
        new("Yorktown", ready, air, 6, "after 2 came down", () => Yorktown.unreadyBox.nbAirUnitsLowered = 2),
        new("Yorktown", ready, air, 0, "after a landing", () => Yorktown.unreadyBox.nbAirUnitsLanded = 1),
        new("Yorktown", ready, air, 0, "from a crowded deck", () => Park(Yorktown.readyBox, 9)),
        new("Yorktown", ready, air, 7, "in a storm", () => AirGame.Storm(AirGame.OpenSea)),
        new("Yorktown", ready, air, 8, "in rain", () => AirGame.Storm(AirGame.OpenSea, clouds: 2)),
        new("Yorktown", landing, unready, 8),
        new("Yorktown", landing, unready, 7, "in rain", () => AirGame.Storm(AirGame.OpenSea, clouds: 2)),
        new("Yorktown", landing, unready, 6, "in a storm", () => AirGame.Storm(AirGame.OpenSea)),
        new("Yorktown", landing, unready, 0, "after a launch", () => Yorktown.readyBox.nbAirUnitsLaunched = 1),
        new("Yorktown", landing, unready, 3, "with 9 on deck", () => Park(Yorktown.readyBox, 9)),
        new("Yorktown", landing, unready, 2, "with 22 below", () => Park(Yorktown.hangarBox, 22)),
        new("Yorktown", unready, hangar, 9),
        new("Yorktown", unready, hangar, 5, "after 4 launches", () => Yorktown.readyBox.nbAirUnitsLaunched = 4),
        new("Yorktown", servicing, ready, 6, "with a lift out of order", () => Yorktown.destroyedElevators = 1),
        new("Yorktown", servicing, ready, 0, "on fire", () => Yorktown._CriticalDamage.Add("CriticalHit_MajorFire")),
        new("Yorktown", landing, unready, 0, "with a hole in the deck", () => Yorktown._CriticalDamage.Add("CriticalHit_DamagedFlightDeck")),
        new("Yorktown", unready, hangar, 9, "with a hole in the deck", () => Yorktown._CriticalDamage.Add("CriticalHit_DamagedFlightDeck")),
        new("Yorktown", air, landing, 99999, "on fire", () => Yorktown._CriticalDamage.Add("CriticalHit_MajorFire")),
        new("Yorktown", hangar, servicing, 8),
        new("Yorktown", ready, servicing, 2, "after 6 were serviced", () => Yorktown.servicingBox.nbAirServiced = 6),
        new("Yorktown", ready, servicing, 1, "after 8 came down", () => Yorktown.unreadyBox.nbAirUnitsLowered = 8),
        new("Yorktown", unready, ready, 8),
        new("Akagi", unready, ready, 0),
        new("Akagi", hangar, servicing, 8),

        // The wind replaces the deck's own limit, then the weather takes its part, and what is done comes off last.
        new("Yorktown", ready, air, 1, "with the wind", () => SailIn(DirectionType.W)),
        new("Yorktown", landing, unready, 2, "with the wind", () => SailIn(DirectionType.W)),
        new("Yorktown", landing, unready, 1, "with the wind in a storm", () =>
        {
            // The wind alone leaves 2 landings and the storm makes that 1, although it takes 2 off
            // the usual 8.
            SailIn(DirectionType.W);
            AirGame.Storm(AirGame.OpenSea);
        }),
        new("Yorktown", ready, air, 1, "across the wind in a storm, after 2 launches", () =>
        {
            SailIn(DirectionType.NW);
            AirGame.Storm(AirGame.OpenSea);
            // Launches come off last, so wind and storm together had left 3, and 3 - 2 = 1.
            Yorktown.readyBox.nbAirUnitsLaunched = 2;
        }),
        new("Yorktown", landing, unready, 9, "into the wind", () => SailIn(DirectionType.E)),

        // One seaplane at least, whatever the weather, until it is off.
        new("Chikuma", ready, air, 1, "in a storm", () => AirGame.Storm(AirGame.OpenSea + 100)),
        new("Chikuma", landing, unready, 1, "in a storm", () => AirGame.Storm(AirGame.OpenSea + 100)),
        new("Chikuma", ready, air, 0, "after a launch", () => GD.GetShip("Chikuma")!.readyBox.nbAirUnitsLaunched = 1),

        new("Midway", ready, air, 16),
        new("Midway", ready, air, 16, "in a storm", () => AirGame.Storm(AirGame.Atoll)),
        new("Midway", ready, air, 11, "after 2 launches and 3 landings", () =>
        {
            // Launches and landings both use the runways: 16 - 2 - 3 = 11.
            Midway.readyBox.nbAirUnitsLaunched = 2;
            Midway.unreadyBox.nbAirUnitsLanded = 3;
        }),
        new("Midway", ready, air, 5, "with little fuel", () => Midway.SetFuelPoints(5)),
        new("Midway", ready, air, 8, "with one runway cratered", () => Midway.damage = 6),
        new("Midway", ready, air, 8, "with troops ashore", () => Invade(6)),
        new("Midway", hangar, servicing, 8, "with one runway cratered", () => Midway.damage = 6),
        new("Midway", servicing, ready, 16, "with both runways cratered", () => Midway.damage = 10),
        new("Midway", ready, air, 0, "with both runways cratered", () => Midway.damage = 10),
        new("Midway", landing, unready, 14, "with 10 beside the runways", () => Park(Midway.readyBox, 10)),

        // An emergency landing counts places, not those who are down already.
        new("Midway", landing, unready, 16, "with both runways cratered", () =>
        {
            // Damage of 6 closes one runway, and 10 closes both. The 9 units already down would
            // leave 7 of 16 if they were taken off, and the row expects all 16.
            Midway.damage = 10;
            Midway.unreadyBox.nbAirUnitsLanded = 9;
        }),

        new("Midway", air, ready, 0),
        new("Midway", landing, air, 0),
        new("Midway", landing, Mission.StrikeBox, 99999, "without a target"),
        new("Midway", landing, Mission.StrikeBox, 0, "against an enemy", () =>
            Midway.strikeBox.targetAirBaseName = GD.GetShip("Akagi")!.hangarBox.airBase!.name),
        new("Midway", ready, Mission.SearchBox, 0, "in a scenario without searches", () => GD.scenario.skipAirSearch = true),
    ];

    /// <summary>
    /// Units are put straight into the box, so no limit is asked and no launch or landing is
    /// counted.
    /// </summary>
    static void Park(AirBaseBox box, int units) => box.Add(AirUnit.BuildAirUnitQuantity("F4F", units));

    /// <summary>The force has come one hex to the west.</summary>
    static void SailIn(DirectionType wind)
    {
        GD.scenario.options["Option_Wind"] = new Option_Wind();
        // All three entries get the same wind, so it does not matter which of them is read.
        GD.map.windDirection = new() { ["1"] = wind, ["2"] = wind, ["3"] = wind };
        // The rows with wind ask for Yorktown's limits, so the first force has to be hers; she is
        // the first to sail in Begin.
        var force = GD.GetForces()[0]!;
        force.hasMoved = true;
        // The course follows from the hex before and the present one. Only the former is changed,
        // so the force stays on the hex where a row may put its storm.
        force.previousHexNumber = force.hexNumber - 1;
    }

    static void Invade(int troops)
    {
        var beach = GD.map.GetObjective("Midway")!;
        beach.isActive = true;
        // Troops ashore only count here together with an active objective. Six of them halve
        // Midway's launches from 16 to 8.
        beach.unloadedTroops[SideType.Japanese] = troops;
    }

    [TestCaseSource(nameof(limits))]
    public void LimitsFollowDeckWeatherAndDamage(Limit limit)
    {
        // The change must come before the question, since the limit is worked out from the state
        // of the game at that moment.
        limit.Given?.Invoke();
        var ship = GD.GetShip(limit.Place);
        // Midway is no ship, so GetShip gives null for it, the base itself is used, and the boxes
        // are then found without a ship.
        var airBase = ship?.hangarBox.airBase ?? Midway;
        var from = AirBaseBox.AirBaseBoxByName(limit.From, airBase, ship)!;
        var to = AirBaseBox.AirBaseBoxByName(limit.To, airBase, ship)!;
        Assert.That(AirBaseBox.LimitsBetweenAndeOnCVContext(from, to, ship), Is.EqualTo(limit.Units));
    }

    /// <summary>A dive bomber moves with an order to a mission, which it repeats when it may. What is it then?</summary>
    [TestCase("CAPBox", "CAPBox", "CAPBox", ExpectedResult = "CAPBox, repeats, CAP")]
    [TestCase("ReadyBox", "CAPBox", "CAPBox", ExpectedResult = "CAPBox, repeats, CAP, moved")]
    [TestCase("ReadyBox", "StrikeBox", "StrikeBox", ExpectedResult = "None, Bombs, moved")]
    [TestCase("ReadyBox", "SearchBox2", "SearchBox2", ExpectedResult = "SearchBox2, repeats, Bombs, moved, searches to 20")]
    [TestCase("SearchBox", "SearchBox", "SearchBox", ExpectedResult = "SearchBox, repeats, Bombs, moved, searches to 20")]
    [TestCase("ReadyBox", "HangarBox", "ViaHangarBox, CAPBox", ExpectedResult = "CAPBox, repeats, Bombs, moved")]
    [TestCase("ReadyBox", "HangarBox", "HangarBox", ExpectedResult = "None, Fuel, moved")]
    [TestCase("ReadyBox", "ServicingBox", "Wait", ExpectedResult = "ReadyBox, Bombs, moved")]
    [TestCase("HangarBox", "ServicingBox", "Wait", ExpectedResult = "Wait, Bombs, moved")]
    [TestCase("ServicingBox", "ReadyBox", "ReadyBox", ExpectedResult = "ReadyBox, Bombs, moved")]
    [TestCase("UnreadyBox", "ReadyBox", "HangarBox", ExpectedResult = "None, Bombs, moved")]
    [TestCase("UnreadyBox", "ReadyBox", "ASWBox", ExpectedResult = "ASWBox, repeats, Bombs, moved")]
    [TestCase("CAPBox", "LandingBox", "CAPBox", ExpectedResult = "CAPBox, repeats, Bombs, moved")]
    [TestCase("SearchBox", "LandingBox", "SearchBox", ExpectedResult = "SearchBox, repeats, Bombs, moved, still in SearchBox")]
    public string ArrivalRulesRunInOrder(string from, string to, string order)
    {
        var unit = AirGame.Unit("SBD");
        unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Bombs;
        // Several names are added up as numbers, so "ViaHangarBox, CAPBox" is a single value with
        // the detour in it. The move to the hangar takes the detour off and leaves CAPBox. A
        // single name stays as it is.
        unit.missionType = order.Split(", ").Select(Enum.Parse<Mission>).Aggregate((detour, mission) => detour + (int)mission);
        unit.SetRepeatMission(true);

        var (origin, destination) = (Box(from), Box(to));
        origin.Add(unit);
        // The unit goes through the rules of arrival without a question about limits, so a row may
        // use moves that a player could not make. The same object must come back.
        Assert.That(AirBaseBox.ExchangeAirUnit(unit, origin, destination), Is.SameAs(unit));

        // Gives mission, repetition and the payload the unit is to have, without the prefix of the
        // enum's names.
        string state = $"{unit.missionType}, {(unit.repeatMission ? "repeats, " : "")}{unit.targetPayLoad.ToString()["AirUnitPayload_".Length..]}";
        if (unit.moved) state += ", moved";
        if (unit.maxMissionRadius > 0) state += $", searches to {unit.maxMissionRadius}";
        // A unit may return from the exchange and still not be in the destination: a repeated
        // search keeps it in SearchBox, where a repeated CAP does go to LandingBox.
        return destination.Contains(unit) ? state : $"{state}, still in {from}";
    }

    /// <summary>
    /// Finds a box of Midway by the name of its mission. An unknown name throws in Enum.Parse.
    /// </summary>
    static AirBaseBox Box(string mission) => AirBaseBox.AirBaseBoxByName(Enum.Parse<Mission>(mission), Midway)!;

    /// <summary>A landing roll must beat the chance of a crash. A unit two hexes beyond its fuel crashes in 30 of 100 cases.</summary>
    [TestCase(30, false, ExpectedResult = "lost")]
    [TestCase(31, false, ExpectedResult = "HangarBox, Torpedo")]
    [TestCase(31, true, ExpectedResult = "ASWBox, Torpedo")]
    public string ALanding(int roll, bool repeats)
    {
        var unit = AirGame.Unit("TBF");
        unit.missionType = Mission.ASWBox;
        unit.SetRepeatMission(repeats);
        // Only the payload to come is set to fuel. The result below reads the present one, which
        // is a torpedo again after the landing.
        unit.targetPayLoad = PayLoadType.AirUnitPayload_Fuel;
        unit.timeAloft = 20;
        Midway.landingBox.TakeIn(unit);

        // The scripted roll replaces chance only for this move. A roll of 30 is not above the 30
        // in 100 and loses the unit, 31 saves it.
        using (new ScriptedDice(roll))
            Assert.That(AirBaseBox.MoveAirUnit(unit, Midway.landingBox, Midway.unreadyBox), Is.SameAs(unit));

        // The landing box is empty in either case, and the unready box is empty exactly if the
        // unit was lost, because == binds more tightly than &&.
        Assert.That(Midway.landingBox.isEmpty && Midway.unreadyBox.isEmpty == unit.isDestroyed);
        // A crash uses up a landing as well.
        Assert.That(Midway.unreadyBox.nbAirUnitsLanded, Is.EqualTo(1));
        return unit.isDestroyed ? "lost" : $"{unit.missionType}, {unit.payLoad.ToString()["AirUnitPayload_".Length..]}";
    }

    /// <summary>A dive bomber below deck is ordered to the first strike already.</summary>
    [TestCase("F4F", "CAPBox StrikeBox StrikeBox2 LandingBox")]
    [TestCase("SBD", "CAPBox StrikeBox StrikeBox2 SearchBox ASWBox LandingBox")]
    [TestCase("B17", "StrikeBox StrikeBox2 SearchBox ASWBox LandingBox")]
    [TestCase("PBY", "StrikeBox2 SearchBox ASWBox LandingBox")]
    public void BoxesTakeWhoCanFlyTheirMission(string type, string admitted)
    {
        var bomber = AirGame.Unit("SBD");
        // The bomber stays in the hangar and is tied to the strike by its mission alone. That is
        // enough to close StrikeBox to the PBY, which may still enter StrikeBox2, to which nobody
        // is ordered.
        bomber.missionType = Mission.StrikeBox;
        Midway.hangarBox.Add(bomber);

        var unit = AirGame.Unit(type);
        var boxes = new AirBaseBox[] { Midway.capBox, Midway.strikeBox, Midway.strikeBox2, Midway.searchBox, Midway.aswBox, Midway.landingBox };
        // AirUnitMayEnter returns null for a unit that is let in, so the boxes without an
        // objection are listed, in the order of the array.
        Assert.That(string.Join(' ', boxes.Where(box => box.AirUnitMayEnter(unit) == null).Select(box => box.name)), Is.EqualTo(admitted));
    }

    /// <summary>What the player may drag depends on the unit too, before any limit of deck or field.</summary>
    [TestCase("Yorktown", "F4F", "ReadyBox", "CAPBox", ExpectedResult = true)]
    [TestCase("Yorktown", "F4F", "ReadyBox", "CAPBox, at night", ExpectedResult = false)]
    [TestCase("Yorktown", "Swordfish", "ReadyBox", "ASWBox, at night", ExpectedResult = true)]
    [TestCase("Yorktown", "F4F", "LandingBox", "UnreadyBox, at night", ExpectedResult = true)]
    [TestCase("Yorktown", "F4FLand", "LandingBox", "UnreadyBox", ExpectedResult = false)]
    [TestCase("Yorktown", "TBD", "ReadyBox", "CAPBox", ExpectedResult = false)]
    [TestCase("Chikuma", "E13A", "ReadyBox", "SearchBox", ExpectedResult = true)]
    [TestCase("Curtiss", "PBY", "ReadyBox", "SearchBox", ExpectedResult = false)]
    public bool MayBeDragged(string place, string type, string from, string to)
    {
        if (place == "Curtiss") AirGame.Sail(AirGame.OpenSea + 200, place);
        // Turn 1 is at night. It stops the F4F from flying CAP but not from landing, and the
        // Swordfish may still fly against submarines.
        if (to.EndsWith("night")) GD.GameSequence().turn = 1;
        var ship = GD.GetShip(place)!;
        // BuildAirUnit gives null for a type it does not know by name, and F4FLand is then made
        // directly.
        var unit = AirUnit.BuildAirUnit(type) ?? new F4FLand();
        // The unit is only asked about and never put into a box. The part before the comma names
        // the destination.
        return Box(from).NumberOfAirUnitsThatMayBeDragged(Box(to.Split(',')[0]), unit, ship) > 0;

        // Hides the helper of the same name, which knows only Midway's boxes; these belong to the
        // ship.
        AirBaseBox Box(string mission) => AirBaseBox.AirBaseBoxByName(Enum.Parse<Mission>(mission), ship.hangarBox.airBase, ship)!;
    }

    [Test]
    public void AStrikeKeepsItsTargetWhileAnyonePrepares()
    {
        var strike = Midway.strikeBox;
        strike.targetAirBaseName = "Force2";
        var unit = AirGame.Unit("SBD");
        strike.Add(unit);
        // Origin and destination are the same, so the box loses its only unit for a moment. The
        // target may not be dropped in between.
        AirBaseBox.ExchangeAirUnit(unit, strike, strike);
        Assert.That(strike.targetAirBaseName, Is.EqualTo("Force2"), "after its only unit was filed again");

        var wingman = AirGame.Unit("SBD");
        wingman.missionType = Mission.StrikeBox;
        Midway.hangarBox.Add(wingman);
        // The strike box is empty after this, but the wingman in the hangar still has StrikeBox as
        // its mission, and that keeps the target.
        AirBaseBox.ExchangeAirUnit(unit, strike, Midway.landingBox);
        Assert.That(strike.targetAirBaseName, Is.EqualTo("Force2"), "while another unit is still below");

        // Without its order nobody is left in the strike or on the way to it, so CleanTarget may
        // now remove the target.
        wingman.ResetMissionNumber();
        strike.CleanTarget();
        Assert.That(strike.targetAirBaseName, Is.Null);
    }

    [Test]
    public void AStrikeReachesAsFarAsThoseWhoAreUpAlready()
    {
        var (waiting, up) = (AirGame.Unit("SBD"), AirGame.Unit("SBD"));
        waiting.missionType = Mission.StrikeBox;
        Midway.hangarBox.Add(waiting);
        // Measured with only the waiting bomber, which has all its flying time left.
        int fresh = Midway.strikeBox.HexesToFlyAtMost(atShips: true);
        up.targetPayLoad = PayLoadType.AirUnitPayload_Fuel;
        up.timeAloft = 3;
        Midway.strikeBox.Add(up);
        // Both units are of the same type, so the difference is the 3 already spent by the one
        // aloft. The shortest reach counts for all.
        Assert.That(Midway.strikeBox.HexesToFlyAtMost(atShips: true), Is.EqualTo(fresh - 3));
    }

    [Test]
    public void AMoveThatCannotBeMadeChangesNothing()
    {
        var unit = AirGame.Unit("SBD");
        Midway.hangarBox.Add(unit);
        // The written form of the whole base is kept, so any change to a box, a count or the unit
        // in the hangar would show in the comparison.
        string before = Midway.ToXML();

        // The unit is in the hangar, so neither this box nor the search box below can give it
        // away. The third move has an origin but no destination.
        Assert.That(AirBaseBox.MoveAirUnit(unit, Midway.readyBox, Midway.capBox), Is.Null);
        Assert.That(AirBaseBox.MoveAirUnit(unit, Midway.searchBox, Midway.landingBox), Is.Null);
        Assert.That(AirBaseBox.MoveAirUnit(unit, Midway.hangarBox, null), Is.Null);
        // A number that names no box gives null instead of an exception, and so does a deck that
        // is asked for without its ship.
        Assert.That(AirBaseBox.AirBaseBoxByName((Mission)42, Midway), Is.Null);
        Assert.That(AirBaseBox.AirBaseBoxByName(hangar, Yorktown.hangarBox.airBase), Is.Null, "no ship, no deck");
        Assert.That(Midway.ToXML(), Is.EqualTo(before));
        Assert.That(unit.moved, Is.False);
    }
}
