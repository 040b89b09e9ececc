namespace Zorvik;

public class CVL : Carrier
{
    public CVL() { }

    public CVL(string name) : base(name) { }

    public CVL(string avail, string shipName) : base(avail, shipName) { }
}
