using Zorvik.Engine;

namespace Zorvik;

/// <summary>A new name for a saved game, or for a copy of it.</summary>
public sealed class SavedGameRenameDuplicateWindow : SubWindowViewController
{
    const int LongestName = 40;

    TextField Input = null!;

    /// <summary>The saved game; null for the one that is being played.</summary>
    SavedGameSummary? Summary;

    /// <summary>What its opener wants done when a name has changed.</summary>
    public Action? onDataUpdated;

    protected override void OnCreate()
    {
        var column = this.Dialogue("SavedGameRenameDuplicateWindow", 680);
        Input = column.Put(new TextField { Limit = LongestName }, height: 52);
        Input.Entered += _ => OnValidateButton();
        this.Answers("SavedGameRenameDuplicateWindow_Rename", "MessageBox_Cancel");

        var answers = Node.Child("Answers")!;
        var duplicate = answers.Put(new PushButton { Text = "SavedGameRenameDuplicateWindow_Duplicate" }, 180);
        duplicate.Node.Index = 1;
        duplicate.Clicked += OnDuplicateButton;
    }

    protected override void OnEnableView() => Scene.Input.Focus = Input;

    public override bool AllowsKeyShortcuts() => false;

    /// <summary>For the game that is being played.</summary>
    public void Set()
    {
        Summary = null;
        Input.Value = GD.shared.nickName ?? "";
    }

    public void Set(SavedGameSummary summary)
    {
        Set();
        Summary = summary;
        Input.Value = summary.nickName ?? "";
    }

    public void OnDuplicateButton() => FullSaves.AskThen(() => Finish(() =>
    {
        if (Summary != null) Copy(Summary.slotNumber);
        else CopyCurrentGame();
    }), except: Summary?.slotNumber ?? GD.shared.saveSlot1P);

    void Copy(int slot)
    {
        if (FileManager.DuplicateSavedSoloGame(slot) is not { } copy) return;

        copy.nickName = Input.Value;
        GD.AddNickName(copy);
    }

    /// <summary>The copy takes the name along; the game itself keeps its own.</summary>
    void CopyCurrentGame()
    {
        string? nickName = GD.shared.nickName;
        GD.AddNickNameInGame(Input.Value);
        FileManager.DuplicateSavedSoloGame(GD.shared.saveSlot1P);
        GD.shared.nickName = nickName;
        GD.Save();
    }

    public override void OnConfirm() => OnValidateButton();

    public void OnValidateButton() => Finish(() =>
    {
        if (Summary == null)
        {
            GD.AddNickNameInGame(Input.Value);
            return;
        }

        Summary.nickName = Input.Value;
        GD.AddNickName(Summary);
    });

    void Finish(Action change)
    {
        try
        {
            change();
        }
        catch (Exception e) when (FileManager.IsRefusal(e))
        {
            LogUtil.LogMessage($"The saved game keeps its name: {e.Message}", LogType.Error);
            GE.GetOrCreate<RuntimeGameEvent>().SendReadWriteError();
        }

        SoundManager.Instance.PlayAudioClip("SND_Typewriter");
        Callback.Run(onDataUpdated);
        Hide();
    }

    public override void OnCancel()
    {
        UISounds.Press();
        Hide();
    }
}
