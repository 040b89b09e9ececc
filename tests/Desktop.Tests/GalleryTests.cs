using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The gallery's pages without a window: all that can be pressed is pressed, in windows of several shapes.</summary>
public class GalleryTests
{
    readonly List<string> mistakes = [];
    HeadlessHost host = null!;

    [SetUp]
    public void Listen()
    {
        mistakes.Clear();
        EngineLog.Written += Keep;
    }

    [TearDown]
    public void Close()
    {
        EngineLog.Written -= Keep;

        // What the page shows has joined events of the game, and would answer in the tests that follow.
        host.Scene.Interface.DestroyChildren();
        host.Scene.World.DestroyChildren();
        GD.Clear();
    }

    void Keep(string text, string stack, LogKind kind) => mistakes.Add($"{text}\n{stack}");

    static IEnumerable<int> Pages => Enumerable.Range(0, GalleryScreen.PageCount);

    [Test]
    public void EveryPageCanBeUsed([ValueSource(nameof(Pages))] int page, [Values("1024 768", "1600 900", "3840 2160")] string size)
    {
        float[] sides = [.. size.Split(' ').Select(float.Parse)];
        host = new HeadlessHost(sides[0], sides[1]);
        Stage.Open(host.Scene);
        new Node("Sounds", host.Scene.World).Add<SoundManager>();
        var gallery = host.Scene.Interface.Add<GalleryScreen>();
        gallery.Show(page);
        host.Run(3);
        Assert.That(TextsCutOff(gallery.Node), Is.Empty);

        foreach (var node in Pressable(gallery.Node).ToArray())
        {
            if (node.Destroyed) continue;

            Drag(node.Bounds.Centre, node.Bounds.Centre);
            Drag(node.Bounds.Centre, node.Bounds.Centre + new Vector2(200, 20));
            foreach (var key in (Key[])[Key.Down, Key.Space, Key.Escape, Key.Tab]) Press(key);
        }

        Assert.That(mistakes, Is.Empty);
    }

    /// <summary>Texts that have no room to be read, apart from those that may end with an ellipsis: captions always may.</summary>
    static IEnumerable<string> TextsCutOff(Node screen) =>
        from label in screen.All<TextLabel>(inactive: false)
        where label.Text != "" && label.Node.FindUp<Control>() == null && label.Measure(label.Node.Rect.Width) is var needed
            && (needed.Y > label.Node.Rect.Height + 1 || needed.X > label.Node.Rect.Width + 1)
        select label.Text;

    static IEnumerable<Node> Pressable(Node screen) =>
        screen.Child("Room")!.All<Component>(inactive: false).Where(component => component is IPress or IClick or IDrag or IDragStart)
            .Select(component => component.Node).Distinct();

    void Drag(Vector2 from, Vector2 to)
    {
        host.PointerMoved(from);
        host.PointerDown();
        host.Run();
        host.PointerMoved(to);
        host.PointerUp();
        host.Run(2);
    }

    void Press(Key key)
    {
        host.KeyDown(key);
        host.KeyUp(key);
        host.Run(2);
    }
}
