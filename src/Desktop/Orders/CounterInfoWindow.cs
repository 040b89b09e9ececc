using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A sub-window that explains something of the map, on the half of the screen where that isn't.</summary>
public abstract class InformationWindow : SubWindowViewController
{
    /// <summary>In shares of the screen.</summary>
    const float Width = 0.4f;

    /// <summary>With what hangs over its edge, in world units.</summary>
    const float HalfOfACounter = 9.5f;

    TextLabel title = null!;

    /// <summary>For the content.</summary>
    protected Node Column { get; private set; } = null!;

    protected override void OnCreate()
    {
        Column = this.Sheet("", isAsHighAsContent: true);
        title = Node.Child("Head")!.Find<TextLabel>()!;
        title.Plain = true;
        Lie(0, 0);
    }

    /// <param name="text">As it is, also when a player has typed it.</param>
    protected void SetTitle(string text) => title.Text = text;

    /// <summary>Beside the hex.</summary>
    public void AdjustAnchorsFromHexCellView(HexCellView? hex)
    {
        if (hex == null || CM.main is not { } map) return;

        var reach = new Vector3(HalfOfACounter, 0, 0);
        Lie(map.camera.ToScreen(hex.position - reach).X, map.camera.ToScreen(hex.position + reach).X);
    }

    /// <summary>Beside a counter in another window.</summary>
    public void AdjustAnchorsFromWidget(Component counter) => Lie(counter.Node.Bounds.X, counter.Node.Bounds.Right);

    /// <summary>On the other half of the screen, and a little further where the counter reaches over the middle.</summary>
    void Lie(float from, float to)
    {
        float screen = Scene.Host.Size.X;
        float left = (from + to) / 2 < screen / 2 ? MathF.Max(0.55f, to / screen) : MathF.Min(0.48f, from / screen) - Width;
        (Node.AnchorMin, Node.AnchorMax) = (new(left, 0.5f), new(left + Width, 0.5f));
    }
}

/// <summary>Explains a counter, line by line.</summary>
public abstract class CounterInfoWindow : InformationWindow
{
    readonly List<CounterInfoLine> lines = [];

    /// <summary>Above and below each counter, for what hangs over its edge.</summary>
    protected virtual float LineMargin => 8;

    protected override void OnCreate()
    {
        base.OnCreate();
        (Column.Get<Column>()!.Spacing, Column.Get<Column>()!.Padding) = (0, new(32, 10, 32, 10));
    }

    /// <summary>Whether there is anything to explain.</summary>
    public bool ShouldBeVisible() => lines.Exists(static line => line.Node.Active);

    /// <summary>Shows a line for each field that has a text.</summary>
    /// <param name="heading">As it is, also when a player has typed it.</param>
    /// <param name="counter">What is explained.</param>
    /// <param name="texts">What its fields mean, each with their places on the counter.</param>
    private protected void Explain(string heading, CounterFace counter, IReadOnlyList<(string Text, Rect[] Fields)> texts)
    {
        // A counter on which nothing is pointed out is seen once, and leaves the other lines their room.
        bool isPointedAt = texts.Any(static text => text.Fields.Length > 0);
        SetTitle(heading);
        for (int i = lines.Count; i < texts.Count; i++) lines.Add(CounterInfoLine.AddTo(Column, LineMargin));
        for (int i = 0; i < lines.Count; i++)
        {
            lines[i].Show(i < texts.Count);
            if (i < texts.Count) lines[i].Set(counter, texts[i].Text, texts[i].Fields, hasCounter: isPointedAt || i == 0);
        }

        Column.Parent!.Get<ScrollView>()!.Position = Vector2.One;
    }
}

/// <summary>A sub-window that explains the counter of one kind of unit.</summary>
public abstract class CounterInfoWindow<V, T> : CounterInfoWindow
    where V : MapPieceUI<T>
    where T : GameEntity
{
    /// <summary>Never seen itself: all lines show what is painted on it.</summary>
    protected V Counter { get; private set; } = null!;

    protected CounterFace Face => Counter.Node.Get<CounterFace>()!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Counter = PM.Get<V>(Node)!;
        Counter.Node.Free = true;
        Counter.Show(false);
    }

    /// <summary>Explains those of the entries whose fields are printed.</summary>
    /// <param name="heading">As it is, also when a player has typed it.</param>
    /// <param name="subject">What the entries are asked about.</param>
    /// <param name="entries">In their order on the window.</param>
    private protected void Explain<S>(string heading, S subject, IEnumerable<InfoEntry<S>> entries)
    {
        List<(string, Rect[])> texts = [];
        foreach (var entry in entries)
        {
            var printed = entry.Fields.Select(Face.Find).OfType<MapPieceComponent>().Where(static field => field.isVisible).ToArray();
            if (printed.Length == 0 && entry.Fields.Length > 0 && !entry.IsAlwaysThere) continue;
            if (entry.Text(subject) is { Length: > 0 } text) texts.Add((entry.HasTitle ? InfoText.Titled(text) : RichText.Escape(text), [.. printed.Select(static field => field.Printed)]));
        }

        Explain(heading, Face, texts);
    }
}

/// <summary>What a part of a counter means.</summary>
/// <param name="Text">Nothing for a unit to which it doesn't apply.</param>
/// <param name="Fields">The classes of the fields that it explains. Without one of them on the counter it is left out; an entry that
/// names none is about the whole.</param>
sealed record InfoEntry<S>(Func<S, string> Text, params Type[] Fields)
{
    /// <summary>Whether it doesn't hang on its fields.</summary>
    public bool IsAlwaysThere { get; init; }

    /// <summary>Whether its first line names what the others explain.</summary>
    public bool HasTitle { get; init; }
}

/// <summary>Puts the texts of information windows together. Some of their parts may be empty.</summary>
static class InfoText
{
    /// <summary>One below the other.</summary>
    public static string Lines(params IEnumerable<string?> texts) => string.Join('\n', texts.Where(static text => text.IsNotNullOrEmpty()));

    /// <summary>With its first line in bold letters.</summary>
    public static string Titled(string text)
    {
        string[] parts = RichText.Escape(text).Split('\n', 2);
        return Lines([$"<b>{parts[0]}</b>", .. parts[1..]]);
    }

    /// <summary>The same for keys.</summary>
    public static string Keys(params IEnumerable<string> keys) => Lines(keys.Select(L.Str));

    /// <summary>A heading with its points.</summary>
    public static string List(string heading, params IEnumerable<string> points) => Lines([L.Str(heading), .. points.Select(static point => $"- {L.Str(point)}")]);
}
