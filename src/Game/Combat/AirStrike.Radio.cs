namespace Zorvik;

/// <summary>New orders on the way: they only count if the radio carries them.</summary>
public partial class AirStrike
{
    public bool MayBeRecalled() => throw new NotImplementedException();
    public void Recall() => throw new NotImplementedException();
    public AirStrike SubStrikeCheckingLandingBase(AirBase? airBase) => throw new NotImplementedException();
    public bool MayChangeOfTarget() => !hasChangedOfTarget;
    public bool ChangeTarget(AirBase newTarget) => throw new NotImplementedException();
    public bool ChooseNewTargetAirBase(AirBase newTarget) => MayChangeOfTarget() && ChangeTarget(newTarget);

    /// <summary>The chance in percent that a message between the side and the strike gets through.</summary>
    public int ChanceOfWorkingRadioWithMessage(int hexNumber, SideType side) => throw new NotImplementedException();
}
