using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the sub-windows for online play have in common below their fields.</summary>
static class OnlineForms
{
    public const float Width = 720;

    const float MessageHeight = 52, AnswerWidth = 140, LineHeight = 48;

    /// <summary>Room for two lines, so that nothing moves when there is something to say.</summary>
    public static TextLabel Message(this Node column) =>
        new Node("Message", column) { Size = new(0, MessageHeight) }.Add(new TextLabel { Size = 18, Align = new(0, 0.5f), MaxLines = 2, Plain = true });

    public static void Say(this TextLabel message, string text, bool isError)
    {
        message.Text = text;
        message.Colour = isError ? Theme(message).Alarm : Theme(message).Ink;
    }

    static Theme Theme(Component shown) => shown.Scene.Theme;

    /// <summary>A button for each mode, side by side.</summary>
    /// <param name="width">Of each; 0 shares the line among them.</param>
    public static List<(T mode, PushButton button)> Modes<T>(this Node line, (T mode, string text)[] modes, Action<T> choose, float width = 0) => [.. modes.Select(entry =>
    {
        var button = line.Button(entry.text, width);
        button.Clicked += () => choose(entry.mode);
        return (entry.mode, button);
    })];

    /// <summary>A button that goes on, at the right end of a line.</summary>
    public static PushButton Answer(this Node line, Action validate, string text = "MessageBox_Ok")
    {
        if (line.Child("Gap") == null) new Node("Gap", line) { Grow = 1 };
        var answer = line.Button(text, AnswerWidth);
        answer.Look = ButtonLook.Accent;
        answer.Clicked += validate;
        return answer;
    }

    static PushButton Button(this Node line, string text, float width)
    {
        var button = line.Put(new PushButton { Text = text }, width, LineHeight);
        button.Node.Add(new UILocalizedText { key = text });
        return button;
    }
}
