namespace Zorvik;

/// <summary>A place that a side wants to take or hold.</summary>
public class Objective
{
    public string name = "";

    /// <summary>Where warships fight for it, and where transports unload.</summary>
    public int combatHexNumber, transportHexNumber;
    public SideType side;
    public bool isActive;
    public SideType controlledBy;
    public Dictionary<SideType, int> unloadedTroops = [];

    public int UnloadedTroopByside(SideType troopsOf) => unloadedTroops.GetValueOrDefault(troopsOf);

    public int CaptureThreshold() => throw new NotImplementedException();
}
