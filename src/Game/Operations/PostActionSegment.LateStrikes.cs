namespace Zorvik;

/// <summary>Why a strike stands on deck, armed and with a target, and doesn't take off.</summary>
public partial class PostActionSegment
{
    /// <summary>The player reads it in the log, each reason at most once in a turn.</summary>
    static void TellOfLateStrikes(AirBase airBase)
    {
        if (GD.shared.isInPredictionMode || !GD.IsSidePlayedByHuman(airBase.side)) return;

        foreach (var strike in airBase.StrikeBoxes)
        {
            if (strike.IsTransfer()) continue;

            foreach (var deck in DecksOf(airBase))
                if (ReasonForDelay(strike, deck, airBase) is { } reason && !HasBeenToldThisTurn(airBase.side, reason)) GD.AddLogEvent(new TipLogEvent(airBase.side, reason));
        }
    }

    static IEnumerable<Deck> DecksOf(AirBase airBase) =>
        airBase is CarrierAirBase carriers ? carriers.Carriers().Select(ship => new Deck(airBase, ship)) : [new Deck(airBase, null)];

    /// <summary>A key; null when nobody waits, or only for the rest of the strike.</summary>
    static string? ReasonForDelay(StrikeBox strike, Deck deck, AirBase airBase)
    {
        bool isReady = deck.ready.AirUnits.Has(unit => unit.HasMissionType(strike.missionType) && unit.payLoad == unit.targetPayLoad && !unit.moved);
        if (!isReady || WaitsForTheOthers(deck, strike, airBase)) return null;
        if (deck.unready.nbAirUnitsLanded > 0 && airBase.priorityMissionNumber != strike.missionType) return "Tip_LateStrike_Landing";
        return deck.ship != null && ((CarrierAirBase)airBase).IsSlowedByWind(deck.ship) ? "Tip_LateStrike_Wind" : null;
    }

    static bool HasBeenToldThisTurn(SideType side, string tip)
    {
        var clock = GD.GameSequence();
        string beginOfTurn = GameSequence.HourFromTurnPhase(clock.turn, 1);
        return GD.GetLogEventsForSide(side).Exists(entry =>
            entry is TipLogEvent { code: var code } && code == tip && entry.day == clock.day && string.CompareOrdinal(entry.hour, beginOfTurn) >= 0);
    }
}
