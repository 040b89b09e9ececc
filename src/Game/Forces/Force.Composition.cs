namespace Zorvik;

public partial class Force
{
    public List<Ship> ShipsOperatingSeaplanesAtSea() => _Ships.FindAll(ship => !ship.IsSunk() && ship.MayOperateSeaPlanesAtSea(false));

    public List<Ship> SeaPlaneTenders() => _Ships.FindAll(ship => !ship.IsSunk() && ship.MayTenderSeaPlanes(false));

    /// <summary>Below 0 when a ship carries more seaplanes than it has room for.</summary>
    public int SeaPlaneCapacityLeft() => _Ships
        .FindAll(ship => !ship.IsSunk() && ship.MayOperateSeaPlanes(false))
        .Sum(ship => ship.HangarCapacity() - ship.GroundedAirUnits().GetAll(unit => unit.isSeaPlane).count);

    public List<Ship> UnsunkCarriers() => throw new NotImplementedException();
    public int NumberOfOperativeCV() => throw new NotImplementedException();
    public int DisplayedNumberofOperativeCarriers() => throw new NotImplementedException();
}
