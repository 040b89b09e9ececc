namespace Zorvik;

public class Ship : GameEntity
{
    public string _Availability = "N-N-N-N-N-N";
    public int _CargoLoaded;
    public List<string> _CriticalDamage = [];
    public HangarBox hangarBox = new();
    public ServicingBox servicingBox = new();
    public ReadyBox readyBox = new();
    public UnreadyBox unreadyBox = new();

    public Ship() : this("") { }

    public Ship(string name)
    {
        this.name = name;
        SetDefaultValues();
    }

    public Ship(string avail, string shipName) : this(shipName) => _Availability = avail;

    /// <summary>The roster of all named ships.</summary>
    public static Dictionary<string, Ship> AllShips() => [];

    /// <summary>Gives the game its own copy of every ship of the roster.</summary>
    public static void LoadAllShips() =>
        GD.shared.SetShips(AllShips().ToDictionary(ship => ship.Key, ship => ship.Value.Clone()));

    public List<string> criticalDamage => _CriticalDamage;

    public virtual void SetDefaultValues() { }
    public virtual Ship Clone() => throw new NotImplementedException();
    public virtual bool IsOperative(bool observed) => throw new NotImplementedException();
    public virtual int ServicingLimit() => 2;
    public virtual int LaunchAndRaiseLowerLimit() => 2;
    public virtual int LandingAndRaiseLowerLimit() => 2;
    public virtual int LandingDeckLimit() => 2;
    public virtual int LandingLimit() => 2;
    public virtual int LaunchLimit() => 1;
    public virtual int LaunchDeckLimit() => 2;
    public virtual int HangarCapacity() => 0;
    public virtual int FightersKeptInReserveForCAP() => 0;
    public virtual int FightersKeptForLongRangeCAP() => 0;
    public virtual bool MayOperateSeaPlanesAtSea(bool observed) => false;
    public int ElevatorLimit() => throw new NotImplementedException();
    public int NbAirUnitsOnCV() => servicingBox.count + hangarBox.count + readyBox.count + unreadyBox.count;
    public bool MayServiceOnDeck() => throw new NotImplementedException();
    public bool MayOperateSeaPlanes(bool observed) => throw new NotImplementedException();
    public bool HasAnOperationalAirRadar() => throw new NotImplementedException();
    public AirUnitGroup GroundedAirUnits() => throw new NotImplementedException();
    public AirUnitGroup RemainingUnitsOntheGroundWithoutAnyMissionNumber() => throw new NotImplementedException();
    public AirUnitGroup RemainingUnitsOnTheGroundWithMissionNumber(AirOpMissionType missionNumber) => throw new NotImplementedException();
    public AirUnitGroup RemainingUnitsOntheGroundWithMissionNumberDifferentFrom(AirOpMissionType missionNumber) => throw new NotImplementedException();
    public void InitSeaPlaneComplement() => throw new NotImplementedException();
}
