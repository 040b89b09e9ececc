namespace Zorvik;

/// <summary>Explains what the counter of a ship shows.</summary>
public sealed class SubWindowShipInfo : CounterInfoWindow
{
    public Ship? Ship { get; private set; }

    public bool backSide { get; private set; }

    public void Set(Ship ship, bool backSide)
    {
        (Ship, this.backSide) = (ship, backSide);
        SetTitle(GD.IsFriendlyDisplay(ship) ? ship.name : "");
    }

    /// <summary>Whether there is anything to explain.</summary>
    public bool ShouldBeVisible() => Ship != null;
}
