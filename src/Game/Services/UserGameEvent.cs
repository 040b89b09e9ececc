namespace Zorvik;

/// <summary>The player's account: signing in and out, its pages, and news for it.</summary>
public sealed class UserGameEvent : GameEvent
{
    public HandlerList? onLogin, onLogout, onGoToProfile, onProfileUpdated, onGoToStats, onAchievement, onNewMessage;

    /// <summary>The last message received.</summary>
    public InAppMessage? message { get; private set; }

    public void Login() => onLogin?.Invoke();

    public void Logout() => onLogout?.Invoke();

    public void GoToProfile() => onGoToProfile?.Invoke();

    public void UpdateProfile() => onProfileUpdated?.Invoke();

    public void GoToStats() => onGoToStats?.Invoke();

    public void UpdateAchievement() => onAchievement?.Invoke();

    public void NewMessage(InAppMessage message)
    {
        this.message = message;
        onNewMessage?.Invoke();
    }
}
