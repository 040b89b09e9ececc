using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>Units below deck, or parked beside the field.</summary>
public class HangarBox : AirBaseBox
{
    public HangarBox() : base(AirOpMissionType.HangarBox) { }

    public override bool IsServicingToBox(AirBaseBox? destinationBox) => destinationBox is ServicingBox;

    protected override void Receive(AirUnit airUnit, AirBaseBox origin)
    {
        // A mission through the hangar has got there and goes on as itself.
        if (airUnit.missionType > AirOpMissionType.ViaHangarBox) airUnit.missionType -= (int)AirOpMissionType.ViaHangarBox;
        KeepPlaceOnDeck(airUnit, origin);
        if (airUnit.missionType is not (AirOpMissionType.HangarBox or AirOpMissionType.None)) return;

        airUnit.SetRepeatMission(false);
        airUnit.payLoad = airUnit.targetPayLoad = airUnit.defaultPayLoad;
    }

    public override HangarBox CloneWithoutUnits() => new() { MissionType = MissionType };
    public override HangarBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}

/// <summary>Units that are refuelled and armed.</summary>
public class ServicingBox : AirBaseBox
{
    /// <summary>Units serviced this phase, on deck too.</summary>
    public int nbAirServiced;

    public ServicingBox() : base(AirOpMissionType.ServicingBox) { }

    public override bool IsRaisingToBox(AirBaseBox? destinationBox) => destinationBox is ReadyBox;
    protected override void Receive(AirUnit airUnit, AirBaseBox origin) => KeepPlaceOnDeck(airUnit, origin);
    public override void CleanBoxLimits() => nbAirServiced = 0;

    protected override int MovesThisPhase => nbAirServiced;
    protected override void WriteMoves(StringBuilder xml) => xml.Number(nameof(nbAirServiced), nbAirServiced);

    protected override void ReadXML(XmlNode element)
    {
        base.ReadXML(element);
        nbAirServiced = element.Number(nameof(nbAirServiced));
    }

    public override ServicingBox CloneWithoutUnits() => new() { nbAirServiced = nbAirServiced };
    public override ServicingBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}

/// <summary>Units on deck or beside the runway, ready to take off.</summary>
public class ReadyBox : AirBaseBox
{
    // Moves of this phase.
    public int nbTorpedoBombersLaunched;
    public int nbAirUnitsLaunched;
    public int nbAirUnitsRaised;

    public ReadyBox() : base(AirOpMissionType.ReadyBox) { }

    public override bool IsServicingToBox(AirBaseBox? destinationBox) => destinationBox is ReadyBox or ServicingBox;
    public override bool IsLaunchingToBox(AirBaseBox? destinationBox) =>
        destinationBox is CAPBox or StrikeBox or SearchBox or LandingBox or ASWBox;
    public override bool IsLoweringToBox(AirBaseBox? destinationBox) => destinationBox is HangarBox or ServicingBox;

    public override void CleanBoxLimits() => nbTorpedoBombersLaunched = nbAirUnitsLaunched = nbAirUnitsRaised = 0;

    public override ReadyBox CloneWithoutUnits() => new()
    {
        nbTorpedoBombersLaunched = nbTorpedoBombersLaunched,
        nbAirUnitsLaunched = nbAirUnitsLaunched,
        nbAirUnitsRaised = nbAirUnitsRaised,
    };

    public override ReadyBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());

    protected override int MovesThisPhase => nbTorpedoBombersLaunched + nbAirUnitsLaunched + nbAirUnitsRaised;

    protected override void WriteMoves(StringBuilder xml) => xml
        .Attribute(nameof(nbAirUnitsLaunched), nbAirUnitsLaunched)
        .Number(nameof(nbTorpedoBombersLaunched), nbTorpedoBombersLaunched)
        .Number(nameof(nbAirUnitsRaised), nbAirUnitsRaised);

    protected override void ReadXML(XmlNode element)
    {
        base.ReadXML(element);
        nbAirUnitsLaunched = element.Number(nameof(nbAirUnitsLaunched));
        nbTorpedoBombersLaunched = element.Number(nameof(nbTorpedoBombersLaunched));
        nbAirUnitsRaised = element.Number(nameof(nbAirUnitsRaised));
    }
}

/// <summary>Units that have just landed and are in the way until someone clears the deck.</summary>
public class UnreadyBox : AirBaseBox
{
    // Moves of this phase.
    public int nbAirUnitsLanded;
    public int nbAirUnitsLowered;

    public UnreadyBox() : base(AirOpMissionType.UnreadyBox) { }

    public override bool IsServicingToBox(AirBaseBox? destinationBox) => destinationBox is ReadyBox;
    public override bool IsLoweringToBox(AirBaseBox? destinationBox) => destinationBox is HangarBox;
    public override void CleanBoxLimits() => nbAirUnitsLanded = nbAirUnitsLowered = 0;

    protected override int MovesThisPhase => nbAirUnitsLanded + nbAirUnitsLowered;

    protected override void WriteMoves(StringBuilder xml) =>
        xml.Number(nameof(nbAirUnitsLanded), nbAirUnitsLanded).Number(nameof(nbAirUnitsLowered), nbAirUnitsLowered);

    protected override void ReadXML(XmlNode element)
    {
        base.ReadXML(element);
        nbAirUnitsLanded = element.Number(nameof(nbAirUnitsLanded));
        nbAirUnitsLowered = element.Number(nameof(nbAirUnitsLowered));
    }

    public override UnreadyBox CloneWithoutUnits() => new()
    {
        nbAirUnitsLanded = nbAirUnitsLanded,
        nbAirUnitsLowered = nbAirUnitsLowered,
    };

    public override UnreadyBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());
}
