namespace Zorvik;

/// <summary>
/// Compares the targets that a base could strike. One counts only if a route to it is open and the base strong enough.
/// </summary>
sealed class TargetSearch(AirStrike plan)
{
    int bestScore = -9999;

    /// <summary>The best target so far. The plan remembers how far the way to it is.</summary>
    public AirBase? Best { get; private set; }

    /// <param name="scoreOf">What the target is worth beyond what the aircraft can do to it.</param>
    public void Consider(AirBase target, Func<int> scoreOf)
    {
        var probe = AirStrike.ProbeFrom(plan.startAirBase!, plan.strength);
        probe.targetAirBase = target;
        if (probe.BestAirStrikePath(out int value) is not { } route)
        {
            plan.log?.Weigh($"{DecisionLog.NameOf(target)} out of reach");
            return;
        }

        int score = value + scoreOf();
        if (score + DiceUtil.DX(2) - 1 <= bestScore) return;

        int endurance = route.EstimatedEnduranceNeeded();
        probe.CheckStrengthForEndurance(endurance);
        plan.log?.Weigh($"{DecisionLog.NameOf(target)} {score}{(probe.strength > 0 ? "" : ", too strong")}");
        if (probe.strength <= 0) return;

        Best = target;
        bestScore = score;
        plan.minimumEnduranceNeeded = endurance;
    }
}
