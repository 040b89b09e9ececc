using System.Net;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The ways to reach those who make the game. A page without an address has no button.</summary>
public sealed class FeedbackView : Component
{
    /// <summary>The player's own words go to the top; what is below tells where the fault may lie.</summary>
    static string Letter => "Please Enter your message here\n\n\n\n________\n\nPlease Do Not Modify This\n\n"
        + $"Model: {Environment.MachineName}\n\nOS: {Environment.OSVersion}\n\nApp Version {VersionManager.DisplayedVersionString()}\n\n________";

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 16, Stretch = true });
        Node.Write("MainMenuViewController_Feedback", 32).IsHeading = true;
        Node.Write("Feedback_F12", 20);
        Add("FeedbackFormWindow", static () => GD.hud?.ShowFeedbackForml(), ButtonLook.Accent);
        if (Pages.Address("Support") is not "" and var support)
            Add("Feedback_Email", () => Scene.Host.OpenLink($"mailto:{support}?subject={MyEscapeURL("Quorvane Desktop - Feedback")}&body={MyEscapeURL(Letter)}"));
        AddPage("Forum", "FeedbackView_Forum");
        AddPage("Survey", "FeedbackView_Survey", () => UD.shared.AddAchievementAndSave("Survey"));
        AddPage("MailingList", "FeedbackView_MailingList");
    }

    void AddPage(string page, string text, Action? opened = null)
    {
        if (Pages.Address(page) is not "" and var address)
            Add(text, () =>
            {
                Scene.Host.OpenLink(address);
                opened?.Invoke();
            });
    }

    void Add(string text, Action action, ButtonLook look = ButtonLook.Plate)
    {
        var button = Node.Put(new PushButton { Text = text, Look = look }, height: 52);
        button.Node.Add(new UILocalizedText { key = text });
        button.Clicked += () =>
        {
            UISounds.Press();
            action();
        };
    }

    /// <summary>Mail programs take a plus as it stands.</summary>
    public static string MyEscapeURL(string text) => WebUtility.UrlEncode(text).Replace("+", "%20");
}
