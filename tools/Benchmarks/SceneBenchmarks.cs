using BenchmarkDotNet.Attributes;
using Zorvik.Engine;
using Zorvik.Tests;

namespace Zorvik.Benchmarks;

/// <summary>
/// What a frame of a page of 4,000 small nodes costs before anything is drawn. An idle one allocates nothing, and a changed
/// text costs its own group, not the page. At 60 frames a second all of it has to fit into a small part of 16 ms.
/// </summary>
[MemoryDiagnoser]
public class SceneBenchmarks
{
    readonly HeadlessHost host = new();
    CrowdedPage page = null!;
    RowList list = null!;
    int frame;

    [GlobalSetup]
    public void OpenPage()
    {
        page = new(host.Scene);
        page.Labels[1000].Node.Fit = Fit.Width;
        list = new Node("List", host.Scene.Interface).Dock(default, new(400, 1000)).Add(new RowList
        {
            Make = rows => new Node("Row", rows).Add<TextLabel>().Node,
            Fill = (row, index) => row.Get<TextLabel>()!.Text = $"Entry {index}",
            Count = 10_000,
        });
        host.Run(3);
    }

    [Benchmark(Baseline = true)]
    public void Idle() => host.Run();

    [Benchmark]
    public void OneTextChanges()
    {
        page.Labels[1000].Text = $"{++frame}";
        host.Run();
    }

    [Benchmark]
    public void ListScrolls()
    {
        list.Reveal(++frame * 7 % list.Count);
        host.Run();
    }

    [Benchmark]
    public void WindowChangesItsSize()
    {
        host.Resize(1600 + ++frame % 2, 900);
        host.Run();
    }
}
