using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the sub-windows for online play have in common below their fields.</summary>
static class OnlineForms
{
    public const float Width = 720;

    const float MessageHeight = 52, SwitchWidth = 216, AnswerWidth = 140;

    /// <summary>Room for two lines, so that nothing moves when there is something to say.</summary>
    public static TextLabel Message(this Node column) =>
        new Node("Message", column) { Size = new(0, MessageHeight) }.Add(new TextLabel { Size = 18, Align = new(0, 0.5f), MaxLines = 2, Plain = true });

    public static void Say(this TextLabel message, string text, bool isError)
    {
        message.Text = text;
        message.Colour = isError ? Theme(message).Alarm : Theme(message).Ink;
    }

    static Theme Theme(Component shown) => shown.Scene.Theme;

    /// <summary>The line with the other modes on the left, and on the right the button that validates. It keeps its place while it is hidden.</summary>
    public static PushButton Commands<T>(this Node column, (T mode, string text)[] modes, Action<T> choose, List<(T mode, Node button)> switches, Action validate)
    {
        var line = column.Line(48);
        foreach (var (mode, text) in modes)
        {
            var button = line.Put(new PushButton { Text = text }, SwitchWidth);
            button.Node.Add(new UILocalizedText { key = text });
            button.Clicked += () => choose(mode);
            switches.Add((mode, button.Node));
        }
        new Node("Gap", line) { Grow = 1 };
        var place = new Node("Answer", line) { Size = new(AnswerWidth, 48) };
        var answer = new Node("OK", place).Fill().Add(new PushButton { Text = "MessageBox_Ok", Look = ButtonLook.Accent });
        answer.Node.Add(new UILocalizedText { key = "MessageBox_Ok" });
        answer.Clicked += validate;
        return answer;
    }
}
