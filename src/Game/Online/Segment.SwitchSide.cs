namespace Zorvik;

partial class Segment
{
    /// <summary>
    /// Hands a two-player game over when the segment's side plays on the other device. True when it does so now.
    /// </summary>
    public bool SwitchSide()
    {
        if (!GD.IsMultiPlayerGame() || GD.GameHeader() is not { } header || !PassTurn(header)) return false;

        GD.Save();
        GM.RefreshMyOnlineGames(header.gameName);
        return true;
    }

    /// <summary>Makes the segment's side the one that acts. True when the turn has gone to the other device with that.</summary>
    protected bool PassTurn(GameHeader header)
    {
        bool changes = header.activeSide != side;
        header.activeSide = side;
        if (!changes || side == GD.SidePlayedByHumanPlayerOnThisDevice()) return false;

        GD.AddLogEvent(EnemyTurnLogEvent.For(Side.Opposite(side)));
        GE.GetOrCreate<MultiPlayerGameEvent>().OpponentToPlay();
        return true;
    }
}
