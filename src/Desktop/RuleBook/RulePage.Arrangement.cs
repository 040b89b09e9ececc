using Zorvik.Engine;

namespace Zorvik;

// Where the words, the examples and the painting of a page stand.
public abstract partial class RulePage
{
    protected const float LineWidth = 660;

    const float Gap = 40, Side = 48, Widest = 1808, BetweenExamples = 28;

    /// <summary>What the lowest windows have between the margins.</summary>
    const float Height = 912;

    /// <summary>From so many on, counters with captions stand in two columns.</summary>
    const int OneColumn = 5;

    /// <summary>What stays free around the words.</summary>
    protected static readonly Edges Margin = new(Side, 24, Side, 32);

    protected virtual void Arrange()
    {
        List<string> captions = Texts("Piece_"), rows = Texts("Row_"), columns = Texts("Column_");
        var room = scene == null ? WriteBeside() : WriteBeforeScene(scene);
        if (columns.Count > 0 && pieces.Count > 0) ArrangeGrid(room, rows, columns);
        else if (pieces.Count > 0) ArrangeCaptions(room, captions);
        else ArrangeList(room, rows);
    }

    /// <summary>The words on the left. It returns the column for what stands beside them.</summary>
    protected Node WriteBeside()
    {
        var sheet = Sheet();
        sheet.Add(new Row { Padding = Margin, Spacing = Gap, Align = new(0, 1) });
        WriteParagraphs(sheet);
        var beside = new Node("Beside", sheet) { Grow = 1, Fit = Fit.Height };
        beside.Add(new Column { Spacing = 20, Stretch = true });
        return beside;
    }

    /// <summary>The words on the left of the painting. It returns the column that they stand in.</summary>
    Node WriteBeforeScene(string title)
    {
        Node.Add(new Row { Stretch = true });
        var left = new Node("Left", Node) { Size = new(Side + LineWidth + Side, 0) };
        left.Add(new Column { Padding = Margin, Spacing = Gap, Stretch = true });
        WriteParagraphs(left);
        new Node("Scene", Node) { Grow = 1 }.Add(new Scenery(PathData.HistoryBundleName) { Title = title, Focus = PaintingFocus.Of(title) });
        return left;
    }

    /// <summary>The column of a page that is read from top to bottom.</summary>
    protected Node WriteBelow(float spacing)
    {
        var sheet = Sheet();
        sheet.Add(new Column { Padding = Margin, Spacing = spacing, Stretch = true });
        return sheet;
    }

    /// <summary>The room of a page without a painting. In very wide windows, words and examples stay together.</summary>
    Node Sheet()
    {
        Node.Add(new Row { Stretch = true });
        var room = new Node("Room", Node) { Fit = Fit.Width, MaxWidth = Widest };
        room.Add(new Row { Stretch = true });
        return new Node("Sheet", room) { Grow = 1 };
    }

    protected void WriteParagraphs(Node parent)
    {
        var column = new Node("Words", parent) { Size = new(LineWidth, 0), Fit = Fit.Height };
        column.Add(new Column { Spacing = 20, Stretch = true });
        foreach (var (index, paragraph) in Texts("").Index()) column.Write(paragraph, index == 0 ? 32 : 25);
    }

    void ArrangeCaptions(Node room, List<string> captions)
    {
        int perColumn = pieces.Count <= OneColumn ? pieces.Count : (pieces.Count + 1) / 2;
        float size = SizeOfExamples(perColumn, room.Child("Words") is { } words ? Height - words.Rect.Height / Scene.Scale - Gap : Height);

        // The arrow of a force's course stands around its counter.
        float margin = 0;
        if (pieces.Exists(piece => piece.Get<CounterFace>()?.Find<MapPieceComponentLastDirection>() is { isVisible: true }))
        {
            size = MathF.Round(size * 0.8f);
            margin = size / 4;
        }
        float spacing = MathF.Max(BetweenExamples, margin);
        var line = new Node("Examples", room) { Fit = Fit.Height };
        line.Add(new Row { Spacing = Gap, Padding = new(0, 0, 0, margin), Align = new(0, 1) });
        foreach (var half in pieces.Index().Chunk(perColumn))
        {
            var column = new Node("Column", line) { Grow = 1, Fit = Fit.Height };
            column.Add(new Column { Spacing = spacing, Stretch = true });
            foreach (var (index, piece) in half)
            {
                var entry = new Node("Example", column) { Size = new(0, size) };
                entry.Add(new Row { Spacing = BetweenExamples + margin, Align = new(0, 0.5f) });
                Place(piece, entry, size);
                entry.Put(new TextLabel { Text = captions.ElementAtOrDefault(index) ?? "", Size = 24, Align = new(0, 0.5f) }, height: size);
            }
        }
    }

    /// <summary>As large as the page allows.</summary>
    float SizeOfExamples(int perColumn, float height)
    {
        float largest = (pieces.Count, scene) switch
        {
            (1, not null) => 190,
            (2, not null) => 156,
            (_, not null) => 130,
            (<= OneColumn, _) => 240,
            _ => 170,
        };
        return MathF.Min(largest, MathF.Floor((height + BetweenExamples) / perColumn - BetweenExamples));
    }

    /// <summary>Examples in rows and columns, each with its label.</summary>
    void ArrangeGrid(Node beside, List<string> rows, List<string> columns)
    {
        const float LabelWidth = 210, Counter = 172;
        var head = Line(52);
        head.Put(new TextLabel(), LabelWidth, 52);
        foreach (string column in columns) head.Put(new TextLabel { Text = column, Size = 20, Align = new(0.5f), MaxLines = 2 }, height: 52);
        foreach (var (index, row) in pieces.Chunk(columns.Count).Index())
        {
            var line = Line(Counter);
            line.Put(new TextLabel { Text = rows.ElementAtOrDefault(index) ?? "", Size = 22, Align = new(0, 0.5f) }, LabelWidth, Counter);
            foreach (var piece in row) Place(piece, new Node("Cell", line) { Size = new(0, Counter), Grow = 1 }, Counter);
        }

        Node Line(float height)
        {
            var line = new Node("Line", beside) { Size = new(0, height) };
            line.Add(new Row { Align = new(0, 0.5f) });
            return line;
        }
    }

    void ArrangeList(Node beside, List<string> rows)
    {
        foreach (var (index, row) in rows.Index())
        {
            var line = new Node("Row", beside) { Fit = Fit.Height };
            line.Add(new Row { Spacing = 20, Align = new(0, 0.5f) });
            if (SignOf(index) is { } sign) line.Put(sign, SignSize, SignSize);
            line.Write(row, 24).Node.Grow = 1;
        }
    }

    protected virtual float SignSize => 44;

    /// <summary>What stands before a row of a list; null for nothing.</summary>
    protected virtual Component? SignOf(int row) => null;

    protected static void Place(Node piece, Node parent, float size)
    {
        piece.SetParent(parent);
        piece.Dock(new(0.5f), new(size));
        piece.Get<CounterFace>()?.Fetch(size * parent.Scene!.Scale);
    }
}
