using static Zorvik.InfoText;

namespace Zorvik;

/// <summary>Explains what the counter of an airfield or seaplane base shows.</summary>
public sealed class SubWindowLandAirBaseInfo : CounterInfoWindow<MapPieceUIFixedAirBase, FixedAirBase>
{
    static readonly InfoEntry<FixedAirBase>[] entries =
    [
        new(Kind, typeof(MapPieceComponentStamp)),
        new(Capacity, typeof(MapPieceComponentOpRunways)),
        new(static airBase => L.Str("AirUnit_Airfields_1a"), typeof(MapPieceComponentLifePoints)),
        new(static airBase => L.Str("AirUnit_Airfields_1d"), typeof(MapPieceComponentDamageControl)),
        new(static airBase => L.Str("AirUnit_Airfields_1b"), typeof(MapPieceComponentDCA)),
        new(static airBase => L.Str("AirUnit_Airfields_1e"), typeof(MapPieceComponentCoastalDefense)),
        new(static airBase => List("NavalMove_Fuel_2", "NavalMove_Fuel_2a", "NavalMove_Fuel_2b", "NavalMove_Fuel_2c"), typeof(MapPieceComponentPort)),
        new(static airBase => L.Str("Ships_1c"), typeof(MapPieceComponentRadar)),
    ];

    public FixedAirBase? AirBase { get; private set; }

    public void Set(FixedAirBase lba)
    {
        AirBase = lba;
        UpdateView();
    }

    public override void UpdateView()
    {
        if (AirBase is not { } airBase) return;

        Counter.Set(airBase);
        Explain(airBase.DisplayName(), airBase, entries);
    }

    static string Kind(FixedAirBase airBase) => airBase switch
    {
        SeaPlaneBase { baseMaintenanceCapacity: 0 } anchorage when anchorage.MaintenanceCapacity() == 0 => L.Str("SeaplanesRule_Temp_Title"),
        SeaPlaneBase => L.Str("SeaplanesRule_MC_Title"),
        LandAirBase { type: Constants.AirBaseType_Fighter } => L.Str("AirUnit_Airfields_2a"),
        LandAirBase { type: Constants.AirBaseType_LightBomber } => L.Str("AirUnit_Airfields_2b"),
        LandAirBase { type: Constants.AirBaseType_HeavyBomber } => L.Str("AirUnit_Airfields_2c"),
        _ => "",
    };

    static string Capacity(FixedAirBase airBase) => airBase is LandAirBase airfield
        ? Lines(L.Str("AirUnit_Airfields_1c"), airfield.NumberOfOperativeRunways() == 0 ? L.Str("AirOp_Limits_1f") : "")
        : Keys("SeaplanesRule_MC_1a", "SeaplanesRule_MC_2", "SeaplanesRule_MC_2a");
}
