using BenchmarkDotNet.Attributes;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

/// <summary>
/// 120 counters on the chart. A frame in which they stand still may take 0.3 ms more than without them, and allocates nothing. To set all
/// of them anew takes at most 3 ms, as long as they print the same; 60 new stacks of aircraft take 5 ms.
/// </summary>
[MemoryDiagnoser]
public class CounterBenchmarks
{
    const int Counters = 120, Stacks = 60;

    readonly HeadlessHost host = new(1600, 900), bare = new(1600, 900);
    readonly List<MapPieceUIForce> views = [];
    AirUnitGroup units = null!;

    [GlobalSetup]
    public void Sail()
    {
        TemporaryFolder.Use();
        Look(bare);
        SceneServices.Open(host.Scene);
        Look(host);
        GD.shared.screen = new NoGameScreen();
        GD.NewGame(ScenarioTitle.Hailstone);

        var forces = GD.GetForces().With(force => force.count > 0);
        for (int i = 0; i < Counters; i++)
        {
            var place = new Node($"{i}", host.Scene.World) { LocalPosition = new(i % 15 * 14 - 98, 0, i / 15 * 14 - 49) };
            place.Add<WorldCanvas>();
            var view = PM.Get<MapPieceUIForce>(place)!;
            view.SetSize(120);
            view.Set(forces[i % forces.count]);
            views.Add(view);
        }

        units = AirUnit.BuildAirUnitQuantity("SBD", 5);
        for (int frame = 0; frame < Counters; frame++) StillChart();
    }

    static void Look(HeadlessHost host) =>
        new Node("Camera", host.Scene.World) { LocalPosition = new(0, 110, 0), Rotation = System.Numerics.Quaternion.CreateFromAxisAngle(System.Numerics.Vector3.UnitX, MathF.PI / 2) }
            .Add<WorldCamera>();

    [Benchmark(Baseline = true)]
    public void WithoutCounters()
    {
        bare.Run();
        bare.Paint();
    }

    [Benchmark]
    public void StillChart()
    {
        host.Run();
        host.Paint();
    }

    [Benchmark]
    public void SetAnew()
    {
        foreach (var view in views) view.UpdateUI();
    }

    [Benchmark]
    public void NewStacks()
    {
        for (int i = 0; i < Stacks; i++)
        {
            var view = PM.Get<MapPieceUIAirUnitGroup>(host.Scene.Interface)!;
            view.Set(units);
            view.Node.Destroy();
        }
    }
}
