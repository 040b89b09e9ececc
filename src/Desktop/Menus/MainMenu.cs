using Zorvik.Engine;

namespace Zorvik;

/// <summary>What happens behind the main menu: each time it comes back, no game is under way any more, and once a run, the servers are
/// asked for news.</summary>
public sealed class MainMenu : Component
{
    bool hasAsked;

    protected override void OnCreate() => GE.GetOrCreate<UserGameEvent>().onNewMessage += ShowNews;

    protected override void OnDestroy()
    {
        if (GE.TryGet<UserGameEvent>(out var account)) account.onNewMessage -= ShowNews;
    }

    /// <summary>A slow server answers when the player is in a game already. Then it waits until he is back.</summary>
    void ShowNews()
    {
        if (!Node.Active || GE.GetOrCreate<UserGameEvent>().message is not { } message || UD.AchievementDone(message.key)) return;
        if (GD.hud?.GetSubWindow<InAppMessageViewController>() is not { } window) return;

        window.SetMessage(message);
        GD.hud!.ShowSubWindow(window);
    }

    public void Begin()
    {
        GE.GetOrCreate<RuntimeGameEvent>().QuitCurrentGame();
        GD.shared.InitGameData();

        // An online game whose line was only looked at isn't the one that is spoken of here.
        GE.GetOrCreate<MultiPlayerGameEvent>().ResetGameHeader();
        ShowNews();
        if (hasAsked) return;

        hasAsked = true;
        if (UM.DidLogguedBefore()) UM.RefreshAuthenticationToken(static _ => GM.SendWhatWaits(), refreshProfile: true);
        VersionManager.GetAllVersions();
        VersionManager.CheckForInAppMessage();
        if (UM.IsLogguedIn() && UD.GetOnlineUser().cloudID.IsNullOrEmpty()) UM.LogOut();
    }
}
