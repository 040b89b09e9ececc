namespace Zorvik;

/// <summary>Windows of the game come and go.</summary>
public sealed class HUDGameEvent : GameEvent
{
    public HandlerList? onShowOrHideView, onShowOrHideSubView, onHUDCommandPanelEnabled, onMapFilter, onViewPrefabLoaded,
        onBattleStart, onBattleEnd;

    public void SendShowOrHideView() => onShowOrHideView.Tell();

    public void SendShowOrHideSubView() => onShowOrHideSubView.Tell();

    public void SendHUDCommandPanelEnbled() => onHUDCommandPanelEnabled.Tell();

    public void SendMapFilter() => onMapFilter.Tell();

    public void SendViewPrefabLoaded() => onViewPrefabLoaded.Tell();

    public void SendBattleStart() => onBattleStart.Tell();

    public void SendBattleEnd() => onBattleEnd.Tell();
}
