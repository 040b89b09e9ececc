namespace Zorvik;

/// <summary>The game's palette: counters by nation and by what is known of them, marks, water and ground.</summary>
public static class ImageUtil
{
    // The better a force is known, the more its counter takes its nation's full colour.
    public static Color usTFColor => new(0.529f, 0.776f, 0.929f);
    public static Color usCVColor => new(0.75f, 0.88f, 0.95f);
    public static Color bgLvl3USColor => new(0.35f, 0.65f, 0.868f);
    public static Color mediumBlueColor => new(0.176f, 0.525f, 0.808f);
    public static Color bgLvl1USColor => new(0.188f, 0.318f, 0.808f);
    public static Color darkBlueColor => new(0.102f, 0.169f, 0.247f);

    public static Color japaneseTFColor => Colors.Red;
    public static Color bgLvl3JapeneseColor => new(1, 0.251f, 0.388f);
    public static Color bgLvl2JapeneseColor => new(1, 0.478f, 0.572f);
    public static Color bgLvl1JapeneseColor => new(1, 0.714f, 0.765f);

    public static readonly Color cwCVColor = new(0.843f, 0.741f, 0.29f);
    public static readonly Color cwShipColor = new(0.964f, 0.82f, 0.588f);

    public static Color landAirBaseUSColor => new(0.322f, 0.392f, 0.122f);
    public static Color landAirBaseJapaneseColor => new(0.462f, 0.09f, 0.255f);
    public static Color airUnitStratBomberColor => new(0.322f, 0.392f, 0.122f);

    public static Color airUnitDestroyedStatusColor => new(1, 0.25f, 0.38f, 0.6f);
    public static Color airUnitDamagedStatusColor => new(0.878f, 0.596f, 0.102f, 0.6f);
    public static Color airUnitAbortedStatusColor => new(0.322f, 0.392f, 0.122f, 0.6f);
    public static Color airUnitConfusedStatusColor => new(0.529f, 0.776f, 0.929f, 0.6f);

    public static Color airOpChronoColor => new(0.306f, 0.745f, 1, 0.8f);
    public static Color airOpChronoRedColor => new(1, 0.306f, 0.392f, 0.8f);

    public static Color transparentColor => new(1, 1, 1, 0);
    public static Color groundColor => new(0.391f, 0.5f, 0.391f);

    // Tints of the map's water. The black night is kept, but the blue one is in use.
    public static Color waterDayColor => new(0.03f, 0.86f, 0.9f);
    public static Color waterDuskColor => new(0.3f, 0.68f, 0.74f);
    public static Color waterNightColor => new(0, 0, 0);
    public static Color waterNightBlueColor => new(0.075f, 0.6f, 0.6f);

    const float SameColor = 9.9999994e-11f;

    /// <summary>Whether a counter of that background needs white print.</summary>
    public static bool IsDarkColor(Color color) =>
        IsSame(color, Colors.Black) || IsSame(color, darkBlueColor) || IsSame(color, mediumBlueColor) || IsSame(color, bgLvl1USColor);

    static bool IsSame(Color a, Color b)
    {
        float r = a.R - b.R, g = a.G - b.G, blue = a.B - b.B, alpha = a.A - b.A;
        return r * r + g * g + blue * blue + alpha * alpha < SameColor;
    }
}
