using System.Net;
using System.Runtime.InteropServices;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The ways to reach those who make the game. A page without an address has no button.</summary>
public sealed class FeedbackView : Component
{
    /// <summary>The player's own words go to the top; what is below tells where the fault may lie.</summary>
    static string Letter => "Please Enter your message here\n\n\n\n________\n\nPlease Do Not Modify This\n\n"
        + $"Model: {RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} processors\n\nOS: {Environment.OSVersion}\n\nApp Version {VersionManager.DisplayedVersionString()}\n\n________";

    static readonly string[] pages = ["Forum", "Discord", "FaceBook", "Twitter", "Patreon", "Survey", "MailingList"], remembered = ["Patreon", "Survey"];

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 16, Stretch = true });
        Node.Write("MainMenuViewController_Feedback", 32).IsHeading = true;
        Node.Write("Feedback_F12", 20);
        Add(Node, "FeedbackFormWindow", static () => GD.hud?.ShowFeedbackForml(), ButtonLook.Accent);
        if (Pages.Address("Support") is not "" and var support)
        {
            Add(Node, "Feedback_Email", () => Scene.Host.OpenLink($"mailto:{support}?subject={MyEscapeURL("Quorvane Desktop - Feedback")}&body={MyEscapeURL(Letter)}"));

            // Not everybody has a program for mails.
            Node.Write(support, 18).Plain = true;
        }
        foreach (string[] two in pages.Where(page => Pages.Address(page) != "").Chunk(2))
        {
            var line = Node.Line(52);
            foreach (string page in two) Add(line, $"FeedbackView_{page}", () => Open(page));
        }
    }

    void Open(string page)
    {
        Scene.Host.OpenLink(Pages.Address(page));
        if (remembered.Contains(page)) UD.shared.AddAchievementAndSave(page);
    }

    static void Add(Node place, string text, Action action, ButtonLook look = ButtonLook.Plate)
    {
        var button = place.Put(new PushButton { Text = text, Look = look }, height: 52);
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
