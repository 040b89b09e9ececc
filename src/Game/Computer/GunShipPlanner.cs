using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Where gun ships go: what they hunt, whom they cover, and what they shell on the way.</summary>
sealed class GunShipPlanner
{
    readonly Force force;
    readonly DecisionLog? log;
    readonly bool isSafe, isFresh, mayBombard;
    readonly int coverRange, raidRange;
    readonly ForceGroup located, convoys;
    readonly LandAirBase? ruin;

    public GunShipPlanner(Force force, DecisionLog? log)
    {
        this.force = force;
        this.log = log;
        isFresh = force.surfaceBattleExhaust == 0;
        mayBombard = force.MayBombard();

        // While no aircraft can fly, gun ships range farther and their wards need them less.
        isSafe = GD.GameSequence().SafetyHourForSurfaceForce();
        (coverRange, raidRange) = isSafe ? (2, 4) : (4, 2);

        located = GD.GetForces().With(enemy => enemy.side != force.side && enemy.IsLocated());
        convoys = Force.TRSForcesForSide(force.side).With(convoy => !convoy.IsRetiring());
        ruin = Nearest(GD.ActiveLandAirBases().FindAll(airBase => airBase.side != force.side && airBase.IsInoperative()), raidRange);
    }

    /// <summary>The first of these reasons to sail counts.</summary>
    public Course Choose() =>
        Pursue()
        ?? CoverCarriers()
        ?? CoverConvoy()
        ?? Escort()
        ?? GuardLanding()
        ?? ShellAirfield(1)
        ?? HuntTransports()
        ?? ShellBeach()
        ?? ShellAirfield(raidRange)
        ?? Engage()
        ?? Regroup()
        ?? CoverAbandonnedAirfield()
        ?? ShellAnchorage()
        ?? StayAtHome()
        ?? force.MissionCourse(log);

    Course? Pursue()
    {
        const int pursuitRange = 8;
        return isFresh && force.IsLargeSurface() ? To(Nearest(located.With(IsPrey), pursuitRange), "pursues") : null;
    }

    Course? CoverCarriers() =>
        To(MostInNeed(Force.CarrierForces().Side(force.side), 100, carriers => carriers.NumberOfOperativeCarriers()), "covers");

    Course? CoverConvoy() => To(MostInNeed(convoys, 1000, convoy => convoy.NumberOf<TRS>()), "covers");

    Course? Escort() => To(force.EscortedForce(), "escorts");

    Course? GuardLanding()
    {
        if (force.objective is not { } goal || !convoys.Has(convoy => convoy.NumberOf<TRS>() > 0 && convoy.objective?.name == goal.name)) return null;

        bool isThreatened = located.Has(enemy => enemy.DisplayedAsSurface() && AreNear(enemy.lastKnownHex, goal.transportHexNumber, 1));
        return isThreatened ? To(goal.transportHexNumber, "guards the landing") : null;
    }

    Course? ShellAirfield(int range) =>
        ruin != null && mayBombard && AreNear(force.hexNumber, ruin.hexNumber, range) ? To(ruin, "shells") : null;

    Course? HuntTransports() =>
        isFresh ? To(Nearest(located.With(enemy => enemy.DisplayedAsTransport()), raidRange), "hunts") : null;

    Course? ShellBeach()
    {
        if (!mayBombard) return null;

        var beach = GD.map.GetObjectives()?.Find(place => place.isActive && place.EnemyBeachHead() && place.controlledBy == force.side
            && AreNear(force.hexNumber, place.transportHexNumber, raidRange));
        return beach == null ? null : To(beach.transportHexNumber, "shells the beach");
    }

    Course? Engage() => isFresh ? To(Nearest(located.With(IsPrey), raidRange, WouldEngage), "engages") : null;

    Course? Regroup() =>
        GD.scenario.massiveUseOfJapanRetireHex && force.IsJapanese() && !isSafe ? To(GD.map.japananeseRetireHex, "regroups") : null;

    Course? CoverAbandonnedAirfield()
    {
        int guardRange = Math.Min(coverRange, raidRange) + 1;
        return To(Nearest(GD.ActiveLandAirBases().FindAll(IsAbandonnedUnderThreat), guardRange), "covers");
    }

    Course? ShellAnchorage()
    {
        if (!mayBombard || !force.IsSmallSurface() || !GD.scenario.MayPlayerOnThisDeviceInteractWithAllSeaPlanes()) return null;

        var anchorages = GD.ActiveSeaPlaneBases().FindAll(airBase => airBase.side != force.side && airBase.IsInoperative() && !airBase.isConcealed);
        return To(Nearest(anchorages, raidRange), "shells");
    }

    Course? StayAtHome()
    {
        if (force.objective is not { } home || home.controlledBy != force.side || !AreNear(force.hexNumber, home.HexNumber(force), 2)) return null;
        if (MaySeekShelterAt(home)) return To(home.combatHexNumber, "seeks shelter");

        log?.Weigh($"stays at {home.name}");
        return Course.Anywhere;
    }

    // Steering

    Course To(int hex, string reason)
    {
        log?.Weigh(reason);
        return Course.To(hex);
    }

    /// <summary>To an enemy where he was last seen. Null without a goal.</summary>
    Course? To(GameEntity? goal, string reason)
    {
        if (goal == null) return null;

        log?.Weigh($"{reason} {DecisionLog.NameOf(goal)}");
        return Course.To(KnownHex(goal));
    }

    int KnownHex(GameEntity goal) => goal is Force other && other.side != force.side ? other.lastKnownHex : goal.hexNumber;

    T? Nearest<T>(IEnumerable<T> goals, int range, Predicate<T>? isWanted = null) where T : GameEntity =>
        force.Nearest(goals, KnownHex, range, isWanted);

    bool AreNear(int from, int to, int range) => force.StepsWithin(range, from, to) != null;

    // Judging

    /// <summary>Guns catch whoever is slower, and doesn't dive.</summary>
    bool IsPrey(Force enemy) => !enemy.IsSubmarine() && enemy.Speed(DirectionType.None) < force.Speed(DirectionType.None);

    bool WouldEngage(Force enemy) =>
        force.CloseReactionEnemyAttackFriendlyAttack(enemy, enemyAttack: false, friendlyAttack: true) == CloseReaction_E;

    /// <summary>A friend with enemies about him, the nearer and the more precious the better.</summary>
    Force? MostInNeed(ForceGroup friends, int weightOfDistance, Func<Force, int> preciousShips)
    {
        Force? chosen = null;
        int lowest = 0;
        foreach (var friend in friends)
        {
            if (friend == force || force.StepsWithin(coverRange, friend.hexNumber) is not { } steps) continue;
            if (!located.Has(enemy => enemy.DisplayedLevel() >= 1 && AreNear(friend.hexNumber, enemy.lastKnownHex, coverRange))) continue;

            int score = weightOfDistance * steps - 10 * preciousShips(friend);
            if (chosen != null && score + DiceUtil.D10() >= lowest + DiceUtil.D10()) continue;

            chosen = friend;
            lowest = score;
        }
        return chosen;
    }

    bool IsAbandonnedUnderThreat(LandAirBase airBase) =>
        airBase.side == force.side && airBase.status == AirBase_Status_Abandonned && !airBase.IsInoperative()
        && located.Has(enemy => enemy.DisplayedAsSurface() && enemy.BombardmentValue() >= 1
            && AreNear(enemy.lastKnownHex, airBase.hexNumber, 1));

    bool MaySeekShelterAt(Objective home)
    {
        var clock = GD.GameSequence();
        return GD.scenario.AISeekAirfieldShelterForSide(force.side) && clock.IsDay() && !clock.IsSunset()
            && home.LandAirBase() is { } airBase && !airBase.IsInoperative() && airBase.status != AirBase_Status_Abandonned;
    }
}
