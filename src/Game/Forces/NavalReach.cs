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
            if (!MaySailOnFrom(hex, status)) continue;

            foreach (int next in GD.map.AdjacentHexesForNavalMoveAsInt(hex, force))
            {
                if (!reachable.ContainsKey(next) && StatusBeyond(hex, next) is not Status.None and var beyond) reachable[next] = beyond;
            }
        }
        return reachable;
    }

    /// <summary>The steps that lead to an open hex: one, or two on a way that is free. None to its own.</summary>
    public List<int> WayTo(int hex)
    {
        if (hex == force.hexNumber) return [];

        var neighbors = GD.map.AdjacentHexesForNavalMoveAsInt(force);
        if (neighbors.Contains(hex) && IsOpen(hex)) return [hex];

        var between = neighbors.FindAll(neighbor => MaySailOnFrom(neighbor, StatusOfNeighbor(neighbor))
            && GD.map.AdjacentHexesForNavalMoveAsInt(neighbor, force).Contains(hex) && StatusBeyond(neighbor, hex) != Status.None);
        return [between.MaxBy(force.AlternativeMoveValue), hex];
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

    bool IsTooSlowFor(int hex) => Force.IsTooSlow(SpeedBetween(force.hexNumber, hex), force.nbTurnsMove, force.isTowed);

    static bool MaySailOnFrom(int hex, Status status) =>
        status == Status.MoveOK && GD.map.WeatherAtHex(hex, false) != WeatherType.Storm;

    /// <summary>What the force finds two steps away; <see cref="Status.None"/> where it may not go on.</summary>
    Status StatusBeyond(int hex, int next)
    {
        if (next == force.hexNumber || !force.MayMove(next) || !force.MayMoveFast(SpeedBetween(hex, next))) return Status.None;

        using (force.At(hex))
        {
            if (!GD.scenario.ForceMayMoveIntoHex(force, next)) return Status.None;
        }
        if (!MayFaceWhoIsAt(next)) return Status.None;
        return IsHeldByEnemies(next) ? Status.BattleOK : Status.MoveOK;
    }

    int SpeedBetween(int from, int to) => feelsWind
        ? force.Speed(GD.map.DirectionFromAnd(from, to))
        : speedWithoutWind ??= force.Speed(DirectionType.None);

    public bool MayFaceWhoIsAt(int hex) => !IsHeldByEnemies(hex) || force.MayInitiateSurfaceCombat();

    bool MayFightAt(int hex) => IsHeldByEnemies(hex) && force.MayInitiateSurfaceCombat();

    /// <summary>As far as the own side knows.</summary>
    bool IsHeldByEnemies(int hex) =>
        forces.Has(other => other.lastKnownHex == hex && force.MayMeetInBattle(other) && other.IsLocated());
}
