namespace Zorvik;

/// <summary>Scatters the forces that could not choose their place exactly.</summary>
public class PostSetUpSegment : TurnSegment
{
    protected override bool Play()
    {
        if (!GD.GameSequence().IsTheVeryFirstPhase()) return true;

        foreach (var force in GD.GetForces())
        {
            if (force.IsSubmarine()) force.patrolHex = force.hexNumber;
            Scatter(force);

            // Regrouping before the first turn costs nobody his first move.
            force.hasMoved = false;
        }
        return true;
    }

    static void Scatter(Force force)
    {
        int precision = GD.scenario.ForceSetUpPrecision(force);
        var setUpHexes = SetUpSegment.SetUpHexes(force);
        if (setUpHexes.Count == 0 || precision <= 0) return;

        bool staysOffTheCoast = force.IsCarrier() || force.IsSubmarine();
        var hexes = GD.map.NavalHexesWithinRangeFromIgnoreCoastalHexesIgnoreGroundHexes(
            0, precision, force.hexNumber, staysOffTheCoast, ignoreGroundHexes: true);
        if (force.IsSubmarine()) hexes = hexes.FindAll(setUpHexes.Contains);
        if (hexes.Count > 0) force.hexNumber = hexes[DiceUtil.DX(hexes.Count) - 1];
    }
}
