using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A view of 400 × 300 units on twenty rows of 50, with a bar beside it.</summary>
public class ScrollTests
{
    HeadlessHost host = null!;
    ScrollView view = null!;
    ScrollBar bar = null!;

    [SetUp]
    public void OpenList()
    {
        host = new();
        view = new Node("view", host.Scene.Interface).Dock(default, new(400, 300)).Add<ScrollView>();
        view.Content.Add(new Column { Stretch = true });
        bar = new Node("bar", host.Scene.Interface).Dock(default, new(20, 300), new(400, 0)).Add(new ScrollBar { View = view });
        AddRows(20);
        host.Run();
    }

    [TestCase("wheel -1", 11)]
    [TestCase("wheel 3", 0)]
    [TestCase("wheel -100", 100)]
    [TestCase("drag 200 150 200 250", 14)]
    [TestCase("drag 200 250 200 150", 0)]
    [TestCase("drag 410 295 410 190", 50)] // the handle
    [TestCase("press 410 1", 100)] // beside the handle
    public void Scrolls(string gesture, int percent)
    {
        string[] words = gesture.Split(' ');
        float[] numbers = [.. words.Skip(1).Select(float.Parse)];
        host.PointerMoved(words[0] == "wheel" ? new(200, 150) : new(numbers[0], numbers[1]));
        if (words[0] == "wheel") host.Wheel(numbers[0]);
        else host.PointerDown();
        host.Run();
        if (words[0] == "drag") host.PointerMoved(new(numbers[2], numbers[3]));
        host.Run(2);
        Assert.That(100 * (1 - view.Position.Y), Is.EqualTo(percent).Within(1));
        Assert.That(bar.Handle.Rect.Top, Is.EqualTo(300 - 210 * (1 - view.Position.Y)).Within(0.1), "the handle shows the place");
    }

    /// <summary>In the first row stands a view of 400 × 50 with a content of another size.</summary>
    [TestCase(400, 50, "wheel -1", ExpectedResult = "<0, 0> in <0, 80>", TestName = "A view with nothing to scroll leaves the wheel to the one around it")]
    [TestCase(400, 500, "wheel -1", ExpectedResult = "<0, 80> in <0, 0>", TestName = "The inner view turns first")]
    [TestCase(400, 70, "drag 0 60", ExpectedResult = "<0, 20> in <0, 40>", TestName = "A drag goes on where the inner view ends")]
    [TestCase(900, 50, "drag -60 30", ExpectedResult = "<60, 0> in <0, 30>", TestName = "A strip moves sideways, its page up and down")]
    [TestCase(900, 50, "focus", ExpectedResult = "<500, 0> in <0, 0>", TestName = "The focus is revealed in both")]
    public string ScrollsWithinScrolling(float width, float height, string gesture)
    {
        var inner = view.Content.Children[0].Add(new ScrollView { Horizontal = true });
        inner.Content = new Node("content", inner.Node).Dock(new(0, 1), new(width, height));
        var last = new Node("last", inner.Content).Dock(Vector2.One, new(10)).Add<PushButton>();
        float[] numbers = [.. gesture.Split(' ').Skip(1).Select(float.Parse)];
        host.PointerMoved(new(200, 290));
        host.Run();
        if (gesture.StartsWith("wheel"))
        {
            host.Wheel(numbers[0]);
        }
        else if (gesture == "focus")
        {
            view.Position = Vector2.Zero;
            host.Scene.Input.Focus = last;
        }
        else
        {
            host.PointerDown();
            host.Run();
            host.PointerMoved(new(200 + numbers[0], 290 + numbers[1]));
        }

        host.Run();
        return $"{inner.Scrolled} in {view.Scrolled}";
    }

    [Test]
    public void AListThatComesUnderThePointerDoesNotStopItsPage()
    {
        var inner = view.Content.Children[1].Add<ScrollView>();
        inner.Content = new Node("content", inner.Node).Dock(new(0, 1), new(400, 500));
        host.PointerMoved(new(200, 290));
        host.Run();
        Assert.That((Turn(), Turn()), Is.EqualTo(((80, 0), (160, 0))));

        host.Wheel(1);
        host.Run(TimeSpan.FromSeconds(1));
        Assert.That(Turn(), Is.EqualTo((80, 80)), "after a rest, it is its turn");

        (float, float) Turn()
        {
            host.Wheel(-1);
            host.Run(2);
            return (view.Scrolled.Y, inner.Scrolled.Y);
        }
    }

    [Test]
    public void RowsCanBeRevealedAndThePlaceOutlivesNewRowsAndSizes()
    {
        view.Reveal(view.Content.Children[10]);
        Assert.That(view.Content.Children[10].Rect, Is.EqualTo(new Rect(0, 0, 400, 50)));

        AddRows(30);
        host.Resize(0, 0);
        host.Run();
        host.Resize(3840, 2160);
        host.Run();
        Assert.That(view.Content.Children[10].Rect, Is.EqualTo(new Rect(0, 0, 800, 100)));

        view.Reveal(view.Content.Children[2]);
        Assert.That(view.Content.Children[2].Rect, Is.EqualTo(new Rect(0, 500, 800, 100)));
    }

    [Test]
    public void AShortListStaysAtItsTopWithoutABar()
    {
        view.Position = Vector2.Zero;
        view.Content.DestroyChildren();
        AddRows(2);
        host.Wheel(-5);
        host.Run(2);
        Assert.That((view.Content.Children[0].Rect.Top, bar.Node.Alpha), Is.EqualTo((300f, 0f)));
    }

    void AddRows(int count)
    {
        for (int i = 0; i < count; i++) new Node("row", view.Content) { Size = new(0, 50) }.Add<Entry>();
    }

    /// <summary>Takes the pointer, but not its drags and its wheel.</summary>
    sealed class Entry : Component, IClick
    {
        public void OnClick(PointerEvent e) { }
    }
}
