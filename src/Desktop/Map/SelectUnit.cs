using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A unit of a scene without a game. It grows a little under the pointer, and slides to where it is sent.</summary>
public sealed class UnitMapInteraction : Component
{
    const float OverScale = 1.1f, GrowSeconds = 0.1f, MoveSeconds = 0.5f;

    bool _Colored;

    public void MouseOver(bool state)
    {
        if (state == _Colored) return;

        _Colored = state;
        Animate(Node.Scale.X, state ? OverScale : 1, GrowSeconds, size => Node.Scale = new(size));
    }

    /// <summary>Moves its parent, which keeps its height.</summary>
    public void MoveTo(Vector3 position)
    {
        var moved = Node.Parent!;
        var start = moved.Position;
        Animate(0, 1, MoveSeconds, way => moved.Position = Vector3.Lerp(start, position with { Y = start.Y }, way), Ease.OutQuad);
    }
}

/// <summary>Shows where a unit may go: hexes that light up when it is selected.</summary>
public sealed class SelectUnit : Component
{
    const float Lit = 0.5f, FadeSeconds = 0.4f;

    public void Select() => Select(true, null);

    public void Unselect() => Select(false, null);

    public void Select(bool state, UnitMapInteraction? unit)
    {
        foreach (var hex in Node.All<SelectedHexa>())
        {
            hex.Fade(state ? Lit : 0, FadeSeconds);
            hex.SetUnit(state ? unit : null);
        }
    }

    /// <summary>At its own height.</summary>
    public void SetPosition(Vector3 pos) => Node.Position = pos with { Y = Node.Position.Y };
}

/// <summary>A hex to which a selected unit goes when it is pressed.</summary>
public sealed class SelectedHexa : Component, IDraw
{
    /// <summary>How far north of its middle the unit comes to stand.</summary>
    const float Aside = 0.37f;

    static readonly Vector2[] corners = [.. HexMetrics.corners.Take(6).Reverse().Select(corner => new Vector2(corner.X, corner.Z))];

    UnitMapInteraction? _Unit;
    float opacity;

    public void SetUnit(UnitMapInteraction? unit) => _Unit = unit;

    public void Fade(float to, float duration) => Animate(opacity, to, duration, alpha => opacity = alpha);

    protected override void OnFrame()
    {
        if (_Unit == null || !InputManager.GetMouseButtonDown(0)) return;

        var point = Scene.Camera?.OnPlane(InputManager.GetMousePosition(), Node.Position.Y);
        if (point is { } pressed && Vector3.Distance(pressed, Node.Position) < HexMetrics.innerRadius) _Unit.MoveTo(Node.Position + new Vector3(0, 0, Aside));
    }

    public void Draw(Painter painter) => painter.Polygon(corners, Scene.Theme.Accent with { W = opacity });
}
