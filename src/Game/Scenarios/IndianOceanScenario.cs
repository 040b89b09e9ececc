using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>
/// What the battles for Ceylon share. The carriers of the Eastern Fleet can't meet the Japanese by day, so they keep away
/// until they can strike in the dark.
/// </summary>
public abstract class IndianOceanScenario : HistoricalScenario
{
    protected IndianOceanScenario()
    {
        map = MapType.IndianOcean;
        SetTimePeriod(TimePeriod_JanJuly42);
        carrierComplementRatio[US] = 75;
    }

    public override NationType MainNationType(SideType side) => side == Japanese ? NationType.Japan : NationType.CW;
    public override string DisplayGeneralNotes() => "";

    public override List<string> MusicPlayList(SideType side) => side == US ? MusicPlayListCode(US) : base.MusicPlayList(side);

    public static List<string> MusicPlayListCode(SideType side) => side == US
        ? ["CW - Rule Britannia", "CW - Heart of Oak", "CW-British_National_Anthem_God_Save_the_Queen", "CW-Coates_Eighth_Army_March",
            "CW-Colonel_Bogey_March"]
        : [];

    public override void DetermineInitialForces()
    {
        Commit(Japanese, carriers: 2, surface: 7, transports: 5);
        Commit(US, carriers: 0, surface: 0, transports: 0);
    }

    /// <summary>The Maldives, where the Eastern Fleet has its secret base. That hex counts twice.</summary>
    protected static List<int> AroundAddu()
    {
        int addu = BaseNamed("Addu").hexNumber;
        return [addu, .. GD.map.ParallepipedRectangle(addu, DirectionType.NE, DirectionType.SE, 3, 3)];
    }

    /// <summary>The squadrons that came last to the island. Of so many faces of a die, the first sends a unit to Trincomalee.</summary>
    protected static void ReinforceCeylon(int faces)
    {
        foreach (var unit in Ready(("Blenheim", 4), ("Hurricane", 5)))
            BaseNamed(DiceUtil.DX(faces) == 1 ? "Trincomalee" : "Colombo").hangarBox.Add(unit);
    }

    // How the computer leads its carriers

    public override bool AINightAttack(SideType side) => side == US;

    public override bool AIDecoyCVForSide(SideType side)
    {
        var clock = GD.GameSequence();
        if (side == Japanese) return clock.IsNight();
        if (aiStrategy == ScenarioStrategy_IndianOceanRaid_Agressive) return !clock.IsDark() && !clock.WillBeNight(10);
        return !(clock.IsNight() && !clock.WillBeDay(10) || clock.WillBeNight(6));
    }

    public override int ExtraDiceWhenDeterminingATargetForTargetType(TargetType targetType, SideType side)
    {
        if (side == US)
        {
            bool isNightNear = GD.GameSequence().WillBeNight(6);
            return targetType switch
            {
                TargetType.CV => isNightNear ? 3 : -1,
                TargetType.Airfield when isNightNear => -3,
                TargetType.NonCV when isNightNear => 1,
                _ => base.ExtraDiceWhenDeterminingATargetForTargetType(targetType, side),
            };
        }
        return side == Japanese && targetType == TargetType.Airfield
            ? DiceUtil.DieRollTest(faces: 10, dice: 2, maximum: HitsOnBothBases())
            : base.ExtraDiceWhenDeterminingATargetForTargetType(targetType, side);
    }

    /// <summary>The base that has suffered less tells how eager the carriers are to finish what they have begun.</summary>
    int HitsOnBothBases()
    {
        string[] counters = [ScenarioEvent_Colombo, ScenarioEvent_Trincomalee];
        return Math.Max(0, counters.Where(events.ContainsKey).Select(EventCount).DefaultIfEmpty(0).Min());
    }
}
