using BenchmarkDotNet.Attributes;
using Zorvik.Tests;

namespace Zorvik.Benchmarks;

/// <summary>
/// Forty forces at sea. Whether one of them may move is asked several times a phase: at most 6 µs. A step of the
/// computer's to a port that was asked for before: at most 50 µs.
/// </summary>
[MemoryDiagnoser]
public class NavalMoveBenchmarks
{
    const int Rabaul = 2865, OpenSea = 3935;

    Force force = null!;

    [GlobalSetup]
    public void Prepare()
    {
        GD.NewGame(new EmptyScenario(MapType.SwPacific));
        GD.GameSequence().segmentNumber = 100;
        int[] hexes = [.. GD.map.AllOnMapNavalHexes().Where(hex => !GD.map.IsGroundHex(hex) && !GD.map.IsCoastalHex(hex))];
        for (int i = 0; i < 39; i++)
        {
            bool isJapanese = i % 2 == 0;
            var other = new Force { side = isJapanese ? SideType.Japanese : SideType.US, intelligence = Constants.L4 };
            for (int ship = 0; ship < 4; ship++) other.AddShip(isJapanese ? new Akizuki() : new Fletcher());
            GD.SetNewForceInPlayInHex(other, hexes[i * 25]);
            other.Locate();
        }

        force = new Force { intelligence = Constants.L4 };
        for (int ship = 0; ship < 8; ship++) force.AddShip(new Akizuki());
        GD.SetNewForceInPlayInHex(force, OpenSea);
    }

    [Benchmark]
    public bool MayMove() => force.MayMove();

    [Benchmark]
    public Dictionary<int, CellMoveStatusType> AllReachableHexes() => MoveManager.ReachableHexesByNavalMovement(force);

    [Benchmark]
    public int StepToAPortAskedForBefore()
    {
        force.hexNumber = OpenSea;
        force.hasMoved = false;
        force.MoveCloserToHexNumberCheckingDistanceByAirUsingCloseReactionMayUseAutopilot(Rabaul, false, false, false);
        int hex = force.hexNumber;
        force.hexNumber = OpenSea;
        force.hasMoved = false;
        return hex;
    }
}
