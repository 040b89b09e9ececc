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
