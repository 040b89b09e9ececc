using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Who gets the keys: a screen that asks for them, or the control that has the focus.</summary>
public class KeyboardTests
{
    HeadlessHost host = null!;
    Field name = null!, place = null!;
    Field button = null!;

    [SetUp]
    public void OpenForm()
    {
        host = new();
        name = Make("name", 0, typing: true);
        button = Make("button", 200, typing: false);
        place = Make("place", 400, typing: true);
        host.Scene.Input.MapAxis("Move", [Key.A, Key.Left], [Key.D, Key.Right]);
        host.Run();
    }

    Input Input => host.Scene.Input;

    [Test]
    public void AShortPressOfAKeyIsSeenAndReleasedAFrameLater()
    {
        host.KeyDown(Key.Space);
        host.KeyUp(Key.Space);
        Assert.That(Frames(3, () => (Input.Pressed(Key.Space), Input.Held(Key.Space), Input.Released(Key.Space))),
            Is.EqualTo(new[] { (true, true, false), (false, false, true), (false, false, false) }));
    }

    [Test]
    public void AKeyThatWentDownAgainAtOnceStaysDown()
    {
        host.KeyDown(Key.D);
        host.KeyUp(Key.D);
        host.KeyDown(Key.D);
        Assert.That(Frames(3, () => Input.Axis("Move")), Is.EqualTo(new[] { 1, 1, 1 }));
    }

    /// <summary>On a French keyboard, Q lies where others have A, and is still Q for a shortcut.</summary>
    [TestCase('q', 4, Key.Q, -1)]
    [TestCase('a', 20, Key.A, 0)]
    [TestCase('d', 7, Key.D, 1)]
    [TestCase(0x444, 4, Key.A, -1, Description = "Russian: it types no Latin letter.")]
    [TestCase(1 << 30 | 80, 80, Key.Left, -1)]
    public void AnAxisGoesByThePlaceOfItsKeys(int keyCode, int scanCode, Key typed, int axis)
    {
        host.KeyDown(SdlKeys.Find(keyCode, scanCode), place: SdlKeys.AtPlace(scanCode));
        host.Run();
        Assert.That((Input.Pressed(typed), Input.Axis("Move")), Is.EqualTo((true, axis)));

        host.KeyUp(SdlKeys.Find(keyCode, scanCode));
        host.Run();
        Assert.That(Input.Axis("Move"), Is.Zero);
    }

    [Test]
    public void WhoeverLosesTheFocusMayGiveItOn()
    {
        Input.Focus = name;
        name.Lost = () => Input.Focus = place;
        button.Lost = () => Assert.Fail("It never had the focus.");
        Input.Focus = button;
        Assert.That((Input.Focus, name.Focused, place.Focused), Is.EqualTo((place, false, true)));
    }

    [Test]
    public void KeysDriveAnAxisUntilATextFieldIsPressed()
    {
        host.KeyDown(Key.D);
        host.Run();
        Assert.That((Input.Axis("Move"), Input.Axis("Fly")), Is.EqualTo((1, 0)));

        Click(name);
        host.KeyDown(Key.Space);
        host.Typed(" ");
        host.Run();
        Assert.That((Input.Typing, Input.Axis("Move"), Input.Pressed(Key.Space), name.Typed), Is.EqualTo((true, 0, false, " ")));

        host.KeyUp(Key.Space);
        host.PointerMoved(new(900, 900));
        Click(null);
        host.KeyDown(Key.Space);
        host.Run();
        Assert.That((Input.Typing, Input.Axis("Move"), Input.Pressed(Key.Space), name.Typed), Is.EqualTo((false, 1, true, " ")));
    }

    [Test]
    public void TabGoesThroughTheControlsThatCanHaveTheFocus()
    {
        Click(name);
        Assert.That(Tab(3), Is.EqualTo(new[] { button, place, name }));

        button.Focusable = false;
        Assert.That(Tab(1, shift: true), Is.EqualTo(new[] { place }));
        Assert.That(Tab(2, shift: true), Is.EqualTo(new[] { name, place }));

        host.KeyUp(Key.LeftShift);
        place.Node.Active = false;
        host.Run();
        Assert.That((Input.Focus, place.Focused), Is.EqualTo(((IFocus?)null, false)), "a hidden control has no focus");

        host.KeyDown(Key.Tab);
        host.Run();
        Assert.That((Input.Focus, Input.Pressed(Key.Tab)), Is.EqualTo(((IFocus?)null, true)), "without a focus Tab is a key like others");
    }

    [Test]
    public void TabStaysInTheDialogueThatCoversTheRest()
    {
        var dialogue = new Node("dialogue", host.Scene.Interface).Fill();
        dialogue.Add<Backdrop>();
        var answer = new Node("answer", dialogue).Dock(default, new(100)).Add(new Field());
        Input.Focus = answer;
        Assert.That(Tab(2), Is.EqualTo(new[] { answer, answer }));

        dialogue.PassPointer = true;
        Input.FocusNext();
        Assert.That(Input.Focus, Is.EqualTo(name));
    }

    /// <summary>What has to be answered first covers a form. A panel that lets the pointer through can't be used either.</summary>
    [TestCase("dialogue")]
    [TestCase("disabled panel")]
    public void KeysStopAtADialogue(string obstacle)
    {
        var form = new Node("form", host.Scene.Interface).Fill();
        var launch = Put(new PushButton(), 0);
        var note = Put(new TextField(), 200);
        var ships = Put(new DropList { Options = ["Akagi", "Kaga"] }, 400);
        Input.Focus = ships;
        Press(Key.Enter);
        Press(Key.Down);
        Press(Key.Enter);
        Assert.That(ships.Value, Is.EqualTo(1), "an open list lies over its own control");

        int launched = 0;
        launch.Clicked += () =>
        {
            launched++;
            SetObstacle(true);
        };
        Input.Focus = launch;
        host.KeyDown(Key.Enter);
        host.KeyUp(Key.Enter);
        Press(Key.Enter);
        Assert.That((launched, Input.Focus), Is.EqualTo((1, (IFocus?)null)), "not even within the same frame");

        SetObstacle(false);
        Input.Focus = note;
        host.Typed("a");
        host.Run();
        SetObstacle(true);
        host.Typed("b");
        host.KeyDown(Key.Escape);
        host.Run();
        Assert.That((note.Value, Input.Pressed(Key.Escape)), Is.EqualTo(("a", true)), "whoever closes the dialogue gets the key");

        T Put<T>(T control, float x) where T : Control => new Node("control", form).Dock(default, new(100), new(x, 0)).Add(control);

        void SetObstacle(bool isThere)
        {
            if (obstacle != "dialogue") form.PassPointer = isThere;
            else if (isThere) new Node("dialogue", host.Scene.Interface).Fill().Add<Backdrop>();
            else host.Scene.Interface.Child("dialogue")!.Destroy();
        }

        void Press(Key key)
        {
            host.KeyDown(key);
            host.KeyUp(key);
            host.Run(2);
        }
    }

    [Test]
    public void AFocusedButtonUsesItsKeysAndLeavesTheOthers()
    {
        Input.Focus = button;
        button.Uses = Key.Enter;
        host.KeyDown(Key.Enter);
        host.KeyDown(Key.F5);
        host.Run();
        Assert.That((Input.Pressed(Key.Enter), Input.Pressed(Key.F5)), Is.EqualTo((false, true)));
    }

    [Test]
    public void NoKeyStaysDownWhenTheWindowLosesTheKeyboard()
    {
        host.KeyDown(Key.LeftAlt);
        host.Run();
        host.Deactivated();
        host.Run();
        Assert.That((Input.Alt, Input.Held(Key.LeftAlt)), Is.EqualTo((false, false)));
    }

    [TestCase("https://example.org/a?b=c", ExpectedResult = true)]
    [TestCase("mailto:staff@example.org", ExpectedResult = true)]
    [TestCase("file:///etc/passwd", ExpectedResult = false)]
    [TestCase("javascript:alert(1)", ExpectedResult = false)]
    [TestCase("example.org", ExpectedResult = false)]
    [TestCase("", ExpectedResult = false)]
    public bool OpensLink(string link) => host.OpenLink(link) && host.Links.Contains(link);

    Field Make(string name, float x, bool typing)
    {
        var field = new Field { Typing = typing };
        new Node(name, host.Scene.Interface).Dock(default, new(100), new(x, 0)).Add(field);
        return field;
    }

    void Click(Field? field)
    {
        if (field != null) host.PointerMoved(field.Node.Rect.Centre);
        host.PointerDown();
        host.PointerUp();
        host.Run(2);
    }

    IFocus?[] Tab(int times, bool shift = false)
    {
        if (shift) host.KeyDown(Key.LeftShift);
        return Frames(times, () => Input.Focus, () => host.KeyDown(Key.Tab));
    }

    T[] Frames<T>(int count, Func<T> ask, Action? before = null)
    {
        var answers = new T[count];
        for (int i = 0; i < count; i++)
        {
            before?.Invoke();
            host.Run();
            answers[i] = ask();
        }

        return answers;
    }

    sealed class Field : Component, IFocus, IPress
    {
        public bool Focusable { get; set; } = true;
        public bool Typing { get; init; }
        public bool Focused { get; private set; }
        public string Typed { get; private set; } = "";
        public Key Uses { get; set; }
        public Action? Lost { get; set; }

        public void OnFocus(bool focused)
        {
            Focused = focused;
            if (!focused) Lost?.Invoke();
        }

        public bool OnKey(KeyStroke key) => key.Key == Uses;
        public void OnTyped(string text) => Typed += text;
        public void OnPress(PointerEvent e) { }
    }
}
