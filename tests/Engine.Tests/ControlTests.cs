/*
 * Puts buttons, toggles, sliders and drop lists into a scene and uses them through pointer and key
 * input. Put places a control and runs the host so that its rectangle is known; Click and Press
 * then send input and run it again. Callbacks write into heard, which is emptied along with a new
 * host before each test, so results are compared as counts or as text. The caption test makes its
 * own hosts and examines the drawn vertices instead.
 */
using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Buttons, toggles and sliders under the mouse and the keyboard.</summary>
public class ControlTests
{
    readonly List<string> heard = [];
    HeadlessHost host = null!;

    [SetUp]
    public void OpenWindow()
    {
        heard.Clear();
        host = new();
    }

    [Test]
    public void AButtonIsPressedByMouseAndKeyboardWhileItIsEnabled()
    {
        var button = Put(new PushButton { Text = "Launch" }, 0);
        button.Clicked += () => heard.Add("click");
        Click(button);
        Press(button, Key.Space);
        Press(button, Key.Enter);
        Assert.That(heard, Has.Count.EqualTo(3));

        // The key presses above left the focus on the button, so disabling it has something to
        // give back.
        button.Enabled = false;
        Assert.That(host.Scene.Input.Focus, Is.Null, "a disabled control gives the keyboard back");
        Click(button);
        // The count stays at three, yet the pointer is still over the button's child node: a
        // disabled button takes the click without passing it on.
        Assert.That((heard.Count, host.Scene.Input.Over), Is.EqualTo((3, button.Node.Children[0])), "and still covers what lies underneath");
    }

    // The button opens something for a right click, and does something else when it is clicked.
    [TestCase("down 0, wait 0.5, up 0", ExpectedResult = "click")]
    [TestCase("down 0, wait 0.7", ExpectedResult = "right click", Description = "already while it is held")]
    [TestCase("down 0, wait 0.7, up 0", ExpectedResult = "right click")]
    [TestCase("down 0, wait 3, up 0", ExpectedResult = "right click")]
    [TestCase("down 0, wait 0.7, up 0, down 0, up 0", ExpectedResult = "right click, click")]
    [TestCase("down 1, wait 0.5, up 1", ExpectedResult = "right click")]
    [TestCase("down 1, wait 0.7, up 1", ExpectedResult = "right click")]
    [TestCase("down 2, wait 0.5, up 2", ExpectedResult = "click")]
    [TestCase("down 0, off, wait 0.7, up 0", ExpectedResult = "")]
    [TestCase("down 0, off, on, wait 0.7, up 0", ExpectedResult = "click", Description = "leaving it cancels the long press")]
    [TestCase("disable, down 0, wait 0.7, up 0, down 1, up 1", ExpectedResult = "")]
    [TestCase("nothing to open, down 0, wait 0.7, up 0", ExpectedResult = "click")]
    public string APressIsEitherShortOrLong(string gestures)
    {
        // The button covers 0 to 100, so 50 lies on it and 500 beside it. The cases place the
        // border of a long press between 0.5 and 0.7 seconds. They also show that button 1 opens
        // at any length, while a long press of button 0 must not add a click on release.
        var button = Put(new PushButton(), 0);
        button.Clicked += () => heard.Add("click");
        // Without a listener for the right click there is nothing to open, and a long press counts
        // as an ordinary click.
        if (!gestures.StartsWith("nothing to open")) button.RightClicked += () => heard.Add("right click");
        host.PointerMoved(new(50, 20));
        // "down 0, wait 0.7" becomes the words "down", "0" and then "wait", "0.7". The phrase
        // "nothing to open" also passes through here, matches no case and merely runs the host
        // once.
        foreach (string[] words in gestures.Split(", ").Select(gesture => gesture.Split(' ')))
        {
            switch (words[0])
            {
                case "down": host.PointerDown(int.Parse(words[1])); break;
                case "up": host.PointerUp(int.Parse(words[1])); break;
                case "wait": host.Run(TimeSpan.FromSeconds(double.Parse(words[1]))); break;
                case "off": host.PointerMoved(new(500, 20)); break;
                case "on": host.PointerMoved(new(50, 20)); break;
                case "disable": button.Enabled = false; break;
            }

            host.Run();
        }

        return string.Join(", ", heard);
    }

    /// <summary>Nobody knows how long a label gets in another language, or how small the window is.</summary>
    [Test]
    public void CaptionsStayInTheirControls([Values("1024 768", "1920 1080")] string window, [Values(28, 40, 60, 100)] float height)
    {
        string[] texts =
        [
            "Continuer jusqu'à la prochaine phase", "Продолжить до следующей фазы", "继续进行直到玩家的下一个行动阶段", "プレイヤーの次のフェイズまで進める",
            "Flugzeugträgerkampfgruppen", "<size=40>Launch</size> all of them",
        ];
        float[] sides = [.. window.Split(' ').Select(float.Parse)];
        foreach (string text in texts)
            foreach (var control in (Control[])
                [new PushButton { Text = text }, new ToggleButton { Text = text }, new ToggleButton { Text = text, IsPlate = true }, new DropList { Options = [text] }])
            {
                host = new(sides[0], sides[1]);
                // The control is 160 wide whatever its text, so long captions have to shrink, wrap
                // or be cut to stay inside.
                var area = new Node("control", host.Scene.Interface).Dock(default, new(160, height), new(50, 50)).Add(control).Node.Rect.Sharp;
                host.Run();
                var drawn = new Painter().Draw(host.Scene, host.Size);
                // Only the first VertexCount entries belong to this drawing. The area is widened
                // by a tenth to forgive rounding.
                var outside = drawn.VertexArray[..drawn.VertexCount].Where(corner => !area.Inset(-0.1f).Contains(new(corner.Position.X, corner.Position.Y)));
                Assert.That(outside.Select(corner => corner.Position), Is.Empty, $"{control.GetType().Name}: {text}");

                // Staying inside would be easy for a caption that is not drawn at all. Removing
                // the children and drawing again shows how many vertices they had; at four to a
                // letter, 12 fewer mean three letters.
                control.Node.DestroyChildren();
                int letters = (drawn.VertexCount - new Painter().Draw(host.Scene, host.Size).VertexCount) / 4;
                Assert.That(letters, Is.GreaterThanOrEqualTo(3), text);
            }
    }

    [Test]
    public void AGroupHasOneToggleOnAndTellsOfBothChanges()
    {
        var group = host.Scene.Interface.Add<ToggleGroup>();
        var toggles = new[] { "a", "b", "c" }.Select((name, i) =>
        {
            var toggle = Put(new ToggleButton { Group = group }, i * 100);
            Follow(name, toggle);
            return toggle;
        }).ToArray();
        // Setting silently tells no listener, but the group still keeps its rule: the second
        // toggle replaces the first.
        toggles[0].SetSilently(true);
        toggles[1].SetSilently(true);
        Assert.That((group.Selected, heard.Count), Is.EqualTo((toggles[1], 0)));

        Click(toggles[2]);
        // The second click hits the toggle that is already on. It changes nothing and is not
        // heard, because the group may not be empty yet.
        Click(toggles[2]);
        Assert.That(string.Join(", ", heard), Is.EqualTo("b False, c True"), "the chosen one stays on");

        group.MayBeEmpty = true;
        // The same toggle can now be switched off, which leaves the group without a selection.
        Press(toggles[2], Key.Space);
        Assert.That(group.Selected, Is.Null);
    }

    // The track runs from 12 to 88: the middle of the knob keeps within the node.
    [TestCase("click 50", ExpectedResult = "18")]
    [TestCase("click 3", ExpectedResult = "4")]
    [TestCase("click 97", ExpectedResult = "32")]
    [TestCase("drag 15 86", ExpectedResult = "31")]
    [TestCase("key Right", ExpectedResult = "11")]
    [TestCase("key Home", ExpectedResult = "4")]
    public string Slides(string gesture)
    {
        // The track is 76 long and stands for 28 values. A click at 50 is 38 along it, one half,
        // so 4 + 14 = 18. Letting go at 86 gives 4 + 74 / 76 * 28, about 31.3, which the step
        // rounds to 31. Places beyond the track give the nearest end.
        var slider = Put(new ValueSlider { Least = 4, Most = 32, Step = 1 }, 0);
        Follow("", slider);
        // The value starts at 10 without being heard, so that the key Right has to lead to 11.
        slider.SetSilently(10);
        string[] words = gesture.Split(' ');
        if (words[0] == "key") Press(slider, Enum.Parse<Key>(words[1]));
        else Click(slider, words.Skip(1).Select(float.Parse).ToArray());

        // Indexing the last entry fails on an empty list, so the gesture must also have been
        // announced. The text begins with a space because the name given to Follow is empty.
        Assert.That(heard[^1], Is.EqualTo($" {slider.Value}"));
        return $"{slider.Value}";
    }

    [Test]
    public void ASliderKeepsItsValueBetweenItsEnds()
    {
        var slider = Put(new ValueSlider { Least = 1, Most = 9 }, 0);
        Follow("slider", slider);
        slider.SetSilently(0.25f);
        Assert.That(slider.Value, Is.EqualTo(1));

        slider.SetSilently(8.5f);
        // Lowering the upper end pulls 8.5 down to 3. Neither this nor the silent settings may be
        // heard.
        slider.Most = 3;
        Assert.That((slider.Value, heard.Count), Is.EqualTo((3f, 0)));
    }

    [Test]
    public void EnlargedControlsAreUsedWhereTheyAreSeen()
    {
        // With the pivot at zero the interface grows away from its corner, so a place p is seen at
        // 2p. The slider of 100 is seen as 200 wide, and a click at 100 hits its middle.
        host.Scene.Interface.Scale = new(2, 2, 1);
        host.Scene.Interface.Pivot = Vector2.Zero;
        var slider = Put(new ValueSlider(), 0);
        Click(slider, 100);
        Assert.That(slider.Value, Is.EqualTo(0.5f).Within(0.01f));

        var label = Put(new TextLabel { Text = "<link=\"page 7\">Rules</link>" }, 300);
        // The point 310, 30 lies in the label's own measures and is therefore asked for at its
        // doubled place.
        Assert.That(label.LinkAt(new(2 * 310, 2 * 30)), Is.EqualTo("page 7"));
    }

    T Put<T>(T control, float x) where T : Component
    {
        new Node("control", host.Scene.Interface).Dock(Vector2.Zero, new(100, 40), new(x, 0)).Add(control);
        // The layout happens while the host runs, and Click needs the finished rectangle.
        host.Run();
        return control;
    }

    void Follow<T>(string name, ValueControl<T> control) => control.Changed += value => heard.Add($"{name} {value}");

    /// <summary>Presses at the first place and lets go at the last one; the middle of the control when there is none.</summary>
    void Click(Component control, params float[] places)
    {
        // Places count from the left edge of the control; the height is its middle.
        var area = control.Node.Rect;
        if (places.Length == 0) places = [area.Width / 2];
        host.PointerMoved(new(area.X + places[0], area.Centre.Y));
        host.PointerDown();
        // The press is handled at the first place before the pointer moves on, so that two places
        // make a drag and not a click at the last one.
        host.Run();
        host.PointerMoved(new(area.X + places[^1], area.Centre.Y));
        host.PointerUp();
        host.Run(2);
    }

    void Press(IFocus control, Key key)
    {
        // Focus is given directly, without a click that could itself change the control.
        host.Scene.Input.Focus = control;
        host.KeyDown(key);
        host.KeyUp(key);
        host.Run(2);
    }
}
