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
    public void An_idle_frame_allocates_nothing_and_lays_out_nothing()
    {
        int laidOut = host.Scene.Layout.Count;
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) Frame();

        Assert.That(GC.GetAllocatedBytesForCurrentThread() - allocated, Is.Zero);
        Assert.That(host.Scene.Layout.Count, Is.EqualTo(laidOut));
    }

    [Test]
    public void Texts_and_pictures_share_a_few_draw_calls() =>
        Assert.That(Frame().Passes.Sum(pass => pass.Batches.Count), Is.InRange(1, 50));

    [Test]
    public void A_changed_label_lays_out_its_own_group_only()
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
