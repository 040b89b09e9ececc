using static Zorvik.Constants;

namespace Zorvik;

// Where gun ships go: what they hunt, whom they cover, and what they shell on the way.
public partial class Force
{
    const int PursuitRange = 8;

    Course SurfaceCourse(DecisionLog? log)
    {
        // While no aircraft can fly, gun ships range farther and their wards need them less.
        bool isSafe = GD.GameSequence().SafetyHourForSurfaceForce();
        int coverRange = isSafe ? 2 : 4, raidRange = isSafe ? 4 : 2;
        bool isFresh = surfaceBattleExhaust == 0;
        bool mayBombard = MayBombard();
        var located = GD.GetForces().With(force => force.side != side && force.IsLocated());

        if (isFresh && IsLargeSurface() && Nearest(located.With(IsSlower), KnownHex, PursuitRange) is { } prey)
            return To(prey.lastKnownHex, "pursuit");

        if (ForceToCover(CarrierForces().Side(side), 100, force => force.NumberOfOperativeCarriers(), coverRange, located) is { } carriers)
            return To(carriers.hexNumber, "cover carriers");

        var convoys = TRSForcesForSide(side).With(force => !force.IsRetiring() && force.ShipsWithCargo().Count > 0);
        if (ForceToCover(convoys, 1000, force => force.NumberOf<TRS>(), coverRange, located) is { } convoy)
            return To(convoy.hexNumber, "cover transports");
        if (EscortedForce() is { } escorted) return To(escorted.hexNumber, "escort");

        if (objective is { } goal && convoys.Has(force => force.NumberOf<TRS>() > 0 && force.objective?.name == goal.name)
            && located.Has(enemy => enemy.DisplayedAsSurface() && StepsWithin(1, enemy.lastKnownHex, goal.transportHexNumber) != null))
            return To(goal.transportHexNumber, "guard the landing");

        var ruin = Nearest(GD.ActiveLandAirBases().FindAll(airBase => airBase.side != side && airBase.IsInoperative()), airBase => airBase.hexNumber, raidRange);
        if (ruin != null && mayBombard && StepsWithin(1, ruin.hexNumber) != null) return To(ruin.hexNumber, "shell the airfield");

        if (isFresh && Nearest(located.With(enemy => enemy.DisplayedAsTransport()), KnownHex, raidRange) is { } transports)
            return To(transports.lastKnownHex, "hunt transports");

        if (mayBombard && GD.map.GetObjectives()?.Find(place => place.isActive && place.EnemyBeachHead() && place.controlledBy == side
            && StepsWithin(raidRange, place.transportHexNumber) != null) is { } beachhead)
            return To(beachhead.transportHexNumber, "shell the beach");
        if (ruin != null && mayBombard) return To(ruin.hexNumber, "shell the airfield");

        if (isFresh && Nearest(located.With(enemy => !enemy.IsSubmarine() && IsSlower(enemy)), KnownHex, raidRange, WouldEngage) is { } enemy)
            return To(enemy.lastKnownHex, "engage");

        if (GD.scenario.massiveUseOfJapanRetireHex && IsJapanese() && !isSafe) return To(GD.map.japananeseRetireHex, "regroup");

        int guardRange = Math.Min(coverRange, raidRange) + 1;
        if (Nearest(GD.ActiveLandAirBases().FindAll(airBase => IsAbandonnedUnderThreat(airBase, located)), airBase => airBase.hexNumber, guardRange) is { } abandoned)
            return To(abandoned.hexNumber, "cover the airfield");

        if (mayBombard && IsSmallSurface() && GD.scenario.MayPlayerOnThisDeviceInteractWithAllSeaPlanes()
            && Nearest(GD.ActiveSeaPlaneBases().FindAll(airBase => airBase.side != side && airBase.IsInoperative() && !airBase.isConcealed),
                airBase => airBase.hexNumber, raidRange) is { } anchorage)
            return To(anchorage.hexNumber, "shell the anchorage");

        if (objective is { } own && own.controlledBy == side && StepsWithin(2, own.HexNumber(this)) != null)
            return MaySeekShelterAt(own) ? To(own.combatHexNumber, "shelter") : Course.Anywhere;

        return MissionCourse(log);

        Course To(int hex, string reason)
        {
            log?.Weigh(reason);
            return Course.To(hex);
        }
    }

    static int KnownHex(Force enemy) => enemy.lastKnownHex;

    bool IsSlower(Force enemy) => enemy.Speed(DirectionType.None) < Speed(DirectionType.None);

    bool WouldEngage(Force enemy) => CloseReactionEnemyAttackFriendlyAttack(enemy, enemyAttack: false, friendlyAttack: true) == CloseReaction_E;

    /// <summary>A friend with enemies about him, the nearer and the more precious the better.</summary>
    Force? ForceToCover(ForceGroup friends, int weightOfDistance, Func<Force, int> preciousShips, int range, ForceGroup located)
    {
        Force? chosen = null;
        int lowest = 0;
        foreach (var friend in friends)
        {
            if (friend == this || StepsWithin(range, friend.hexNumber) is not { } steps) continue;
            if (!located.Has(enemy => enemy.DisplayedLevel() >= 1 && StepsWithin(range, friend.hexNumber, enemy.lastKnownHex) != null)) continue;

            int score = weightOfDistance * steps - 10 * preciousShips(friend);
            if (chosen != null && score + DiceUtil.D10() >= lowest + DiceUtil.D10()) continue;

            chosen = friend;
            lowest = score;
        }
        return chosen;
    }

    bool IsAbandonnedUnderThreat(LandAirBase airBase, ForceGroup located) =>
        airBase.side == side && airBase.status == AirBase_Status_Abandonned && !airBase.IsInoperative()
        && located.Has(enemy => enemy.DisplayedAsSurface() && enemy.BombardmentValue() >= 1
            && StepsWithin(1, enemy.lastKnownHex, airBase.hexNumber) != null);

    bool MaySeekShelterAt(Objective place)
    {
        var clock = GD.GameSequence();
        return GD.scenario.AISeekAirfieldShelterForSide(side) && clock.IsDay() && !clock.IsSunset()
            && place.LandAirBase() is { } airBase && !airBase.IsInoperative() && airBase.status != AirBase_Status_Abandonned;
    }
}
