using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Units to show on counters, in any state that a game may bring them to. They belong to no game.</summary>
public static class CounterSamples
{
    public const int OpenSea = 1946;

    public static Force Force(SideType side, string[] ships, Action<Force>? change = null)
    {
        var force = new Force { side = side, number = 17, hexNumber = OpenSea, previousHexNumber = OpenSea, intelligence = L4 };
        foreach (string name in ships) force.AddShipForHelpPurpose(name, true);
        change?.Invoke(force);
        return force;
    }

    /// <summary>A force of which the enemy knows what the label says, and that it sailed to the south-east.</summary>
    public static Force Known(string label, SideType side, params string[] ships) =>
        Force(side, ships, force => (force.displayedIntelligence, force.lastKnownDirection) = (label, DirectionType.SE));

    public static Ship Ship(string name, Action<Ship>? change = null)
    {
        var ship = Zorvik.Ship.BuildShipFromName(name)!;
        change?.Invoke(ship);
        return ship;
    }

    public static AirUnitGroup Units(string type, int count = 1, Action<AirUnit>? change = null)
    {
        var units = AirUnit.BuildAirUnitQuantity(type, count);
        if (change != null) units.ForEach(change);
        return units;
    }

    /// <summary>A strike on its way to the west.</summary>
    public static AirStrike Strike(string type, string? contact = null)
    {
        var units = Units(type, 4);
        var strike = new AirStrike { side = units.First()!.side, hexNumber = OpenSea, previousHexNumber = OpenSea - 1, targetLastKnownPosition = OpenSea + 3, contactResult = contact };
        strike.Add(units);
        return strike;
    }
}
