using System.Text;
using System.Xml;
using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>What a player's move changes besides the force's own place, to be put back when he takes the move back.</summary>
sealed class StateBeforeMove
{
    readonly record struct Flight(int Strike, int Hex, int PreviousHex, int TargetPosition);

    readonly bool bombards, createsSeaPlaneBase, transfersSeaPlanes;

    /// <summary>Where the autopilot steered for until this move led there; 0 for anywhere else.</summary>
    public int reachedHex;

    // Enemies too: those above the force watch where it goes.
    readonly List<Flight> flights;

    public StateBeforeMove(Force force)
    {
        bombards = force.readyToBombard;
        createsSeaPlaneBase = force.readyToCreateSeaPlaneBase;
        transfersSeaPlanes = force.readyToTransferSeaPlanes;
        flights =
        [
            .. GD.GetAirStrikes().Values.Where(force.IsTargetOf)
                .Select(strike => new Flight(strike.number, strike.hexNumber, strike.previousHexNumber, strike.targetLastKnownPosition)),
        ];
    }

    public StateBeforeMove(XmlNode element)
    {
        bombards = element.Flag("rtb");
        createsSeaPlaneBase = element.Flag("rtcspb");
        transfersSeaPlanes = element.Flag("rttsp");
        reachedHex = element.Number("aph");
        flights =
        [
            .. element.ChildNodes.Cast<XmlNode>()
                .Select(flight => new Flight(flight.Number("n"), flight.Number("h"), flight.Number("ph"), flight.Number("t"))),
        ];
    }

    public void WriteXML(StringBuilder xml)
    {
        xml.Append("<BeforeMove ")
            .Flag("rtb", bombards)
            .Flag("rtcspb", createsSeaPlaneBase)
            .Flag("rttsp", transfersSeaPlanes)
            .Number("aph", reachedHex)
            .Append(">\n");

        // A loaded game numbers its strikes anew, in their order.
        var numbers = GD.GetAirStrikes().Keys.ToList();
        foreach (var (strike, hex, previousHex, targetPosition) in flights)
        {
            xml.Append("<Flight ")
                .Attribute("n", numbers.IndexOf(strike) + 1)
                .Attribute("h", hex)
                .Attribute("ph", previousHex)
                .Attribute("t", targetPosition)
                .Append("/>\n");
        }
        xml.Append("</BeforeMove>\n");
    }

    public void Restore(Force force)
    {
        force.readyToBombard = bombards;
        force.readyToCreateSeaPlaneBase = createsSeaPlaneBase;
        force.readyToTransferSeaPlanes = transfersSeaPlanes;
        // Meanwhile the player may have sent it elsewhere.
        if (force.autopilotHexNumber == 0) force.autopilotHexNumber = reachedHex;
        foreach (var (number, hex, previousHex, targetPosition) in flights)
        {
            if (!GD.GetAirStrikes().TryGetValue(number, out var strike)) continue;

            strike.hexNumber = hex;
            strike.previousHexNumber = previousHex;
            strike.targetLastKnownPosition = targetPosition;
        }
    }
}
