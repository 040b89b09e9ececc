using static Zorvik.Constants;

namespace Zorvik;

/// <summary>The game is over: both sides see everything.</summary>
public class FinalSegment : TurnSegment
{
    protected override bool Play()
    {
        GD.scenario.LastTurnCleanUp();
        UD.AddAchievementAndSave(GD.scenario.title.ToString());
        GD.GameSequence().StopFastAdvanceMode();
        foreach (var force in GD.GetForces())
        {
            force.displayedIntelligence = L4;
            force.Locate();
        }
        foreach (var strike in GD.GetAirStrikes().Values)
        {
            strike.isDetected = true;
            GD.screen.Synchronize(strike);
        }
        EndOnlineGame();
        GD.Save();
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        return false;
    }

    /// <summary>Tells the opponent, once: the segment runs again whenever somebody runs the ended game on.</summary>
    static void EndOnlineGame()
    {
        if (!GD.IsMultiPlayerGame() || GD.GameHeader() is not { gameType: GameType.Online } header) return;
        if (header.status == GameStatusType.Finished) return;

        var game = GE.GetOrCreate<MultiPlayerGameEvent>();
        game.EndOnlineGame(false);
        game.OpponentToPlay();
    }
}
