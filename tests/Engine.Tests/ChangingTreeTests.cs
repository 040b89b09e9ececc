/*
 * Grows random interface trees and checks that updating them step by step ends where a full
 * rebuild does. For each seed, Follow makes a few changes, runs the host, remembers drawing order
 * and rectangles, forces both to be made anew and compares. Change picks and describes the
 * alterations; host, nodes and chance are shared by the helpers. Since all randomness comes from
 * one seeded generator, a failure can be repeated from the seed in its message, but adding or
 * moving a draw changes every later step.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The layout and the drawing order touch only what has changed. After any changes, both must be what they would be if all
/// were made anew.</summary>
public class ChangingTreeTests
{
    HeadlessHost host = null!;
    Random chance = null!;
    List<Node> nodes = null!;

    [Test]
    public void SmallStepsLeadWhereANewBeginningDoes()
    {
        // With 25 steps for each seed this makes 5000 comparisons.
        for (int seed = 1; seed <= 200; seed++) Follow(seed);
    }

    void Follow(int seed)
    {
        host = new();
        chance = new(seed);
        nodes = [new Node("0", host.Scene.Interface).Fill()];
        for (int step = 0; step < 25; step++)
        {
            // Between one and four changes are made. The node is drawn just before each one,
            // because the change before it may have added or destroyed nodes.
            string[] changes = [.. Enumerable.Range(0, chance.Next(1, 5)).Select(_ => Change(nodes[chance.Next(nodes.Count)]))];
            host.Run();
            // Both results are copied before the rebuild, which would otherwise alter what they
            // are compared with.
            var (order, places) = (host.Scene.InterfaceOrder.Nodes.ToArray(), Places());
            // MarkStale has the order made anew, and the detour over another window size does the
            // same for the layout. The run between the two resizes is needed: without it no layout
            // would happen at the other size.
            host.Scene.InterfaceOrder.MarkStale();
            host.Resize(1000, 1000);
            host.Run();
            host.Resize(1920, 1080);
            host.Run();

            string story = $"seed {seed}, step {step}: {string.Join(", ", changes)}";
            Assert.That(host.Scene.InterfaceOrder.Nodes, Is.EqualTo(order), story);
            Assert.That(places, Is.EqualTo(Places()).Using<Rect>(Near), story);
        }
    }

    /// <summary>Changes something about the node, and says what.</summary>
    string Change(Node node)
    {
        // The page is never hidden, fitted or destroyed, as the whole tree hangs on it. Only a
        // bare node receives an arrangement or a text, so that a node does not get two of them.
        bool isPage = node == nodes[0], isBare = node.Get<Arrangement>() == null && node.Get<TextLabel>() == null;
        // A number whose condition fails falls through to a later case or to the default, so each
        // draw changes something or at least assigns a value.
        switch (chance.Next(18))
        {
            case 0 or 1 or 2:
                nodes.Add(new Node($"{nodes.Count}", node) { Size = Pair(10, 200) });
                return $"one more in {node}";
            case 3 when isBare: return $"{node} is a row {node.Add(new Row { Spacing = chance.Next(-5, 10), Stretch = chance.Next(2) == 0, Align = Pair(0, 1) })}";
            case 4 when node.Get<Arrangement>() is { } arrangement && chance.Next(2) == 0:
                arrangement.Remove();
                return $"{node} lets its children stand where they want";
            case 4 when isBare: return $"{node} is a column {node.Add(new Column { Padding = chance.Next(10), Stretch = chance.Next(2) == 0 })}";
            case 5 when isBare: return $"{node} is a grid {node.Add(new Grid { Cell = Pair(10, 60), Columns = chance.Next(4), Rows = chance.Next(3) })}";
            case 6 when isBare: return $"{node} is a text {node.Add(new TextLabel { Text = "one two three four five" })}";
            case 6 when node.Get<TextLabel>() is { } label: return $"{node} says {label.Text = string.Concat(Enumerable.Repeat("word ", chance.Next(1, 20)))}";
            case 7 when !isPage: return $"{node} fits {node.Fit = (Fit)chance.Next(4)}";
            case 8: return $"{node} grows {node.Grow = chance.Next(3)}";
            case 9 when !isPage: return $"{node} is active: {node.Active = !node.Active}";
            case 10: return $"{node} has the size {node.Size = Pair(0, 300)}";
            // Both parts of the lower anchor stay at or below 0.5 and those of the upper one at or
            // above it, so the two never cross.
            case 11: return $"{node} is tied to {node.AnchorMin = Pair(0, 0.5f)} and {node.AnchorMax = Pair(0.5f, 1)}";
            case 12: return $"{node} is moved by {node.LocalPosition = new(Pair(-50, 50), 0)}";
            case 13: return $"{node} is free: {node.Free = !node.Free}";
            // A node must not go beneath itself or its own descendants, as that would close the
            // tree into a ring.
            case 14 when nodes[chance.Next(nodes.Count)] is var parent && !parent.IsWithin(node):
                node.SetParent(parent, keepWorld: chance.Next(2) == 0);
                return $"{node} goes to {parent}";
            case 15 when !isPage:
                node.Destroy();
                // Destroying a node takes its descendants along. All of them leave the list, or a
                // later step would change nodes that no longer exist.
                nodes.RemoveAll(gone => gone.Destroyed);
                return $"{node} is gone";
            case 16 when node.Get<KeepAspect>() == null: return $"{node} keeps its shape {node.Add(new KeepAspect { Ratio = 1.5f, Rule = (AspectRule)chance.Next(4) })}";
            default: return $"{node} has the order {node.Order = chance.Next(-1, 2)} and the place {node.Index = chance.Next(5)}";
        }
    }

    /// <summary>
    /// Hidden nodes are left out. The list order is the same before and after the rebuild, so
    /// rectangles are compared pair by pair.
    /// </summary>
    Rect[] Places() => [.. nodes.Where(node => node.Visible).Select(node => node.Rect)];

    /// <summary>
    /// Both coordinates are drawn separately: for 10 to 200, draws of 0 and 0.5 give 10 and 105.
    /// </summary>
    Vector2 Pair(float least, float most) => new Vector2(chance.NextSingle(), chance.NextSingle()) * (most - least) + new Vector2(least);

    /// <summary>
    /// Corner and size may differ by less than half a unit in sum, which leaves room for rounding.
    /// </summary>
    static bool Near(Rect a, Rect b) => Vector2.Distance(a.Corner, b.Corner) + Vector2.Distance(a.Size, b.Size) < 0.5f;
}
