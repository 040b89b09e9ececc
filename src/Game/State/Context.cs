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

    /// <summary>What the player was doing when he opened the rule book; this context when it isn't the rule book.</summary>
    public Context? GetNonHelpContext() => this is HelpContext help ? help.originalcontext : this;

    public bool IsContextEqualsTo<T>() where T : Context =>
        GetType() == typeof(T) || this is HelpContext { originalcontext: { } original } && original.GetType() == typeof(T);
}
