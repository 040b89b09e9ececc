using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Content that makes do with the room that its row leaves it, instead of hanging out of it.</summary>
interface ISqueeze
{
    /// <summary>Whether it does so here.</summary>
    bool Squeezes { get; }

    /// <summary>The size that it takes in such a room. Both are in pixels.</summary>
    Vector2 SizeIn(Vector2 room);
}
