using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The new American carriers strike at the islands of the Central Pacific.</summary>
public abstract class IslandRaidScenario : HistoricalScenario
{
    protected IslandRaidScenario()
    {
        victoryThreshold = 10;
        enforceUseOfSeaPlanes = true;
    }

    /// <summary>Airfields are good targets as long as no Japanese ship is in sight.</summary>
    public override int ExtraDiceWhenDeterminingATargetForTargetType(TargetType targetType, SideType side)
    {
        if (targetType != TargetType.Airfield) return 0;
        if (side != US) return -1;

        return GD.GetForces().Has(force => !force.IsUS() && force.IsLocated()) ? 0 : 1;
    }
}
