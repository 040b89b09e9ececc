namespace Zorvik;

/// <summary>The five theatres. Saved games write their names.</summary>
public enum MapType
{
    SwPacific = 0,
    Midway = 1,
    Marshall = 2,
    Carolines = 3,
    IndianOcean = 4,
    Undefined = 5,
}
