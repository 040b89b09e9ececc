using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>A player on Midway drags a bomber from box to box, and takes it back.</summary>
public sealed class AirUnitDropTests
{
    AirUnitGroup units = null!;

    static LandAirBase Field => AirGame.Midway;

    [SetUp]
    public void Begin()
    {
        AirGame.Begin();
        units = new AirUnitGroup(AirGame.Unit("SBD"));
        Field.hangarBox.Add(units);
    }

    [TearDown]
    public void Leave() => AirGame.Leave();

    /// <summary>A strike whose last aircraft are dragged away forgets its target.</summary>
    [TestCase(null, ExpectedResult = "Kure")]
    [TestCase("Wake", ExpectedResult = "Wake")]
    public string? UndoBringsTheTargetBackUnlessAnotherWasChosenSince(string? chosenSince)
    {
        new AirUnitDrop(Field, null, Mission.HangarBox, Mission.StrikeBox).CarryOut(units);
        Field.strikeBox.targetAirBaseName = "Kure";

        var drop = new AirUnitDrop(Field, null, Mission.StrikeBox, Mission.ReadyBox, fromTransit: true);
        drop.CarryOut(units);
        Assert.That(Field.strikeBox.targetAirBaseName, Is.Null);
        if (chosenSince != null) Field.strikeBox.targetAirBaseName = chosenSince;
        drop.TakeBack();
        return Field.strikeBox.targetAirBaseName;
    }

    /// <summary>Else the next aircraft that are dropped there would fly at it unasked.</summary>
    [Test]
    public void UndoTakesTheTargetFromAStrikeWithoutAircraft()
    {
        var drop = new AirUnitDrop(Field, null, Mission.HangarBox, Mission.StrikeBox);
        drop.CarryOut(units);
        Field.strikeBox.targetAirBaseName = "Kure";
        drop.TakeBack();
        Assert.That(Field.strikeBox.targetAirBaseName, Is.Null);
    }
}
