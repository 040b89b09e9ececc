using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Hands;

// What is written on any screen, with a game or without.
public sealed partial class Eyes
{
    /// <summary>Letters may reach over an edge by so many pixels.</summary>
    const float Overhang = 1.5f;

    /// <summary>What can't be read on a screen because it is cut off or written over, as <see cref="Look"/>.</summary>
    public static List<(string Rule, string Text)> Read(Host host)
    {
        var texts = host.Read().FindAll(text => text.IsSeen);
        return
        [
            .. TextsAreWhole(texts).Select(text => (nameof(TextsAreWhole), text)),
            .. TextsLieApart(texts).Select(text => (nameof(TextsLieApart), text)),
            .. LinesEndWell(texts).Select(text => (nameof(LinesEndWell), text)),
        ];
    }

    static IEnumerable<string> TextsAreWhole(List<WrittenText> texts) =>
        from text in texts
        where text.IsShortened && !TellsTheRest(text) || IsCutOff(text)
        select $"\"{text.Text}\" is cut off. {PathOf(text)}";

    /// <summary>What is scrolled comes into sight, and so does what stands on the map.</summary>
    static bool IsCutOff(WrittenText text)
    {
        if (text.By.Node.FindUp<WorldCanvas>() != null) return false;

        var views = ViewsAround(text.By.Node);
        return !views.Exists(view => view.Horizontal) && (text.Area.X < text.Clip.X - Overhang || text.Area.Right > text.Clip.Right + Overhang)
            || !views.Exists(view => view.Vertical) && (text.Area.Y < text.Clip.Y - Overhang || text.Area.Top > text.Clip.Top + Overhang);
    }

    static List<ScrollView> ViewsAround(Node node)
    {
        List<ScrollView> views = [];
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<ScrollView>() is { } view) views.Add(view);
        return views;
    }

    /// <summary>Whether the pointer finds there what has no room.</summary>
    static bool TellsTheRest(WrittenText text) => text.By.Node.FindUp<WholeText>() != null;

    static IEnumerable<string> TextsLieApart(List<WrittenText> texts) =>
        from pair in texts.Index()
        from above in texts.Skip(pair.Index + 1)
        where above.By != pair.Item.By && pair.Item.Meets(above)
        select $"\"{above.Text}\" lies over \"{pair.Item.Text}\". {PathOf(above)} and {PathOf(pair.Item)}";

    /// <summary>As a printer breaks them: what is read in one breath stays together.</summary>
    static IEnumerable<string> LinesEndWell(List<WrittenText> texts) =>
        from text in texts
        where !text.IsShortened
        from i in Enumerable.Range(1, Math.Max(0, text.Lines.Count - 1))
        let line = text.Lines[i - 1]
        let next = text.Lines[i]
        where !line.EndsWith('\n')
        let fault = Figure().IsMatch($"{line}|{next}") ? "parts a figure from its noun"
            : Word().IsMatch($"{line}|{next}") ? "parts a word"
            : (i + 1 == text.Lines.Count || next.EndsWith('\n')) && LoneCharacter().IsMatch(next) ? "leaves one character alone" : null
        where fault != null
        select $"\"{line}|{next.TrimEnd()}\" {fault}. {PathOf(text)}";

    /// <summary>"3 | hexes", "TF | 17", "第3 | 回合", but not "A6M2 | Zero" and "TF 17 | sails".</summary>
    [GeneratedRegex(@"(?<![\p{L}\d.,:/-]|\bT[FG] )\d([\d.,\u00a0]*\d)? \|\p{L}|\bT[FG] \|\d|\d\|[\u2e80-\ua000]")]
    private static partial Regex Figure();

    [GeneratedRegex(@"[\p{L}\d-[\u2e80-\uffff]]\|[\p{L}\d-[\u2e80-\uffff]]")]
    private static partial Regex Word();

    [GeneratedRegex(@"^(?=[\u2e80-\uffff])\p{L}\p{P}*\s*$")]
    private static partial Regex LoneCharacter();

    static string PathOf(WrittenText text)
    {
        List<string> names = [];
        for (var node = text.By.Node; node != null && names.Count < 5; node = node.Parent) names.Insert(0, node.Name);
        return string.Join("/", names);
    }
}
