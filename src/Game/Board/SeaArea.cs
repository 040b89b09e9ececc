namespace Zorvik;

public class SeaArea
{
    public string name = "";
}
