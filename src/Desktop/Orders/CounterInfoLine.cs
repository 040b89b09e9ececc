using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A line of an information window: the counter with a frame around what is explained, and the words for it.</summary>
sealed class CounterInfoLine : Component, IDraw
{
    const float Counter = 84;

    readonly ExplainedCounter counter = new();
    readonly TextLabel text = new();

    /// <summary>Adds an empty one. Its window may still be hidden.</summary>
    public static CounterInfoLine AddTo(Node column, float margin)
    {
        var line = new Node("Line", column) { Fit = Fit.Height }.Add<CounterInfoLine>();
        line.Node.Add(new Row { Spacing = 28, Padding = new(0, margin, 0, margin), Align = new(0, 0.5f) });
        new Node("Counter", line.Node) { Size = new(Counter) }.Add(line.counter);
        new Node("Text", line.Node) { Grow = 1, Fit = Fit.Height }.Add(line.text);
        return line;
    }

    public void Set(CounterFace face, string words, Rect[] fields, bool hasCounter)
    {
        text.Text = words;
        counter.Node.Active = hasCounter;
        counter.Set(face, fields);
    }

    /// <summary>A thin line parts it from the one above.</summary>
    public void Draw(Painter painter)
    {
        if (Node.Index > 0) painter.Fill(new Rect(Node.Rect.X, Node.Rect.Top, Node.Rect.Width, MathF.Max(1, MathF.Round(Scene.Scale))).Sharp, Scene.Theme.Edge with { W = 0.5f });
    }
}

/// <summary>A copy of a counter with a brass frame around some of its fields.</summary>
sealed class ExplainedCounter : Component, IDraw
{
    CounterFace? face;
    Rect[] fields = [];

    public void Set(CounterFace face, Rect[] fields) => (this.face, this.fields) = (face, fields);

    public void Draw(Painter painter)
    {
        // Without anything to point out, it need not be seen again.
        if (fields.Length == 0 && Node.Parent!.Index > 0) return;

        face?.DrawOn(Node, painter);
        var area = Node.Rect;
        float line = MathF.Max(2, MathF.Round(2.5f * Scene.Scale)), radius = Scene.Theme.Radius * Scene.Scale;
        foreach (var field in fields)
        {
            var around = new Rect(area.Corner + field.Corner * area.Size, field.Size * area.Size).Sharp.Inset(-line - 1);
            painter.Frame(around.Inset(-1), Scene.Theme.Room, 1, radius + 1);
            painter.Frame(around, Scene.Theme.Accent, line, radius);
        }
    }
}
