namespace Zorvik;

/// <summary>What helps aircraft for which a base has no room before their fuel ends.</summary>
public abstract partial class AirBase
{
    /// <summary>How many can't land in time, and the key of advice that they can follow now.</summary>
    public (int Units, string Advice) OutOfFuel()
    {
        var lost = UnitsLost();
        string advice =
            lost.Exists(MayLandElsewhere) ? "Tip_OutOfFuel"
            : lost.Count > 0 && UnitsLost(afterLaunches: true).Count < lost.Count ? "Tip_OutOfFuel_NoRoom"
            : "Tip_OutOfFuel_NoHelp";
        return (lost.Count, advice);
    }

    /// <param name="afterLaunches">As if all who are ready to fly had left the hangars.</param>
    List<AirUnit> UnitsLost(bool afterLaunches = false)
    {
        using (DiceForLookingAhead())
        {
            var run = Play(null, PhasesAhead, toTheEnd: true, afterLaunches ? static copy => copy.ClearHangars() : null);
            return run == null ? [] : [.. run.ShortOfFuel.Where(FuelShortage.IsLost).Select(static unit => unit.original ?? unit)];
        }
    }

    void ClearHangars()
    {
        if (!GD.GameSequence().IsDay() || GD.GameSequence().IsSunset()) return;

        foreach (var hangar in GroundBoxes().OfType<HangarBox>()) hangar.AirUnits.Remove(static unit => unit.isOperative);
    }

    /// <summary>Only who circles over the base can be sent elsewhere from here.</summary>
    bool MayLandElsewhere(AirUnit unit) =>
        (landingBox.Contains(unit) || capBox.Contains(unit))
        && GD.AllActiveLandAndCarrierAirbases().Exists(other =>
            other != this && other.side == side && !other.IsInoperative() && unit.MayOperateOnAirBase(other)
            && GD.map.AirDistance(hexNumber, other.hexNumber) <= unit.RemainingEndurance() && other.PlacesLeft(unit.isSeaPlane) > 0);

    /// <summary>Places that nobody needs who is there or bound for it.</summary>
    /// <param name="besides">A strike that isn't counted.</param>
    public virtual int PlacesLeft(bool seaPlanes, AirStrike? besides = null) => HasNoRoomForMoreAirUnits() ? 0 : int.MaxValue;
}
