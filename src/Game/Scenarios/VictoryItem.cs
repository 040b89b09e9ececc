namespace Zorvik;

/// <summary>What each ship of a kind scores for the enemy.</summary>
public readonly record struct ShipPoints(int Sunk, int HeavilyDamaged = 0);

/// <summary>One line of a scenario's victory tally: what a side scores now, read from the game at each question.</summary>
/// <param name="texts">What the keys of title and description begin with.</param>
public abstract class VictoryItem(string texts)
{
    public virtual bool IsApplicable(SideType side) => true;
    public abstract double Score(SideType side);
    public virtual string Description() => L.Str(texts + "Description");
    public virtual string Title() => L.Str(texts + "Title");

    /// <summary>Null when it is about something else, or differs from ship to ship.</summary>
    public virtual ShipPoints? PointsForEachShip => null;

    /// <summary>To the nearest number, halves to the even one; a tenth more tips them over.</summary>
    protected static double RoundUpHalves(double points) => Math.Round(points + 0.1);
}
