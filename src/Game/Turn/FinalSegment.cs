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
        bool isLookedAtAgain = IsOnlineGameOver || IsSavedAsItEnded;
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
        if (!isLookedAtAgain)
        {
            if (GD.GameHeader()?.gameType == GameType.Online) EndOnlineGame();
            else GD.Save();
        }
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        return false;
    }

    // The segment runs again whenever somebody looks at the ended game.
    static bool IsOnlineGameOver => GD.GameHeader() is { gameType: GameType.Online, status: GameStatusType.Finished };

    static bool IsSavedAsItEnded => GD.scenario.finalResult != "" && !GD.GetForces().Has(static force => force.displayedIntelligence != L4 || force.IsNotLocated());

    // This saves it, too.
    static void EndOnlineGame()
    {
        var game = GE.GetOrCreate<MultiPlayerGameEvent>();
        game.EndOnlineGame(false);
        game.OpponentToPlay();
    }
}
