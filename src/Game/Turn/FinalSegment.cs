namespace Zorvik;

/// <summary>The game is over.</summary>
public class FinalSegment : TurnSegment
{
    protected override bool Play()
    {
        GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
        return false;
    }
}
