using static Zorvik.Constants;

namespace Zorvik;

public partial class Force
{
    // Ships by class. A real count asks for the truth; one as observed is what the enemy believes.

    public int NumberOf<T>() where T : Ship => _Ships.Count(ship => ship is T);

    public int NumberOf<T>(bool ignoreSeaPlaneTenders) where T : Ship =>
        _Ships.Count(ship => ship is T && !(ignoreSeaPlaneTenders && ship.MayTenderSeaPlanes(false)));

    public List<Ship> ShipsOfGivenClass<T>() where T : Ship => ShipsOfGivenClass<T>(false, false);

    public List<Ship> ShipsOperativeOfGivenClass<T>() where T : Ship => ShipsOfGivenClass<T>(true, false);

    /// <summary>
    /// The ships of a class that are afloat. As observed under advanced fog of war, a ship is of the class for which the
    /// enemy takes it, and swims until the enemy believes it sunk.
    /// </summary>
    public List<Ship> ShipsOfGivenClass<T>(bool operative, bool observed) where T : Ship
    {
        if (!observed || !GD.scenario.AdvancedFogOfWarInUse() || GD.IsFriendlyDisplay(this))
            return _Ships.FindAll(ship =>
                ship is T && !ship.IsSunk() && !ship.IsGoingtoSink() && (!operative || ship.IsOperative(false)));

        return SortedShipsIncludingSunk().FindAll(ship =>
            (Ship.Model(ship.observedName) ?? ship) is T and var seen
            && !ship.IsObservedAsSunkBySide(Opposite(ship.side))
            && (!operative || seen.IsOperative(true)));
    }

    public List<Ship> OperativeBB(bool observed) => ShipsOfGivenClass<BB>(true, observed);

    public List<Ship> OperativeCA(bool observed) => ShipsOfGivenClass<CA>(true, observed);

    public List<Ship> OperativeCL(bool observed) => ShipsOfGivenClass<CL>(true, observed);

    public List<Ship> OperativeDD() => ShipsOfGivenClass<DD>(true, false);

    public int NumberOfOperativeBB(bool observed) => OperativeBB(observed).Count;

    public int NumberOfOperativeCA(bool observed) => OperativeCA(observed).Count;

    public int NumberOfOperativeCL(bool observed) => OperativeCL(observed).Count;

    public int NumberOfOperativeDD() => OperativeDD().Count;

    /// <summary>Destroyers are counted as they are, also for the enemy.</summary>
    public int NumberOfOperativeSurfaceShips(bool observed) =>
        NumberOfOperativeBB(observed) + NumberOfOperativeCA(observed) + NumberOfOperativeCL(observed) + NumberOfOperativeDD();

    /// <summary>Those that a strike may finish off.</summary>
    public int NumberOfInoperativeSurfaceShips(bool observed) =>
        _Ships.Count(ship => ship is SurfaceShip && !ship.IsSunk() && ship.IsHeavyDamaged(observed));

    public List<SurfaceShip> SurfaceShips(bool operative) =>
        [.. _Ships.OfType<SurfaceShip>().Where(ship => !operative || ship.IsOperative(false))];

    /// <summary>The same ships as lists show them.</summary>
    public List<Ship> SurfaceShipsOperative(bool operative) => Sorted(SurfaceShips(operative));

    public List<Ship> ShipsWithAnyDamageTakeSunkIntoAccount(bool sunkIntoAccount, bool observed) =>
        _Ships.FindAll(ship => ship.AnyDamageTakeSunkIntoAccount(sunkIntoAccount, observed));

    // Carriers

    public List<Carrier> Carriers() => [.. _Ships.OfType<Carrier>()];

    public int NumberOfCarriers() => NumberOf<Carrier>();

    public List<Ship> UnsunkCarriers() => _Ships.FindAll(ship => ship is Carrier && !ship.IsSunk());

    public List<Ship> SunkCarriers() => _SunkShips.FindAll(ship => ship is Carrier);

    public int NumberOfOperativeCV() => ShipsOfGivenClass<CV>(true, true).Count;

    public int NumberOfOperativeCVL() => ShipsOfGivenClass<CVL>(true, true).Count;

    public int NumberOfOperativeCVE() => ShipsOfGivenClass<CVE>(true, true).Count;

    public int NumberOfOperativeCarriers() => _Ships.Count(ship => ship is Carrier && ship.IsOperative(false));

    public int NumberofOperativeLargeCV() => _Ships.Count(ship => ship is CV && ship.IsOperative(false));

    public int NumberofOperativeSmallCV() => _Ships.Count(ship => ship is CVL or CVE && ship.IsOperative(false));

    public int NumberOfInoperativeCarriersForTheRemainderOfTheScenario() =>
        Carriers().Count(carrier => carrier.IsInoperativeForTheRemainderOfTheScenario(false));

    // Transports and cargo, in companies

    public int NumberOfTRS() => ShipsOfGivenClass<TRS>().Count;

    public int NumberOfOperativeTRS() => ShipsOperativeOfGivenClass<TRS>().Count;

    static bool CarriesCargo(Ship ship) => ship._CargoLoaded > 0 && !ship.IsSunk();

    public List<Ship> ShipsWithCargo() => _Ships.FindAll(CarriesCargo);

    public List<Ship> ShipsWithCargoCapacityLeft() => _Ships.FindAll(ship => !ship.IsSunk() && ship._CargoLoaded < ship.CargoCapacity());

    public int CargoCapacity() => _Ships.Sum(ship => ship.IsSunk() ? 0 : ship.CargoCapacity());

    public int CargoLoaded() => _Ships.Sum(ship => CarriesCargo(ship) ? ship._CargoLoaded : 0);

    /// <summary>The surface ships that should sail with it.</summary>
    public int RequiredSurfaceEscort()
    {
        if (IsTransport()) return ConvertUtil.DivideUp(NumberOf<TRS>(), 2);
        return IsCarrier() ? NumberOfCarriers() : 0;
    }

    // Seaplanes

    public int SeaPlaneCapacity() => _Ships
        .FindAll(ship => ship is SurfaceShip && !ship.IsSunk() && !ship.IsBurning(false))
        .Sum(ship => ship.HangarCapacity());

    /// <summary>Below 0 when a ship carries more seaplanes than it has room for.</summary>
    public int SeaPlaneCapacityLeft() => ShipsOperatingSeaplanes()
        .Sum(ship => ship.HangarCapacity() - ship.GroundedAirUnits().GetAll(unit => unit.isSeaPlane).count);

    public List<Ship> ShipsOperatingSeaplanes() => _Ships.FindAll(ship => !ship.IsSunk() && ship.MayOperateSeaPlanes(false));

    public List<Ship> ShipsOperatingSeaplanesAtSea() => _Ships.FindAll(ship => !ship.IsSunk() && ship.MayOperateSeaPlanesAtSea(false));

    public List<Ship> SeaPlaneTenders() => _Ships.FindAll(ship => !ship.IsSunk() && ship.MayTenderSeaPlanes(false));

    public List<Ship> OperativeSeaPlaneTenders() => SeaPlaneTenders().FindAll(ship => ship.IsOperative(false));

    // Damage that the enemy can follow

    public bool HasAnOilLeak() => HasCriticalDamage(CriticalHit_OilLeak);

    public bool HasAMajorFire() => HasCriticalDamage(CriticalHit_MajorFire);

    bool HasCriticalDamage(string criticalHit) => _Ships.Exists(ship => ship._CriticalDamage.Contains(criticalHit));
}
