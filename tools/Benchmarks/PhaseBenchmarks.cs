/*
 * Times two parts of the air operations on a game that Begin sets up anew: the averaged
 * predictions for one carrier force, and 72 phases in a row for ten airfields. Each benchmark has
 * its own setup, tied to it by name. Both work on the one current game in GD, so Begin has to come
 * before anything that touches the clock, the forces or the bases.
 */
using BenchmarkDotNet.Attributes;

namespace Zorvik.Benchmarks;

/// <summary>
/// The air operations of a phase, and of the phases ahead. Predictions follow every drop of a counter, so they may take
/// half a frame: 16 ms. A phase may take 5 ms, so that a game of three days spends a second on them.
/// </summary>
[MemoryDiagnoser]
public class PhaseBenchmarks
{
    const int PhasesPerDay = 72;

    static readonly string[] airfields =
    [
        "Rabaul", "Kavieng", "Lae", "Buka", "Kahili", "Guadalcanal", "Port Moresby", "Milne Bay", "Espiritu Santo", "Townsville",
    ];

    CarrierAirBase carriers = null!;

    /// <summary>
    /// Asks GD at each use, so that it follows the game that Begin has just put in place.
    /// </summary>
    static GameSequence Clock => GD.GameSequence();

    static void Begin()
    {
        var scenario = new Zorvik.Tests.EmptyScenario(days: 3, startTurn: 1);
        GD.SetGameHeader(new GameHeader());
        GD.NewGame(scenario);
        GD.map.cloudHexes = null;
    }

    [GlobalSetup(Target = nameof(AveragedPredictionsForFourCarriers))]
    public void ArmFourCarriers()
    {
        Begin();
        Clock.turn = 8;
        Clock.segmentNumber = 110;
        var force = new Force { side = SideType.US, hexNumber = 4445, intelligence = Constants.L4 };
        GD.SetNewForceInPlay(force);
        // Each ship gets 10 F4F, 10 SBD and 10 TBD with their missions already chosen, 120 units
        // in all.
        foreach (string name in new[] { "Yorktown", "Enterprise", "Hornet", "Saratoga" })
        {
            var ship = force.AddShip(name)!;
            Fill(ship.hangarBox, "F4F", AirOpMissionType.CAPBox, 4);
            Fill(ship.hangarBox, "F4F", AirOpMissionType.StrikeBox, 6);
            Fill(ship.hangarBox, "SBD", AirOpMissionType.StrikeBox, 8);
            Fill(ship.hangarBox, "SBD", AirOpMissionType.SearchBox, 2);
            Fill(ship.hangarBox, "TBD", AirOpMissionType.StrikeBox, 10);
        }

        var rabaul = GD.LandAirBaseByName("Rabaul")!;
        rabaul.side = SideType.Japanese;
        rabaul.isActive = true;
        carriers = force.airBase;
        // The strike boxes need a target, given by name; Rabaul was made an active Japanese base
        // for this.
        carriers.strikeBox.targetAirBaseName = rabaul.name;
    }

    static void Fill(HangarBox hangar, string type, AirOpMissionType mission, int quantity)
    {
        foreach (var unit in AirUnit.BuildAirUnitQuantity(type, quantity))
        {
            unit.missionType = mission;
            hangar.Add(unit);
        }
    }

    [Benchmark]
    public object AveragedPredictionsForFourCarriers() => carriers.AveragePredictionsForMissionsOnThisBaseUsingCarrier(null);

    /// <summary>400 air units on ten airfields, half of them on patrol and search whenever it is light.</summary>
    [IterationSetup(Target = nameof(PostActionSegment))]
    public void ManTenAirfields()
    {
        Begin();
        foreach (string name in airfields)
        {
            var field = GD.LandAirBaseByName(name)!;
            field.isActive = true;
            // The first five names, Rabaul to Kahili, become Japanese, the other five US. The side
            // has to be set before IsUS chooses the types below.
            field.side = Array.IndexOf(airfields, name) < 5 ? SideType.Japanese : SideType.US;
            field.runways = 3;
            Fill(field.hangarBox, field.IsUS() ? "F4F" : "A6M", AirOpMissionType.None, 20);
            Fill(field.hangarBox, field.IsUS() ? "B25" : "G4M", AirOpMissionType.None, 20);
        }
    }

    [Benchmark(OperationsPerInvoke = PhasesPerDay)]
    public void PostActionSegment()
    {
        for (int phase = 0; phase < PhasesPerDay; phase++)
        {
            // Goes through 170, 270, 370 and 470 and starts again: phase 5 gives 100 * (5 % 4 + 1)
            // + 70 = 270. It is set first, as the question about dawn and the choice of the
            // segment depend on it.
            Clock.segmentNumber = 100 * (phase % 4 + 1) + 70;
            if (Clock.IsFirstPhaseOfDawn()) GiveOrders();
            BeforeSideActionSegment.IncreaseTimeAloftInAirbases();
            Clock.segments[Clock.segmentNumber].Run();
            Clock.ResetScheduling();
            // Every fourth phase closes a turn, so the 72 phases make 18 turns.
            if (phase % 4 == 3) Clock.RecordNewTurn();
        }
    }

    static void GiveOrders()
    {
        foreach (var field in GD.ActiveLandAirBases())
        {
            foreach (var unit in field.hangarBox.AirUnits)
            {
                // Units with an even number stay without orders, which leaves about half of them
                // in the hangar.
                if (unit.number % 2 == 0) continue;

                unit.missionType = unit is Fighter ? AirOpMissionType.CAPBox : AirOpMissionType.SearchBox;
                unit.SetRepeatMission(true);
            }
        }
    }
}
