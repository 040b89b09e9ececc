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
    public void A_short_press_of_a_key_is_seen_and_released_a_frame_later()
    {
        host.KeyDown(Key.Space);
        host.KeyUp(Key.Space);
        Assert.That(Frames(3, () => (Input.Pressed(Key.Space), Input.Held(Key.Space), Input.Released(Key.Space))),
            Is.EqualTo(new[] { (true, true, false), (false, false, true), (false, false, false) }));
    }

    [Test]
    public void A_key_that_went_down_again_at_once_stays_down()
    {
        host.KeyDown(Key.D);
        host.KeyUp(Key.D);
        host.KeyDown(Key.D);
        Assert.That(Frames(3, () => Input.Axis("Move")), Is.EqualTo(new[] { 1, 1, 1 }));
    }

    [Test]
    public void Whoever_loses_the_focus_may_give_it_on()
    {
        Input.Focus = name;
        name.Lost = () => Input.Focus = place;
        button.Lost = () => Assert.Fail("It never had the focus.");
        Input.Focus = button;
        Assert.That((Input.Focus, name.Focused, place.Focused), Is.EqualTo((place, false, true)));
    }

    [Test]
    public void Keys_drive_an_axis_until_a_text_field_is_pressed()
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
    public void Tab_goes_through_the_controls_that_can_have_the_focus()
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
    public void Tab_stays_in_the_dialogue_that_covers_the_rest()
    {
        var dialogue = new Node("dialogue", host.Scene.Interface).Fill();
        dialogue.Add<Backdrop>();
        var answer = new Node("answer", dialogue).Dock(default, new(100)).Add(new Field());
        Input.Focus = answer;
        Assert.That(Tab(2), Is.EqualTo(new[] { answer, answer }));

        dialogue.PassPointer = true;
        Assert.That(Tab(1), Is.EqualTo(new[] { name }));
    }

    [Test]
    public void A_focused_button_uses_its_keys_and_leaves_the_others()
    {
        Input.Focus = button;
        button.Uses = Key.Enter;
        host.KeyDown(Key.Enter);
        host.KeyDown(Key.F5);
        host.Run();
        Assert.That((Input.Pressed(Key.Enter), Input.Pressed(Key.F5)), Is.EqualTo((false, true)));
    }

    [Test]
    public void No_key_stays_down_when_the_window_loses_the_keyboard()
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
    public bool Opens_link(string link) => host.OpenLink(link) && host.Links.Contains(link);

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
