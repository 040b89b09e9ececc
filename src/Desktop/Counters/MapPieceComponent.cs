using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field of a counter: one number, picture or mark. It knows what it prints; the <see cref="CounterFace"/> paints it together
/// with all others.</summary>
public abstract class MapPieceComponent
{
    bool? isShown;
    Rect placed;

    /// <summary>Where it stands, in shares of the counter from its bottom left.</summary>
    public Rect place { get => placed; internal init => placed = value; }

    /// <summary>What of that place its print takes, in the same shares.</summary>
    public virtual Rect Printed => placed;

    public bool isVisible => isShown ?? IsShownAtFirst;

    /// <summary>Before anything was set.</summary>
    protected virtual bool IsShownAtFirst => true;

    internal CounterFace Face { get; init; } = null!;

    /// <summary>Whether the unit is shown as the player's own, with all that is true of it. Null asks the game.</summary>
    protected bool? _FriendlyDisplay { get; private set; }

    /// <summary>Whether the counter stands on the map, and not in a window.</summary>
    private protected bool IsOnMap => Face.Node.FindUp<WorldCanvas>() != null;

    /// <summary>Whether the counter shows its back.</summary>
    protected bool backSide { get; private set; }

    protected GameEntity? _Entity { get; private set; }

    /// <summary>Has its pictures decoded, beside the main loop, before it is painted on a counter of that width in pixels.</summary>
    internal virtual void Fetch(float width) { }

    /// <param name="entity">Null prints the same as before.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own, with all that is true of it. Null asks the game.</param>
    /// <param name="backSide">Whether the counter shows its back.</param>
    public virtual void Set(GameEntity? entity, bool? friendlyDisplay = null, bool backSide = false)
    {
        (_FriendlyDisplay, this.backSide) = (friendlyDisplay, backSide);
        if (entity == null) return;

        _Entity = entity;
        switch (entity)
        {
            case Force force: Set(force); break;
            case FixedAirBase fab: Set(fab); break;
            case AirUnit airUnit: SetAirUnit(airUnit); break;
            case AirStrike airStrike: Set(airStrike); break;
            case Ship ship: Set(ship); break;
            case AirUnitGroup airUnitGroup: Set(airUnitGroup); break;
        }
    }

    void SetAirUnit(AirUnit airUnit)
    {
        if (FriendlyDisplay == true) Set(airUnit);
        else using (airUnit.AsSeenByEnemy()) Set(airUnit);
    }

    /// <param name="box">Null prints the same as before.</param>
    /// <param name="friendlyDisplay">As for a unit.</param>
    public void Set(LandingBox? box, bool? friendlyDisplay)
    {
        _FriendlyDisplay = friendlyDisplay;
        if (box != null) Set(box);
    }

    /// <summary>Whether the unit is shown as the player's own. Null counts as neither own nor enemy.</summary>
    protected bool? FriendlyDisplay => _FriendlyDisplay ?? (_Entity is null or AirUnitGroup ? null : GD.IsFriendlyDisplay(_Entity));

    /// <summary>The ship whose values are printed: an own one as it is, an enemy as the player knows her. Null for one that can't exist.</summary>
    protected Ship? DisplayedShip(Ship ship) => FriendlyDisplay == true ? ship : Face.SeenByEnemy(ship);

    // What the kinds of units print. Not for others to call, as that would skip the choices above.

    protected virtual void Set(Force force) { }
    protected virtual void Set(FixedAirBase fab) { }
    protected virtual void Set(AirUnit airUnit) { }
    protected virtual void Set(AirStrike airStrike) { }
    protected virtual void Set(Ship ship) { }
    protected virtual void Set(AirUnitGroup airUnitGroup) { }
    protected virtual void Set(LandingBox landingBox) { }

    /// <summary>Stands elsewhere from now on, within the counter.</summary>
    internal void Move(Rect place) => Print(ref placed, place);

    public virtual void Show(bool state) => Print(ref isShown, (bool?)state);

    /// <summary>Changes something that is printed.</summary>
    protected void Print<T>(ref T printed, T value)
    {
        if (EqualityComparer<T>.Default.Equals(printed, value)) return;

        printed = value;
        Face.Changed();
    }

    /// <summary>Whether its place ends where the counter's dark edge begins. What hangs over the edge doesn't care.</summary>
    internal virtual bool IsOnCard => true;

    /// <param name="painter">Paints on the counter's picture.</param>
    /// <param name="area">Its place there, in whole pixels.</param>
    /// <param name="unit">Pixels for a hundredth of the counter's width.</param>
    internal abstract void Paint(Painter painter, Rect area, float unit);
}
