using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Components that hide, move, destroy and add whatever they meet, in the middle of every callback.</summary>
public class RestlessTreeTests
{
    readonly List<string> faults = [];
    HeadlessHost host = null!;
    Random chance = null!;
    List<Node> nodes = null!;
    int changes;

    [Test]
    public void TheTreeStaysWholeWhateverCallbacksDo()
    {
        EngineLog.Written += Keep;
        for (int seed = 1; seed <= 300; seed++) Live(seed);
        EngineLog.Written -= Keep;
    }

    void Keep(string text, string stack, LogKind kind)
    {
        bool isRefusal = text.StartsWith(nameof(ObjectDisposedException)) || text.Contains("can't move below itself");
        if (!isRefusal) faults.Add($"{text}\n{stack}");
    }

    void Live(int seed)
    {
        host = new(500, 500);
        chance = new(seed);
        changes = 0;
        nodes = [host.Scene.Interface];
        var painter = new Painter();
        for (int i = 0; i < 15; i++) Grow();
        for (int frame = 0; frame < 20; frame++)
        {
            host.PointerMoved(new(chance.Next(500), chance.Next(500)));
            if (chance.Next(2) == 0) host.PointerDown();
            else host.PointerUp();

            changes = 8;
            host.Run();
            painter.Draw(host.Scene, host.Size);
            changes = 0;
            Assert.That(Flaws(host.Scene.Interface, isSeen: true).Concat(faults), Is.Empty, $"seed {seed}, frame {frame}");
        }
    }

    void Change(Node own)
    {
        if (changes == 0 || chance.Next(3) > 0) return;

        changes--;
        nodes.RemoveAll(gone => gone.Destroyed);
        var node = chance.Next(2) == 0 ? own : nodes[chance.Next(nodes.Count)];
        if (node == nodes[0]) return;

        switch (chance.Next(8))
        {
            case 0: node.Active = !node.Active; break;
            case 1: node.Destroy(atFrameEnd: chance.Next(2) == 0); break;
            case 2: node.SetParent(chance.Next(4) == 0 ? null : nodes[chance.Next(nodes.Count)]); break;
            case 3: node.Index = chance.Next(5); break;
            case 4: node.Order = chance.Next(-1, 2); break;
            case 5: node.Get<Imp>()?.Remove(); break;
            case 6: host.Scene.Input.At(new(chance.Next(500), chance.Next(500))); break;
            default: Grow(); break;
        }
    }

    void Grow()
    {
        var node = new Node($"{nodes.Count}", nodes[chance.Next(nodes.Count)]) { Size = new(chance.Next(300)) };
        nodes.Add(node);
        node.Add(new Imp(Change));
    }

    static IEnumerable<string> Flaws(Node node, bool isSeen)
    {
        if (node.Destroyed) yield return $"{node} is destroyed but still there";
        if (node.Visible != isSeen) yield return $"{node} is visible: {node.Visible}";
        if (node.Components.Exists(component => component.shown != isSeen)) yield return $"{node} has a component that doesn't know";
        foreach (var child in node.Children)
        {
            if (child.Parent != node) yield return $"{child} stands below {node}, but belongs to {child.Parent}";
            foreach (string flaw in Flaws(child, isSeen && child.Active)) yield return flaw;
        }
    }

    sealed class Imp(Action<Node> change) : Component, IDraw, IPress, IRelease, IEnter, ILeave, IDrag, IDragEnd, IDrop
    {
        protected internal override void OnCreate() => change(Node);
        protected internal override void OnShow() => change(Node);
        protected internal override void OnFrame() => change(Node);
        protected internal override void OnHide() => change(Node);
        protected internal override void OnDestroy() => change(Node);
        public void Draw(Painter painter) => change(Node);
        public void OnPress(PointerEvent e) => change(Node);
        public void OnRelease(PointerEvent e) => change(Node);
        public void OnEnter(PointerEvent e) => change(Node);
        public void OnLeave(PointerEvent e) => change(Node);
        public void OnDrag(PointerEvent e) => change(Node);
        public void OnDragEnd(PointerEvent e) => change(Node);
        public void OnDrop(PointerEvent e) => change(Node);
    }
}
