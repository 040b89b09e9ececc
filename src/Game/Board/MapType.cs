namespace Zorvik;

public enum MapType
{
    SwPacific = 0,
    Midway = 1,
    Marshall = 2,
    Carolines = 3,
    IndianOcean = 4,
    Undefined = 5,
}
