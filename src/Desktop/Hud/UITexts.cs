using Zorvik.Engine;

namespace Zorvik;

/// <summary>A text that the code sets, by its key or as it is.</summary>
public sealed class UIText : Component
{
    TextLabel? _Text;

    TextLabel? Label => _Text ??= Node.Find<TextLabel>(inactive: false);

    public void SetText(string text) => Label?.Text = L.Str(text);

    /// <summary>Looks up what it shows as a key.</summary>
    public void UpdateText()
    {
        if (Label is { } label) SetText(label.Text);
    }
}

/// <summary>A text that follows the player's language.</summary>
public sealed class UILocalizedText : Component
{
    public string key = "";

    protected override void OnShow()
    {
        UpdateWording();
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += UpdateWording;
    }

    protected override void OnHide()
    {
        if (GE.TryGet<OptionGameEvent>(out var options)) options.onLanguageChanged -= UpdateWording;
    }

    void UpdateWording() => Node.Find<TextLabel>()?.Text = L.Str(key);
}
