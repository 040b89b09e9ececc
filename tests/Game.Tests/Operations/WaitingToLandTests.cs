using static Zorvik.PayLoadType;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>Aircraft that are back from their flight, with their fuel spent but for the reserve, and what their player tells them next.</summary>
public sealed class WaitingToLandTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => AirGame.Leave();

    static readonly Mission[] next = [Mission.ReadyBox, Mission.CAPBox, Mission.ASWBox, Mission.SearchBox, Mission.SearchBox2, Mission.StrikeBox, Mission.StrikeBox2];

    /// <summary>A bomber that searches with its usual load flies 20 hexes, one that strikes 16, and one with bombs 12.</summary>
    [TestCase("SBD", Mission.SearchBox, AirUnitPayload_Fuel, ExpectedResult = 20)]
    [TestCase("SBD", Mission.ASWBox, AirUnitPayload_Fuel, ExpectedResult = 20)]
    [TestCase("SBD", Mission.CAPBox, AirUnitPayload_CAP, ExpectedResult = 8)]
    [TestCase("TBF", Mission.ASWBox, AirUnitPayload_Torpedo, ExpectedResult = 18)]
    [TestCase("F4F", Mission.CAPBox, AirUnitPayload_CAP, ExpectedResult = 13)]
    [TestCase("SBD", Mission.StrikeBox, AirUnitPayload_Fuel, ExpectedResult = 16)]
    public int NoOrderChangesTheirFuel(string type, Mission flown, PayLoadType load)
    {
        var endurances = new HashSet<int>();
        foreach (var airBase in new AirBase[] { AirGame.Midway, AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase })
        {
            var carrier = (airBase as CarrierAirBase)?.Carriers()[0];
            foreach (var unit in Landing(airBase, type, flown, load))
            foreach (var mission in next)
            {
                var drop = new AirUnitDrop(airBase, carrier, Mission.HangarBox, mission, fromTransit: true);
                var units = new AirUnitGroup(unit);
                if (drop.Refusal(units) != null) continue;

                foreach (var order in unit.AvailablePayLoads())
                {
                    drop.CarryOut(units, order);
                    string place = $"{airBase.name}, {mission} with {order}";
                    Assert.That(unit.RemainingEndurance(), Is.Zero, place);
                    Assert.That(AirUnit.BuildAirUnitWithAirUnit(unit)!.RemainingEndurance(), Is.Zero, $"{place}, copied");
                    Assert.That(Read(unit.ToXML(shortVersion: false)).RemainingEndurance(), Is.Zero, $"{place}, saved");
                    endurances.Add(unit.MissionEndurance());
                    drop.TakeBack();
                }
            }
        }
        return endurances.Single();
    }

    /// <summary>The reserve lasts for four hexes more, as if nobody had told them anything. On the ground, the order counts.</summary>
    [Test]
    public void TheyLandAndThenDoAsTheyWereTold()
    {
        var midway = AirGame.Midway;
        var unit = Landing(midway, "SBD", Mission.SearchBox, AirUnitPayload_Fuel).Single();
        new AirUnitDrop(midway, null, Mission.HangarBox, Mission.ReadyBox, fromTransit: true).CarryOut(new(unit), AirUnitPayload_Bombs);
        for (int phase = 0; phase < 4; phase++) BeforeSideActionSegment.IncreaseTimeAloftInAirbases();
        using (new ScriptedDice { Afterwards = new LoadedDice(100) }) AirBaseBox.MoveAirUnit(unit, midway.landingBox, midway.unreadyBox);

        Assert.That(midway.unreadyBox.Contains(unit) && !unit.isDestroyed);
        Assert.That((unit.missionType, unit.targetPayLoad, unit.RemainingEndurance()), Is.EqualTo((Mission.ReadyBox, AirUnitPayload_Bombs, 12)));
    }

    /// <summary>Both have flown ten hexes, one of 20, the other of 16. A common counter would tell the fuel of one of them.</summary>
    [Test]
    public void WhoHasOtherFuelLeftHasACounterOfHisOwn()
    {
        var midway = AirGame.Midway;
        foreach (var flown in new[] { Mission.SearchBox, Mission.StrikeBox })
            foreach (var unit in Landing(midway, "SBD", flown, AirUnitPayload_Fuel)) unit.timeAloft = 10;
        Assert.That(midway.landingBox.AirUnits.AllStacks().Select(static stack => stack.First()!.RemainingEndurance()), Is.EquivalentTo(new[] { 10, 6 }));
    }

    /// <summary>A bomber that hunts submarines has fuel for 20 hexes, but on other missions it leaves some behind.</summary>
    [TestCase(Mission.CAPBox, 7, true)]
    [TestCase(Mission.CAPBox, 8, false)]
    [TestCase(Mission.StrikeBox, 15, true)]
    [TestCase(Mission.StrikeBox, 16, false)]
    public void NobodyChangesInTheAirToAMissionThatHeWouldNotSurvive(Mission mission, int flown, bool isAccepted)
    {
        var airBase = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        var unit = AirGame.Unit("SBD");
        (unit.missionType, unit.timeAloft) = (Mission.ASWBox, flown);
        airBase.aswBox.Add(unit);

        string? refusal = new AirUnitDrop(airBase, airBase.Carriers()[0], Mission.ASWBox, mission).Refusal(new(unit));
        Assert.That(refusal, isAccepted ? Is.Null : Is.EqualTo(L.Str("AirOp_Forbidden_FlownTooFar")));
        Assert.That(unit.RemainingEndurance(), Is.EqualTo(20 - flown), "nothing has happened yet");
    }

    /// <summary>With its last drops, a bomber is dragged to a strike. Only another base could still be of use to it.</summary>
    [TestCase(null, ExpectedResult = "lands")]
    [TestCase("Akagi", ExpectedResult = "lands")]
    [TestCase("Hornet", ExpectedResult = "flies on")]
    public string WhoIsSentToAStrike(string? target)
    {
        AirGame.Sail(AirGame.OpenSea, "Akagi").Locate();
        AirGame.Sail(AirGame.Atoll - 1, "Hornet");
        var midway = AirGame.Midway;
        var units = Landing(midway, "SBD", Mission.SearchBox, AirUnitPayload_Fuel);
        new AirUnitDrop(midway, null, Mission.HangarBox, Mission.StrikeBox, fromTransit: true).CarryOut(units);
        if (target != null) midway.strikeBox.targetAirBaseName = GD.GetShip(target)!.Force()!.airBase.name;

        PostActionSegment.PrepareForLanding();
        PostActionSegment.ManageMissions();
        PostActionSegment.AutoLaunchStrikes();
        return midway.GroundedAirUnits().Contains(units.First()) ? "lands" : GD.GetAirStrikes().Values.Any(strike => strike.Contains(units.First())) ? "flies on" : "waits";
    }

    static AirUnitGroup Landing(AirBase airBase, string type, Mission flown, PayLoadType load)
    {
        var unit = AirGame.Unit(type);
        (unit.missionType, unit.payLoad, unit.targetPayLoad) = (flown, load, load);
        unit.timeAloft = unit.MissionEndurance();
        var box = AirBaseBox.AirBaseBoxByName(flown, airBase)!;
        box.Add(unit);
        if (box is SearchBox)
        {
            box.Remove(unit);
            airBase.landingBox.TakeIn(unit);
        }
        else
        {
            AirBaseBox.MoveAirUnit(unit, box, airBase.landingBox);
        }
        return new(unit);
    }

    static AirUnit Read(string saved)
    {
        var reader = new AirUnitXMLParser();
        reader.Parse(ShipRecordTests.Parse(saved));
        return reader.airUnit!;
    }
}
