using static Zorvik.Constants;

namespace Zorvik.WholeGames;

partial class Rulebook
{
    const int MostShips = 12, MostExhaustion = 8, LongestTow = 5;

    readonly Dictionary<string, int> damageBefore = [];
    readonly Dictionary<int, Force> numbersGiven = [];
    readonly Dictionary<int, int> hexesBefore = [];

    void AddShipRules()
    {
        AfterEachPhase(
            OneForceForEachShip, TheSunkenDoNotSail, AForceKeepsItsNumber, ShipsAnswerToTheirForce, DamageNeverHeals,
            NobodySpendsWhatHeLacks, DamageIsOfOneDegree, ForcesStayAtSea, ForcesAreNeverOverstrained, SubmarinesSailAlone);
        AtRestartPoints(TheUnseenAreUnknown);
    }

    static IEnumerable<Force> ForcesAndReinforcements() => GD.GetForces().Concat(GD.scenario.reinforcementForces.Values).Distinct();

    IEnumerable<string> OneForceForEachShip()
    {
        var seen = new Dictionary<Ship, Force>();
        foreach (var force in ForcesAndReinforcements())
        {
            foreach (var ship in force._Ships.Concat(force._SunkShips))
            {
                if (!seen.TryAdd(ship, force)) yield return $"{Name(ship)} is in {Name(seen[ship])} and in {Name(force)}, but a ship has one force.";
            }
        }
    }

    IEnumerable<string> TheSunkenDoNotSail()
    {
        foreach (var force in GD.GetForces())
        {
            if (force.count > MostShips) yield return $"{Name(force)} has {force.count} ships, but may have {MostShips}.";
            if (force._Ships.Find(ship => ship.IsSunk()) is { } sunk) yield return $"{Name(sunk)} has sunk, but sails on in {Name(force)}.";
        }
    }

    IEnumerable<string> AForceKeepsItsNumber()
    {
        foreach (var force in GD.GetForces())
        {
            if (GD.GetForce(force.number) != force) yield return $"{Name(force)} is registered under another number.";
            if (force.airBase.forceNumber != force.number) yield return $"The air base of {Name(force)} says {force.airBase.forceNumber}.";
            if (!numbersGiven.TryAdd(force.number, force) && numbersGiven[force.number] != force)
                yield return $"{Name(force)} bears the number of an earlier force.";
        }
    }

    static IEnumerable<string> ShipsAnswerToTheirForce()
    {
        foreach (var force in GD.GetForces())
        {
            foreach (var ship in force._Ships)
            {
                if (ship.side != force.side) yield return $"{Name(ship)} of {ship.side} sails in {Name(force)}.";
                if (ship.GroundBoxes().Any(box => box.airBase != force.airBase)) yield return $"The aircraft of {Name(ship)} don't answer to {Name(force)}.";
            }
        }
    }

    IEnumerable<string> DamageNeverHeals()
    {
        foreach (var ship in GD.GetShips())
        {
            int before = damageBefore.GetValueOrDefault(ship.name);
            damageBefore[ship.name] = ship.damage;
            if (ship.damage < before) yield return $"{Name(ship)} had lost {before} points and now {ship.damage}, but damage never heals.";
            if (ship.tempDamage != 0) yield return $"{Name(ship)} has {ship.tempDamage} pending points after the phase.";
            if (ship._TempShellHitsReceivedDuringBattleRound + ship._TempNavalTorpedoHitsReceivedDuringBattleRound != 0)
                yield return $"{Name(ship)} still counts the hits of a battle round.";
        }
    }

    static IEnumerable<string> NobodySpendsWhatHeLacks()
    {
        foreach (var ship in ForcesAndReinforcements().SelectMany(force => force._Ships))
        {
            var stocks = new (string What, int Used, int Most)[]
            {
                ("torpedoes", ship._TorpedoAmmoSpent, ship.TorpedoAmmo()),
                ("depth charges", ship.DepthChargesSpent(), ship.InitialDepthCharges()),
                ("companies", ship._CargoLoaded, ship.CargoCapacity()),
                ("turrets", ship._DestroyedTurrets, ship.InitialNumberOfTurrets()),
                ("elevators", ship.destroyedElevators, ship._Elevators),
            };
            foreach (var (what, used, most) in stocks)
            {
                if (used < 0 || used > most) yield return $"{Name(ship)} counts {used} {what} of {most}.";
            }
        }
    }

    static IEnumerable<string> DamageIsOfOneDegree()
    {
        (string, string)[] degrees = [(CriticalHit_MinorFire, CriticalHit_MajorFire), (CriticalHit_DamagedFlightDeck, CriticalHit_DestroyedFlightDeck)];
        foreach (var ship in GD.GetShips())
        {
            foreach (var (light, heavy) in degrees)
            {
                if (ship._CriticalDamage.Contains(light) && ship._CriticalDamage.Contains(heavy)) yield return $"{Name(ship)} has both {light} and {heavy}.";
            }
        }
    }

    IEnumerable<string> ForcesStayAtSea()
    {
        foreach (var force in GD.GetForces())
        {
            int hex = force.hexNumber;
            if (GD.map.HexWithNumber(hex) == null) yield return $"{Name(force)} is off the map.";
            if (GD.map.IsGroundHex(hex)) yield return $"{Name(force)} stands on land.";

            bool isNew = !hexesBefore.TryGetValue(force.number, out int before);
            hexesBefore[force.number] = hex;
            if (isNew || before == hex) continue;
            if (GD.map.IsHexsideProhibited(force.previousHexNumber, hex)) yield return $"{Name(force)} crossed the closed side from {force.previousHexNumber}.";
        }
    }

    static IEnumerable<string> ForcesAreNeverOverstrained()
    {
        foreach (var force in GD.GetForces())
        {
            if (force.surfaceBattleExhaust is < 0 or > MostExhaustion) yield return $"{Name(force)} has an exhaustion of {force.surfaceBattleExhaust}.";
            if (force.towedTurns is < 0 or > LongestTow) yield return $"{Name(force)} has been towed for {force.towedTurns} turns.";
        }
    }

    static IEnumerable<string> SubmarinesSailAlone() => GD.GetSubmarineForces()
        .Where(force => force.count != 1)
        .Select(force => $"{Name(force)} holds {force.count} ships, but submarines sail alone.");

    static IEnumerable<string> TheUnseenAreUnknown()
    {
        foreach (var force in GD.GetForces())
        {
            if (!force.IsLocated() && force.displayedIntelligence != L0) yield return $"{Name(force)} isn't located, but shown as {force.displayedIntelligence}.";
            if (force.DisplayedLevel() > force.Level()) yield return $"{Name(force)} is shown as {force.displayedIntelligence}, but is {force.intelligence}.";
        }
    }
}
