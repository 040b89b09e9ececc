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

    /// <summary>The computer chooses another transport force to escort: a loaded one nearby, without an escort.</summary>
    public void AICheckForEscorting()
    {
        if (GD.IsSidePlayedByHuman(side) || IsEscortingAnotherForce()) return;

        int highest = int.MinValue;
        foreach (var convoy in Forces(side).With(force => force != this && force.IsTransport()))
        {
            int score = 6 * convoy.ShipsWithCargo().Count + DiceUtil.D10();
            if (!convoy.IsRetiring()) score -= 50;
            if (convoy.IsEscortedByAnotherForce()) score -= 100;
            if (convoy.SeaDistanceWithin(4, hexNumber) != null) score += 50;
            if (score <= highest) continue;

            highest = score;
            EscortForceNumber(convoy.number);
        }
    }
}
