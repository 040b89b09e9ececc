using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Level bombers. Bombs halve the way they can fly.</summary>
public class Bomber : AirUnit
{
    protected static readonly AircraftSpec AnyBomber = AnyAirUnit with
    {
        Cap = 1,
        PayLoads = [Fuel, Bombs, Transfer],
        NameLabel = new(24, 50),
    };

    protected override AircraftSpec Spec => AnyBomber;

    public override int MissionEnduranceByPayLoad() =>
        targetPayLoad is Bombs or Torpedo ? HalfToEven(endurance) : base.MissionEnduranceByPayLoad();

    public override int SquadronSize(SideType side) => GD.IsSidePlayedByComputer(side) ? 4 : 3;
}

public class DiveBomber : Bomber
{
    protected static readonly AircraftSpec AnyDiveBomber = AnyBomber;

    public override bool MayCoordinate() => true;
}

/// <summary>Torpedo bombers are built around their load and fly as far with it as without.</summary>
public class TorpedoBomber : Bomber
{
    protected static readonly AircraftSpec AnyTorpedoBomber = AnyBomber with
    {
        PayLoads = [Torpedo, Bombs, Transfer],
        DefaultPayLoad = Torpedo,
    };

    protected override AircraftSpec Spec => AnyTorpedoBomber;

    /// <summary>At Wake the land-based torpedo bombers had bombs only.</summary>
    protected static bool IsShortOfTorpedoes => GD.scenario?.IsOptionPlayed(ScenarioOption_Wake_Torpedo) == true;

    protected static AircraftSpec WithoutTorpedoes(AircraftSpec spec) =>
        spec with { PayLoads = [Bombs, Transfer], DefaultPayLoad = Bombs };

    public override bool MayCoordinate() => true;

    public override int MissionEnduranceByPayLoad() =>
        targetPayLoad == Transfer ? base.MissionEnduranceByPayLoad() : endurance;

    public override int SquadronSize(SideType side) => GD.IsSidePlayedByComputer(side) ? 3 : 2;
}

/// <summary>Heavy bombers need the longest runways.</summary>
public class StrategicBomber : Bomber
{
    protected static readonly AircraftSpec AnyStrategicBomber = AnyBomber;

    public override bool MayOperateOnLandAirBase(LandAirBase lba) => lba.type == AirBaseType_HeavyBomber;
    public override int SquadronSize(SideType side) => GD.IsSidePlayedByComputer(side) ? 3 : 2;
}
