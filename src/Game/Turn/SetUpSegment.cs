namespace Zorvik;

/// <summary>Before the first turn, a side places its forces.</summary>
public class SetUpSegment(SideType side) : TurnSegment(side)
{
    /// <summary>The sides played by a human that have forces to place.</summary>
    public List<SideType> setUpNeededForSide = [];

    protected override bool Play()
    {
        var clock = GD.GameSequence();
        if (!clock.IsTheVeryFirstPhase() || clock.segmentNumber >= 100) return true;

        PlaceForces();
        if (setUpNeededForSide.Count == 0) return true;

        clock.ComputeNbMovableForceThisPhase(side);
        return SaveAndCheckActivePlayer();
    }

    void PlaceForces()
    {
        foreach (var force in GD.GetForces())
        {
            var hexes = SetUpHexes(force);
            if (hexes.Count == 0) continue;

            if (force.side == side)
            {
                force.hexNumber = force.hexBeforePlayerNavalMove = hexes[DiceUtil.DX(hexes.Count) - 1];
                GD.screen.Synchronize(force, refreshWholeUI: true);
            }
            if (GD.IsSidePlayedByHuman(force.side) && !setUpNeededForSide.Contains(force.side)) setUpNeededForSide.Add(force.side);
        }
    }

    internal static List<int> SetUpHexes(Force force) =>
        force.IsSubmarine() ? GD.map.SubPatrolHexes(force.setUpArea) : GD.scenario.ForceSetUpHexes(force);

    /// <summary>Waits for the player, on this device or the other. True when this side has nothing to place.</summary>
    public bool SaveAndCheckActivePlayer()
    {
        bool isNeeded = setUpNeededForSide.Contains(side);
        var opponent = Side.Opposite(side);
        if (GD.IsMultiPlayerGame())
        {
            bool playsFirst = GD.GameSequence().OrderOfPlay(side) == 0;
            bool isOpponentsTurn = !isNeeded && (!playsFirst || setUpNeededForSide.Contains(opponent));
            GD.GameHeader()!.activeSide = isOpponentsTurn ? opponent : side;
        }
        if (!isNeeded) return true;

        bool isHis = IsPlacedHere;
        if (GD.IsMultiPlayerGame())
        {
            if (!isHis) GD.AddLogEvent(EnemyTurnLogEvent.For(GD.SidePlayedByHumanPlayerOnThisDevice()));

            // Placing takes its time. Meanwhile the other one finds the game among his own, and sees who has come.
            GD.Save();
        }
        if (isHis) WaitForPlayer();
        else GE.GetOrCreate<MultiPlayerGameEvent>().OpponentToPlay();
        return false;
    }

    /// <summary>Not on the other device of a two-player game.</summary>
    bool IsPlacedHere => !GD.IsMultiPlayerGame() || GD.GameHeader()!.activeSide == side && side == GD.SidePlayedByHumanPlayerOnThisDevice();
}
