namespace Zorvik;

/// <summary>A harbour where a side's ships refuel.</summary>
public class Port
{
    public int hexNumber = -1;
    public SideType side = SideType.Japanese;
    public string? name;
}
