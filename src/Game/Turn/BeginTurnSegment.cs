namespace Zorvik;

/// <summary>Opens a turn: reinforcements arrive, every force may sail again, and the weather drifts on.</summary>
public class BeginTurnSegment : TurnSegment
{
    /// <summary>Turns after which the wind changes.</summary>
    const int TurnsOfSteadyWind = 9;

    /// <summary>Chance in percent that a cloud drifts anywhere but with the wind.</summary>
    const int ChanceOfStrayCloud = 25;

    /// <summary>A force without speed is towed by one hex in so many turns.</summary>
    public const int TurnsPerTow = 6;

    protected override bool Play()
    {
        var clock = GD.GameSequence();
        LogUtil.LogMessage("TURN=" + clock.turn);
        TipOfTheDay();
        if (clock.GameEnds())
        {
            GD.scenario.LastTurnCleanUp();
            UD.AddAchievementAndSave(GD.scenario.title.ToString());
            clock.StopFastAdvanceMode();
            GD.Save();
        }
        else
        {
            Step("Check reinforcement from scenario", GD.scenario.CheckReinforcement);
            Step("markNavalUnitsAsUnmoved", MarkNavalUnitsAsUnmoved);
            Step("resetAttackStatusOfAirbase", ResetAttackStatusOfAirbase);
            Step("manageWeather", ManageWeather);
            AnnounceLastTurn();
        }
        GD.screen.DisplayNightDay();
        return true;
    }

    /// <summary>Who plans for tomorrow would be surprised by the verdict.</summary>
    static void AnnounceLastTurn()
    {
        var clock = GD.GameSequence();
        bool isLast = clock.DaysLeft() == 0 && Math.Min(clock.TurnsLeft(), clock.FirstNightTurn() - clock.turn) == 1;
        if (!isLast || GD.scenario is TutorialScenario) return;

        foreach (var side in GD.scenario.Sides().Where(GD.IsSidePlayedByHuman)) GD.AddLogEvent(new TipLogEvent(side, TipLogEvent.LastTurn) { isMajor = true });
    }

    public static void TipOfTheDay()
    {
        var clock = GD.GameSequence();
        if (clock.day == 1 && clock.turn == GD.scenario.startTurn) GD.scenario.DisplayTipOfTheDay();
    }

    public static void MarkNavalUnitsAsUnmoved()
    {
        bool isSpecialTurn = GD.GameSequence().SpecialNavalMoveThisTurn();
        foreach (var force in GD.GetForces())
        {
            if (isSpecialTurn) force.nbTurnsMove = force.nbTurnsFastMove = 0;
            force.hasMovedLastTurn = force.hasMoved;
            force.hasMoved = force.isTowed = false;
            if (force.Speed() != 0) force.towedTurns = 0;
            else WaitForTow(force);
        }
    }

    static void WaitForTow(Force force)
    {
        force.towedTurns = (force.towedTurns + 1) % TurnsPerTow;
        force.isTowed = force.towedTurns == 0;
        force.hasMoved = !force.isTowed;
        if (force.isTowed) force.hasMovedLastTurn = false;
    }

    public static void ResetAttackStatusOfAirbase()
    {
        foreach (var airBase in GD.AllActiveAirBases()) airBase.hasAttackedThisTurn = false;
    }

    public static void ManageWeather()
    {
        int turn = GD.GameSequence().AbsoluteTurn();
        if (turn == GD.scenario.startTurn || turn % TurnsOfSteadyWind == 0) GD.map.DetermineWindDirection();
        if (turn % 2 != 0)
        {
            GD.screen.UpdateAllCells();
            return;
        }

        DriftClouds(GD.map);
        GD.screen.UpdateWeather();
    }

    static void DriftClouds(HexGrid map)
    {
        var clouds = new List<int>();
        int lost = 0;
        foreach (int cloud in map.cloudHexes ?? [])
        {
            if (map.GetSeaArea(cloud) == null) continue;

            var course = DiceUtil.D100() <= ChanceOfStrayCloud ? map.RandomWindDirection() : map.WindDirectionAtHex(cloud);
            int hex = map.DestinationHexMovingFrom(course, cloud);
            if (map.IsHexOnMap(hex)) clouds.Add(hex);
            else lost++;
        }
        map.cloudHexes = clouds;
        for (int i = 0; i < lost; i++) map.DropOneCloudAnywhere();
    }
}
