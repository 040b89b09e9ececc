namespace Zorvik;

public class BB : SurfaceShip
{
    public BB() { }

    public BB(string name) : base(name) { }

    public BB(string avail, string shipName) : base(avail, shipName) { }
}
