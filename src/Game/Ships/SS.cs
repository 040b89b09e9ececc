namespace Zorvik;

public class SS : Submarine
{
    public SS() { }

    public SS(string name) : base(name) { }

    public SS(string avail, string shipName) : base(avail, shipName) { }
}
