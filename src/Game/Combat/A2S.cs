using static Zorvik.Constants;
using Distribution = Zorvik.TacticAirStrikeDistributionType;

namespace Zorvik;

/// <summary>Aircraft against ships: who attacks which ship, and what hits it.</summary>
public static class A2S
{
    const int MostAtCore = 90;

    // How the computer's strike spreads over a force

    /// <summary>The computer decides how its strike spreads over a force, by what it believes to see there.</summary>
    public static void AIAutoTargetingForAgainst(AirStrike strike, Force defendingForce)
    {
        using var _ = GD.SeenBy(strike.side);

        strike.distribution = Distribution.Compact;
        int attackers = strike.GetAll(unit => unit.isOperativeA2SPlane).count;
        if (defendingForce.DisplayedAsUndefined()) strike.minimumPercentCoreTarget = MostAtCore;
        else if (defendingForce.IsCarrier())
            strike.minimumPercentCoreTarget = Burning(defendingForce, ship => ship is TRS) == Blaze.OnlyOthers ? 0 : MostAtCore;
        else if (Seen<TRS>(defendingForce) > 0) AimAtConvoy(strike, defendingForce, attackers);
        else AimAtWarships(strike, defendingForce, attackers);
    }

    static void AimAtConvoy(AirStrike strike, Force force, int attackers)
    {
        if (HasOnlyLightEscort(force)) strike.distribution = Distribution.Even;
        strike.minimumPercentCoreTarget = Burning(force, ship => ship is TRS) switch
        {
            Blaze.OnlyOthers => 10,
            Blaze.OnlyCore => MostAtCore,
            _ when 50 + 10 * DiceUtil.DX(4) is var percent && (100 - percent) * attackers > 299 => percent,
            _ => MostAtCore,
        };
    }

    static void AimAtWarships(AirStrike strike, Force force, int attackers)
    {
        if (strike.GetAll(unit => unit is TorpedoBomber).count < strike.count / 2 && HasOnlyLightEscort(force))
            strike.distribution = Distribution.Even;
        strike.minimumPercentCoreTarget = Burning(force, IsSeenAsHeavy) switch
        {
            Blaze.OnlyOthers => 10,
            Blaze.OnlyCore => MostAtCore,
            _ => ShareForHeavyShips(force, attackers),
        };
    }

    /// <summary>Both groups of attackers should be strong enough for what they meet, or one of them takes nearly all.</summary>
    static int ShareForHeavyShips(Force force, int attackers)
    {
        int percent = 40 + 10 * DiceUtil.DX(3);
        if ((100 - percent) * attackers / 100 - Seen<CL>(force) <= 2) return MostAtCore;
        return attackers * percent / 100 - 2 * Seen<BB>(force) > 2 ? percent : 10;
    }

    static bool HasOnlyLightEscort(Force force) => force.DisplayedLevel() == 4 && Seen<BB>(force) == 0 && Seen<CL>(force) == 0;

    static int Seen<T>(Force force) where T : Ship => force.ShipsOfGivenClass<T>(true, true).Count;

    static bool IsSeenAsHeavy(Ship ship) => ship.IsTakenFor<BB>() || ship.IsTakenFor<CA>();

    enum Blaze { None, OnlyCore, OnlyOthers, Both }

    /// <summary>Which ships burn already and can be left alone.</summary>
    static Blaze Burning(Force force, Predicate<Ship> isCore)
    {
        var burning = force.GetAllShips(ship => ship.IsBurning(true));
        if (burning.Count == 0) return Blaze.None;
        if (burning.TrueForAll(isCore)) return Blaze.OnlyCore;
        return burning.Exists(isCore) ? Blaze.Both : Blaze.OnlyOthers;
    }

    // Who attacks which ship

    /// <summary>Gives each aircraft of the strike its ship. The ships are those of the force itself.</summary>
    public static void ShipsAutoTargetingBySeaStrikeAmongTargetShips(AirStrike strike, Force defendingForce, List<Ship> targetShips)
    {
        var ships = defendingForce._Ships;
        var attackers = strike.GetAll(unit => unit.isOperativeA2SPlane);
        if (ships.Count == 0 || attackers.count == 0) return;

        // What burns on board may be hidden from them as well.
        using var _ = GD.SeenBy(strike.side);
        bool isSurfaceForce = defendingForce.IsSurface();
        var targets = ships.FindAll(ship => !ship.IsSubmarine());
        var core = targets.FindAll(ship =>
            ship.IsTakenFor<Carrier>() || ship.IsTakenFor<TRS>() || isSurfaceForce && IsSeenAsHeavy(ship));
        var others = targets.FindAll(ship => !core.Contains(ship));

        var (atCore, atOthers) = Divide(strike, attackers, core.Count, others.Count);
        foreach (var confused in attackers.GetAll(unit => unit.isConfused)) Attack(confused, OneOf(ships));
        Distribute(strike.distribution, atCore, core, defendingForce);
        Distribute(strike.distribution, atOthers, others, defendingForce);
    }

    static void Attack(AirUnit unit, Ship target) => target.attackedByAirUnitGroup.Add(unit);

    static Ship OneOf(List<Ship> ships) => DiceUtil.RandomItemFromCollection(ships)!;

    /// <summary>Who flies in formation aims at the core until it has its share.</summary>
    static (List<AirUnit> AtCore, List<AirUnit> AtOthers) Divide(AirStrike strike, AirUnitGroup attackers, int coreShips, int otherShips)
    {
        List<AirUnit> atCore = [], atOthers = [];
        foreach (var unit in attackers)
        {
            if (unit.isConfused) continue;

            bool hasCoreItsShare = strike.minimumPercentCoreTarget < 1
                || 100 * atCore.Count / attackers.count > strike.minimumPercentCoreTarget;
            bool aimsAtCore = coreShips > 0 && (otherShips == 0 || !hasCoreItsShare);
            (aimsAtCore ? atCore : atOthers).Add(unit);
        }
        return (atCore, atOthers);
    }

    static void Distribute(Distribution distribution, List<AirUnit> units, List<Ship> ships, Force force)
    {
        if (units.Count == 0 || ships.Count == 0) return;

        switch (distribution)
        {
            case Distribution.Random:
                foreach (var unit in units) Attack(unit, DrawAShipUsingWeightAmongShips(ships)!);
                break;
            case Distribution.Compact:
                Concentrate(units, [.. ships], force.CarrierSupportLightAA());
                break;
            case Distribution.Even:
                Spread(units, [.. ships]);
                break;
        }
    }

    /// <summary>As many as it takes against one ship, then the next.</summary>
    static void Concentrate(List<AirUnit> units, List<Ship> ships, int supportingAA)
    {
        var attacked = new List<Ship>();
        while (ships.Count > 0 && units.Count > 0)
        {
            var ship = DrawAShipUsingWeightAmongShips(ships)!;
            ships.Remove(ship);
            attacked.Add(ship);
            for (int needed = UnitsNeededAgainst(ship, supportingAA); needed > 0 && units.Count > 0; needed--) Attack(TakeOneOf(units), ship);
        }
        foreach (var unit in units) Attack(unit, OneOf(attacked));
    }

    static int UnitsNeededAgainst(Ship ship, int supportingAA)
    {
        int needed = ship.HP() + (ship.ShortRangeAA() + supportingAA) / 10 + (ship.IsBurning(true) ? -1 : 1);
        if (ship is Carrier && ship.IsOperative(true)) needed += 2;
        return Math.Max(needed, 1);
    }

    static AirUnit TakeOneOf(List<AirUnit> units)
    {
        int index = DiceUtil.DX(units.Count) - 1;
        var unit = units[index];
        units.RemoveAt(index);
        return unit;
    }

    /// <summary>The same number against each ship, those included that have lost their formation.</summary>
    static void Spread(List<AirUnit> units, List<Ship> ships)
    {
        int share = units.Count / ships.Count;
        bool isExact = units.Count % ships.Count == 0;
        while (units.Count > 0 && ships.Count > 0)
        {
            var unit = TakeOneOf(units);
            var ship = DrawAShipUsingWeightAmongShips(ships)!;
            Attack(unit, ship);
            if (ship.attackedByAirUnitGroup.count > share || isExact && ship.attackedByAirUnitGroup.count == share) ships.Remove(ship);
        }
    }

    /// <summary>Pilots dive on a working carrier rather than on a ship that burns. Null when there is none to choose.</summary>
    public static Ship? DrawAShipUsingWeightAmongShips(List<Ship> ships) => TargetDraw.ByWeight(ships, ship =>
    {
        int weight = ship.IsBurning(true) ? 1 : 2;
        if (ship.IsTakenFor<BB>()) weight++;
        if (ship.IsTakenFor<CV>()) weight += ship.IsOperative(true) ? 2 : 1;
        return weight;
    });

    /// <summary>The aircraft that aim at the ship attack it. Answers the bombs and torpedoes that hit.</summary>
    public static int InflictedDamageToTargetShip(Ship ship) => new AttackOnShip(GD.currentA2SBattle, ship).Resolve();
}
