/*
 * Checks ships and forces: that a ship belongs to one force, that forces keep their numbers and
 * vanish when empty, and that damage, stocks, fuel and cargo stay within their limits.
 * AddShipRules ties the rules to the end of a phase, and one to the restart point. Some rules
 * judge the present state alone; others compare it with dictionaries that they update as they run,
 * so they depend on running regularly. ForgetShips empties these, after which the next run takes
 * stock anew.
 */
using static Zorvik.Constants;

namespace Zorvik.WholeGames;

partial class Rulebook
{
    /// <summary>
    /// These limits are inclusive: 12 ships or an exhaustion of 8 still pass.
    /// </summary>
    const int MostShips = 12, MostExhaustion = 8, LongestTow = 5, FullTanks = 60, CompaniesLoadedInATurn = 2;

    readonly Dictionary<string, int> damageBefore = [];
    /// <summary>
    /// Keeps a number with the first force that bore it, even after that force has left play, so
    /// that a later reuse shows.
    /// </summary>
    readonly Dictionary<int, Force> numbersGiven = [];
    /// <summary>
    /// By force number: the turn in which a force was first seen empty, and its fuel at the last
    /// run.
    /// </summary>
    readonly Dictionary<int, int> emptySince = [], fuelBefore = [];
    readonly Dictionary<Ship, (int Companies, int Hits)> holdsBefore = [];

    void AddShipRules()
    {
        At(Moment.PhaseOver,
            OneForceForEachShip, NoShipIsLost, TheSunkenDoNotSail, NoForceIsTooLarge, EmptyForcesAreGone, AForceKeepsItsNumber, ShipsAnswerToTheirForce,
            DamageNeverHeals, NobodySpendsWhatHeLacks, DamageIsOfOneDegree, ForcesAreNeverOverstrained, TanksHaveABottom,
            CompaniesComeAndGoOverTheBeach, NobodyIsKnownBetterThanHeIs);
        At(Moment.RestartPoint, TheUnseenAreUnknown);
    }

    /// <summary>
    /// numbersGiven compares force objects. If it outlived them, new objects under the same numbers
    /// would be reported.
    /// </summary>
    void ForgetShips()
    {
        numbersGiven.Clear();
        emptySince.Clear();
        fuelBefore.Clear();
        holdsBefore.Clear();
        damageBefore.Clear();
    }

    /// <summary>
    /// Without Distinct, a force in both collections would come twice, and OneForceForEachShip
    /// would report its ships as being in two forces.
    /// </summary>
    static IEnumerable<Force> ForcesAndReinforcements() => GD.GetForces().Concat(GD.scenario.reinforcementForces.Values).Distinct();

    static IEnumerable<string> OneForceForEachShip()
    {
        var seen = new Dictionary<Ship, Force>();
        foreach (var force in ForcesAndReinforcements())
        {
            foreach (var ship in force._Ships.Concat(force._SunkShips))
            {
                if (!seen.TryAdd(ship, force)) yield return $"{Name(ship)} is in {Name(seen[ship])} and in {Name(force)}, but a ship has one force.";
                // A ship must be the very object registered under her name. Ships with an empty
                // name can't be looked up and are skipped.
                if (ship.name != "" && GD.GetShip(ship.name) != ship) yield return $"{Name(force)} sails with a copy of {Name(ship)}.";
            }
        }
    }

    /// <summary>Who is in no force has left play with his, which his aircraft still answer to.</summary>
    static IEnumerable<string> NoShipIsLost()
    {
        var known = ForcesAndReinforcements().SelectMany(force => force._Ships.Concat(force._SunkShips)).ToHashSet();
        foreach (var ship in GD.GetShips())
        {
            if (!ship._HasBeenBroughtIntoPlay || ship.IsSunk() || known.Contains(ship)) continue;
            // The hangar still leads to the ship's last air base. If no force has that base's
            // number any more, she left play with it and isn't missed.
            if (ship.hangarBox.airBase is CarrierAirBase airBase && GD.GetForce(airBase.forceNumber) is { } force)
                yield return $"{Name(ship)} belonged to {Name(force)} and is nowhere now.";
        }
    }

    static IEnumerable<string> TheSunkenDoNotSail()
    {
        foreach (var force in GD.GetForces())
        {
            if (force._Ships.Find(ship => ship.IsSunk()) is { } sunk) yield return $"{Name(sunk)} has sunk, but sails on in {Name(force)}.";
        }
    }

    static IEnumerable<string> NoForceIsTooLarge() => GD.GetForces()
        .Where(force => force.count > MostShips)
        .Select(force => $"{Name(force)} has {force.count} ships, but may have {MostShips}.");

    IEnumerable<string> EmptyForcesAreGone()
    {
        int turn = GD.GameSequence().AbsoluteTurn();
        foreach (var force in GD.shared.AllForces())
        {
            // An empty force is given the rest of the turn. If first seen empty in turn 5, it
            // passes until turn 5 is over and is reported from turn 6 on. Getting a ship again
            // clears the entry.
            if (force.count > 0) emptySince.Remove(force.number);
            else if (emptySince.GetValueOrDefault(force.number, turn) < turn) yield return $"{Name(force)} lost its last ship a turn ago, but is still in play.";
            else emptySince[force.number] = turn;
        }
    }

    IEnumerable<string> AForceKeepsItsNumber()
    {
        foreach (var force in GD.GetForces())
        {
            if (GD.GetForce(force.number) != force) yield return $"{Name(force)} is registered under another number.";
            if (force.airBase.forceNumber != force.number) yield return $"The air base of {Name(force)} says {force.airBase.forceNumber}.";
            // TryAdd succeeds for a new number. For a known one, the force must be the same object
            // as before.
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
                // Other rules go from a ship's boxes over the air base to the force, so a box that
                // points to another base would lead them astray.
                if (ship.GroundBoxes().Any(box => box.airBase != force.airBase)) yield return $"The aircraft of {Name(ship)} don't answer to {Name(force)}.";
            }
        }
    }

    IEnumerable<string> DamageNeverHeals()
    {
        foreach (var ship in GD.GetShips())
        {
            // An unknown ship starts from 0, so her first damage passes. Later, 3 followed by 2 is
            // reported.
            int before = damageBefore.GetValueOrDefault(ship.name);
            damageBefore[ship.name] = ship.damage;
            if (ship.damage < before) yield return $"{Name(ship)} had lost {before} points and now {ship.damage}, but damage never heals.";
            if (ship.tempDamage != 0) yield return $"{Name(ship)} has {ship.tempDamage} pending points after the phase.";
            // Both counts belong to a single battle round and must be back at 0 when the phase
            // ends.
            if (ship._TempShellHitsReceivedDuringBattleRound + ship._TempNavalTorpedoHitsReceivedDuringBattleRound != 0)
                yield return $"{Name(ship)} still counts the hits of a battle round.";
        }
    }

    static IEnumerable<string> NobodySpendsWhatHeLacks()
    {
        foreach (var ship in ForcesAndReinforcements().SelectMany(force => force._Ships))
        {
            // What is used must lie between 0 and the most there is, both included. Ships of
            // reinforcements are checked too, sunken ones aren't.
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

    /// <summary>
    /// The heavier degree has to replace the lighter one. Degrees of different pairs, such as a
    /// minor fire and a destroyed flight deck, may go together.
    /// </summary>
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

    static IEnumerable<string> ForcesAreNeverOverstrained()
    {
        foreach (var force in GD.GetForces())
        {
            if (force.surfaceBattleExhaust is < 0 or > MostExhaustion) yield return $"{Name(force)} has an exhaustion of {force.surfaceBattleExhaust}.";
            if (force.towedTurns is < 0 or > LongestTow) yield return $"{Name(force)} has been towed for {force.towedTurns} turns.";
        }
    }

    IEnumerable<string> TanksHaveABottom()
    {
        foreach (var force in GD.GetForces().With(force => force.isHavingFuelLimits))
        {
            // The default lets any amount pass at the first look, so a force may start with more
            // than FullTanks.
            int before = fuelBefore.GetValueOrDefault(force.number, int.MaxValue);
            fuelBefore[force.number] = force.fuelPoints;
            // Only a rise above both the last amount and FullTanks is reported. From 40 points a
            // force may go up to 60; one that had 72 may keep them, but not reach 73.
            if (force.fuelPoints > Math.Max(before, FullTanks)) yield return $"{Name(force)} has taken on fuel up to {force.fuelPoints} points, but its tanks hold {FullTanks}.";
        }
    }

    /// <summary>Troops land and embark at the end of a turn only; in between a hold empties by hits.</summary>
    IEnumerable<string> CompaniesComeAndGoOverTheBeach()
    {
        bool turnHasEnded = GD.GameSequence().segmentNumber == 200;
        foreach (var force in GD.GetForces())
        {
            foreach (var ship in force._Ships)
            {
                int hits = ship._BombHitsReceived + ship._ShellHitsReceived + ship._TorpedoHitsReceived;
                // A ship seen for the first time is compared with herself, which gives no change.
                var (before, hitsBefore) = holdsBefore.GetValueOrDefault(ship, (ship._CargoLoaded, hits));
                holdsBefore[ship] = (ship._CargoLoaded, hits);

                int loaded = ship._CargoLoaded - before;
                // At the end of a turn, going from 4 to 6 companies passes and 7 is reported; at
                // other times 5 is already too many.
                if (loaded > (turnHasEnded ? CompaniesLoadedInATurn : 0)) yield return $"{Name(ship)} carried {before} companies and now {ship._CargoLoaded}.";
                // A loss amid the turn needs at least one new hit of any kind since the last run;
                // how many companies a hit costs isn't checked.
                if (loaded < 0 && !turnHasEnded && hits == hitsBefore) yield return $"{Name(ship)} has lost {-loaded} companies amid the turn without a hit.";
            }
        }
    }

    /// <summary>
    /// What is shown may lag behind what is known, but not run ahead of it.
    /// </summary>
    static IEnumerable<string> NobodyIsKnownBetterThanHeIs() => GD.GetForces()
        .Where(force => force.DisplayedLevel() > force.Level())
        .Select(force => $"{Name(force)} is shown as {force.displayedIntelligence}, but is {force.intelligence}.");

    /// <summary>
    /// Runs at the restart point only, so a force may still be shown at a higher level at the end
    /// of a phase.
    /// </summary>
    static IEnumerable<string> TheUnseenAreUnknown() => GD.GetForces()
        .Where(force => !force.IsLocated() && force.displayedIntelligence != L0)
        .Select(force => $"{Name(force)} isn't located, but shown as {force.displayedIntelligence}.");
}
