namespace Zorvik;

/// <summary>What every unit of the game has: a nation, a side, a name and a place on the board.</summary>
public abstract class GameEntity
{
    protected NationType _NationType;
    protected SideType _Side;

    // Null until the unit is named; every unit in play has a name.
    protected string _Name = null!;
    protected int _HexNumber;

    /// <summary><see cref="NationType.Undefined"/> for a unit of its side's main nation.</summary>
    public virtual NationType nationType
    {
        get => _NationType;
        set => _NationType = value;
    }

    public virtual SideType side
    {
        get => _Side;
        set => _Side = value;
    }

    public virtual string name
    {
        get => _Name;
        set => _Name = value;
    }

    public virtual int hexNumber
    {
        get => _HexNumber;
        set => _HexNumber = value;
    }

    public Nation nation => Nation();

    /// <summary>The name of the unit's own class, under which ships and log entries are written.</summary>
    public string className => GetType().Name;

    public Nation Nation() =>
        nationType != NationType.Undefined ? GD.GetNation(nationType) : Side.MainNation(side);
}
