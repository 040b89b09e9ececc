using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Draws what a test wants drawn.</summary>
sealed class Drawing(Action<Painter> draw) : Component, IDraw
{
    public void Draw(Painter painter) => draw(painter);
}
