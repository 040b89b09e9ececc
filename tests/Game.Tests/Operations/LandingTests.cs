namespace Zorvik.Tests;

/// <summary>Patrols that run out of fuel over a crowded carrier.</summary>
[NonParallelizable]
public sealed class LandingTests
{
    [TearDown]
    public void Leave()
    {
        DiceUtil.Use(new Random());
        GD.Clear();
    }

    /// <summary>Armed aircraft clear the deck for a patrol, but only when the ship then has room for it.</summary>
    [TestCase(1, ExpectedResult = "7 armed on deck")]
    [TestCase(0, ExpectedResult = "8 armed on deck")]
    public string AFullDeckMakesRoomForAPatrol(int placesInTheHangar)
    {
        AirGame.Begin();
        DiceUtil.Seed(7);
        var ship = GD.GetShip("Yorktown")!;
        var airBase = AirGame.Sail(AirGame.OpenSea, "Yorktown").airBase;
        ship.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", ship.LaunchDeckLimit()));
        ship.hangarBox.Add(AirUnit.BuildAirUnitQuantity("TBD", ship.HangarCapacityLeft() - placesInTheHangar));
        var fighter = AirGame.Unit("F4F");
        fighter.timeAloft = fighter.MissionEndurance();
        airBase.capBox.Add(fighter);

        PostActionSegment.CAPTurnOverForAirBase(airBase);
        return $"{ship.readyBox.count} armed on deck";
    }
}
