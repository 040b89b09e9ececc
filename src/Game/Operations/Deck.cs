namespace Zorvik;

/// <summary>Where one crew works: the ground boxes of a fixed base, or of one ship of a task force.</summary>
sealed class Deck(AirBase airBase, Ship? ship)
{
    readonly FixedAirBase? ground = airBase as FixedAirBase;

    public readonly Ship? ship = ship;
    public readonly HangarBox hangar = ship?.hangarBox ?? ((FixedAirBase)airBase).hangarBox;
    public readonly ServicingBox servicing = ship?.servicingBox ?? ((FixedAirBase)airBase).servicingBox;
    public readonly ReadyBox ready = ship?.readyBox ?? ((FixedAirBase)airBase).readyBox;
    public readonly UnreadyBox unready = ship?.unreadyBox ?? ((FixedAirBase)airBase).unreadyBox;

    public int UnitsOnDeck => ready.count + unready.count;

    public int UnitsAboard => UnitsOnDeck + hangar.count + servicing.count;

    /// <summary>Units that may stand on deck while others take off.</summary>
    public int Limit => ship?.LaunchDeckLimit() ?? ground!.LaunchAndLandingDeckLimit();

    public int LaunchLimit => ship == null ? ground!.LaunchAndLandingLimit() : ((CarrierAirBase)airBase).LaunchLimitOf(ship);

    public bool IsFull => UnitsOnDeck >= Limit;

    public bool MayServiceOnDeck => ship?.MayServiceOnDeck() != false;

    /// <summary>Whether one more unit may make this move in this phase.</summary>
    public bool HasRoomFor(AirBaseBox origin, AirBaseBox destination) =>
        AirBaseBox.LimitsBetweenAndeOnCVContext(origin, destination, ship) >= 1;

    public void Move(AirUnit unit, AirBaseBox origin, AirBaseBox destination) =>
        AirBaseBox.MoveAirUnit(unit, origin, destination, ship);

    /// <summary>Whether a unit from the box, which has not moved yet, can be put away.</summary>
    public bool MayLowerFrom(AirBaseBox box) => box.AirUnits.Has(IsUnmoved) && HasRoomFor(box, hangar);

    /// <summary>Puts away the unit that came in last of those that have not moved.</summary>
    public void LowerLastFrom(AirBaseBox box) => Move(box.GetAll(IsUnmoved).ToList()[^1], box, hangar);

    /// <summary>Puts away any unit that is in the way; false when none can be.</summary>
    public bool ClearAPlace()
    {
        if (!MayLowerFrom(unready)) return false;

        AirUnit inTheWay;
        using (GD.GameSequence().DiceOfCrews()) inTheWay = unready.GetAll(IsUnmoved).GetRandomUnit()!;
        Move(inTheWay, unready, hangar);
        return true;
    }

    static bool IsUnmoved(AirUnit unit) => !unit.moved;

    /// <summary>A full box or a limit has held the unit up, perhaps not for the first time.</summary>
    public void CountDelay(AirUnit unit)
    {
        if (unit.isHeldUp) return;

        unit.isHeldUp = true;
        if (ship != null) ship.airOpTraffic++;
        else ground!.airOpTraffic++;
    }
}
