using Zorvik.Engine;

namespace Zorvik;

/// <summary>The toggles below its node, of which at most one is on, with one callback for all.</summary>
public sealed class ToggleGroupAdvanced : ToggleGroup
{
    ToggleButton[] Toggles = [];

    public Action? onValueChanged;

    public int count => Toggles.Length;

    protected override void OnShow()
    {
        if (count == 0) ForceUpdate();
    }

    /// <summary>Takes in toggles that have come since, and forgets hidden ones.</summary>
    public void ForceUpdate()
    {
        var found = Node.All<ToggleButton>(inactive: false).ToArray();
        foreach (var toggle in found)
        {
            toggle.Group = this;
            toggle.Changed -= Tell; // It may have been here before.
            toggle.Changed += Tell;
        }

        Toggles = found;
    }

    public ToggleButton? Item(int index) => Toggles.ElementAtOrDefault(index);

    /// <summary>Turns this one on and the others off without the callback; all off for a place that there isn't.</summary>
    public void Select(int index)
    {
        for (int i = 0; i < count; i++) Toggles[i].SetSilently(i == index);
    }

    public new ToggleButton? Selected() => Array.Find(Toggles, static toggle => toggle.Value);

    public void OnValueChanged() => onValueChanged?.Invoke();

    void Tell(bool isOn) => OnValueChanged();
}
