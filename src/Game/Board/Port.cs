namespace Zorvik;

public class Port
{
    public int hexNumber = -1;
    public SideType side = SideType.Japanese;
    public string? name;
}
