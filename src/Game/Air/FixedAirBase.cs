namespace Zorvik;

/// <summary>An air base at a hex of the map.</summary>
public abstract class FixedAirBase : AirBase
{
    public string? shortName;

    /// <summary>The base takes part in the game.</summary>
    public bool isActive;
    public bool isConcealed;
    public string status = "OK";
    public HangarBox hangarBox = new();
    public ServicingBox servicingBox = new();
    public ReadyBox readyBox = new();
    public UnreadyBox unreadyBox = new();

    protected FixedAirBase() => side = SideType.US;
}
