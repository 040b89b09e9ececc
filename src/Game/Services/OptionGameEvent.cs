namespace Zorvik;

/// <summary>The player changed a setting. The new value is already applied when it is sent.</summary>
public sealed class OptionGameEvent : GameEvent
{
    public HandlerList? onLanguageChanged, onResolutionChanged, onSoundsVolumeChanged, onMusicVolumeChanged,
        onSeaPlanesAutomationChanged;

    public void SetNewLanguage() => onLanguageChanged.Tell();

    public void ApplyResolution() => onResolutionChanged.Tell();

    public void SetMusicVolume() => onMusicVolumeChanged.Tell();

    public void SetSoundsVolume() => onSoundsVolumeChanged.Tell();

    public void SetSeaPlanesAutomationChanged() => onSeaPlanesAutomationChanged.Tell();
}
