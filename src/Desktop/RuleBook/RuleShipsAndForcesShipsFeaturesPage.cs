using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Example;

namespace Zorvik;

/// <summary>A carrier and a cruiser with lines from words to their numbers, and below them what other ships have.</summary>
sealed class RuleShipsAndForcesShipsFeaturesPage : RulePage
{
    const int Tone = 0, Saratoga = 5;
    const float Small = 130, Between = 24;

    protected override void InitPieces()
    {
        Show(Ship("Tone", ship => ship.hasBombarded = true));
        foreach (string name in (string[])["Kongo", "Nagara", "Atlanta", "Zuiho", "Saratoga", "South Dakota"]) Show(Ship(name));
        Show(Ship("Akizuki", ship => ship._CargoLoaded = 1));
        Show(Ship("Mackinac"));
        Show(Ship("Victorious"));
    }

    protected override void Arrange()
    {
        var sheet = WriteBelow(36);
        var paragraphs = AddRow(72);
        foreach (var paragraph in Texts("")) new Node("Words", paragraphs) { Size = new(LineWidth, 0), Fit = Fit.Height }.Add(new TextLabel { Text = paragraph, Size = 25 });

        var captions = Texts("Piece_");
        var large = AddRow(Between);
        var carrier = new Node("Carrier", large) { Grow = 1, Size = new(0, CounterLegend.Height) }.Add(new CounterLegend(Pieces[Saratoga]));
        carrier.PointAt<MapPieceComponentAirSearchRadar>(captions[Saratoga], 0);
        carrier.PointAt<MapPieceComponentClass>(L.Str("Ships_CV"), 1);
        carrier.PointAt<MapPieceComponentHangar>(Words("Ships_1i"), 2);
        carrier.PointAt<MapPieceComponentAA>(Words("Ships_1d"), 1, isRight: true);
        carrier.PointAt<MapPieceComponentLifePoints>(Words("Ships_1e"), 2, isRight: true);
        var cruiser = new Node("Cruiser", large) { Grow = 1, Size = new(0, CounterLegend.Height) }.Add(new CounterLegend(Pieces[Tone]));
        cruiser.PointAt<MapPieceComponentHC_SC>(Words("Ships_1j"), 0);
        cruiser.PointAt<MapPieceComponentClass>(captions[Tone], 1);
        cruiser.PointAt<MapPieceComponentHangar>(Text("Row_1"), 2);
        cruiser.PointAt<MapPieceComponentDamageControl>(Words("Ships_1o"), 0, isRight: true);

        var others = AddRow(Between);
        for (int i = 0; i < Pieces.Count; i++)
        {
            if (i is Tone or Saratoga) continue;

            var entry = new Node("Ship", others) { Grow = 1, Fit = Fit.Height };
            entry.Add(new Column { Spacing = 10, Stretch = true });
            Place(Pieces[i], new Node("Counter", entry) { Size = new(0, Small) }, Small);
            entry.Write(captions[i], 19).Align = new(0.5f, 1);
        }

        // As in the information window; what is explained stands out.
        static string Words(string key)
        {
            string text = L.Str(key);
            return text.IndexOf(':') is > 0 and var end ? $"<b>{text[..end]}:</b>{text[(end + 1)..]}" : text;
        }

        Node AddRow(float spacing)
        {
            var row = new Node("Row", sheet) { Fit = Fit.Height };
            row.Add(new Row { Spacing = spacing, Align = new(0, 1) });
            return row;
        }
    }
}

/// <summary>A large counter with words on its sides, and lines from them to what they are about.</summary>
sealed class CounterLegend(Node counter) : Component
{
    const float Counter = 330, Words = 186, Gap = 42;

    Node left = null!, right = null!;

    public const float Height = 420;

    /// <summary>From the top: beside what stands inside the counter, at its upper edge, and at its row of values.</summary>
    static readonly float[] places = [0, 118, 272];

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = Gap, Align = Vector2.Zero });
        left = new Node("Left", Node) { Size = new(Words, Height) };
        counter.SetParent(new Node("Middle", Node) { Size = new(0, Counter), Grow = 1 });
        counter.Fill().Add<KeepAspect>();
        counter.Get<CounterFace>()!.Fetch(Counter * Scene.Scale);
        right = new Node("Right", Node) { Size = new(Words, Height) };
    }

    /// <param name="place">Counted from the top. From the first one, the line comes down from above.</param>
    public void PointAt<F>(string text, int place, bool isRight = false) where F : MapPieceComponent
    {
        var label = new Node("Words", isRight ? right : left).Dock(new(0, 1), new(Words, 100), new(0, -places[place]))
            .Add(new TextLabel { Text = text, Size = 20, Align = new(isRight ? 0 : 1, 1) });
        new Node("Line", Node) { PassPointer = true, Free = true }.Fill()
            .Add(new LegendLine { Words = label.Node, Counter = counter, Field = typeof(F), IsRight = isRight, IsFromAbove = place == 0 });
    }
}

/// <summary>A frame around a field of a counter, and a line to its words.</summary>
sealed class LegendLine : Component, IDraw
{
    const float FirstLine = 14, Start = 10, Slope = 20;

    public required Node Words { get; init; }
    public required Node Counter { get; init; }
    public required Type Field { get; init; }
    public required bool IsRight { get; init; }
    public required bool IsFromAbove { get; init; }

    public void Draw(Painter painter)
    {
        if (Counter.Get<CounterFace>()?.Find(Field) is not { isVisible: true } field) return;

        float scale = Scene.Scale, thick = MathF.Max(1, MathF.Round(1.5f * scale)), side = IsRight ? -1 : 1;
        var (area, words, colour) = (Counter.Rect, Words.Rect, Scene.Theme.Accent);
        var frame = new Rect(area.Corner + field.Printed.Corner * area.Size, field.Printed.Size * area.Size).Sharp.Inset(-4 * scale);
        painter.Frame(frame.Inset(-thick), Scene.Theme.Room, 4 * thick, Scene.Theme.Radius * scale);
        painter.Frame(frame, colour, 2 * thick, Scene.Theme.Radius * scale);

        Vector2 from = new((IsRight ? words.X : words.Right) + side * Start * scale, words.Top - FirstLine * scale);
        Vector2[] corners = IsFromAbove
            ? [from, new(frame.Centre.X, from.Y), new(frame.Centre.X, frame.Top)]
            : [from, from + new Vector2(side * Start * scale, 0), new(from.X + side * (Start + Slope) * scale, frame.Centre.Y), new(IsRight ? frame.Right : frame.X, frame.Centre.Y)];
        for (int i = 1; i < corners.Length; i++) painter.Line(corners[i - 1], corners[i], colour, thick);
    }
}
