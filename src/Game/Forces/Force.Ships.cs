namespace Zorvik;

public partial class Force
{
    public int count => _Ships.Count;

    public int Count => count;

    public Ship? this[int index] => index >= 0 && index < count ? _Ships[index] : null;

    public void AddShip(Ship? ship)
    {
        if (ship != null && !_Ships.Contains(ship)) _Ships.Add(ship);
    }

    /// <summary>Brings the game's ship of that name into play, transports loaded. Its aircraft now answer to this force.</summary>
    public Ship? AddShip(string name)
    {
        if (GD.GetShip(name) is not { } ship) return null;

        ship._HasBeenBroughtIntoPlay = true;
        if (ship.IsSunk()) _SunkShips.Add(ship);
        else if (_Ships.Contains(ship)) return null;
        else _Ships.Add(ship);

        if (ship is SurfaceShip) initialSurfaceShipsNumber++;
        ship.SetAirBase(airBase);
        ship._CargoLoaded = ship is TRS ? ship.CargoCapacity() : 0;
        return ship;
    }

    public void RemoveShip(Ship ship) => _Ships.Remove(ship);

    public void RemoveShips(List<Ship> ships) => ships.ForEach(RemoveShip);

    public bool Contains(Ship ship) => _Ships.Exists(other => other.name == ship.name);

    public List<Ship> GetShips() => [.. _Ships];

    public List<Ship> GetSunkShips() => [.. _SunkShips];

    public List<Ship> GetAllShips(Predicate<Ship> predicate) => _Ships.FindAll(predicate);

    public int RealNumberOfShips() => count;

    /// <summary>The number of ships of a class, such as <see cref="CV"/>, operative or not.</summary>
    public int NumberOf<T>() where T : Ship => _Ships.Count(ship => ship is T);

    public List<Carrier> Carriers() => [.. _Ships.OfType<Carrier>()];

    public int NumberOfOperativeCarriers() => Carriers().Count(carrier => carrier.IsOperative(false));

    public int NumberOfInoperativeCarriersForTheRemainderOfTheScenario() =>
        Carriers().Count(carrier => carrier.IsInoperativeForTheRemainderOfTheScenario(false));

    public List<Ship> SortedShips() => throw new NotImplementedException();
}
