using System.Xml;

namespace Zorvik;

partial class AirStrike
{
    /// <summary>Takes over what an element tells. The bases have to be there already: strikes know them by name.</summary>
    public void ReadXML(XmlNode element)
    {
        hexNumber = element.Number(nameof(hexNumber));
        previousHexNumber = element.Number(nameof(previousHexNumber));
        side = element.Member(nameof(side), SideType.None);
        isReturning = element.Flag(nameof(isReturning));
        hasJustTurnedHome = element.Flag(nameof(hasJustTurnedHome));
        alertWhenLanded = element.Flag(nameof(alertWhenLanded));
        isTransferMission = element.Flag(nameof(isTransferMission));
        isLongRangeCAPMission = element.Flag(nameof(isLongRangeCAPMission));
        hasBeenRecalled = element.Flag(nameof(hasBeenRecalled));
        hasChangedOfTarget = element.Flag(nameof(hasChangedOfTarget));
        hasLostItsBase = element.Flag(nameof(hasLostItsBase));
        hasReachedWayPoint = element.Flag(nameof(hasReachedWayPoint));
        // The name lost a letter in older games.
        hasReachedReturnWayPoint = element.Flag(nameof(hasReachedReturnWayPoint), "hasReachedReturnWayPoin");
        hasAttacked = element.Flag(nameof(hasAttacked));
        startAirBase = Base(nameof(startAirBase));
        returnAirBase = Base(nameof(returnAirBase));
        waypointAirBase = Base(nameof(waypointAirBase));
        returnWaypointAirBase = Base(nameof(returnWaypointAirBase));
        targetAirBase = Base(nameof(targetAirBase));
        isFeinting = element.Flag(nameof(isFeinting));
        feintTargetHex = element.Number(nameof(feintTargetHex));
        if (element.Flag(nameof(targetLastKnownPosition))) targetLastKnownPosition = element.Number(nameof(targetLastKnownPosition));
        refuelingPhases = element.Number(nameof(refuelingPhases));
        contactResult = element.Flag(nameof(contactResult)) ? element.Text(nameof(contactResult)) : null;
        strength = element.Text(nameof(strength)).ToDouble();
        isPartialAttack = element.Flag(nameof(isPartialAttack));
        isDetected = element.Flag(nameof(isDetected));
        isAnnounced = element.Flag(nameof(isAnnounced));
        // The first programs don't say whom the warning has named: it was the nearest.
        warnedHex = !isAnnounced || element.Flag(nameof(warnedHex)) ? element.Number(nameof(warnedHex)) : NearestBaseOf(Side.Opposite(side))?.hexNumber ?? 0;
        followTFMove = element.Flag(nameof(followTFMove));
        range = element.Number(nameof(range));
        if (element.Flag("displayedIntelligence_Size")) _DisplayedIntelligence_Size = element.Text("displayedIntelligence_Size");
        if (element.Flag("displayedIntelligence_Models")) _DisplayedIntelligence_Models = element.Text("displayedIntelligence_Models");
        if (element.Flag(nameof(distribution))) ReadTargeting(element);
        pursuit = element.Number(nameof(pursuit));
        isTested = element.Flag(nameof(isTested));
        foreach (XmlNode child in element.ChildNodes) ReadUnits(child);

        AirBase? Base(string name) => element.Text(name) is not "" and var text
            ? GD.AirBaseByName(text) ?? CarrierAirBase.OfLostForce(text) ?? throw element.Unknown() : null;
    }

    // The computer's strikes say nothing of it: they choose when they attack.
    void ReadTargeting(XmlNode element)
    {
        distribution = element.Member(nameof(distribution), TacticAirStrikeDistributionType.Random);
        if (distribution == TacticAirStrikeDistributionType.Manual) distribution = TacticAirStrikeDistributionType.Compact;
        minimumPercentCoreTarget = Math.Clamp(
            element.Number(nameof(minimumPercentCoreTarget)),
            Constants.AirStrike_MinimumPercentCoreTarget, Constants.AirStrike_MaximumPercentCoreTarget);
    }

    void ReadUnits(XmlNode element)
    {
        // Older games list the units directly below the strike.
        var reader = new AirUnitXMLParser();
        if (reader.Parse(element)) Add(reader.airUnit);
        else if (element.Name == "AirUnits") Add(AirUnitXMLParser.ReadGroup(element));
        else if (element.Name == "ObservedAirUnits") _ObservedAirUnitsByTheEnemy = AirUnitXMLParser.ReadGroup(element);
        else throw element.Unknown();
    }
}

public class AirStrikeXMLParser : XMLParser
{
    public AirStrike? airstrike;

    public override bool Parse(XmlNode element)
    {
        if (element.Name != "AirStrike") return false;

        airstrike = new AirStrike();
        airstrike.ReadXML(element);
        return true;
    }
}
