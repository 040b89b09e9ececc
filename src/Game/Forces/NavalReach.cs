using Status = Zorvik.CellMoveStatusType;

namespace Zorvik;

/// <summary>The hexes that a force may reach in this phase, with what it would find there.</summary>
/// <remarks>Asking rolls no dice and moves nobody: the map, the computer and the turn ask all the time.</remarks>
sealed class NavalReach(Force force)
{
    readonly ForceGroup forces = GD.GetForces();
    readonly bool feelsWind = GD.scenario.WindInUse() && force.IsCarrier();
    int? speedWithoutWind;

    /// <summary>Whether the force can do anything at all, if only fight where it is.</summary>
    public bool HasAnOpenHex()
    {
        // No hex further off is open unless one of the neighbours is.
        return MayFightAt(force.hexNumber)
            || GD.map.AdjacentHexesForNavalMoveAsInt(force).Exists(IsOpen);
    }

    public bool IsOpen(int neighbor) => StatusOfNeighbor(neighbor) is Status.MoveOK or Status.BattleOK;

    public Dictionary<int, Status> Hexes()
    {
        var reachable = new Dictionary<int, Status>();
        if (MayFightAt(force.hexNumber)) reachable[force.hexNumber] = Status.BattleOK;
        foreach (int hex in GD.map.AdjacentHexesForNavalMoveAsInt(force))
        {
            var status = StatusOfNeighbor(hex);
            if (status == Status.None) continue;

            reachable[hex] = status;
            bool maySailOn = status == Status.MoveOK && GD.map.WeatherAtHex(hex, false) != WeatherType.Storm;
            if (maySailOn) AddHexesBeyond(hex, reachable);
        }
        return reachable;
    }

    /// <summary><see cref="Status.None"/> for a hex that the scenario keeps for others.</summary>
    Status StatusOfNeighbor(int hex)
    {
        if (!force.MayMove(hex)) return Status.MoveError;
        if (!GD.scenario.ForceMayMoveIntoHex(force, hex)) return Status.None;
        if (IsTooSlowFor(hex)) return Status.MoveError;
        if (!IsHeldByEnemies(hex)) return Status.MoveOK;
        return force.MayInitiateSurfaceCombat() ? Status.BattleOK : Status.MoveError;
    }

    // Slow ships sail in some of three turns only, and those without any speed when the tow makes way.
    bool IsTooSlowFor(int hex) => SpeedBetween(force.hexNumber, hex) switch
    {
        0 => force.towedTurns > 0,
        1 => force.nbTurnsMove > 0,
        2 => force.nbTurnsMove > 1,
        _ => false,
    };

    void AddHexesBeyond(int hex, Dictionary<int, Status> reachable)
    {
        foreach (int next in GD.map.AdjacentHexesForNavalMoveAsInt(hex, force))
        {
            if (reachable.ContainsKey(next) || !force.MayMove(next)) continue;
            if (!force.MayMoveFast(SpeedBetween(hex, next))) continue;

            if (!IsHeldByEnemies(next)) reachable[next] = Status.MoveOK;
            else if (force.MayInitiateSurfaceCombat()) reachable[next] = Status.BattleOK;
        }
    }

    int SpeedBetween(int from, int to) => feelsWind
        ? force.Speed(GD.map.DirectionFromAnd(from, to))
        : speedWithoutWind ??= force.Speed(DirectionType.None);

    bool MayFightAt(int hex) => IsHeldByEnemies(hex) && force.MayInitiateSurfaceCombat();

    /// <summary>As far as the own side knows.</summary>
    bool IsHeldByEnemies(int hex) =>
        forces.Has(other => other.lastKnownHex == hex && force.MayMeetInBattle(other) && other.IsLocated());
}
