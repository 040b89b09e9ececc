using static Zorvik.Constants;

namespace Zorvik;

public partial class Force
{
    public int count => _Ships.Count;

    public int Count => count;

    public int RealNumberOfShips() => count;

    /// <summary>Null for an index outside the force.</summary>
    public Ship? this[int index] => index >= 0 && index < count ? _Ships[index] : null;

    // Ships come and go

    /// <summary>From now on the ship's aircraft answer to this force. It keeps its cargo.</summary>
    public void AddShip(Ship? ship)
    {
        if (ship == null || _Ships.Contains(ship)) return;

        _Ships.Add(ship);
        ship.SetAirBase(airBase);
    }

    public void AddShips(List<Ship> ships) => ships.ForEach(AddShip);

    /// <summary>Brings the game's ship of that name into play, a transport loaded, any other ship empty. Null when there is none.</summary>
    public Ship? AddShip(string name)
    {
        var ship = GD.GetShip(name);
        return BringIntoPlay(ship, ship is TRS);
    }

    public Ship? AddShipWithFullLoad(string name, bool withFullLoad) => BringIntoPlay(GD.GetShip(name), withFullLoad);

    /// <summary>Examples in the rule book show a copy: the game's own ship may be at sea.</summary>
    public Ship? AddShipForHelpPurpose(string name, bool forHelpPurpose) =>
        forHelpPurpose ? TakeOver(Ship.BuildShipFromName(name), false) : BringIntoPlay(GD.GetShip(name), false);

    Ship? BringIntoPlay(Ship? ship, bool isLoaded)
    {
        if (ship != null) ship._HasBeenBroughtIntoPlay = true;
        return TakeOver(ship, isLoaded);
    }

    Ship? TakeOver(Ship? ship, bool isLoaded)
    {
        if (ship == null || _Ships.Contains(ship)) return null;

        if (ship.IsSunk()) AddSunkShip(ship);
        else _Ships.Add(ship);

        if (ship is SurfaceShip) initialSurfaceShipsNumber++;
        ship.SetAirBase(airBase);
        ship._CargoLoaded = isLoaded ? ship.CargoCapacity() : 0;
        return ship;
    }

    public void RemoveShip(Ship ship) => _Ships.Remove(ship);

    public void RemoveShip(string name) => _Ships.Remove(ShipWithName(name)!);

    public void RemoveShips(List<Ship> ships) => ships.ForEach(RemoveShip);

    public void AddSunkShip(Ship? ship)
    {
        if (ship != null && !_SunkShips.Contains(ship)) _SunkShips.Add(ship);
    }

    public void RemoveSunkShip(Ship ship) => _SunkShips.Remove(ship);

    /// <summary>Splits a force with more than twelve ships. True when it had no more.</summary>
    public bool ComplyWithMaxShipsPerForceRule()
    {
        var forces = new ForceGroup();
        while (count > Force_MaxShipsPerForce)
        {
            var detached = new Force();
            forces.Add(detached);

            int surplus = count - Force_MaxShipsPerForce;
            int ships = surplus >= 6 ? Force_MaxShipsPerForce : Math.Max(1, surplus / 2);
            for (int i = 0; i < ships; i++) GiveShipTo(detached, DiceUtil.RandomItemFromCollection(_Ships)!);
        }
        if (forces.count == 0) return true;

        forces.Add(this);
        DetachTaskForces(forces);
        return false;
    }

    // Ships drawn by class

    public void AddCA(int number) => AddDrawnShips(number, Available("CA"), false);

    public void AddDD(int number, bool withFullLoad) => AddDrawnShips(number, Available("DD"), withFullLoad);

    /// <summary>Destroyers that carry troops.</summary>
    public void AddAPD(int number) => AddDD(number, true);

    public void AddTRS(int number, bool ignoringSeaPlanesCapables)
    {
        var transports = Available("TRS");
        if (ignoringSeaPlanesCapables)
            transports.RemoveAll(ship => ship.MayOperateSeaPlanesAtSea(false) || ship.MayTenderSeaPlanes(false));
        AddDrawnShips(number, transports, true);
    }

    List<Ship> Available(string shipClass) => Ship.AvailableShipsForCurrentPeriodClassAndCostSide(shipClass, 0, side);

    void AddDrawnShips(int number, List<Ship> candidates, bool areLoaded)
    {
        foreach (var ship in DiceUtil.RandomItemsFromCollection(number, candidates)) BringIntoPlay(ship, areLoaded);
    }

    // Lists of ships

    public Ship? ShipWithName(string name) => _Ships.Find(ship => ship.name == name);

    public bool Contains(Ship ship) => ShipWithName(ship.name) != null;

    public List<Ship> GetShips() => [.. _Ships];

    public List<Ship> GetSunkShips() => [.. _SunkShips];

    public List<Ship> GetAllShips(Predicate<Ship> predicate) => _Ships.FindAll(predicate);

    public List<Ship> GetNonSubmarinesShips() => _Ships.FindAll(ship => !ship.IsSubmarine());

    public List<Ship> GetSubmarines() => _Ships.FindAll(ship => ship.IsSubmarine());

    public Submarine? GetSubmarine() => _Ships.OfType<Submarine>().FirstOrDefault();

    /// <summary>
    /// The ships as lists show them to the player on this device: first the targets of air attacks, then carriers, surface
    /// ships and the others, sunk ones at the head of each kind and then the largest.
    /// </summary>
    public List<Ship> SortedShips() => Sorted(_Ships);

    public List<Ship> SortedShipsIncludingSunk() => Sorted([.. _SunkShips, .. _Ships]);

    /// <summary>Those that the player takes to be afloat. One that has sunk unseen keeps her place, or it would tell on her.</summary>
    public List<Ship> ShipsShownAfloat()
    {
        if (!GD.scenario.AdvancedFogOfWarInUse() || GD.IsFriendlyDisplay(this)) return SortedShips().FindAll(static ship => !ship.IsSunk());

        return
        [
            .. _Ships.Concat(_SunkShips).Where(static ship => !ship.IsObservedAsSunk())
                .OrderByDescending(static ship => DisplayRank(ship) with { IsSunk = false }).ThenBy(static ship => ship.name, StringComparer.Ordinal),
        ];
    }

    /// <summary>An enemy of whom the player knows each ship, and takes none to be afloat. He may be wrong.</summary>
    public bool IsReportedSunk() => DisplayedLevel() == 4 && !GD.IsFriendlyDisplay(this) && ShipsShownAfloat().Count == 0;

    static List<Ship> Sorted(IEnumerable<Ship> ships) => [.. ships.OrderByDescending(DisplayRank)];

    static (int Attackers, int Kind, bool IsSunk, int Size) DisplayRank(Ship ship)
    {
        var seen = ship.ObservedClone() ?? ship;
        var (kind, size) = seen switch
        {
            Carrier => (2, seen.HangarCapacity()),
            SurfaceShip surfaceShip => (1, surfaceShip.ImportanceFordisplayOrder()),
            _ => (0, 0),
        };
        return (seen.attackedByAirUnitGroup.count, kind, seen.IsSunk(), size);
    }
}
