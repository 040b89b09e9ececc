namespace Zorvik;

public class Submarine : Ship
{
    public Submarine() { }

    public Submarine(string name) : base(name) { }

    public Submarine(string avail, string shipName) : base(avail, shipName) { }
}
