using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A place on a counter or on the sea, which stays there when the window gets another size.</summary>
/// <param name="On">What the place belongs to.</param>
/// <param name="At">As a fraction of that, from its bottom left.</param>
/// <param name="Aside">How far from there, in design units.</param>
readonly record struct BattlePlace(Node On, Vector2 At, Vector2 Aside = default)
{
    /// <summary>On the window, in pixels.</summary>
    public Vector2 Point => On.Rect.At(At) + Aside * On.Scene!.Scale;

    public BattlePlace Moved(Vector2 by) => this with { Aside = Aside + by };
}

/// <summary>Something that is seen for a while: smoke, water, fire. Its age in seconds tells all about it.</summary>
abstract class BattleEffect
{
    /// <summary>In seconds.</summary>
    public abstract float Length { get; }

    /// <summary>Draws what covers the sea.</summary>
    /// <param name="painter">Draws in pixels.</param>
    /// <param name="age">In seconds, from 0 to the effect's length.</param>
    /// <param name="unit">Pixels for a design unit.</param>
    public virtual void Draw(Painter painter, float age, float unit) { }

    /// <summary>Draws what shines.</summary>
    /// <param name="painter">Draws in pixels.</param>
    /// <param name="age">In seconds, from 0 to the effect's length.</param>
    /// <param name="unit">Pixels for a design unit.</param>
    public virtual void Shine(Painter painter, float age, float unit) { }
}

/// <summary>
/// Draws all effects of a battle: first what covers, then what shines, so that hundreds of them change the way of drawing only once.
/// </summary>
sealed class BattleEffects : Component, IDraw
{
    readonly List<(BattleEffect Effect, float Begin)> effects = [];

    public int Count => effects.Count;

    public void Add(BattleEffect effect) => effects.Add((effect, Scene.Time));

    public void Remove(BattleEffect effect) => effects.RemoveAll(shown => shown.Effect == effect);

    public void Clear() => effects.Clear();

    protected override void OnLateFrame() => effects.RemoveAll(shown => Scene.Time - shown.Begin > shown.Effect.Length);

    public void Draw(Painter painter)
    {
        float unit = Scene.Scale;
        foreach (var (effect, begin) in effects) effect.Draw(painter, Scene.Time - begin, unit);
        painter.IsLight = true;
        foreach (var (effect, begin) in effects) effect.Shine(painter, Scene.Time - begin, unit);
    }
}
