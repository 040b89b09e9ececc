namespace Zorvik;

/// <summary>The player's account: signing in and out, its pages, and news for it.</summary>
public sealed class UserGameEvent : GameEvent
{
    public HandlerList? onLogin, onLogout, onGoToProfile, onProfileUpdated, onGoToStats, onAchievement, onNewMessage;

    /// <summary>The last message received.</summary>
    public InAppMessage? message { get; private set; }

    public void Login() => onLogin.Tell();

    public void Logout() => onLogout.Tell();

    public void GoToProfile() => onGoToProfile.Tell();

    public void UpdateProfile() => onProfileUpdated.Tell();

    public void GoToStats() => onGoToStats.Tell();

    public void UpdateAchievement() => onAchievement.Tell();

    public void NewMessage(InAppMessage message)
    {
        this.message = message;
        onNewMessage.Tell();
    }
}
