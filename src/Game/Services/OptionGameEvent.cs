namespace Zorvik;

/// <summary>The player changed a setting. The new value is already applied when it is sent.</summary>
public sealed class OptionGameEvent : GameEvent
{
    public HandlerList? onLanguageChanged, onResolutionChanged, onSoundsVolumeChanged, onMusicVolumeChanged,
        onSeaPlanesAutomationChanged;

    public void SetNewLanguage() => onLanguageChanged?.Invoke();

    public void ApplyResolution() => onResolutionChanged?.Invoke();

    public void SetMusicVolume() => onMusicVolumeChanged?.Invoke();

    public void SetSoundsVolume() => onSoundsVolumeChanged?.Invoke();

    public void SetSeaPlanesAutomationChanged() => onSeaPlanesAutomationChanged?.Invoke();
}
