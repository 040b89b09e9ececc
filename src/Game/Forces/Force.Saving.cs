using System.Text;
using static Zorvik.Constants;
using static Zorvik.XmlExtensions;

namespace Zorvik;

/// <summary>The force as it is written: in the saved game with its air base, in the event log as the enemy knew it.</summary>
public partial class Force
{
    public string ToXML() => Written(WriteXML);

    public string ToXMLForLog(bool forLog, bool listShips) => Written(xml => WriteXML(xml, forLog, listShips));

    public void WriteXML(StringBuilder xml) => WriteXML(xml, forLog: false, listShips: true);

    /// <summary>Nothing for a force that only served the set-up.</summary>
    public void WriteXML(StringBuilder xml, bool forLog, bool listShips)
    {
        if (removedFromPlayReason == "SetUp") return;

        WriteState(xml.Append("<F"));
        xml.Append(">\n");
        if (!forLog || listShips || DisplayedLevel() > 2)
            foreach (var ship in _Ships) WriteReference(xml.Append("<S ").Text("on", forLog ? ship.observedName : ""), ship, forLog);

        if (!forLog)
        {
            foreach (var ship in _SunkShips) WriteReference(xml.Append("<S ").Flag("sunk", true), ship, forLog);
            airBase.WriteXML(xml, forLog: false);
            if (mayUndoMove) stateBeforeMove?.WriteXML(xml);
        }
        xml.Append("</F>\n");
    }

    /// <summary>Ships are saved by themselves, but submarines have no names, so their force tells all of them.</summary>
    static void WriteReference(StringBuilder xml, Ship ship, bool forLog)
    {
        if (ship.name != "") xml.Attribute("n", ship.name);
        else xml.Attribute("cn", ship.className).Append(forLog ? "" : ship.ToXMLWithoutHeaders());
        xml.Append("/>\n");
    }

    void WriteState(StringBuilder xml)
    {
        xml.Text(" nn", nickName)
            .Attribute(" s", side)
            .Attribute(" h", hexNumber)
            .Attribute(" ph", previousHexNumber)
            .Attribute(" lkh", lastKnownHex);
        if (lastKnownHexAbsoluteTurnPhase > 0)
            xml.Attribute(" lkhatp", $"{GameSequence.AbsoluteTurn(lastKnownHexAbsoluteTurnPhase)}.0{GameSequence.AbsolutePhase(lastKnownHexAbsoluteTurnPhase)}");
        xml.Attribute(" lkd", lastKnownDirection)
            .Flag(" hm", hasMoved)
            .Flag(" hmlt", hasMovedLastTurn)
            .Number(" ntm", nbTurnsMove)
            .Number(" ntfm", nbTurnsFastMove)
            .Flag(" hbrmp", hasBeenRemovedFromPlay)
            .Text(" on", objective?.name)
            .Flag(" ir", isRetiring);
        // Below 0 for a force that has given away more ships than it began with.
        if (initialSurfaceShipsNumber != 0) xml.Attribute(" issn", initialSurfaceShipsNumber);
        xml.Number(" dp", surfaceBattleExhaust)
            .Number(" ef", escortedForceNumber)
            .Flag(" te", isTokyoExpress)
            .Flag(" rtb", readyToBombard)
            .Flag(" rtcspb", readyToCreateSeaPlaneBase)
            .Flag(" rttsp", readyToTransferSeaPlanes)
            .Number(" ut", unloadingTurns)
            .Flag(" rtu", readyToUnload)
            .Flag(" rtl", readyToLoad)
            .Flag(" rtr", readyToRefuel)
            .Number(" uc", unloadedCompanies)
            .Text(" slon", shuttleLoadingObjective?.name)
            .Text(" suon", shuttleUnloadingObjective?.name)
            .Text(" di", displayedIntelligence)
            .Text(" ih", intelligenceHistory)
            .Flag(" osstp", hasObservedAShadowingScoutThisPhase)
            .Flag(" ine", isNearEnemy)
            .Flag(" iaep", isAtEnemyPlace)
            .Flag(" iigr", isInGunRange)
            .Attribute(" tma", taskForceName_Major)
            .Number(" tmi", taskForceName_Minor)
            .Attribute(" ser", _SurfaceEngamentRationInCaseOfEnemyAttack)
            .Number(" rft", refuelingTurns);
        if (isHavingFuelLimits) xml.Flag("fl", true).Attribute("fp", fuelPoints);
        xml.Attribute(" n", number)
            .Number(" aph", autopilotHexNumber)
            .Flag(" hal", hasHalted)
            .Number(" tt", towedTurns)
            .Flag(" tow", isTowed)
            .Flag(" umo", mayUndoMove);
        if (hexBeforePlayerNavalMove != hexNumber) xml.Attribute(" hb", hexBeforePlayerNavalMove);
        if (previousHexBeforePlayerNavalMove != previousHexNumber) xml.Attribute(" phb", previousHexBeforePlayerNavalMove);
        if (previousLastKnowHex != lastKnownHex) xml.Attribute(" plkh", previousLastKnowHex);

        if (IsSubmarine()) WriteSubmarineState(xml);
        else if (GD.scenario.SubmarinesInUse())
            xml.Attribute(" aswb", aswOrder).Number(" esf", engagedSubmarineForceNumber);
    }

    void WriteSubmarineState(StringBuilder xml)
    {
        xml.Attribute(" subm", submarineMission)
            .Attribute(" subt", submarineTarget);
        if (submarineDepth == SubmarineDepthLevel.Max) xml.Attribute(" subd", submarineDepth);

        // The area only decides where the boat may be placed. Where it is placed, its patrol begins.
        if (GD.GameSequence().SetUpDone()) xml.Attribute(" path", patrolHex);
        else xml.Attribute(" sua", setUpArea);
    }
}
