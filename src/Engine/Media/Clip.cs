namespace Zorvik.Engine;

/// <summary>A film that is drawn, not recorded: any moment of it can be shown at once, forwards and backwards.</summary>
public abstract class Clip
{
    /// <summary>In seconds.</summary>
    public abstract float Length { get; }

    /// <summary>Draws the moment so many seconds after the start.</summary>
    public abstract void Draw(Painter painter, Rect area, float time);
}
