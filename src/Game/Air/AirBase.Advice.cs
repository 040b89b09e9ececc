namespace Zorvik;

/// <summary>What the player can do for aircraft that can't land or take off in time.</summary>
public abstract partial class AirBase
{
    /// <summary>How many can't land in time, and the key of advice that they can follow now.</summary>
    public (int Units, string Advice) OutOfFuel()
    {
        var lost = PredictedShortage().Lost.ToList();
        string advice =
            lost.Exists(unit => MayLandElsewhere(unit.original ?? unit)) ? "Tip_OutOfFuel"
            : lost.Count > 0 && PredictedShortage(static copy => copy.ClearHangars()).Lost.Count() < lost.Count ? "Tip_OutOfFuel_NoRoom"
            : "Tip_OutOfFuel_NoHelp";
        return (lost.Count, advice);
    }

    /// <summary>How many fighters miss a raid while others land, and the key of advice that endangers nobody.</summary>
    public (int Units, string Advice) HeldUpPatrol()
    {
        int units = PatrolsHeldUpByLandings();
        bool isFree = units == 0 || PriceOfPriority(AirOpMissionType.CAPBox, priorityMissionNumber) == 0;
        return (units, isFree ? "Tip_PatrolHeldUp" : "Tip_PatrolHeldUp_Price");
    }

    /// <summary>As if all who can fly had taken off.</summary>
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
