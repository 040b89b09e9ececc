namespace Zorvik;

/// <summary>Units for the pages of the rule book. They belong to no game: only their counters know them.</summary>
static class Example
{
    /// <param name="hits">Critical hits, which both sides have seen.</param>
    public static Ship Ship(string name, params string[] hits)
    {
        var ship = Zorvik.Ship.BuildShipFromName(name) ?? throw new ArgumentException($"No ship is called {name}.");
        ship._CriticalDamage.AddRange(hits);
        return ship;
    }

    public static AirUnit Air(string type, Action<AirUnit>? change = null)
    {
        var unit = AirUnit.BuildAirUnit(type) ?? throw new ArgumentException($"There is no aircraft {type}.");
        change?.Invoke(unit);
        return unit;
    }

    /// <summary>A force as its enemy knows it.</summary>
    public static Force Known(string label, SideType side = SideType.Japanese, Action<Force>? change = null)
    {
        var force = new Force { isDummy = true, side = side, displayedIntelligence = label };
        change?.Invoke(force);
        return force;
    }

    /// <summary>A force of which everything is known.</summary>
    public static Force Force(SideType side, int taskForce, string[] ships, Action<Force>? change = null)
    {
        var force = Known(Constants.L4, side);
        force.SetIntelligenceForSetUp(Constants.L4, false);
        foreach (string ship in ships) force.AddShipForHelpPurpose(ship, true);
        if (taskForce > 0) force.SetTaskForce(taskForce);
        change?.Invoke(force);
        return force;
    }

    public static LandAirBase Airfield(string name, string shortName, SideType side, string type, int runways, Action<LandAirBase>? change = null)
    {
        var airfield = new LandAirBase { name = name, shortName = shortName, side = side, type = type, runways = runways };
        change?.Invoke(airfield);
        return airfield;
    }
}
