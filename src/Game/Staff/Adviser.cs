namespace Zorvik;

/// <summary>Looks after a player's aircraft when he is about to act, and tells him who needs an order while he can still help them.</summary>
public static class Adviser
{
    public static void Advise(SideType side)
    {
        if (!GD.IsSidePlayedByHuman(side)) return;

        foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => airBase.side == side && airBase.IsCommandedByPlayer))
        {
            foreach (var kind in Advice.Kinds)
                if (kind.Question(airBase) is { } finding) Tell(kind, airBase, finding);
            airBase.RememberPatrol();
        }
    }

    /// <summary>Nobody hears the same again each hour, unless it has become twice as bad.</summary>
    static void Tell(Advice kind, AirBase airBase, Advice.Finding finding)
    {
        var advice = new AdviceLogEvent(airBase.side, finding.Text)
        {
            units = finding.Units,
            place = airBase.NameInLog,
            strikeHex = finding.Strike?.hexNumber ?? 0,
            isMajor = !kind.IsForWholeFleet || Last(kind, entry => entry.side == airBase.side) == null,
        };
        if (Last(kind, entry => entry.place == advice.place) is { } last && finding.Units < 2 * Math.Max(last.units, 1)) return;

        GD.AddLogEvent(advice);
    }

    /// <summary>The newest advice of that kind that still counts as heard.</summary>
    static AdviceLogEvent? Last(Advice kind, Predicate<AdviceLogEvent> fits)
    {
        var last = GD.logEventManager.Last<AdviceLogEvent>(entry => entry.Kind == kind && fits(entry));
        return kind.Silence == int.MaxValue || LogEventManager.IsFromLast(kind.Silence, last) ? last : null;
    }
}
