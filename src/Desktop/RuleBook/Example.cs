namespace Zorvik;

/// <summary>Units for the pages of the rule book. They belong to no game: only their counters know them.</summary>
static class Example
{
    /// <summary>Where examples stand that need a place.</summary>
    const int SomeHex = 99;

    /// <param name="hits">Critical hits, which both sides have seen.</param>
    public static Ship Ship(string name, params string[] hits) =>
        Hit(Zorvik.Ship.BuildShipFromName(name) ?? throw new ArgumentException($"No ship is called {name}."), hits);

    public static T Hit<T>(T ship, params string[] hits) where T : Ship
    {
        ship._CriticalDamage.AddRange(hits);
        ship._ObservedCriticalDamage.AddRange(hits);
        return ship;
    }

    public static Ship Ship(string name, Action<Ship> change)
    {
        var ship = Ship(name);
        change(ship);
        return ship;
    }

    public static T Submarine<T>() where T : Submarine, new()
    {
        var submarine = Zorvik.Ship.BuildShipFromClass<T>();
        submarine.underwaterSpeed = submarine.MaxSpeed();
        return submarine;
    }

    public static AirUnit Air(string type, Action<AirUnit>? change = null)
    {
        var unit = AirUnit.BuildAirUnit(type) ?? throw new ArgumentException($"There is no aircraft {type}.");
        change?.Invoke(unit);
        return unit;
    }

    public static AirUnit Armed(string type, PayLoadType load) => Air(type, unit => (unit.payLoad, unit.targetPayLoad) = (load, load));

    public static AirUnit Scout(string type, int timeAloft) =>
        Air(type, unit => (unit.missionType, unit.maxMissionRadius, unit.timeAloft) = (AirOpMissionType.SearchBox, 20, timeAloft));

    /// <summary>A force of which the enemy knows this much.</summary>
    public static Force Known(string label, DirectionType course = DirectionType.None)
    {
        var force = new Force { isDummy = true, side = SideType.Japanese, displayedIntelligence = label };
        force.Locate();
        (force.lastKnownDirection, force.isDummy) = (course, false);
        return force;
    }

    /// <summary>A force of which everything is known.</summary>
    public static Force Fleet(SideType side, int taskForce, string[] ships, Action<Force>? change = null)
    {
        var force = new Force { isDummy = true, side = side, displayedIntelligence = Constants.L4 };
        force.SetIntelligenceForSetUp(Constants.L4, false);
        foreach (string ship in ships) force.AddShipForHelpPurpose(ship, true);
        force.Locate();
        if (taskForce > 0) force.SetTaskForce(taskForce);
        change?.Invoke(force);
        return force;
    }

    public static LandAirBase Airfield(string name, string shortName, string type, int runways, Action<LandAirBase>? change = null)
    {
        var airfield = new LandAirBase { name = name, shortName = shortName, side = SideType.US, type = type, runways = runways, hexNumber = SomeHex };
        change?.Invoke(airfield);
        return airfield;
    }

    public static SeaPlaneBase Anchorage(string name, SideType side, Action<SeaPlaneBase>? change = null)
    {
        var anchorage = new SeaPlaneBase { name = name, side = side, hexNumber = SomeHex };
        change?.Invoke(anchorage);
        return anchorage;
    }

    /// <summary>Six heavy guns on the shore.</summary>
    public static void Fortify(FixedAirBase airBase, int calibre) =>
        (airBase.shoreDefenseGuns, airBase.initialShoreDefenseGuns, airBase.shoredefenseCaliber) = (6, 6, calibre);
}
