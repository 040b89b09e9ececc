namespace Zorvik;

/// <summary>How the units of a box become a strike.</summary>
public partial class AirStrike
{
    /// <summary>All units of the box, seaplanes included.</summary>
    public static AirStrike? InitiateStrikeFrom(AirBaseBox? box, AirBase? target, bool isSimulation, bool longRangeCAP) =>
        InitiateStrikeFrom(box, target, isSimulation, longRangeCAP, ignoreSeaPlanes: false, box?.count ?? 0);

    /// <summary>A strike out of play, whose units are still in their box; null without a box.</summary>
    public static AirStrike? InitiateStrikeFrom(
        AirBaseBox? box, AirBase? target, bool isSimulation, bool longRangeCAP, bool ignoreSeaPlanes, int numberOfUnits)
    {
        if (box?.airBase is not { } start) return null;

        var strike = new AirStrike
        {
            side = start.side,
            isProbe = isSimulation || GD.shared.isInPredictionMode,
            startAirBase = start,
            returnAirBase = start,
            targetAirBase = target,
            isTransferMission = !longRangeCAP && target?.side == start.side,
            isLongRangeCAPMission = longRangeCAP,
            hexNumber = start.hexNumber,
            previousHexNumber = start.hexNumber,
        };
        if (box is StrikeBox orders) strike.TakeOrdersFrom(orders);

        var candidates = longRangeCAP ? strike.PatrolsFor(start) : strike.UnitsOf(box);
        if (ignoreSeaPlanes) candidates.Remove(unit => unit.isSeaPlane);
        bool isPlayersLook = isSimulation && !GD.shared.isInPredictionMode && GD.IsSidePlayedByHuman(start.side);
        using (isPlayersLook ? GD.GameSequence().DiceForLookingAt(100 * start.hexNumber + (int)box.missionType) : null)
            strike.Draw(numberOfUnits, candidates);

        if (target != null)
        {
            strike.range = GD.map.AirDistance(start.hexNumber, target.hexNumber);
            strike.targetLastKnownPosition = target.VisibleHexNumberForSide(strike.side);
        }
        return strike;
    }

    void TakeOrdersFrom(StrikeBox box)
    {
        waypointAirBase = box.waypointAirBase;
        returnWaypointAirBase = box.returnWaypointAirBase;
        alertWhenLanded = box.alertWhenLanded;
        distribution = box.distribution;
        minimumPercentCoreTarget = box.minimumPercentCoreTarget;

        // A base that is lost by now takes nobody in.
        if (GD.AirBaseByName(box.returnAirBaseName) is { } otherBase) returnAirBase = otherBase;
    }

    /// <summary>The fighters on patrol that reach the target and come back, those with the most fuel first.</summary>
    AirUnitGroup PatrolsFor(AirBase start)
    {
        int wayThereAndBack = 2 * GD.map.AirDistance(start.hexNumber, TargetHexNumber());
        return start.capBox.GetAll(unit => unit.IsNonDestroyedCAPWithAmmoAndWithMinRemainingEndurance(wayThereAndBack))
            .SortByEnduranceLeftDescOrder();
    }

    AirUnitGroup UnitsOf(AirBaseBox box) => box.GetAll(unit => !isTransferMission || unit.MayOperateOnAirBase(targetAirBase));

    void Draw(int numberOfUnits, AirUnitGroup candidates)
    {
        for (; numberOfUnits > 0 && candidates.count > 0; numberOfUnits--)
        {
            var unit = candidates[isLongRangeCAPMission ? 0 : DiceUtil.DX(candidates.count) - 1]!;
            if (!isProbe) unit.SetRepeatMission(false);
            candidates.Remove(unit);
            Add(unit);
        }
    }

    public static AirStrike? LaunchStrikeFromToLongRangeCAP(AirBaseBox? box, AirBase? target, bool isLongRangeCAP) =>
        LaunchStrikeFromToLongRangeCAP(box, target, isLongRangeCAP, ignoreSeaPlanes: false);

    /// <summary>Launches all units of a box, seaplanes left behind if asked.</summary>
    public static AirStrike? LaunchStrikeFromToLongRangeCAP(
        AirBaseBox? box, AirBase? target, bool isLongRangeCAP, bool ignoreSeaPlanes) =>
        LaunchStrikeFromToLongRangeCAPNumberOfUnits(box, target, isLongRangeCAP, ignoreSeaPlanes, box?.count ?? 0);

    /// <summary>A strike that cannot fly is returned, too, but stays out of play, and its units in their box.</summary>
    public static AirStrike? LaunchStrikeFromToLongRangeCAPNumberOfUnits(
        AirBaseBox? box, AirBase? target, bool isLongRangeCAP, bool ignoreSeaPlanes, int numberOfUnits)
    {
        var strike = InitiateStrikeFrom(box, target, isSimulation: false, isLongRangeCAP, ignoreSeaPlanes, numberOfUnits);
        if (strike == null || strike.count == 0 || target == null || strike.targetLastKnownPosition < 1) return strike;

        // Where fuel is short, nobody flies again without an order.
        if (strike.startAirBase is not FixedAirBase { isHavingFuelLimits: true })
        {
            foreach (var unit in strike._AirUnits) unit.SetRepeatMission(true);
        }
        CompleteAirStrikeInitationFrom(strike, box!);
        return strike;
    }

    /// <summary>Puts the strike into play and takes its units out of the box. A predicted one is kept apart.</summary>
    public static void CompleteAirStrikeInitationFrom(AirStrike strike, AirBaseBox box)
    {
        var start = box.airBase!;
        strike.hexNumber = strike.previousHexNumber = start.hexNumber;
        strike.range = GD.map.AirDistance(start.hexNumber, strike.TargetHexNumber());
        if (strike.count == 0) return;

        bool isPrediction = GD.shared.isInPredictionMode;
        if (isPrediction) strike.KeepAsPredictionOf(box);
        else GD.SetNewAirStrike(strike);

        int unitsBefore = box.count;
        foreach (var unit in strike._AirUnits)
        {
            unit.moved = false;
            if (!isPrediction) unit.observedDamageStatus = AirUnitDamageStatus.None;
            box.Remove(unit);
        }

        // Seaplanes that leave their ship fly under the name of a box in which they never were. Its orders stand.
        bool isLaunchOfTheBox = box.count < unitsBefore;
        if (!isLaunchOfTheBox || box is not StrikeBox strikeBox) return;

        strikeBox.EndPriorityOnceAllHaveLeft();
        if (!isPrediction) strikeBox.ForgetOrdersOnceAllHaveLeft();
    }

    void KeepAsPredictionOf(AirBaseBox box)
    {
        absoluteTurnPhaseOfLaunch = GD.GameSequence().AbsoluteTurnPhase();
        var predicted = GD.shared.fakeAirStrikesForPrediction;
        if (!predicted.TryGetValue(box.name, out var strikes)) predicted[box.name] = strikes = [];
        strikes.Add(this);
    }
}
