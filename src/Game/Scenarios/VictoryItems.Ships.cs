namespace Zorvik;

/// <summary>Scores the enemy's ships, as they were identified, and seen to go down or to burn.</summary>
public abstract class VictoryItem_Ships(string texts) : VictoryItem(texts)
{
    public override double Score(SideType side)
    {
        double points = 0;
        foreach (var ship in GD.shared.Ships.Values)
        {
            if (!ship._HasBeenBroughtIntoPlay || ship.side == side || ship.AsIdentified() is var seen && !Counts(seen)) continue;
            points += ship.IsObservedAsSunk() ? ForSunk(seen) : ship.IsHeavyDamaged(true) ? ForDamaged(seen) : 0;
        }
        return points;
    }

    protected abstract bool Counts(Ship ship);
    protected virtual int ForSunk(Ship ship) => PointsForEachShip!.Value.Sunk;
    protected virtual int ForDamaged(Ship ship) => PointsForEachShip!.Value.HeavilyDamaged;
}

public class VictoryItem_Carrier() : VictoryItem_Ships("Victory_CV_")
{
    protected override bool Counts(Ship ship) => ship is Carrier;
    protected override int ForSunk(Ship ship) => ship.HangarCapacity();
    protected override int ForDamaged(Ship ship) => (int)Math.Round(ship.HangarCapacity() * 0.5);
}

public class VictoryItem_BB() : VictoryItem_Ships("Victory_BB_")
{
    public override ShipPoints? PointsForEachShip => new(6, 3);
    protected override bool Counts(Ship ship) => ship is BB;
}

public class VictoryItem_CA() : VictoryItem_Ships("Victory_CA_")
{
    public override ShipPoints? PointsForEachShip => new(3, 1);
    protected override bool Counts(Ship ship) => ship is CA;
}

public class VictoryItem_CL() : VictoryItem_Ships("Victory_CL_")
{
    public override ShipPoints? PointsForEachShip => new(2, 1);
    protected override bool Counts(Ship ship) => ship is CL;
}

public class VictoryItem_DD() : VictoryItem_Ships("Victory_DD_")
{
    public override ShipPoints? PointsForEachShip => new(1);
    protected override bool Counts(Ship ship) => ship is DD;
}

public class VictoryItem_TRS() : VictoryItem_Ships("Victory_TRS_")
{
    public static int ScorePerUnloadedTRSTurn => 1;

    public static int ScorePerTRSSunk => GD.scenario.vPForSunkingTRS;

    public override ShipPoints? PointsForEachShip => new(ScorePerTRSSunk, ScorePerTRSSunk > 1 ? 1 : 0);
    protected override bool Counts(Ship ship) => ship is TRS;

    public override string Description() =>
        ScorePerTRSSunk < 2 ? base.Description() : L.Str("Victory_TRS_DescriptionPlural", ScorePerTRSSunk);
}

public class VictoryItem_Sub() : VictoryItem("Victory_Sub_")
{
    public override ShipPoints? PointsForEachShip => new(1);

    public override double Score(SideType side)
    {
        // The player knows which of his own boats are missing, but not which of the enemy's his crews have really sunk.
        bool isClaim = GD.scenario.AdvancedFogOfWarInUse() && side == GD.SidePlayedByHumanPlayerOnThisDevice();
        var losses = isClaim ? GD.scenario.observedSunkSubmarines : GD.scenario.sunkSubmarines;
        return losses.GetValueOrDefault(Side.Opposite(side));
    }
}

public class VictoryItem_Aircrafts() : VictoryItem("Victory_Aircraft_")
{
    public override double Score(SideType side) => RoundUpHalves(GD.AirUnitsLostForSide(Side.Opposite(side)).count * 0.25);
}

/// <summary>
/// What Japan can't replace: trained crews and large ships, as they were really lost. A human who fights the computer has
/// the points anyway.
/// </summary>
public class VictoryItem_Attrition() : VictoryItem("Victory_Attrition_")
{
    const int AgainstTheComputer = 10;

    static bool IsProgressive => !(GD.IsSidePlayedByComputer(SideType.Japanese) && GD.IsSidePlayedByHuman(SideType.US));

    public override bool IsApplicable(SideType side) => side == SideType.US;

    public override double Score(SideType side)
    {
        if (!IsProgressive) return AgainstTheComputer;
        if (side != SideType.US) return 0;

        double aircraft = 0.25 * GD.AirUnitsLostForSide(SideType.Japanese).GetAll(unit => unit.canOperateOnCV).count;
        return RoundUpHalves(aircraft + GD.shared.Ships.Values.Where(IsLost).Sum(Value));
    }

    static bool IsLost(Ship ship) => ship._HasBeenBroughtIntoPlay && ship.side == SideType.Japanese && ship.IsSunk();

    static double Value(Ship ship) => ship switch
    {
        Carrier => ship.HangarCapacity(),
        BB => 3,
        CA => 1.5,
        CL => 1,
        DD => 0.5,
        _ => 0,
    };

    public override string Description() =>
        L.Str(IsProgressive ? "Victory_Attrition_Description_2P" : "Victory_Attrition_Description", L.Str(Side.TranslationKey_The(SideType.US)));
}
