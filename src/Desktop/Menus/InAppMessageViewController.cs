using Zorvik.Engine;

namespace Zorvik;

/// <summary>News from the makers of the game. Who has closed it never sees it again.</summary>
public sealed class InAppMessageViewController : SubWindowViewController
{
    TextLabel _Title = null!, _Text = null!;
    Node linkButton = null!;
    InAppMessage? _Message;

    protected override void OnCreate()
    {
        var column = this.Dialogue("");
        _Title = Node.Child("Head")!.Find<TextLabel>()!;
        _Text = column.Write("");
        this.Answers(cancel: "MessageBox_Ok");
        var link = Node.Child("Answers")!.Put(new PushButton { Text = "InAppMessageViewController_Link", Look = ButtonLook.Accent }, 220);
        link.Node.Add(new UILocalizedText { key = link.Text });
        link.Clicked += OnLink;
        linkButton = link.Node;
    }

    /// <summary>It comes from a server, so its tags are shown as they stand.</summary>
    public void SetMessage(InAppMessage message)
    {
        _Message = message;
        _Title.Text = RichText.Escape(message.title);
        _Text.Text = RichText.Escape(message.text);
        linkButton.Active = message.link != "";
    }

    public void OnLink()
    {
        UISounds.Press();
        MarkAsRead();
        if (_Message != null) Scene.Host.OpenLink(_Message.link);
    }

    public override void OnCancel()
    {
        MarkAsRead();
        base.OnCancel();
    }

    void MarkAsRead()
    {
        if (_Message != null) UD.shared.AddAchievementAndSave(_Message.key);
    }
}
