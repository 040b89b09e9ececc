namespace Zorvik;

/// <summary>What a screen is being used for: by which side, and in which corner of it.</summary>
public class Context
{
    public SideType side;
    public string? subContext;

    public Context() => side = GD.SidePlayedByHumanPlayerOnThisDevice();

    public Context(string? subContext, SideType side)
    {
        this.subContext = subContext;
        this.side = side;
    }

    public void SetSubContext(string? name) => subContext = name;

    public void SetSide(SideType newSide) => side = newSide;

    public bool HasSubContext(string? name) => subContext == name;

    public bool HasSide(SideType other) => side == other;
}
