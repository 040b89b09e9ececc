namespace Zorvik;

/// <summary>Explains what the counter of an air unit shows.</summary>
public sealed class SubWindowAirUnitInfo : CounterInfoWindow
{
    public AirUnitGroup? Units { get; private set; }

    public void Set(AirUnitGroup units)
    {
        if (units.First() is not { } first) return;

        Units = units;
        SetTitle(first.name);
    }
}
