namespace Zorvik;

/// <summary>Stands over the map in each phase of a lesson. The map stays in sight, and takes what the player does there.</summary>
public sealed class MapTutorialStepsViewController : BaseViewController
{
    public override bool HidesChart => false;
}
