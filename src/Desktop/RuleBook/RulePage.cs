using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A page of the rule book. Its class says which counters it shows, in reading order. All its words are found by its name, and they
/// settle how everything is arranged.
/// </summary>
/// <param name="scene">The picture beside the words, below any counters.</param>
public abstract class RulePage(string? scene = null) : Component
{
    protected const float LineWidth = 640;

    const float Gap = 40, CaptionWidth = 620, NarrowCaptionWidth = 296, Small = 60, Medium = 110, HighestScene = 680, FootOfScene = 850;

    /// <summary>From so many on, counters with captions stand in two columns.</summary>
    const int OneColumn = 6;

    readonly List<Node> pieces = [];
    Node shelf = null!;
    float heightOfExamples;

    protected override void OnCreate()
    {
        shelf = new Node("Shelf", Node);
        using (HelpGame.Open()) InitPieces();
        Node.Add(new Row { Spacing = Gap, Align = new(0, 1) });
        Arrange();
        shelf.Destroy();
    }

    /// <summary>Shows the examples, one after the other.</summary>
    protected virtual void InitPieces() { }

    /// <summary>Each counter keeps what it was handed, also when the unit changes afterwards.</summary>
    protected V Show<V, T>(T entity, bool flip = false) where V : MapPieceUI<T> where T : GameEntity
    {
        var view = PM.Get<V>(shelf)!;
        // The side of an example never hides anything. For forces, what is known of them is the lesson.
        view.IsExample = true;
        view.Set(entity, entity is Force ? null : true, flip);
        pieces.Add(view.Node);
        return view;
    }

    protected void Show(Ship ship, bool flip = false) => Show<MapPieceUIShip, Ship>(ship, flip);

    protected void Show(AirUnit unit) => Show<MapPieceUIAirUnit, AirUnit>(unit);

    protected void Show(Force force) => Show<MapPieceUIForce, Force>(force);

    protected void Show(FixedAirBase airBase) => Show<MapPieceUIFixedAirBase, FixedAirBase>(airBase);

    /// <summary>Something else than a counter among the examples, such as a sign.</summary>
    protected void Show(Component example)
    {
        new Node("Example", shelf) { Size = new(Medium) }.Add(example);
        pieces.Add(example.Node);
    }

    /// <summary>The examples in the order in which they were shown.</summary>
    protected IReadOnlyList<Node> Pieces => pieces;

    // Words

    /// <summary>Empty for a text that the page doesn't have.</summary>
    protected string Text(string part)
    {
        string key = $"RulePage_{GetType().Name}_{part}", text = L.Str(key);
        return text == key ? "" : text;
    }

    protected List<string> Texts(string part)
    {
        List<string> texts = [];
        while (Text($"{part}{texts.Count + 1}") is not "" and var text) texts.Add(text);
        return texts;
    }

    public string Title => Text("Title");

    // Arrangement

    protected virtual void Arrange()
    {
        List<string> captions = Texts("Piece_"), rows = Texts("Row_"), columns = Texts("Column_");
        bool isBoard = pieces.Count > 1 && captions.Count == 0 && columns.Count == 0;
        if (isBoard)
        {
            ArrangeBoard();
            return;
        }

        WriteParagraphs(Node);
        var beside = new Node("Beside", Node) { Grow = 1, Fit = Fit.Height };
        beside.Add(new Column { Spacing = 20, Stretch = true });
        if (columns.Count > 0 && pieces.Count > 0) ArrangeGrid(beside, rows, columns);
        else if (pieces.Count > 0) ArrangeCaptions(beside, captions);
        else if (rows.Count > 0) ArrangeList(beside, rows);
        if (scene != null) ShowScene(beside);
    }

    protected void WriteParagraphs(Node parent)
    {
        var column = new Node("Words", parent) { Size = new(LineWidth, 0), Fit = Fit.Height };
        column.Add(new Column { Spacing = 20, Stretch = true });
        foreach (var (index, paragraph) in Texts("").Index()) column.Write(paragraph, index == 0 ? 28 : 25);
    }

    void ArrangeCaptions(Node beside, List<string> captions)
    {
        bool isWide = pieces.Count <= OneColumn;
        int perColumn = isWide ? pieces.Count : (pieces.Count + 1) / 2;
        float size = SizeOfExamples();

        // The arrow of a force's course stands around its counter.
        float margin = 0;
        if (pieces.Exists(piece => piece.Get<CounterFace>()?.Find<MapPieceComponentLastDirection>() is { isVisible: true }))
        {
            size = MathF.Round(size * 0.8f);
            margin = size / 4;
        }
        float spacing = MathF.Max(28, margin);
        heightOfExamples = margin + perColumn * (size + spacing);
        var line = new Node("Examples", beside) { Fit = Fit.Height };
        line.Add(new Row { Spacing = Gap, Padding = new(0, 0, 0, margin), Align = new(0, 1) });
        foreach (var half in pieces.Index().Chunk(perColumn))
        {
            var column = new Node("Column", line) { Grow = 1, Fit = Fit.Height };
            column.Add(new Column { Spacing = spacing, Stretch = true });
            foreach (var (index, piece) in half)
            {
                var entry = new Node("Example", column) { Size = new(0, size) };
                entry.Add(new Row { Spacing = 32 + margin, Align = new(0, 0.5f) });
                Place(piece, entry, size);
                entry.Put(new TextLabel { Text = captions.ElementAtOrDefault(index) ?? "", Size = 24, Align = new(0, 0.5f) }, isWide ? CaptionWidth : NarrowCaptionWidth, size);
            }
        }
    }

    /// <summary>The fewer stand below one another, the larger, so that the page is used.</summary>
    float SizeOfExamples() => (pieces.Count, scene) switch
    {
        (1, _) => 240,
        (2, not null) => 170,
        (<= 3, null) => 200,
        (4, null) => 170,
        (5, null) => 140,
        _ => Medium,
    };

    /// <summary>Examples in rows and columns, each with its label.</summary>
    void ArrangeGrid(Node beside, List<string> rows, List<string> columns)
    {
        const float LabelWidth = 230, Cell = 180, Counter = 156;
        var head = Line(52);
        head.Put(new TextLabel(), LabelWidth, 52);
        foreach (string column in columns) head.Put(new TextLabel { Text = column, Size = 20, Align = new(0.5f), MaxLines = 2 }, Cell, 52);
        foreach (var (index, row) in pieces.Chunk(columns.Count).Index())
        {
            var line = Line(Counter);
            line.Put(new TextLabel { Text = rows.ElementAtOrDefault(index) ?? "", Size = 22, Align = new(0, 0.5f) }, LabelWidth, Counter);
            foreach (var piece in row) Place(piece, new Node("Cell", line) { Size = new(Cell, Counter) }, Counter);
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

    /// <summary>Many counters below the words, without a word of their own.</summary>
    void ArrangeBoard()
    {
        Node.Get<Row>()!.Remove();
        Node.Add(new Column { Spacing = 28, Stretch = true });
        WriteParagraphs(Node);
        var room = new Node("Board", Node) { Grow = 1 };
        var view = room.Add(new ScrollView { HasBar = true });
        view.Content.Add(new Grid { Cell = new(Small), Spacing = new(10) });
        foreach (var piece in pieces) Place(piece, new Node("Cell", view.Content), Small);
    }

    protected static void Place(Node piece, Node parent, float size)
    {
        piece.SetParent(parent);
        piece.Dock(new(0.5f), new(size));
        piece.Get<CounterFace>()?.Fetch(size * parent.Scene!.Scale);
    }

    void ShowScene(Node beside) => new Node("Scene", beside) { Size = new(0, MathF.Min(HighestScene, FootOfScene - heightOfExamples)) }
        .Add(new Scenery(PathData.HistoryBundleName) { Title = scene });
}
