using Zorvik.Engine;

namespace Zorvik;

public enum MessageCommandType
{
    LogToOpponent_Create = 0,
    LogToOpponent_Edit = 1,
}

/// <summary>A message to the opponent, new or changed.</summary>
public sealed class MessageSubwindowViewController : SubWindowViewController
{
    /// <summary>As much as a row of the log shows whole.</summary>
    const int LongestMessage = 240;

    TextLabel LengthText = null!;
    TextLabel hint = null!;
    TextField InputMessage = null!;
    MessageLogEvent? LogEvent;

    public MessageCommandType Mode { get; private set; }

    protected override void OnCreate()
    {
        var column = this.Dialogue("Log_Title_Message", 760);
        InputMessage = column.Put(new TextField { Limit = LongestMessage, IsMultiline = true }, height: 190);
        InputMessage.Changed += _ => UpdateTextLength();
        LengthText = column.Write("", 17);
        LengthText.Align = new(1, 1);
        LengthText.Colour = Scene.Theme.FaintInk;
        hint = column.Write("MessageSubwindow_Later", 17);
        hint.Colour = Scene.Theme.FaintInk;
        this.Answers("MessageBox_Ok", "MessageBox_Cancel");
    }

    public void SetMode(MessageCommandType mode)
    {
        Mode = mode;
        if (mode != MessageCommandType.LogToOpponent_Edit) LogEvent = null;
    }

    public void Set(MessageLogEvent logEvent)
    {
        LogEvent = logEvent;
        SetMode(MessageCommandType.LogToOpponent_Edit);
    }

    protected override void OnEnableView()
    {
        InputMessage.Value = LogEvent?.Message() ?? "";
        UpdateTextLength();
        hint.Show(GD.ReadOnlyMode() && !GD.GameSequence().GameEnds());
        if (hasBeenInitialized) Scene.Input.Focus = InputMessage;
    }

    void UpdateTextLength() => LengthText.Text = $"{InputMessage.Value.Length}/{LongestMessage}";

    public override bool AllowsKeyShortcuts() => false;

    public override void OnConfirm()
    {
        UISounds.Press();
        string text = InputMessage.Value.Replace('\v', '\n');
        if (LogEvent != null)
        {
            LogEvent.SetMessage(text);
            if (LogEvent.isTemp) GD.logEventManager.TellTempMessages();
        }
        else if (text != "") Send(text);

        GD.hud?.GetWindow<LogViewController>()?.UpdateLogs();
        OnClose();
    }

    /// <summary>The opponent finds a notice of it. While he plays, it waits for him beside the game.</summary>
    static void Send(string text)
    {
        var sender = GD.SidePlayedByHumanPlayerOnThisDevice();
        var message = new MessageLogEvent { sendingSide = sender, side = SideType.Both, isMajor = true };
        message.SetMessage(text);
        message.ThisHasJustBeenReadByThisSide(sender);
        if (GD.ReadOnlyMode()) GD.AddTempMessage(message);
        else GD.AddLogEvent(message);
    }

    public override void OnCancel()
    {
        UISounds.Press();
        base.OnCancel();
    }
}
