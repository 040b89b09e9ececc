namespace Zorvik;

/// <summary>The route of a strike: out, to its target and back.</summary>
public class AirStrikePath
{
    public int EstimatedEnduranceNeeded() => throw new NotImplementedException();
}
