namespace Zorvik;

/// <summary>Windows of the game come and go.</summary>
public sealed class HUDGameEvent : GameEvent
{
    public HandlerList? onShowOrHideView, onShowOrHideSubView, onHUDCommandPanelEnabled, onMapFilter, onViewPrefabLoaded,
        onBattleStart, onBattleEnd;

    public void SendShowOrHideView() => onShowOrHideView?.Invoke();

    public void SendShowOrHideSubView() => onShowOrHideSubView?.Invoke();

    public void SendHUDCommandPanelEnbled() => onHUDCommandPanelEnabled?.Invoke();

    public void SendMapFilter() => onMapFilter?.Invoke();

    public void SendViewPrefabLoaded() => onViewPrefabLoaded?.Invoke();

    public void SendBattleStart() => onBattleStart?.Invoke();

    public void SendBattleEnd() => onBattleEnd?.Invoke();
}

/// <summary>The replay of a battle moves on.</summary>
public sealed class BattleGameEvent : GameEvent
{
    public HandlerList? onNextBattleSegment;

    public void SendNextBattleSegment() => onNextBattleSegment?.Invoke();
}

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
