/*
 * Passes construction on to SurfaceShip; HitTurret in CriticalHitRoll tests for this type.
 */
namespace Zorvik;

public class DD : SurfaceShip
{
    public DD() { }

    public DD(string name) : base(name) { }

    public DD(string avail, string shipName) : base(avail, shipName) { }
}
