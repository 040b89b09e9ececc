namespace Zorvik;

public enum WeatherType
{
    Clear = 0,
    Cloud = 1,
    Rain = 2,
    Storm = 4,
    MajorStorm = 8,
}
