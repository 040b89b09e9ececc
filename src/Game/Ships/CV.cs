namespace Zorvik;

public class CV : Carrier
{
    public CV() { }

    public CV(string name) : base(name) { }

    public CV(string avail, string shipName) : base(avail, shipName) { }
}
