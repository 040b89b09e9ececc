namespace Zorvik;

/// <summary>Why a strike stands on deck, armed and with a target, and doesn't take off.</summary>
public partial class PostActionSegment
{
    /// <summary>News for the player, once for each strike: an hour later it may fly into the night.</summary>
    static void TellOfLateStrikes(AirBase airBase)
    {
        if (GD.shared.isInPredictionMode || !GD.IsSidePlayedByHuman(airBase.side)) return;

        foreach (var strike in airBase.StrikeBoxes)
        {
            if (strike.isReportedLate || strike.IsTransfer()) continue;
            if (DecksOf(airBase).Select(deck => ReasonForDelay(strike, deck, airBase)).FirstOrDefault(static reason => reason != null) is not { } reason) continue;

            // Once all have landed, it leaves by itself.
            PriorityOfMission? priority = reason == "Tip_LateStrike_Landing" ? airBase.PriorityOf(strike.missionType) : null;
            if (priority?.IsOfUse == false) continue;

            strike.isReportedLate = true;
            int price = priority?.Endangered ?? 0;
            GD.AddLogEvent(new TipLogEvent(airBase.side, price > 0 ? reason + "_Price" : reason) { units = price, place = airBase.NameInLog, isMajor = true });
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
}
