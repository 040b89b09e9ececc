using System.Numerics;

namespace Zorvik.Engine;

/// <summary>The text on a control. Its node appears with the first text, in a row with whatever else lies on the control. It never gets
/// larger than the control.</summary>
sealed class Caption
{
    readonly TextLabel label = new() { IsCaption = true };

    public Edges Padding { get; set; } = new(12, 8, 12, 8);
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>Whether a long text ends with an ellipsis instead of going on below.</summary>
    public bool IsOneLine { init => label.MaxLines = value ? 1 : int.MaxValue; }

    /// <summary>See <see cref="TextLabel.SpareMargin"/>.</summary>
    public float SpareMargin { init => label.SpareMargin = value; }

    public string Text => label.Text;

    public void Write(string text, Node? control)
    {
        label.Text = text;
        Place(control);
    }

    public void Place(Node? control)
    {
        if (control == null || label.Node != null || label.Text == "") return;

        if (control.Get<Arrangement>() == null) control.Add(new Row { Padding = Padding, Align = Align, Spacing = 10 });
        label.Align = Align;
        new Node("Text", control) { Fit = Fit.Both }.Add(label);
    }
}
