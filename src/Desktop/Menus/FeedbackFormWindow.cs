using Zorvik.Engine;

namespace Zorvik;

/// <summary>Reports a fault, from the menu as in the midst of a game. The report stays on the player's machine, for him to send.</summary>
public sealed class FeedbackFormWindow : SubWindowViewController
{
    const int LongestReport = 4000;

    TextField words = null!, contact = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("FeedbackFormWindow", 860);
        Explain(column, "FeedbackFormWindow_Text");
        words = column.Put(new TextField { IsMultiline = true, Limit = LongestReport }, height: 260);
        contact = column.Entry("FeedbackFormWindow_Contact", 290).Put(new TextField { Limit = 200 });
        Explain(column, "FeedbackFormWindow_Files").Colour = Scene.Theme.FaintInk;
        this.Answers("FeedbackFormWindow_Write", "MessageBox_Cancel");
    }

    static TextLabel Explain(Node column, string key)
    {
        var label = column.Write(key, 18);
        label.Node.Add(new UILocalizedText { key = key });
        return label;
    }

    protected override void OnEnableView()
    {
        contact.Value = UD.shared.email;
        Scene.Input.Focus = words;
    }

    public override void OnConfirm()
    {
        if (contact.Value is not "" and var address && address != UD.shared.email) UD.shared.SetEmail(address);
        try
        {
            string file = ProblemReport.Write(words.Value, contact.Value);
            Scene.Host.Clipboard = file;
            words.Value = "";
            OnClose();
            GD.hud?.ShowMessage(L.Str("FeedbackFormWindow"), L.Str("FeedbackFormWindow_Written") + "\n" + RichText.Escape(file),
                icon: UIGameMessageBox.GameMessageBoxIconType.Info);
        }
        catch (Exception e) when (FileManager.IsRefusal(e))
        {
            LogUtil.LogException(e);
            GD.hud?.ShowMessage(L.Str("ReadWriteError"), L.Str("ReadWriteError_Text"), icon: UIGameMessageBox.GameMessageBoxIconType.Error);
        }
    }

    public override bool AllowsKeyShortcuts() => false;
}
