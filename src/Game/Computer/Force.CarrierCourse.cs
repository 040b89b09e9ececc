namespace Zorvik;

// Where carriers go: near the convoys, near their own aircraft, and as near the enemy's carriers as they dare.
public partial class Force
{
    const int LongestChase = 16, UnknownDistance = 99_999;

    Course CarrierCourse(DecisionLog? log)
    {
        bool hasDecks = NumberOfOperativeCarriers() > 0;
        if (hasDecks && EscortsConvoys() && ConvoyToJoin() is { } convoy)
        {
            log?.Weigh($"joins {DecisionLog.NameOf(convoy)}");
            return Course.ToByAir(convoy.hexNumber);
        }

        var (enemyHex, enemyDistance) = NearestEnemyCarriers();
        if (hasDecks && HexOfStrikeShortOfFuel() is { } strikeHex)
        {
            log?.Weigh("own strike short of fuel");
            return Course.ToByAir(strikeHex);
        }
        if (TargetOfPlannedStrikeShortOfFuel() is { } target)
        {
            log?.Weigh("planned strike out of reach");
            return Course.ToByAir(target);
        }

        bool isDecoy = GD.scenario.AIDecoyCVForSide(side);
        bool hasRangeAdvantage = nation.HasCarrierRangeAdvantage();
        int safeDistance = SafeDistance(hasDecks, isDecoy, hasRangeAdvantage);
        if (enemyDistance < UnknownDistance) log?.Weigh($"enemy carriers {enemyDistance} hexes off at {enemyHex}, stance {safeDistance}");
        if (enemyDistance < safeDistance) return Course.AwayFromByAir(enemyHex);
        if (safeDistance < enemyDistance && enemyDistance <= LongestChase && hasDecks) return Course.ToByAir(enemyHex);
        if (objective == null) return Course.Anywhere;

        int innerRadius = 5 + (hasRangeAdvantage ? 1 : 0) + (isDecoy ? 2 : 0);
        int outerRadius = 7 + (hasRangeAdvantage ? 2 : 0) + (isDecoy ? 1 : 0);
        if (objective.controlledBy == side && GD.scenario.AIStayCloserToFriendlyObjectivesForSide(side)) (innerRadius, outerRadius) = (0, 2);

        int goal = objective.HexNumber(this);
        int distance = GD.map.AirDistance(hexNumber, goal);
        log?.Weigh($"{objective.name} {distance} hexes off");
        if (distance < innerRadius || !hasDecks) return Course.AwayFrom(goal);
        return distance <= outerRadius ? Course.Anywhere : Course.To(goal);
    }

    bool EscortsConvoys() =>
        NumberOf<CVE>() > 0 || NumberOf<CVL>() > 0 && (nation.UseCVLAsEscort() || GD.scenario.AIStrategicTransportMissionForSide(side));

    // The nearest of those that it doesn't already cover from where it is.
    Force? ConvoyToJoin()
    {
        const int alreadyCovered = 5;
        Force? nearest = null;
        int least = UnknownDistance;
        foreach (var convoy in TRSForcesForSide(side))
        {
            int distance = GD.map.AirDistance(hexNumber, convoy.hexNumber);
            if (distance < alreadyCovered || distance > least) continue;

            nearest = convoy;
            least = distance;
        }
        return nearest;
    }

    (int Hex, int Distance) NearestEnemyCarriers()
    {
        bool remembers = GD.scenario.AIUseDistanceToLastKnownPositionOfEnemyCV(side);
        (int Hex, int Distance) nearest = (0, UnknownDistance);
        foreach (var enemy in GD.GetForces())
        {
            if (enemy.side == side || enemy.lastKnownHex < 1 || !enemy.DisplayedAsCarrier() || !enemy.IsLocated() && !remembers) continue;

            int distance = GD.map.AirDistance(hexNumber, enemy.lastKnownHex);
            if (distance < nearest.Distance || distance == nearest.Distance && DiceUtil.DX(2) == 1) nearest = (enemy.lastKnownHex, distance);
        }
        return nearest;
    }

    int? HexOfStrikeShortOfFuel() => GD.GetAirStrikes().Values.FirstOrDefault(strike =>
        strike.side == side
        && (strike.isTransferMission ? strike.targetAirBase : strike.returnAirBase) == airBase
        && strike.MissingEnduranceForSafeReturn() >= 0)?.hexNumber;

    int? TargetOfPlannedStrikeShortOfFuel()
    {
        if (airBase.strikeBox.CountAirUnitsInPreparation() + airBase.strikeBox2.CountAirUnitsInPreparation() == 0) return null;

        airBase.PredictionsForMissionsOnThisBaseUsingCarrier(null);
        var first = ShortfallOf(airBase.strikeBox);
        var second = ShortfallOf(airBase.strikeBox2);
        var worst = first.Missing >= second.Missing ? first : second;
        return worst is { Missing: >= 0, Target: > 0 } ? worst.Target : null;
    }

    static (int Missing, int Target) ShortfallOf(StrikeBox box)
    {
        var strikes = GD.shared.fakeAirStrikesForPrediction.GetValueOrDefault(box.name) ?? [];
        return strikes.Count == 0 ? (-1, 0) : (strikes.Max(strike => strike.MissingEnduranceForSafeReturn()), strikes[^1].targetLastKnownPosition);
    }

    /// <summary>The distance that the admiral keeps from enemy carriers. His mood is a die.</summary>
    int SafeDistance(bool hasDecks, bool isDecoy, bool hasRangeAdvantage)
    {
        int distance = DiceUtil.DX(8) + 2;
        if (isDecoy) distance = Math.Max(distance, DiceUtil.DX(8) + 2) + 1;
        if (IsLocated()) distance = Math.Max(distance, DiceUtil.DX(8) + 2) + 1;
        if (!hasDecks) return distance + 5;
        return isDecoy || hasRangeAdvantage ? distance : distance - 3;
    }
}
