using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A finger on the screen, in pixels from the bottom left, and how far it has moved since the previous frame.</summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta);
