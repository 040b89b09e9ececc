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

    static string PathOf(WrittenText text)
    {
        List<string> names = [];
        for (var node = text.By.Node; node != null && names.Count < 5; node = node.Parent) names.Insert(0, node.Name);
        return string.Join("/", names);
    }
}
