using Zorvik.Engine;

namespace Zorvik;

/// <summary>Shows the tooltip of whatever the pointer is on, and plays what it sounds like there.</summary>
public sealed class TooltipManager : MonoSingleton<TooltipManager>
{
    const float SoundSeconds = 5;

    TooltipManagerEntity? _Tooltip;
    string? _SoundName;

    public TooltipManagerEntity tooltip =>
        Stage.Holds(_Tooltip) ? _Tooltip : _Tooltip = PM.Get<TooltipManagerEntity>(Stage.Scene.Interface)!;

    public void ShowTooltip(UITooltipComponent component) => Show(component, isInSight: true);

    /// <summary>Windows keep what lies on the map below them to themselves.</summary>
    public void ShowTooltip(MapTooltipComponent component) =>
        Show(component, isInSight: GD.hud is not { } hud || hud.CurrentWindow() == null && hud.CurrentSubWindow() == null);

    void Show(TooltipComponent component, bool isInSight)
    {
        if (!UD.shared.toolTips || !isInSight || component.entries?.Exists(static entry => entry.identifier >= 0) != true) return;

        tooltip.Show(component);
        if (SoundOf(component.entries) is not { } sound) return;

        SoundManager.Instance.PlayAudioClip(sound, SoundSeconds);
        _SoundName = sound;
    }

    /// <summary>The first one that happens to be heard. Looking around must not touch the dice of the game.</summary>
    static string? SoundOf(List<TooltipEntry> entries) => entries
        .Where(static entry => entry.identifier >= 0 && entry.soundName.IsNotNullOrEmpty() && Random.Shared.Next(100) < entry.chanceToPlaySound)
        .OrderBy(static entry => entry.identifier).FirstOrDefault().soundName;

    /// <summary>What it tells has changed, maybe while the pointer rests on it.</summary>
    public void Refresh(TooltipComponent component)
    {
        if (tooltip.IsOf(component)) tooltip.Show(component);
    }

    public void HideTooltip(TooltipComponent component)
    {
        // Only its own sound: a button that it belongs to may just have been pressed.
        if (component.entries?.Exists(entry => entry.soundName == _SoundName) == true) StopSound();

        // The pointer may have reached a button before the map heard that it was left.
        if (tooltip.IsOf(component)) tooltip.Hide();
    }

    public void HideTooltip()
    {
        StopSound();
        tooltip.Hide();
    }

    void StopSound()
    {
        if (_SoundName == null) return;

        SoundManager.Instance.StopAudioClip(_SoundName);
        _SoundName = null;
    }
}

/// <summary>Short road to the tooltip.</summary>
public static class TM
{
    public static void Show(MapTooltipComponent component) => TooltipManager.Instance?.ShowTooltip(component);

    public static void Show(UITooltipComponent component) => TooltipManager.Instance?.ShowTooltip(component);

    public static void Refresh(TooltipComponent component) => TooltipManager.Instance?.Refresh(component);

    public static void Hide(TooltipComponent component) => TooltipManager.Instance?.HideTooltip(component);

    public static void Hide() => TooltipManager.Instance?.HideTooltip();
}
