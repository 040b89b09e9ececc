namespace Zorvik;

/// <summary>The player names a hex, and the force sails there by itself, turn after turn.</summary>
public partial class Force
{
    /// <summary>Why the force can't be sent to a hex, in the player's language; null if it can.</summary>
    public string? ReasonNotToSteerFor(int hex)
    {
        if (hex == hexNumber) return L.Str("Autopilot_Here");
        if (GD.map.IsGroundHex(hex)) return L.Str("Autopilot_Land");
        if (IsCarrier() && GD.map.IsCoastalHex(hex)) return L.Str("Autopilot_Coast");
        if (GD.map.StepsBySea(this, hexNumber, hex) == null) return L.Str("Autopilot_NoWay");
        return GD.scenario.ForceMayAutopilotToHex(this, hex) ? null : GD.scenario.AutoPilotRestrictionForForce(this) ?? L.Str("Autopilot_NoWay");
    }

    /// <summary>Whether the force lies where it is steered for, or as near as it may: carriers keep off a coast.</summary>
    public bool IsAtAutopilotHex() => autopilotHexNumber > 0 && GD.map.StepsBySea(this, hexNumber, autopilotHexNumber) == 0;

    /// <summary>Where the force will be after so many phases, if nothing holds it up; where it is for none or fewer.</summary>
    public int ExpectedHexNumber(int phases)
    {
        if (autopilotHexNumber < 1 || GD.map.StepsBySea(this, hexNumber, autopilotHexNumber) is not (> 0 and var steps)) return hexNumber;

        // As a turn ends, ships that are about to sail have arrived at once.
        int turns = (Math.Max(phases, 0) + GD.GameSequence().Phase() - 1) / PhasesPerTurn;
        int left = StepsLeftByTurn(autopilotHexNumber, steps).Take(turns).DefaultIfEmpty(steps).Last();
        return HexOnTheWay(autopilotHexNumber, steps, left);
    }

    /// <summary>Roughly: it sails around all land.</summary>
    int HexOnTheWay(int targetHex, int steps, int stepsLeft)
    {
        var way = GD.map.HexesByAirBetweenAnde(hexNumber, targetHex);
        return way[((steps - stepsLeft) * (way.Count - 1) + steps / 2) / steps];
    }

    /// <summary>Ends the steering and takes its mark off the map.</summary>
    public void StopAutopilot()
    {
        int destination = autopilotHexNumber;
        autopilotHexNumber = 0;
        if (destination == 0 || GD.HexWithNumber(destination) is not { } cell || !cell.HasStatus(CellStatusType.Autopilot)) return;

        cell.RemoveStatus(CellStatusType.Autopilot);
        GD.screen.UpdateCell(destination);
    }
}
