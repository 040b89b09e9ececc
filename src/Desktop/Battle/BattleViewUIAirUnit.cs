using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>An aircraft in a battle, seen from above, with its shadow on the sea.</summary>
public sealed class BattleViewUIAirUnit : Component, IDraw
{
    AirUnit? _AirUnit;
    float alpha = 1;

    /// <summary>How far its shadow lies below it, as a part of its size.</summary>
    public float Height { get; set; } = 0.35f;

    /// <summary>Where its nose points.</summary>
    public Vector2 Heading { get; set; } = new(0, -1);

    public Vector3 position { get => Node.Position; set => Node.Position = value; }

    public AirUnit? Get() => _AirUnit;

    /// <param name="airUnit">Null changes nothing.</param>
    public void Set(AirUnit? airUnit) => _AirUnit = airUnit ?? _AirUnit;

    /// <summary>In design units.</summary>
    public void SetSize(float size) => Node.Size = new(size);

    /// <summary>Only its pictures fade, so that many can do so at once.</summary>
    public void SetAlpha(float alpha) => this.alpha = alpha;

    public Tween FadeAlpha(float endValue, float duration) => Animate(alpha, endValue, duration, SetAlpha);

    public void Draw(Painter painter)
    {
        if (_AirUnit == null || alpha <= 0) return;

        var area = Node.Rect;
        var picture = UnitPictures.Of(_AirUnit, area.Width, fromAbove: true);
        float angle = float.RadiansToDegrees(MathF.Atan2(Heading.X, -Heading.Y));
        painter.Draw(picture, area.Moved(new Vector2(0.45f, -1) * Height * area.Width), new(0, 0, 0, 0.32f * alpha), angle: angle);
        painter.Draw(picture, area, new(1, 1, 1, alpha), angle: angle);

        // In the sun over the dark sea.
        painter.IsLight = true;
        painter.Draw(picture, area, new(1, 1, 1, 0.45f * alpha), angle: angle);
    }
}
