using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>Air groups at work, day after day, while both sides stay where they are.</summary>
public sealed class AirGroupTests
{
    const int PhasesPerDay = 72, LongestRest = 3;

    static readonly Mission[] boxesInTheAir = [.. Garrisons.Missions, Mission.LandingBox];

    readonly List<string> faults = [];
    readonly Dictionary<AirUnit, int> phasesOfRest = [];

    [TearDown]
    public void Leave()
    {
        Garrisons.BeforePhaseEnds = null;
        DiceUtil.Use(new Random());
        GD.Clear();
    }

    [Test]
    public void AirGroupsFlyForThreeDays()
    {
        faults.Clear();
        for (int seed = 1; seed <= 6 && faults.Count < 20; seed++)
        {
            phasesOfRest.Clear();
            Garrisons.Begin(seed % 2 == 0 ? SideType.Japanese : SideType.US, seed);
            var airGroups = GD.AllActiveAirBases().SelectMany(airBase => airBase.GroundedAirUnits()).ToList();
            Garrisons.BeforePhaseEnds = CheckDecks;
            for (int day = 1; day <= 3; day++)
            {
                var flown = new HashSet<Mission>();
                for (int phase = 1; phase <= PhasesPerDay; phase++)
                {
                    Garrisons.PlayPhase(Garrisons.GiveOrders);
                    var places = Places(flown);
                    foreach (var unit in airGroups) Check(unit, places.GetValueOrDefault(unit));
                    CheckCounters();
                    Strike(airGroups);
                }
                var idle = Garrisons.Missions.Except(flown).ToList();
                if (idle.Count > 0) Report($"nobody flew {string.Join(", ", idle)}, {seed}");
            }
        }
        Assert.That(faults, Is.Empty);
    }

    [TestCase("Guadalcanal")]
    [TestCase("Enterprise")]
    public void FirstLightFindsAircraftAloft(string name)
    {
        const int lastTurnBeforeSunrise = 4;
        Garrisons.Begin(startTurn: lastTurnBeforeSunrise);
        var airBase = GD.GetShip(name)?.Force()?.airBase ?? GD.AirBaseByName(name)!;
        var patrol = airBase.GroundedAirUnits().GetAll(unit => unit is Fighter).ToList()[..2];
        var bombers = airBase.GroundedAirUnits().GetAll(unit => unit is SBD).ToList();
        var (scout, raid) = (bombers[0], bombers[1..5]);
        Garrisons.PlayPhase(() =>
        {
            patrol.ForEach(unit => unit.missionType = Mission.CAPBox);
            scout.missionType = Mission.SearchBox;
            raid.ForEach(unit => unit.missionType = Mission.StrikeBox);
            airBase.strikeBox.targetAirBaseName = "Kahili";
        });

        var clock = GD.GameSequence();
        while (!clock.IsDay() || clock.Phase() < 2) Garrisons.PlayPhase();
        Assert.That(patrol.TrueForAll(airBase.capBox.Contains), "the patrol is up");
        Assert.That(airBase.searchBox.Contains(scout), "the scout searches");
        Assert.That(scout.CurrentSearchRadius(), Is.GreaterThan(0), "and sees something at last");
        Assert.That(GD.GetAirStrikes(SideType.US).Exists(strike => !strike.isReturning && raid.TrueForAll(strike.Contains)), "the raid is on its way");

        while (clock.PhasesLeftTillTheNightIncludingThisOne() > 7) Garrisons.PlayPhase();
        Garrisons.PlayPhase(() =>
        {
            patrol.ForEach(unit => unit.missionType = Mission.CAPBox);
            scout.missionType = Mission.ASWBox;
            foreach (var unit in patrol.Append(scout)) unit.SetRepeatMission(true);
        });
        for (int phase = 0; phase < 3; phase++) Garrisons.PlayPhase();
        Assert.That(airBase.capBox.count + airBase.aswBox.count, Is.EqualTo(3), "they are up again");

        while (clock.IsDay()) Garrisons.PlayPhase();
        Assert.That(patrol.Append(scout).All(airBase.GroundedAirUnits().Contains), "all are home for the night");
    }

    [TestCase("Guadalcanal")]
    [TestCase("Enterprise")]
    public void NobodyTakesOffOnlyToLandInTheDark(string name)
    {
        Garrisons.Begin(startTurn: 14);
        var airBase = GD.GetShip(name)?.Force()?.airBase ?? GD.AirBaseByName(name)!;
        var fighters = airBase.GroundedAirUnits().GetAll(unit => unit is Fighter).ToList();
        for (int phase = 1; phase <= 4; phase++)
            Garrisons.PlayPhase(() => fighters.First(airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().Contains).missionType = Mission.CAPBox);
        Assert.That(fighters.TrueForAll(airBase.GroundedAirUnits().Contains));
    }

    /// <summary>Flak and mechanics' mistakes, and a storm now and then.</summary>
    static void Strike(List<AirUnit> airGroups)
    {
        if (DiceUtil.DX(4) == 1 && airGroups.RandomItem() is { isDestroyed: false } unlucky) unlucky.Hit("Log_AircraftLossCause_AA");
        if (DiceUtil.DX(30) == 1) AirGame.Storm(GD.AllActiveAirBases().RandomItem()!.hexNumber);
    }

    /// <summary>In how many boxes and strikes each unit is. Notes the missions that are flown.</summary>
    static Dictionary<AirUnit, int> Places(HashSet<Mission> flown)
    {
        var places = new Dictionary<AirUnit, int>();
        foreach (var airBase in GD.AllActiveAirBases())
        {
            Count(airBase.GroundedAirUnits());
            foreach (var mission in boxesInTheAir)
            {
                var box = AirBaseBox.AirBaseBoxByName(mission, airBase)!;
                Count(box.AirUnits);
                if (!box.isEmpty) flown.Add(mission);
            }
        }
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            Count(strike.AirUnits);
            flown.Add(strike.isTransferMission ? Mission.StrikeBox2 : Mission.StrikeBox);
        }
        return places;

        void Count(AirUnitGroup units)
        {
            foreach (var unit in units) places[unit] = places.GetValueOrDefault(unit) + 1;
        }
    }

    void Check(AirUnit unit, int places)
    {
        if (unit.isDestroyed) return;

        if (places != 1) Report($"{unit.name} {unit.number} is in {places} places");
        if (unit.moved) Report($"{unit.name} {unit.number} still counts as moved");

        // A repaired aircraft's crew rests for one phase more, and so does one that was bombed on the ground.
        bool rests = unit.isAborted && !unit.isDamaged && unit.timeAloft == 0;
        phasesOfRest[unit] = rests ? phasesOfRest.GetValueOrDefault(unit) + 1 : 0;
        if (phasesOfRest[unit] > LongestRest) Report($"{unit.name} {unit.number} never flies again");
    }

    void CheckDecks()
    {
        foreach (var ship in GD.GetForces().SelectMany(force => force.GetShips()))
        {
            if (ship.readyBox.nbAirUnitsLaunched > 0 && ship.unreadyBox.nbAirUnitsLanded > 0) Report($"{ship.name} launched and landed");
        }
    }

    void CheckCounters()
    {
        foreach (var ship in GD.GetForces().SelectMany(force => force.GetShips())) Check(ship.name, ship.readyBox, ship.unreadyBox, ship.servicingBox);
        foreach (var field in GD.ActiveFixedAirBases()) Check(field.name, field.readyBox, field.unreadyBox, field.servicingBox);

        void Check(string name, ReadyBox ready, UnreadyBox unready, ServicingBox servicing)
        {
            int moves = ready.nbAirUnitsLaunched + ready.nbAirUnitsRaised + ready.nbTorpedoBombersLaunched
                + unready.nbAirUnitsLanded + unready.nbAirUnitsLowered + servicing.nbAirServiced;
            if (moves != 0) Report($"{name} remembers {moves} moves");
        }
    }

    void Report(string fault) => faults.Add($"{GD.GameSequence().day}, {GD.GameSequence().Hour()}: {fault}");
}
