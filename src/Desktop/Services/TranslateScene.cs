using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Translates a screen whose texts are written as keys. When the player chooses another language, all that it shows from the table
/// of texts follows, whoever has written it.</summary>
public sealed partial class TranslateScene : Component
{
    protected override void OnFirstFrame()
    {
        UpdateWording(Node);
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += UpdateWording;
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<OptionGameEvent>(out var options)) options.onLanguageChanged -= UpdateWording;
    }

    /// <summary>What isn't from the table stays: a player may be called like a key.</summary>
    public void UpdateWording()
    {
        foreach (var label in Node.All<TextLabel>())
            if (LocalizeManager.Instance.KeyOf(label.Text) is { } key) label.Text = L.Name(key);
    }

    /// <summary>Translates what has been built since. Figures and names stay as they are.</summary>
    public static void UpdateWording(Node part)
    {
        foreach (var label in part.All<TextLabel>())
            if (L.Find(label.Text) is { } text) label.Text = text;
            else if (Key().IsMatch(label.Text) && LocalizeManager.Instance.KeyOf(label.Text) == null) MissingTexts.Note(label.Text, $"{label.Node.Parent}/{label.Node} in {part}");
    }

    /// <summary>"CommandPanelMap" or "Log_Surrender". A single word may be a name.</summary>
    [GeneratedRegex("^[A-Z][A-Za-z0-9]*([a-z][A-Z]|_)[A-Za-z0-9_]*$")]
    private static partial Regex Key();
}
