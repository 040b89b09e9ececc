namespace Zorvik;

/// <summary>A force that keeps another one company.</summary>
public partial class Force
{
    public bool IsEscortingAnotherForce() => escortedForceNumber > 0;

    /// <summary>Null when the force escorts nobody who is still in play.</summary>
    public Force? EscortedForce() => escortedForceNumber < 1 ? null : GD.GetForce(escortedForceNumber);

    public void StopEscorting() => escortedForceNumber = 0;

    public void EscortForceNumber(int forceNumber) => escortedForceNumber = forceNumber;

    public bool IsEscortedByAnotherForce() => EscortingForces().count > 0;

    public ForceGroup EscortingForces() => GD.GetForces().With(force => force.EscortedForce()?.number == number);

    /// <summary>The computer chooses a transport force to escort.</summary>
    public void AICheckForEscorting() => throw new NotImplementedException();
}
