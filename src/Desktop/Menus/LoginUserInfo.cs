using Zorvik.Engine;

namespace Zorvik;

/// <summary>Who is signed in, with what belongs to the account. It stands on the screens for online play.</summary>
public sealed class LoginUserInfo : Component
{
    const float Height = 44, ButtonWidth = 140;

    TextLabel _NickName = null!;

    internal static void Furnish(LoginUserInfo info)
    {
        info.Node.Size = new(0, Height);
        info.Node.Add(new Row { Spacing = 12, Align = new(1, 0.5f) });
        info._NickName = info.Node.Put(new TextLabel { Align = new(1, 0.5f), MaxLines = 1, Plain = true }, height: Height);
        Add("ProfileViewController", info.EditProfile);
        Add("LoginUserInfo_Stats", info.SeeStats);
        Add("LoginUserInfo_SignOut", info.LogOut);

        void Add(string text, Action action)
        {
            var button = info.Node.Put(new PushButton { Text = text }, ButtonWidth, Height);
            button.Node.Add(new UILocalizedText { key = text });
            button.Clicked += action;
        }
    }

    protected override void OnCreate() => GE.GetOrCreate<UserGameEvent>().onProfileUpdated += UpdateView;

    protected override void OnDestroy()
    {
        if (GE.TryGet<UserGameEvent>(out var account)) account.onProfileUpdated -= UpdateView;
    }

    protected override void OnShow() => UpdateView();

    public void UpdateView() => _NickName.Text = UD.GetOnlineUser().DisplayName();

    public void LogOut()
    {
        UISounds.Click();
        UM.LogOut();
    }

    public void EditProfile()
    {
        UISounds.Press();
        GE.GetOrCreate<UserGameEvent>().GoToProfile();
    }

    public void SeeStats()
    {
        UISounds.Press();
        GE.GetOrCreate<UserGameEvent>().GoToStats();
    }
}
