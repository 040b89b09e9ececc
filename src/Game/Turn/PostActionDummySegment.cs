namespace Zorvik;

/// <summary>Keeps how all forces stood when both sides had acted.</summary>
public class PostActionDummySegment : TurnSegment
{
    protected override bool Play()
    {
        GD.TakePictureOfForces();
        return true;
    }
}
