namespace Zorvik.Tests;

/// <summary>72 phases from midnight to midnight, through a storm, two nights and damage.</summary>
public sealed class DayOfAirOperationsTests
{
    const int PhasesPerDay = 72;

    readonly List<string> faults = [];
    AirUnitGroup airGroup = new();

    [SetUp]
    public void Reveille()
    {
        AirGame.Begin(turn: 1);
        DiceUtil.Seed(1942);
        faults.Clear();
        airGroup = new AirUnitGroup();
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    [Test]
    public void ACarrierWorksADayWithinItsLimits()
    {
        var ship = GD.GetShip("Yorktown")!;
        var crew = new Crew(AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase, ship);
        Embark(ship.hangarBox, ("F4F", 9), ("SBD", 9), ("TBD", 5));

        for (int phase = 1; phase <= PhasesPerDay; phase++)
        {
            bool isStormy = phase is >= 30 and < 36, burns = phase is >= 44 and < 47;
            if (phase == 30) AirGame.Storm(AirGame.OpenSea);
            if (phase == 36) GD.map.cloudHexes = null;
            if (phase == 40) ship.destroyedElevators = 1;
            if (phase == 44) ship._CriticalDamage.Add("CriticalHit_MajorFire");
            if (phase == 47) ship._CriticalDamage.Clear();

            int onDeckBefore = crew.OnDeck;
            crew.WorkOnePhase(deckPlaces: 8);

            int elevators = burns ? 0 : phase < 40 ? 9 : 6;
            Within("launches", crew.Done(Work.Launch), burns ? 0 : isStormy ? 7 : 8);
            Within("landings", crew.Done(Work.Land), burns ? 0 : isStormy ? 6 : 8);
            Within("units up the elevators", crew.Done(Work.Raise), elevators);
            Within("units down the elevators", crew.Done(Work.Lower), elevators);
            Within("units up and away", crew.Done(Work.Raise) + crew.Done(Work.Launch), Math.Max(elevators, 8));
            Within("units down and below", crew.Done(Work.Lower) + crew.Done(Work.Land), 12);
            Within("units serviced", crew.Done(Work.Service), burns ? 0 : 8);
            Within("units on deck", crew.OnDeck, Math.Max(12, onDeckBefore));
            Within("units aboard", crew.OnTheGround, 24);
            Within("landings beside launches", Math.Min(crew.Done(Work.Launch), crew.Done(Work.Land)), 0);
            EndPhase(crew);
        }
        EndDay(crew);
    }

    [Test]
    public void ALandBaseWorksADayWithinItsLimits()
    {
        var midway = AirGame.Midway;
        var crew = new Crew(midway);
        midway.runways = 2;
        Embark(midway.hangarBox, ("F4F", 14), ("SBD", 12), ("B26", 8), ("PBY", 1));

        for (int phase = 1; phase <= PhasesPerDay; phase++)
        {
            if (phase == 30) AirGame.Storm(AirGame.Atoll);
            if (phase == 36) midway.GetDamage(6);
            if (phase == 44) midway.GetDamage(6);
            if (phase == 50) midway.RepairDamage(9);

            int runways = phase switch { < 36 or >= 50 => 2, < 44 => 1, _ => 0 };
            int onDeckBefore = crew.OnDeck;
            crew.WorkOnePhase(deckPlaces: 12 * runways);

            Within("launches", crew.Done(Work.Launch), 8 * runways);
            Within("starts and landings", crew.Done(Work.Launch) + crew.Done(Work.Land), runways == 0 ? 16 : 8 * runways);
            Within("units serviced", crew.Done(Work.Service), 8 * runways);
            Within("units brought up", crew.Done(Work.Raise), 16);
            Within("units put away", crew.Done(Work.Lower), 16);
            Within("units beside the runways", crew.OnDeck, Math.Max(runways == 0 ? 24 : 12 * runways, onDeckBefore));
            EndPhase(crew);
        }
        EndDay(crew);
    }

    void Embark(HangarBox hangar, params (string Type, int Quantity)[] types)
    {
        foreach (var (type, quantity) in types) airGroup.Add(AirUnit.BuildAirUnitQuantity(type, quantity));
        hangar.Add(airGroup);
    }

    void Within(string what, int done, int limit)
    {
        if (done > limit) Report($"{done} {what}, at most {limit}");
    }

    void EndPhase(Crew crew)
    {
        crew.EndPhase();
        foreach (var unit in airGroup)
        {
            int places = crew.PlacesOf(unit);
            if (places != (crew.Lost.Contains(unit) ? 0 : 1)) Report($"{unit.name} {unit.number} is in {places} boxes");
        }
    }

    void Report(string fault) => faults.Add($"{GD.GameSequence().Hour()}: {fault}");

    void EndDay(Crew crew)
    {
        Assert.That(faults, Is.Empty);
        Assert.That(crew.WorkDone, Is.EquivalentTo(Enum.GetValues<Work>()));
        Assert.That(GD.shared.airUnitsLost.Values.Sum(), Is.EqualTo(crew.Lost.Count));
    }
}
