namespace Zorvik;

// How a force that has had enough leaves the war.
public partial class Force
{
    /// <summary>Its port lies over the edge of the map: whoever is sent there leaves the war, too.</summary>
    bool IsBoundBeyondMap => objective != null && !GD.map.IsHexOnMap(objective.combatHexNumber);

    /// <summary>Where no way leads to the port, if it lies on the map at all, the force leaves over the edge.</summary>
    bool IsBoundForRetireHex =>
        IsJapanese() && !IsCarrier() && !IsBoundBeyondMap && GD.scenario.useJapanRetireHex
        && GD.map.StepsBySea(this, hexNumber, GD.map.japananeseRetireHex) != null;

    /// <summary>One step towards the hex where damaged ships gather, or off the map.</summary>
    public void RetirementMovement()
    {
        if (IsBoundForRetireHex) Follow(Course.To(GD.map.japananeseRetireHex));
        else if (BestHexForRetirement() is { } hex) Move(hex, false);

        if (!IsRetiring() && !IsBoundBeyondMap) return;

        if (MayLeaveMapViaEdge()) GD.shared.RetireForce(this);
        else if (IsJapanese() && !IsCarrier() && !IsBoundBeyondMap && hexNumber == GD.map.japananeseRetireHex) WaitAtRetireHex();
    }

    int? BestHexForRetirement()
    {
        int? best = null;
        int highest = int.MinValue;
        foreach (int hex in GD.map.AdjacentHexesForNavalMoveAsInt(this))
        {
            if (GD.map.StepsToRetreatEdge(this, hex) == null) continue;

            int value = AlternativeRetirementMoveValue(hex);
            if (value < highest || value == highest && DiceUtil.DX(2) != 1) continue;

            highest = value;
            best = hex;
        }
        return best;
    }

    public int AlternativeRetirementMoveValue(int targetHexNumber)
    {
        const int escortRange = 10, retireHexRange = 75;
        int escort = EscortedForce() is { } escorted ? escorted.SeaDistanceWithin(escortRange, hexNumber) ?? -1 : 0;
        bool isHeld = ForcesInPlayForSide(Side.Opposite(side)).Has(enemy => enemy.VisibleHexNumberForSide(side) == targetHexNumber);

        using var trial = At(targetHexNumber);
        int toEnemy = GD.map.FindClosestVisibleEnenyAndFriendlyForcesAround(this)[0];
        int toSafety = DistanceToRetreatEdge();
        if (IsBoundForRetireHex && StepsWithin(retireHexRange, GD.map.japananeseRetireHex) is { } steps) toSafety = Math.Min(toSafety, steps);

        int value = (IsJapanese() ? 74_900 : 49_900) - 1000 * toSafety + 10 * toEnemy + escort - 20 - (isHeld ? 500 : 0) + DiceUtil.D10();
        bool isStormy = IsJapanese() && GD.map.WeatherAtHex(targetHexNumber, false) == WeatherType.Storm;
        return isStormy ? value - 100 : value;
    }

    /// <summary>Where many ships gather, the damaged stay for repairs and the others sail again.</summary>
    void WaitAtRetireHex()
    {
        var scenario = GD.scenario;
        if (!scenario.useJapanRetireHex && !scenario.massiveUseOfJapanRetireHex) return;

        if (scenario.massiveUseOfJapanRetireHex)
        {
            LeaveDamagedShipsBehind();
        }
        else
        {
            refuelingTurns = 100;
            StopAutopilot();
        }
        CleanUp(false);
    }

    void LeaveDamagedShipsBehind()
    {
        var damaged = _Ships.FindAll(ship => ship.IsHeavyDamaged(false) || !ship.IsOperative(false));
        if (damaged.Count == count)
        {
            StayForRepairs();
            return;
        }

        if (damaged.Count > 0)
        {
            var behind = CreateForceFromSelf();
            foreach (var ship in damaged)
            {
                GiveShipTo(behind, ship);
                ship._IsUsingFullSpeed = false;
            }
            NameDetachedTaskForce(behind);
            DetachTaskForces(new ForceGroup { behind, this });
            behind.StayForRepairs();
        }
        if (GD.IsSidePlayedByComputer(SideType.Japanese)) refuelingTurns = 2;
        isRetiring = false;
    }

    void StayForRepairs()
    {
        isRetiring = true;
        isHavingFuelLimits = false;
        refuelingTurns = DiceUtil.DX(3) + 3;
        StopAutopilot();
    }
}
