/*
 * Checks the order in which components get their callbacks when nodes are shown, hidden, moved or
 * destroyed. A Witness turns each callback into a word and passes it to a delegate, which in most
 * tests adds it to the shared list. Expect compares the joined list with a string and empties it,
 * so it covers what was heard since the last Expect or Clear. Some delegates change the tree in
 * the middle of a callback, to test the order under such a change.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>When a component hears of what happens to its node.</summary>
public class LifecycleTests
{
    readonly List<string> heard = [];
    HeadlessHost host = null!;

    /// <summary>
    /// NUnit keeps one fixture instance for its tests by default, so without this a test would
    /// begin with words and nodes from the one before.
    /// </summary>
    [SetUp]
    public void OpenScene()
    {
        heard.Clear();
        host = new();
    }

    [Test]
    public void AComponentHearsOfItsLifeInOrder()
    {
        var panel = new Node("panel", host.Scene.Interface);
        Witness(panel, "panel");
        Witness(new("label", panel), "label");
        // No frame has run yet: adding a component to a node in the scene is enough for Create and
        // Show.
        Expect("panel Create, panel Show, label Create, label Show");

        host.Run();
        // The order goes by phase first and by node second, so the label's FirstFrame comes before
        // the panel's Frame.
        Expect("panel FirstFrame, label FirstFrame, panel Frame, label Frame, panel LateFrame, label LateFrame");

        panel.Active = false;
        host.Run();
        Expect("panel Hide, label Hide");

        // Create and FirstFrame come once in a component's life, so showing it again brings
        // neither.
        panel.Active = true;
        host.Run();
        Expect("panel Show, label Show, panel Frame, label Frame, panel LateFrame, label LateFrame");

        panel.Destroy();
        host.Run();
        Expect("panel Hide, label Hide, panel Destroy, label Destroy");
    }

    [Test]
    public void ANodeBuiltHiddenIsCreatedWhenItIsFirstSeen()
    {
        var panel = new Node("panel") { Active = false };
        Witness(panel, "panel");
        panel.SetParent(host.Scene.Interface);
        host.Run();
        Expect("");

        panel.Active = true;
        // There is no Run in between, so the callbacks come from within the setter.
        Expect("panel Create, panel Show");

        panel.SetParent(null);
        Expect("panel Hide");

        // The panel was hidden on leaving the scene, so destroying it brings no second Hide.
        panel.Destroy();
        Expect("panel Destroy");
    }

    [Test]
    public void DestroyedAtFrameEndANodeCountsUntilThen()
    {
        var panel = new Node("panel", host.Scene.Interface);
        Witness(panel, "panel");
        heard.Clear();

        panel.Destroy(atFrameEnd: true);
        Assert.That((panel.Destroyed, host.Scene.Interface.Children.Count), Is.EqualTo((false, 1)));

        host.Run();
        // The node still gets its whole first frame before it goes.
        Expect("panel FirstFrame, panel Frame, panel LateFrame, panel Hide, panel Destroy");
        Assert.That((panel.Destroyed, host.Scene.Interface.Children.Count), Is.EqualTo((true, 0)));
    }

    [Test]
    public void WhoeverIsDestroyedHasBeenHiddenBefore()
    {
        var panel = new Node("panel", host.Scene.Interface);
        // Destroys the panel from its own Hide, while the label below has yet to hear of being
        // hidden.
        panel.Add(new Witness(moment =>
        {
            if (moment == "Hide") panel.Destroy();
        }));
        Witness(new("label", panel), "label");
        heard.Clear();

        panel.Active = false;
        host.Run();
        Expect("label Hide, label Destroy");
    }

    [Test]
    public void ANodeThatCannotLeaveAfterAllIsSeenAgain()
    {
        var away = new Node("away");
        var panel = new Node("panel", host.Scene.Interface);
        // Destroying the new parent during Hide makes the move fail halfway, so the panel must be
        // shown again where it was.
        panel.Add(new Witness(what =>
        {
            heard.Add(what);
            if (what == "Hide") away.Destroy();
        }));

        Assert.Throws<ObjectDisposedException>(() => panel.SetParent(away));
        Assert.That(panel.Visible);
        Expect("Create, Show, Hide, Show");
    }

    [Test]
    public void EveryoneHearsOfLeavingWhileStillInTheScene()
    {
        var panel = new Node("panel", host.Scene.Interface);
        panel.Add(new Witness(moment =>
        {
            if (moment == "Hide") panel.SetParent(null);
        }));
        // Added second, so it hears Hide after the first has asked to take the panel out; the
        // scene must still be there, and Hide must come just once.
        panel.Add(new Witness(moment => heard.Add($"{moment} {panel.Scene != null}")));
        heard.Clear();

        panel.Active = false;
        Expect("Hide True");
    }

    void Witness(Node node, string name) => node.Add(new Witness(moment => heard.Add($"{name} {moment}")));

    void Expect(string moments)
    {
        Assert.That(string.Join(", ", heard), Is.EqualTo(moments));
        heard.Clear();
    }
}

/// <summary>Tells of every callback.</summary>
sealed class Witness(Action<string> tell) : Component
{
    protected internal override void OnCreate() => tell("Create");
    protected internal override void OnShow() => tell("Show");
    protected internal override void OnFirstFrame() => tell("FirstFrame");
    protected internal override void OnFrame() => tell("Frame");
    protected internal override void OnLateFrame() => tell("LateFrame");
    protected internal override void OnHide() => tell("Hide");
    protected internal override void OnDestroy() => tell("Destroy");
}
