namespace Zorvik;

/// <summary>The weather of a hex, calmest first. Clouds never gather to a <see cref="MajorStorm"/>.</summary>
public enum WeatherType
{
    Clear = 0,
    Cloud = 1,
    Rain = 2,
    Storm = 4,
    MajorStorm = 8,
}
