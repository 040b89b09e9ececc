namespace Zorvik;

/// <summary>Explains what the counter of an airfield or seaplane base shows.</summary>
public sealed class SubWindowLandAirBaseInfo : CounterInfoWindow
{
    public FixedAirBase? AirBase { get; private set; }

    public void Set(FixedAirBase lba)
    {
        AirBase = lba;
        SetTitle(lba.name);
    }
}
