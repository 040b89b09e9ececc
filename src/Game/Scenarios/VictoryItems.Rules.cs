using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>Scores what a scenario has counted by its special rules, up to a limit.</summary>
public abstract class VictoryItem_Counter(string texts, SideType side, string counter, int most = int.MaxValue) : VictoryItem(texts)
{
    public override bool IsApplicable(SideType asking) => asking == side;
    public override double Score(SideType asking) => asking == side ? Math.Min(GD.scenario.EventCount(counter), most) : 0;
}

public class VictoryItem_Midway_Operational() : VictoryItem_Counter("Victory_Midway_Operative_", US, ScenarioEvent_Midway_Operative)
{
    public override string Description() => MidwayScenario.WithItsEnd(base.Description());
}

public class VictoryItem_Revenge_Rabaul() : VictoryItem_Counter("Victory_Revenge_Rabaul_", US, ScenarioEvent_RevengeRaids_RabaulBombed)
{
    public override string Description() => L.Str("Victory_Revenge_Airbase_Description");
}

public class VictoryItem_TorpedoAlley_Guadalcanal()
    : VictoryItem_Counter("VictoryItem_TorpedoAlley_Guadalcanal_", Japanese, ScenarioEvent_TorpedoAlley_GuadalcanalHits, 20);

public class VictoryItem_Hailstone_Truk()
    : VictoryItem_Counter("VictoryItem_Hailstone_Truk_", US, ScenarioEvent_Hailstone_Truk, 30);

public class VictoryItem_IndianOceanRaid_Bengal()
    : VictoryItem_Counter("Victory_IndianOceanRaid_Bengal_", Japanese, ScenarioEvent_Bengal, MaxScore)
{
    public const int MaxScore = 10;

    public static int ScoreCode(SideType side) => side == Japanese ? Math.Min(GD.scenario.EventCount(ScenarioEvent_Bengal), MaxScore) : 0;
}

/// <summary>The hits on the enemy's bases on both shores of the ocean.</summary>
public class VictoryItem_IndianOceanRaid_Raids() : VictoryItem("VictoryItem_IndianOceanRaid_Raids_")
{
    public const int MaxScorePerAirBase = 10;

    public override double Score(SideType side) =>
        RaidedBy(side).Sum(airBase => Math.Min(GD.scenario.EventCount("ScenarioEvent_" + airBase), MaxScorePerAirBase));

    static string[] RaidedBy(SideType side) => side switch
    {
        US => ["Sabang", "Port Blair SeaPlane Base"],
        Japanese => ["Colombo", "Trincomalee"],
        _ => [],
    };
}

/// <summary>The guns of enemy bases that were silenced: half a point each, at bases with a bonus a whole one.</summary>
public class VictoryItem_Fort() : VictoryItem("Victory_Fort_")
{
    List<string> bonusBaseNames = [];

    public void SetBonusBaseNames(List<string> names) => bonusBaseNames = names;

    public override bool IsApplicable(SideType side) => side == US;

    /// <summary>Whether the base has guns that the side can still silence.</summary>
    public bool IsWorthRaiding(FixedAirBase fort, SideType side) => IsApplicable(side) && fort.side != side && fort.ShoreDefenseFactors() > 0;

    public override double Score(SideType side) => RoundUpHalves(GD.ActiveFixedAirBases()
        .Where(fort => fort.side != side && fort.initialShoreDefenseGuns > 0)
        .Sum(fort => Math.Max(fort.InitialShoreDefenseFactors() - fort.ShoreDefenseFactors(), 0)
            * (bonusBaseNames.Contains(fort.name) ? 1.0 : 0.5)));

    public override string Description() => bonusBaseNames.Count == 0
        ? base.Description()
        : $"{base.Description()}\n{L.Str("Victory_Fort_Description2", L.List(bonusBaseNames.Select(L.Name)))}";
}

public class VictoryItem_InoperativeRunways() : VictoryItem("Victory_Airfield_")
{
    public override double Score(SideType side) => GD.ActiveLandAirBases()
        .Where(airfield => airfield.side != side)
        .Sum(airfield => 2 * (airfield.runways - airfield.NumberOfOperativeRunways()));
}

/// <summary>What the searches have found: of a carrier force every level counts double.</summary>
public class VictoryItem_LocatedForce() : VictoryItem("Victory_LocatedForces_")
{
    public override double Score(SideType side)
    {
        if (side == Japanese) return 0;
        if (GD.scenario.events.ContainsKey(ScenarioEvent_Search_Found)) return GD.scenario.EventCount(ScenarioEvent_Search_Found);

        return GD.GetNonSubmarineForces().Side(Japanese).Where(force => force.IsLocated()).Sum(force => force.DisplayedLevel() * (force.IsCarrier() ? 4 : 2));
    }
}

public class VictoryItem_JapaneseFixedVPForAirSearchOfficer() : VictoryItem("Victory_AirSearchOfficerJapaneseVP_")
{
    public override bool IsApplicable(SideType side) => side == Japanese;
    public override double Score(SideType side) => side == Japanese ? 15 : 0;
}

/// <summary>The admiral's aircraft was shot down while the battle was planned.</summary>
public class VictoryItem_Yamamoto() : VictoryItem("Victory_Yamamoto_")
{
    public override bool IsApplicable(SideType side) => side == US;
    public override double Score(SideType side) => 10;
}

/// <summary>The landing at Tulagi: safe ashore when its ships have left, and until then as long as enough are afloat.</summary>
public class VictoryItem_RY() : VictoryItem("Victory_RY_")
{
    const int Points = 10;

    public override bool IsApplicable(SideType side) => side == Japanese;

    public override double Score(SideType side)
    {
        bool isAfloat = GD.shared.GetForceByNickName(TF_RY) is { } force
            && (force.NumberOfOperativeDD() > 2 || force.NumberOfOperativeTRS() >= 1);
        return isAfloat || GD.scenario.events.ContainsKey(ScenarioEvent_CoralSea_RYFulfilled) ? Points : 0;
    }
}
