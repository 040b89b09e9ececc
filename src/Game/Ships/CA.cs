namespace Zorvik;

public class CA : SurfaceShip
{
    public CA() { }

    public CA(string name) : base(name) { }

    public CA(string avail, string shipName) : base(avail, shipName) { }
}
