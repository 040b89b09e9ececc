namespace Zorvik;

public class CL : SurfaceShip
{
    public CL() { }

    public CL(string name) : base(name) { }

    public CL(string avail, string shipName) : base(avail, shipName) { }
}
