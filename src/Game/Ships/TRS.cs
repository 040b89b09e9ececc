namespace Zorvik;

public class TRS : Ship
{
    public TRS() { }

    public TRS(string name) : base(name) { }

    public TRS(string avail, string shipName) : base(avail, shipName) { }
}
