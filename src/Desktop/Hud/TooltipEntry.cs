using Zorvik.Engine;

namespace Zorvik;

/// <summary>What a line of a tooltip is for: a title, what that does, further things to know, and at the foot how to learn or do more.</summary>
public enum TooltipVoice { Line, Title, Deed, Help }

/// <summary>One line of a tooltip.</summary>
/// <param name="color">Of the text.</param>
/// <param name="identifier">Its place in the list, and whose sound goes first. Below 0 it is never shown.</param>
/// <param name="chanceToPlaySound">In percent.</param>
public readonly record struct TooltipEntry(
    Picture? image, string text, Color color, int identifier = 0, string? soundName = null, int chanceToPlaySound = 10)
{
    public TooltipEntry(string text) : this(null, text, Colors.White) { }

    public TooltipVoice Voice { get; init; }
}

public sealed class CompareTooltipEntry : IComparer<TooltipEntry>
{
    public int Compare(TooltipEntry x, TooltipEntry y) => x.identifier.CompareTo(y.identifier);
}

/// <summary>What the tooltip of an object tells. No two entries share an identifier: the first one stays.</summary>
public abstract class TooltipComponent : Component
{
    /// <summary>Null before the first one is added.</summary>
    public List<TooltipEntry>? entries;

    /// <summary>The side of the object on which the tooltip opens.</summary>
    public TooltipManagerEntity.PositionType position;

    /// <summary>What a tooltip above or below leaves free, such as a panel of several buttons; null for its own object.</summary>
    public Node? LeavesFree { get; init; }

    public void Add(string text, Color? color = null, int identifier = 0, string? soundName = null, int chanceToPlaySound = 10) =>
        Add(null, text, color ?? Colors.White, identifier, soundName, chanceToPlaySound);

    public virtual void Add(Picture? image, string text, Color color, int identifier = 0, string? soundName = null, int chanceToPlaySound = 10) =>
        Append(new(image, text, color, identifier, soundName, chanceToPlaySound));

    public void Add(TooltipEntry entry)
    {
        if (Append(entry)) Sort();
    }

    private protected bool Append(TooltipEntry entry)
    {
        if (EntryExist(entry.identifier)) return false;

        (entries ??= []).Add(entry);
        return true;
    }

    public bool EntryExist(int identifier) => entries?.Exists(entry => entry.identifier == identifier) == true;

    /// <param name="sprite">Null keeps the picture.</param>
    public void UpdateEntry(int identifier, string text, Picture? sprite = null)
    {
        if (entries?.FindIndex(entry => entry.identifier == identifier) is not (>= 0 and int index)) return;

        var old = entries[index];
        entries.RemoveAt(index);
        Add(old with { text = text, image = sprite ?? old.image });
    }

    public void DeleteEntry(int identifier) => entries?.RemoveAll(entry => entry.identifier == identifier);

    /// <summary>Follows the player's language, but for what was put together: whoever did so does it again.</summary>
    public void UpdateWording()
    {
        for (int i = 0; i < entries?.Count; i++)
            if (LocalizeManager.Instance.KeyOf(entries[i].text) is { } key) entries[i] = entries[i] with { text = L.Name(key) };
    }

    public void Sort() => entries?.Sort(new CompareTooltipEntry());
}

/// <summary>The tooltip of something on the map, whose pointer handlers bring it up.</summary>
public sealed class MapTooltipComponent : TooltipComponent
{
    public void DeleteAllEntries() => entries?.RemoveAll(static entry => entry.identifier >= 0);

    /// <summary>Nothing pops up while the map moves.</summary>
    public void OnPointerEnter()
    {
        if (Node.Active && CM.main is not { isPanning: true } && InputManager.GetTouchZoom() == InputManager.ZoomDirection.None && Scene.Input.Touches.Count <= 1)
            TM.Show(this);
    }

    public void OnPointerExit()
    {
        if (Node.Active) TM.Hide(this);
    }
}

/// <summary>The tooltip of a part of the interface. It comes and goes with the pointer.</summary>
public sealed class UITooltipComponent : TooltipComponent, IEnter, ILeave
{
    public override void Add(Picture? image, string text, Color color, int identifier = 0, string? soundName = null, int chanceToPlaySound = 10) =>
        Add(new TooltipEntry(image, text, color, identifier, soundName, chanceToPlaySound));

    public void OnEnter(PointerEvent e) => TM.Show(this);

    public void OnLeave(PointerEvent e) => TM.Hide(this);
}

/// <summary>An entry that a screen writes beside a tooltip component; it adds itself.</summary>
public abstract class TooltipComponentData : Component
{
    /// <summary>Its text, or the key of that.</summary>
    public string textOrLocalizedKey = "";
    public Picture? sprite;
    public Color color = Colors.White;
    public int identifier;
    public string? soundName;

    /// <summary>In percent.</summary>
    public int chanceToPlaySound = 10;

    private protected abstract TooltipComponent? Tooltip { get; }

    protected override void OnFirstFrame() => AddEntry();

    public void AddEntry()
    {
        if (textOrLocalizedKey.IsNotNullOrEmpty()) Tooltip?.Add(sprite, L.Str(textOrLocalizedKey), color, identifier, soundName, chanceToPlaySound);
    }
}

public sealed class MapTooltipComponentData : TooltipComponentData
{
    private protected override TooltipComponent? Tooltip => Node.Get<MapTooltipComponent>();
}

public sealed class UITooltipComponentData : TooltipComponentData
{
    private protected override TooltipComponent? Tooltip => Node.Get<UITooltipComponent>();

    public void DeleteEntry()
    {
        if (textOrLocalizedKey.IsNotNullOrEmpty()) Tooltip?.DeleteEntry(identifier);
    }

    /// <summary>After its text has changed.</summary>
    public void UpdateWording()
    {
        DeleteEntry();
        AddEntry();
    }
}
