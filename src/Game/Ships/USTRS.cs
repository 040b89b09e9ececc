namespace Zorvik;

public class USTRS : TRS
{
    public USTRS() { }

    public USTRS(string name) : base(name) { }

    public USTRS(string avail, string shipName) : base(avail, shipName) { }
}
