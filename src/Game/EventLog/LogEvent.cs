namespace Zorvik;

/// <summary>An entry of the game's event log.</summary>
public class LogEvent
{
    /// <summary>The side that may read it.</summary>
    public SideType side = SideType.Both;

    /// <summary>The key of the title; empty for an entry without one.</summary>
    public string title = "";
    protected string _Message = "";
    public int day;
    public string hour = "0:00";
    public string imageName = "Help";

    /// <summary>Shown to the player at once.</summary>
    public bool isMajor;
    public bool visibleInLog = true;
    public bool playSoundWhenMajor = true;
    public bool autoOpenWhenMajor;
    public bool willBeSaved = true;
    public SideType readBySide = SideType.None;

    /// <summary>The message is a key, to be looked up when it is shown.</summary>
    public bool translateMessage;

    public LogEvent() { }

    protected LogEvent(string imageName, string title, bool isMajor = false)
    {
        this.imageName = imageName;
        this.title = title;
        this.isMajor = isMajor;
    }

    public virtual void SetMessage(string message) => _Message = message;

    public virtual void ThisHasJustBeenReadByThisSide(SideType side)
    {
        if (side == SideType.None || readBySide == side) return;
        readBySide = readBySide == SideType.None ? side : SideType.Both;
    }
}
