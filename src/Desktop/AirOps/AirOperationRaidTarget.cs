using Zorvik.Engine;

namespace Zorvik;

/// <summary>The target of a strike. It stands beside the aircraft of the strike's box.</summary>
public sealed class AirOperationRaidTarget : Component
{
    MapPieceUIForce? _Force;
    MapPieceUIFixedAirBase? _FixedAirBase;

    internal static void Furnish(AirOperationRaidTarget target)
    {
        target._Force = (MapPieceUIForce)PM.Get<MapPieceUI<Force>>(target.Node)!;
        target._FixedAirBase = (MapPieceUIFixedAirBase)PM.Get<MapPieceUI<FixedAirBase>>(target.Node)!;
        target._Force.Node.Fill();
        target._FixedAirBase.Node.Fill();
        target.Set((AirBase?)null);
    }

    /// <param name="airBase">Null hides it.</param>
    public void Set(AirBase? airBase)
    {
        this.Show(airBase != null);
        _Force?.Show(airBase is CarrierAirBase);
        _FixedAirBase?.Show(airBase is FixedAirBase);
        if (airBase is CarrierAirBase carriers) _Force?.Set(carriers.Force());
        else _FixedAirBase?.Set(airBase as FixedAirBase);
    }

    public AirBase? GetAirBase()
    {
        if (!Node.Active) return null;
        return _FixedAirBase is { Node.Active: true } ? _FixedAirBase.Get() : _Force?.Get()?.airBase;
    }
}
