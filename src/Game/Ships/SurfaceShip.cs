namespace Zorvik;

public class SurfaceShip : Ship
{
    public SurfaceShip() { }

    public SurfaceShip(string name) : base(name) { }

    public SurfaceShip(string avail, string shipName) : base(avail, shipName) { }
}
