using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Divides the air over a battle into cells, so that what happens there is spread evenly.</summary>
/// <param name="Area">In pixels.</param>
/// <param name="Size">Of a cell, in pixels.</param>
readonly record struct BattleAnimationGrid(Rect Area, float Size)
{
    public int colCount => (int)(Area.Width / Size);

    public int rowCount => (int)(Area.Height / Size);

    public float X4ColFromLeft(int colIndex) => MathF.Min(Area.X + Size * colIndex, Area.Right);

    public float Y4RowFromBottom(int rowIndex) => MathF.Min(Area.Y + Size * rowIndex, Area.Top);

    /// <summary>A point near one of the cells' corners.</summary>
    public Vector2 Draw(Random chance) =>
        new Vector2(X4ColFromLeft(chance.Next(colCount + 1)), Y4RowFromBottom(chance.Next(rowCount + 1)))
        + new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * Size;
}
