namespace Zorvik.Tests;

/// <summary>Strikes that have just reached their target.</summary>
static class Raid
{
    public static AirStrike Over(AirBase target, AirBase from, params string[] types)
    {
        var strike = new AirStrike
        {
            side = from.side,
            startAirBase = from,
            returnAirBase = from,
            targetAirBase = target,
            hexNumber = target.hexNumber,
            isDetected = true,
        };
        foreach (string type in types) strike.Add(AirGame.Unit(type));
        GD.SetNewAirStrike(strike);
        return strike;
    }

    /// <summary>The battle that it brings, ready to be fought.</summary>
    public static A2SBattle OnShips(AirStrike strike)
    {
        var force = strike.TargetForce()!;
        var battle = new A2SBattle
        {
            attackingSide = strike.side, hexNumber = force.hexNumber, airStrike = strike, defendingAirBase = force.airBase,
        };
        battle.SetDefendingForce(force);
        return GD.currentA2SBattle = battle;
    }

    public static A2GBattle OnBase(AirStrike strike) => GD.currentA2GBattle = new A2GBattle
    {
        attackingSide = strike.side, hexNumber = strike.hexNumber, airStrike = strike, airbase = (FixedAirBase)strike.targetAirBase!,
    };
}

/// <summary>Every die shows the same face, or its highest one.</summary>
sealed class LoadedDice(int face) : Random
{
    public override int Next(int first, int end) => Math.Min(first + face - 1, end - 1);
}

static class RollsOfHundred
{
    /// <summary>The rolls with which something happens, such as "1-25".</summary>
    public static string With(Predicate<int> happens)
    {
        var rolls = Enumerable.Range(1, 100).Where(roll => happens(roll)).ToList();
        return rolls.Count == 0 ? "none" : $"{rolls[0]}-{rolls[^1]}";
    }
}
