namespace Zorvik;

/// <summary>One hex at a time: every naval move is made of these steps.</summary>
public partial class Force
{
    public bool Move(int destinationHexNumber) => Move(destinationHexNumber, false);
    public bool Move(int destinationHexNumber, bool isRetreating) => throw new NotImplementedException();

    public void MoveToOrFromHexNumberCloserCheckingDistanceByAirUsingCloseReactionIsRetreatingMayUseAutopilot(
        int targetHex, bool closer, bool byAir, bool usingCloseReaction, bool isRetreating, bool mayUseAutopilot) =>
        throw new NotImplementedException();

    public void MoveCloserToHexNumberCheckingDistanceByAirUsingCloseReactionMayUseAutopilot(
        int targetHex, bool byAir, bool usingCloseReaction, bool mayUseAutopilot) =>
        MoveToOrFromHexNumberCloserCheckingDistanceByAirUsingCloseReactionIsRetreatingMayUseAutopilot(
            targetHex, closer: true, byAir, usingCloseReaction, isRetreating: false, mayUseAutopilot);

    public void MoveFartherFromHexNumberByAirUsingCloseReactionIsRetreatingMayUseAutopilot(
        int targetHex, bool byAir, bool usingCloseReaction, bool isRetreating, bool mayUseAutopilot) =>
        MoveToOrFromHexNumberCloserCheckingDistanceByAirUsingCloseReactionIsRetreatingMayUseAutopilot(
            targetHex, closer: false, byAir, usingCloseReaction, isRetreating, mayUseAutopilot);

    /// <summary>One step away from another force, which does not count as the move of the turn.</summary>
    public void RetreatFrom(Force force) => throw new NotImplementedException();

    /// <summary>Whether the computer must not send the force into the hex.</summary>
    public bool ViolateAIMoveRestrictionsToHexUsingCloseReactionIsRetreating(
        int targetHexNumber, bool usingCloseReaction, bool isRetreating) => throw new NotImplementedException();
}
