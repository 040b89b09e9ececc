namespace Zorvik;

/// <summary>Units ordered home leave their missions, and those that waited over the base land.</summary>
public partial class PostActionSegment
{
    public static void MissionRoundForAirBase_Air(AirBase airbase)
    {
        // Before anyone else comes: who has just left his mission waits for the next phase.
        var waiting = airbase.landingBox.GetAll(unit => !unit.moved && MayLandNow(unit, airbase)).SortByEnduranceLeftOrder();
        foreach (var box in new AirBaseBox[] { airbase.aswBox, airbase.capBox, airbase.strikeBox, airbase.strikeBox2 }) CallHome(box, airbase);

        if (airbase is CarrierAirBase carriers)
        {
            foreach (var unit in waiting) Land(unit, carriers);
        }
        else if (waiting.count > 0)
        {
            bool isUnderThreat = GD.IsSidePlayedByComputer(airbase.side) && airbase.ThereIsAnAirThreatWithinTimeOffset(0);
            foreach (var unit in waiting) Land(unit, (FixedAirBase)airbase, isUnderThreat);
        }
    }

    static bool MayLandNow(AirUnit unit, AirBase airBase)
    {
        if (!unit.MayOperateOnAirBase(airBase) || !unit.MayLandGivenWeatherOnAirBase(airBase)) return false;

        bool isDelayed = airBase.skipLandingForThisPhase && GD.GameSequence().IsDay();
        return !isDelayed || unit.RemainingEndurance() < 1;
    }

    static void CallHome(AirBaseBox box, AirBase airBase)
    {
        if (box.isEmpty) return;

        foreach (var unit in box.GetAll(unit => unit.IsUnmovedWithMissionType(AirOpMissionType.HangarBox)))
            AirBaseBox.MoveAirUnit(unit, box, airBase.landingBox);
    }

    static void Land(AirUnit unit, CarrierAirBase airBase)
    {
        var decks = DecksFor(unit, airBase);
        while (decks.Sum(deck => deck.ship!.HangarCapacityLeft()) > 0)
        {
            var free = decks.FindAll(deck => deck.ship!.HangarCapacityLeft() >= 1 && deck.HasRoomFor(airBase.landingBox, deck.unready));
            if (OwnDeckOrAnother(unit, free) is { } deck)
            {
                deck.Move(unit, airBase.landingBox, deck.unready);
                return;
            }
            if (!PutsAUnitAway(decks, airBase)) return;
        }
    }

    static bool PutsAUnitAway(List<Deck> decks, CarrierAirBase airBase)
    {
        if (ByLot(decks.FindAll(deck => deck.MayLowerFrom(deck.unready))) is { } crowded)
        {
            crowded.LowerLastFrom(crowded.unready);
            return true;
        }
        if (!IsLandingFirst(airBase)) return false;

        var armed = airBase.Carriers().ConvertAll(carrier => new Deck(airBase, carrier)).FindAll(deck => deck.MayLowerFrom(deck.ready));
        if (ByLot(armed) is not { } full) return false;

        full.LowerLastFrom(full.ready);
        return true;
    }

    static void Land(AirUnit unit, FixedAirBase airBase, bool isUnderThreat)
    {
        var field = new Deck(airBase, null);
        while (!isUnderThreat)
        {
            if (!field.IsFull && field.HasRoomFor(airBase.landingBox, field.unready))
            {
                field.Move(unit, airBase.landingBox, field.unready);
                return;
            }
            if (!PutsAUnitAway(field, airBase)) break;
        }

        // A wrecked field takes those who can't stay up, whatever falls on it.
        if (airBase.IsInoperative() && unit.RemainingEndurance() <= 0) field.Move(unit, airBase.landingBox, field.unready);
    }

    static bool PutsAUnitAway(Deck field, FixedAirBase airBase)
    {
        var crowded = field.MayLowerFrom(field.unready) ? field.unready
            : IsLandingFirst(airBase) && field.MayLowerFrom(field.ready) ? (AirBaseBox)field.ready
            : null;
        if (crowded == null) return false;

        field.LowerLastFrom(crowded);
        return true;
    }
}
