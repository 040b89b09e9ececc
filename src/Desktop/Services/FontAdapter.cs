using Zorvik.Engine;

namespace Zorvik;

/// <summary>Gives a text its size from a fixed scale, and the typeface of the player's language.</summary>
public sealed class FontAdapter : Component
{
    /// <summary>A place on the scale of sizes. Those named Standard are set in the plain typeface, the others in the game's own.</summary>
    public enum FontType
    {
        Standard_XXS,
        XS,
        Standard_XS,
        S,
        Standard_S,
        M,
        Standard_M,
        L,
        Standard_L,
        XL,
        Standard_XL,
        XXL,

        /// <summary>The text keeps the size that its screen gave it.</summary>
        Standard_Variable,
    }

    /// <summary>How much larger a text is drawn on a small screen.</summary>
    public enum MobileSizeIncreaseType
    {
        L,
        M,
        S,
        None,
    }

    public FontType _FontType = FontType.Standard_XXS;
    public MobileSizeIncreaseType _MobileSizeIncreaseType = MobileSizeIncreaseType.None;

    protected override void OnShow()
    {
        UpdateFontSize();
        UpdateFontStyle();
        var options = GE.GetOrCreate<OptionGameEvent>();
        options.onResolutionChanged += UpdateFontSize;
        options.onLanguageChanged += UpdateFontStyle;
    }

    protected override void OnHide()
    {
        if (!GE.TryGet<OptionGameEvent>(out var options)) return;

        options.onResolutionChanged -= UpdateFontSize;
        options.onLanguageChanged -= UpdateFontStyle;
    }

    public void UpdateFontSize()
    {
        if (_FontType != FontType.Standard_Variable && Node.Find<TextLabel>() is { } label)
            label.Size = FontSize(_FontType, _MobileSizeIncreaseType);
    }

    public void UpdateFontStyle()
    {
        string fonts = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.FontsAssetBundleName);
        if (Node.Find<TextLabel>() is { } label)
            label.Face = AM.LoadResourceFromBundle<FontFace>(fonts, FontAsset(L.LanguageCodeFromLocale(), _FontType));
    }

    static string FontAsset(string languageCode, FontType font) => languageCode switch
    {
        L.Language_JP => "SoukouMincho SDF",
        L.Language_CN => "SourceHanSerifCN-Bold SDF",
        L.Language_RU => "ARIAL SDF",
        _ => font.ToString().Contains("Standard_") ? "SystemUIStd SDF" : "ThemeUIStd SDF",
    };

    /// <summary>Before any increase, in units of the interface.</summary>
    public static int FontSize(FontType font) => font switch
    {
        FontType.Standard_XXS => L.LanguageCodeFromLocale() == L.Language_RU ? 11 : 12,
        FontType.XS => 14,
        FontType.Standard_XS => 15,
        FontType.S => 18,
        FontType.Standard_S => 20,
        FontType.M => 24,
        FontType.Standard_M => 26,
        FontType.L or FontType.Standard_L => 36,
        FontType.XL or FontType.Standard_XL => 48,
        FontType.XXL => 72,
        FontType.Standard_Variable => 9,
        _ => 20,
    };

    public static int FontSize(FontType font, MobileSizeIncreaseType mobile) => FontSize((float)FontSize(font), mobile);

    public static int FontSize(float fontSize, MobileSizeIncreaseType mobile) => (int)MathF.Round(fontSize * IncreaseFactor(mobile));

    public static float IncreaseFactor(MobileSizeIncreaseType type) => type switch
    {
        MobileSizeIncreaseType.L => 1.6f,
        MobileSizeIncreaseType.M => 1.4f,
        MobileSizeIncreaseType.S => 1.2f,
        _ => 1,
    };

    /// <summary>Japanese and Chinese characters run together when they are bold.</summary>
    public static bool UseBoldFormat() => L.LanguageCodeFromLocale() is not (L.Language_JP or L.Language_CN);

    /// <summary>The text in bold letters, where the player's language has any.</summary>
    public static string Bold(string text) => UseBoldFormat() ? $"<b>{text}</b>" : text;
}
