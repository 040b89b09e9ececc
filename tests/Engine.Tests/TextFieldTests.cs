using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What typing makes of a text. It is written with "|" for the caret and "[" for the other end of a selection.</summary>
public class TextFieldTests
{
    HeadlessHost host = null!;

    [TestCase("|", "hello", "hello|")]
    [TestCase("hello|", "Backspace", "hell|")]
    [TestCase("one two|", "Left Left Shift+Home", "|one t[wo")]
    [TestCase("[one| two", "three", "three| two")]
    [TestCase("[one| two", "Left", "|one two")]
    [TestCase("one [tw|o", "Right", "one tw|o")]
    [TestCase("one two|", "Control+Backspace", "one |")]
    [TestCase("|one two", "Control+Right Shift+End", "one [two|")]
    [TestCase("|one two", "Control+Delete", "|two")]
    [TestCase("a👍|", "Left", "a|👍")]
    [TestCase("a👍|", "Backspace", "a|")]
    [TestCase("one [two|", "Control+X Home Control+V", "two|one ")]
    [TestCase("a [bc|", "Control+C End Control+V Control+V", "a bcbcbc|")]
    [TestCase("one|", "Control+A x", "x|")]
    [TestCase("|", "a\tb\nc\u0007", "a b c|")]
    [TestCase("1234567|", "890123", "1234567890|", TestName = "No more than the limit")]
    [TestCase("123456789|", "👍", "123456789|", TestName = "No half character at the limit")]
    [TestCase("12345678[90|", "abc", "12345678ab|", TestName = "The selection makes room")]
    public void Edits(string start, string typing, string expected)
    {
        var field = Open(new TextField { Limit = 10 });
        Write(field, start);
        Type(typing);
        Assert.That(Read(field), Is.EqualTo(expected));
    }

    [TestCase(false, "Control+A Control+C End Control+V Command+V", ExpectedResult = "oneone|")]
    [TestCase(true, "Command+A Command+C End Command+V Control+V", ExpectedResult = "oneone|")]
    public string ShortcutsArePressedAsTheSystemDoes(bool isMac, string typing)
    {
        var field = Open(new TextField { Value = "one" }, isMac);
        Type(typing);
        return Read(field);
    }

    [Test]
    public void AShortcutTypesNothing()
    {
        var field = Open(new TextField { Value = "флот" });
        Press("с", Key.LeftControl);
        Assert.That((Read(field), host.Clipboard), Is.EqualTo(("[флот|", "флот")), "Control+C on a Russian keyboard");
        Press("@", Key.LeftControl, Key.RightAlt);
        Assert.That(Read(field), Is.EqualTo("@|"), "AltGr+Q on a German one");

        void Press(string typed, params Key[] held)
        {
            Type("Control+A");
            foreach (var key in held) host.KeyDown(key);
            host.KeyDown(typed == "@" ? Key.Q : Key.C);
            host.Typed(typed);
            foreach (var key in held) host.KeyUp(key);
            host.Run(2);
        }
    }

    [Test]
    public void TheMousePutsTheCaretAndSelects()
    {
        var field = Open(new TextField());
        field.Value = "carrier touche\u0301";
        var middle = field.Node.Rect.Centre;
        float end = 12 + TextBlock.Measure("carrier touche\u0301", new(host.Scene.Theme.Face, 20)).X;

        Drag(12, 900);
        Assert.That(field.SelectedText, Is.EqualTo("carrier touche\u0301"));
        Drag(end - 2, end - 2);
        Assert.That(Read(field), Is.EqualTo("carrier touche\u0301|"));
        Drag(end - 2, end - 2);
        Assert.That(field.SelectedText, Is.EqualTo("touche\u0301"), "a double click selects a word");

        void Drag(float from, float to)
        {
            host.PointerMoved(middle with { X = from });
            host.PointerDown();
            host.PointerMoved(middle with { X = to });
            host.PointerUp();
            host.Run(3);
        }
    }

    [Test]
    public void LeavingEndsTheInputAndEscapeTakesItBack()
    {
        var heard = new List<string>();
        var field = Open(new TextField());
        field.Changed += text => heard.Add(text);
        field.Ended += text => heard.Add(text + ".");
        field.SetSilently("Hornet");
        Type("Wasp");
        Assert.That(host.Scene.Input.Typing, Is.True);

        Type("Enter");
        host.Scene.Input.Focus = field;
        Type("Control+A x Escape");
        Assert.That(string.Join(" ", heard), Is.EqualTo("HornetWasp HornetWasp. x HornetWasp HornetWasp."));
        Assert.That(host.Scene.Input.Typing, Is.False);
    }

    [Test]
    public void AFieldThatVanishesEndsItsInputWhileItIsStillThere()
    {
        bool? wasGone = null;
        var field = Open(new TextField());
        field.Ended += _ => wasGone = field.Destroyed;
        field.Node.Destroy();
        Assert.That((wasGone, host.Scene.Input.Typing), Is.EqualTo((false, false)));
    }

    [Test]
    public void APasswordCanBePastedButNotCopied()
    {
        var field = Open(new TextField { IsPassword = true });
        host.Clipboard = "secret";
        Type("Control+V Control+A Control+C Control+X");
        Assert.That((field.Value, host.Clipboard), Is.EqualTo(("secret", "secret")));

        host.Clipboard = "";
        Type("Control+A Control+C Control+X");
        Assert.That((field.Value, host.Clipboard), Is.EqualTo(("secret", "")));
    }

    [Test]
    public void LinesHaveACaretAboveAndBelow()
    {
        var field = Open(new TextField { IsMultiline = true });
        host.Typed("first line");
        Type("Enter");
        host.Typed("second");
        Type("Up Home Shift+Down");
        Assert.That(Read(field), Is.EqualTo("[first line\n|second"));
    }

    TextField Open(TextField field, bool isMac = false)
    {
        host = new() { HasCommandKey = isMac };
        new Node("field", host.Scene.Interface).Dock(default, new(600, 200)).Add(field);
        host.Scene.Input.Focus = field;
        host.Run();
        return field;
    }

    /// <summary>Writes the text and selects by keys, as a player would.</summary>
    void Write(TextField field, string marked)
    {
        field.Value = marked.Replace("|", "").Replace("[", "");
        int caret = marked.Replace("[", "").IndexOf('|'), other = marked.Replace("|", "").IndexOf('[');
        Type("Home" + Repeat(" Right", other < 0 ? caret : other));
        if (other >= 0) Type("Shift+" + (caret < other ? "Left" : "Right") + Repeat(caret < other ? " Shift+Left" : " Shift+Right", Math.Abs(caret - other) - 1));
    }

    static string Repeat(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    static string Read(TextField field)
    {
        var edit = field.Edit;
        string marked = edit.Text.Insert(edit.Caret, "|");
        if (edit.From == edit.To) return marked;

        return marked.Insert(edit.Caret == edit.From ? edit.To + 1 : edit.From, "[");
    }

    /// <summary>Presses the keys that are named, and types everything else.</summary>
    void Type(string typing)
    {
        foreach (string word in typing.Split(' '))
        {
            string[] keys = word.Split('+');
            if (keys.Length == 1 && (word.Length == 1 || char.IsDigit(word[0])) || !Enum.TryParse<Key>(keys[^1], out var key))
            {
                host.Typed(word);
                continue;
            }

            Key? modifier = keys[0] switch { "Shift" => Key.LeftShift, "Control" => Key.LeftControl, "Command" => Key.LeftCommand, _ => null };
            if (modifier is { } held) host.KeyDown(held);
            host.KeyDown(key);
            host.KeyUp(key);
            if (modifier is { } let) host.KeyUp(let);
        }

        host.Run(2);
    }
}
