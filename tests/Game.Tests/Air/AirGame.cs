namespace Zorvik.Tests;

/// <summary>A small war off Midway: a clear day of June 1942, the computer plays the Japanese.</summary>
static class AirGame
{
    /// <summary>The hex of Midway's airfield, and open sea six hexes from it.</summary>
    public const int Atoll = 2347, OpenSea = 2341;

    public static LandAirBase Midway => GD.LandAirBaseByName("Midway")!;

    public static void Begin(string month = "194206", string period = "Jan-Jul 42", int turn = 8)
    {
        var scenario = new EmptyScenario(MapType.Midway, month) { aiSide = SideType.Japanese };
        scenario.SetTimePeriod(period);
        GD.NewGame(scenario);
        GD.map.cloudHexes = null;
        GD.GameSequence().turn = turn;
        GD.GameSequence().segmentNumber = 100;
        Midway.isActive = true;
    }

    /// <summary>Leaves neither the game behind nor dice that a test has scripted.</summary>
    public static void Leave()
    {
        DiceUtil.Seed(1942);
        GD.Clear();
    }

    public static void Storm(int hex, int clouds = 4) => GD.map.cloudHexes = [.. Enumerable.Repeat(hex, clouds)];

    /// <summary>A task force of these ships.</summary>
    public static Force Sail(int hex, params string[] ships)
    {
        var force = new Force { hexNumber = hex, intelligence = Constants.L4 };
        foreach (string name in ships) force.side = force.AddShip(name)!.side;
        GD.SetNewForceInPlay(force);
        return force;
    }

    /// <summary>The boxes and strikes in play that hold the unit. For a living one it is always one.</summary>
    public static int PlacesOf(AirUnit unit) =>
        GD.AllActiveAirBases().Count(airBase => airBase.AirborneBoxContainingAirUnit(unit) != null)
        + GD.AllActiveAirBases().Count(airBase => airBase.GroundedAirUnits().Contains(unit))
        + GD.GetAirStrikes().Values.Count(strike => strike.Contains(unit));

    public static AirUnit Unit(string type) => AirUnit.BuildAirUnit(type)!;
}
