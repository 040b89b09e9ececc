namespace Zorvik;

/// <summary>News of aircraft that need an order, while the player can still help them.</summary>
public partial class BeforeSideActionSegment
{
    /// <summary>A mission has priority, a deck is out of use or a hangar full. Who hasn't opened the last notice, since others came first, is told once more.</summary>
    public static void TellWhoRunsShortOfFuel()
    {
        foreach (var airBase in BasesOfPlayers())
        {
            var (units, advice, strike) = airBase.PriceOfPriority() is > 0 and var waiting ? (waiting, "Tip_ShortOfFuel", null) : airBase.OutOfFuel();
            if (units > (WasNoticeMissed(airBase) ? 0 : airBase.unitsToldShortOfFuel)) Tell(airBase, advice, units, strike);
            airBase.unitsToldShortOfFuel = units == 0 ? 0 : Math.Max(units, airBase.unitsToldShortOfFuel);
            if (units == 0 && airBase.StrikeWithoutDeck() is { } homeless) TellOnce(airBase, "Tip_NoDeck", homeless.count, homeless);
        }
    }

    /// <summary>In phases: who has heard of a strike's fuel needn't hear of it again.</summary>
    const int LongestFlight = 18;

    /// <summary>The target sails away, or they have searched for it too long.</summary>
    public static void TellWhichStrikeMayNotComeHome()
    {
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            if (!GD.IsSidePlayedByHuman(strike.side) || strike.startAirBase is not { } start || !strike.MayBeRecalled()) continue;

            int units = strike.CountSurprisedByTheirWay();
            if (units > 0) TellOnce(start, "Tip_StrikeFuel", units, strike, LongestFlight);
        }
    }

    static bool WasNoticeMissed(AirBase airBase)
    {
        const int Phases = 9;
        var told = GD.GetLogEvents().OfType<TipLogEvent>().Where(tip => tip.IsShortOfFuel && tip.place == airBase.NameInLog).TakeLast(2).ToList();
        return told.Count > 0 && told[^1].HasBeenLeftUnread(airBase.side) && (told.Count < 2 || !LogEventManager.IsFromLast(Phases, told[0]));
    }

    /// <summary>After a fight, empty fighters land on the deck from which full ones should take off. The next raid may find nobody in the air.</summary>
    public static void TellWhosePatrolIsHeldUp()
    {
        foreach (var airBase in BasesOfPlayers())
        {
            var (units, advice) = airBase.HeldUpPatrol();
            if (units > 0) TellOnce(airBase, advice, units);
        }
    }

    /// <summary>After a fight, most of a patrol may land at once.</summary>
    public static void TellWhosePatrolIsSpent()
    {
        foreach (var airBase in BasesOfPlayers())
        {
            var patrol = airBase.capBox.GetAll(static unit => !unit.isDestroyed);
            int full = patrol.Count(static unit => unit.IsCAPWithAmmunition()), spent = patrol.count - full;
            if (spent > full) TellOnce(airBase, "Tip_PatrolSpent", spent);
        }
    }

    /// <summary>Fighters that wait for their bombers meet raids, too, and then land for ammunition.</summary>
    public static void TellWhoseEscortIsSpent()
    {
        foreach (var airBase in BasesOfPlayers())
        {
            int units = airBase.StrikeBoxes.Sum(static strike => strike.SpentEscort());
            if (units > 0) TellOnce(airBase, "Tip_EscortSpent", units);
        }
    }

    /// <summary>Once for each base: from then on its player has to choose who takes off.</summary>
    public static void TellWhereFuelIsLow()
    {
        const string Advice = "Tip_LittleFuel";
        foreach (var airBase in BasesOfPlayers().OfType<FixedAirBase>())
        {
            if (!airBase.HasLittleFuel || airBase.GroundedAirUnits().count == 0) continue;
            if (LastAdvice(airBase, Advice) == null) Tell(airBase, Advice, airBase.BombersWithFuel);
        }
    }

    static List<AirBase> BasesOfPlayers() => GD.AllActiveAirBases().FindAll(static airBase => GD.IsSidePlayedByHuman(airBase.side) && airBase.IsCommandedByPlayer);

    static void TellOnce(AirBase airBase, string advice, int units, AirStrike? strike = null, int phases = 3)
    {
        if (!LogEventManager.IsFromLast(phases, LastAdvice(airBase, advice))) Tell(airBase, advice, units, strike);
    }

    static TipLogEvent? LastAdvice(AirBase airBase, string advice) =>
        GD.logEventManager.Last<TipLogEvent>(tip => tip.code == advice && tip.place == airBase.NameInLog);

    static void Tell(AirBase airBase, string advice, int units, AirStrike? strike = null) =>
        GD.AddLogEvent(new TipLogEvent(airBase.side, advice) { units = units, place = airBase.NameInLog, strikeHex = strike?.hexNumber ?? 0, isMajor = true });
}
