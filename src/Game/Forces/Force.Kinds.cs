namespace Zorvik;

public partial class Force
{
    public bool IsUS() => side == SideType.US;

    public bool IsJapanese() => side == SideType.Japanese;

    public bool IsSubmarine() => _Ships.Exists(ship => ship is Submarine);

    public bool IsCarrier() => _Ships.Exists(ship => ship is Carrier);

    public bool IsTransport()
    {
        if (_Ships.Exists(ship => ship._CargoLoaded > 0)) return true;
        if (IsCarrier()) return false;
        return NumberOf<TRS>() > 0 || shuttleLoadingObjective != null && shuttleUnloadingObjective != null;
    }

    public bool IsSurface() => !IsCarrier() && !IsTransport();
}
