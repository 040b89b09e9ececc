using Zorvik.Engine;

namespace Zorvik;

/// <summary>Translates a screen whose texts are written as keys. When the player chooses another language, all that it shows from the table
/// of texts follows, whoever has written it.</summary>
public sealed class TranslateScene : Component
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
            if (LocalizeManager.Instance.KeyOf(label.Text) is { } key) label.Text = L.Str(key);
    }

    /// <summary>Translates what has been built since.</summary>
    public static void UpdateWording(Node part)
    {
        foreach (var label in part.All<TextLabel>())
            if (!string.IsNullOrWhiteSpace(label.Text) && LocalizeManager.Instance.KeyOf(label.Text) == null) label.Text = L.Str(label.Text);
    }
}
