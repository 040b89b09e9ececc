using Zorvik.Engine;

namespace Zorvik;

/// <summary>A field of a counter: one number, picture or mark that is printed on it.</summary>
public abstract class MapPieceComponent : Component
{
    /// <param name="entity">Null changes nothing.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own, with all that is true of it. Null asks the game.</param>
    /// <param name="backSide">Whether the counter shows its back.</param>
    public virtual void Set(GameEntity? entity, bool? friendlyDisplay = null, bool backSide = false) { }
}
