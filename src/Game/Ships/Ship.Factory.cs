namespace Zorvik;

/// <summary>Ships by name, by class, and drawn at random.</summary>
partial class Ship
{
    static readonly Dictionary<string, Ship> models = [];

    // What can be built by the text of a saved game, which may come from an opponent: ships and nothing else.
    static readonly Dictionary<string, Type> classes = typeof(Ship).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Ship)) && !type.IsAbstract)
        .ToDictionary(type => type.Name);

    /// <summary>Every class of which ships can be built, with or without named ones.</summary>
    public static IEnumerable<string> ClassNames() => classes.Keys;

    /// <summary>The models of all named ships, in the order of the roster.</summary>
    public static Dictionary<string, Ship> AllShips() => ShipRoster.Entries.Keys.ToDictionary(name => name, name => Model(name)!);

    /// <summary>A named ship without damage, to be asked and not played with; null for a name that no ship has.</summary>
    public static Ship? Model(string name)
    {
        if (!models.TryGetValue(name, out var model) && BuildShipFromName(name) is { } built) models[name] = model = built;
        return model;
    }

    /// <summary>Gives the game its own copy of every named ship. Its scenario has to be known: some guns depend on the month.</summary>
    public static void LoadAllShips()
    {
        models.Clear();
        GD.shared.SetShips(ShipRoster.Entries.ToDictionary(ship => ship.Key, ship => Build(ship.Value.Class, ship.Key, ship.Value.Availability)));
    }

    /// <summary>Null for a name that no ship has.</summary>
    public static Ship? BuildShipFromName(string? shipName) =>
        shipName != null && ShipRoster.Entries.TryGetValue(shipName, out var ship) ? Build(ship.Class, shipName, ship.Availability) : null;

    /// <summary>A nameless ship of a class such as "Gato" or "Zorvik.Gato"; null when there is no such class.</summary>
    public static Ship? BuildShipFromClass(string? className)
    {
        const string GameNamespace = nameof(Zorvik) + ".";
        if (className == null) return null;

        string type = className.StartsWith(GameNamespace, StringComparison.Ordinal) ? className[GameNamespace.Length..] : className;
        return classes.TryGetValue(type, out var shipClass) ? (Ship)Activator.CreateInstance(shipClass)! : null;
    }

    public static T BuildShipFromClass<T>() where T : Ship, new() => new();

    /// <summary>A fresh ship like this one.</summary>
    public static Ship? BuildShipFromShip(Ship ship) =>
        ship is Submarine ? BuildShipFromClass(ship.className) : BuildShipFromName(ship.name);

    /// <summary>This ship as it was on its first day.</summary>
    Ship BuildAnew() => Build(GetType(), _Name, _Availability);

    static Ship Build(Type shipClass, string name, string availability)
    {
        var ship = (Ship)Activator.CreateInstance(shipClass)!;
        if (name != "") ship.name = name;
        ship._Availability = availability;
        return ship;
    }

    /// <summary>Whether the ship can be drawn in the scenario's period.</summary>
    public bool IsAvailableForCurrentPeriod() =>
        _Availability.Split('-').ElementAtOrDefault(GD.scenario.timePeriod.ChronologicalOrder()) == "A";

    public void SetAvailability(bool state) => _Availability = state ? "A-A-A-A-A-A" : "N-N-N-N-N-N";

    /// <summary>The ships of a class that can still be drawn; a <paramref name="cost"/> of 0 takes every one.</summary>
    public static List<Ship> AvailableShipsForCurrentPeriodClassAndCostSide(string Class, int cost, SideType side) =>
        GD.GetShips().FindAll(ship =>
            ship.side == side
            && !ship._HasBeenBroughtIntoPlay
            && (cost == 0 || ship._Cost == cost)
            && ship.Class() == Class
            && ship.IsAvailableForCurrentPeriod());

    /// <summary>A ship for which an enemy may be taken, and nobody else is; null when none is left.</summary>
    public static Ship? DrawShipForFogOfWar(string classe, SideType side)
    {
        var taken = GD.shared.Ships.Values.Select(ship => ship.observedName).ToHashSet();
        return DiceUtil.RandomItemFromCollection(AvailableShipsForCurrentPeriodClassAndCostSide(classe, 0, side).FindAll(ship => !taken.Contains(ship.name)));
    }

    /// <summary>A ship of the class or, when none is left, of the next smaller ones; null when those are gone too.</summary>
    public static Ship? DrawShipByClassSideMixCVECVL(string theClass, SideType side, bool mixCVECVL)
    {
        const int MaximumReplacements = 3;

        for (int replacements = 0; replacements <= MaximumReplacements && theClass != ""; replacements++)
        {
            var candidates = AvailableShipsForCurrentPeriodClassAndCostSide(theClass, 0, side);
            if (candidates.Count > 0) return candidates[DiceUtil.DX(candidates.Count) - 1];

            theClass = ReplacementClass(theClass);
        }
        return null;
    }

    public static string ReplacementClass(string theClass) => theClass switch
    {
        "CV" => "CVL",
        "CVL" => "CVE",
        "CVE" => "CVL",
        "BB" => "CA",
        "CA" => "CL",
        "CL" => "DD",
        _ => "",
    };
}
