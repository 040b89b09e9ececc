using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What a page costs that is as full as a screen may make it.</summary>
public class CrowdedPageTests
{
    readonly HeadlessHost host = new();
    readonly Painter painter = new();
    CrowdedPage page = null!;

    [OneTimeSetUp]
    public void FillPage()
    {
        page = new(host.Scene);
        for (int i = 0; i < 3; i++) Frame();
    }

    [Test]
    public void AnIdleFrameAllocatesNothingAndLaysOutNothing()
    {
        int laidOut = host.Scene.Layout.Count;
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Frame();

        Assert.That(GC.GetAllocatedBytesForCurrentThread() - allocated, Is.Zero);
        Assert.That(host.Scene.Layout.Count, Is.EqualTo(laidOut));
    }

    /// <summary>During each drag, all counters of an air base are pale.</summary>
    [Test]
    public void FadingMakesNoGarbage()
    {
        var pale = page.Groups[..60];
        foreach (var group in pale) group.Alpha = 0.5f;
        for (int i = 0; i < 3; i++) Frame();

        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Frame();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        bool fades = Frame().Passes.Count > 1;
        foreach (var group in pale) group.Alpha = 1;
        Assert.That((allocated, fades), Is.EqualTo((0, true)));
    }

    [Test]
    public void TextsAndPicturesShareAFewDrawCalls() =>
        Assert.That(Frame().Passes.Sum(pass => pass.Batches.Count), Is.InRange(1, 50));

    [Test]
    public void AChangedLabelLaysOutItsOwnGroupOnly()
    {
        var label = page.Labels[1234];
        var other = page.Groups[3].Rect;
        label.Node.Fit = Fit.Width;
        Frame();

        int laidOut = host.Scene.Layout.Count;
        label.Text = "a longer text";
        Frame();

        Assert.That(host.Scene.Layout.Count - laidOut, Is.InRange(1, 40));
        Assert.That(page.Groups[3].Rect, Is.EqualTo(other));
    }

    DrawList Frame()
    {
        host.Run();
        return painter.Draw(host.Scene, host.Size);
    }
}
