using Zorvik.Engine;

namespace Zorvik;

/// <summary>Translates a screen whose texts are written as keys, and again when the player chooses another language.</summary>
public sealed class TranslateScene : Component
{
    readonly Dictionary<TextLabel, (string Key, string Text)> translated = [];

    protected override void OnFirstFrame()
    {
        UpdateWording();
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += UpdateWording;
    }

    protected override void OnDestroy()
    {
        if (GE.TryGet<OptionGameEvent>(out var options)) options.onLanguageChanged -= UpdateWording;
    }

    public void UpdateWording() => UpdateWording(Node);

    /// <summary>Translates what has been built since.</summary>
    public void UpdateWording(Node part)
    {
        foreach (var label in part.All<TextLabel>())
        {
            // A text that still stands as it was translated is no key; the one behind it is.
            string key = translated.TryGetValue(label, out var last) && last.Text == label.Text ? last.Key : label.Text;
            if (string.IsNullOrWhiteSpace(key)) continue;

            label.Text = LocalizeManager.Str(key);
            translated[label] = (key, label.Text);
        }
    }
}
