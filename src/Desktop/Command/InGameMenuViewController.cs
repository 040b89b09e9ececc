using Zorvik.Engine;

namespace Zorvik;

/// <summary>What Escape opens over the map.</summary>
public sealed class InGameMenuViewController : SubWindowViewController
{
    TextLabel kept = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("InGameMenu_Title", 440);
        Add("InGameMenu_Resume", ButtonLook.Accent).Node.Add<UIButtonCancel>();
        Bind<UIButtonSettingsInGame>("InGameMenu_Settings");
        Bind<UIButtonRenameDuplicate>("InGameMenu_Rename");
        Bind<UIButtonQuitCurrentGame>("InGameMenu_MainMenu");
        Add("InGameMenu_Quit").Clicked += () =>
        {
            UISounds.Press();
            GD.hud?.QuitProgram();
        };
        kept = column.Write("InGameMenu_Kept", 17);
        kept.Colour = Scene.Theme.FaintInk;

        PushButton Add(string text, ButtonLook look = ButtonLook.Plate) => column.Put(new PushButton { Text = text, Look = look }, height: 52);

        void Bind<T>(string text) where T : InGameMenuButton, new()
        {
            var button = Add(text);
            button.Clicked += button.Node.Add<T>().OnAction;
        }
    }

    protected override void OnEnableView()
    {
        foreach (var button in Node.All<InGameMenuButton>()) button.Show(button.IsOffered);
        kept.Show(!GD.IsMultiPlayerGame() && !GD.shared.isUnsaved);
    }

    public override bool AllowsKeyShortcuts() => false;
}

/// <summary>Leads from the menu of the game to something else.</summary>
public abstract class InGameMenuButton : Component
{
    public abstract bool IsOffered { get; }

    public virtual void OnAction() => UISounds.Press();
}

public sealed class UIButtonSettingsInGame : InGameMenuButton
{
    public override bool IsOffered => GD.hud?.GetWindow<SettingsViewController>() != null;

    public override void OnAction()
    {
        base.OnAction();
        GD.hud?.ShowWindow<SettingsViewController>();
    }
}

/// <summary>The name of an online game belongs to both players.</summary>
public sealed class UIButtonRenameDuplicate : InGameMenuButton
{
    public override bool IsOffered => GD.scenario != null && !GD.IsMultiPlayerGame();

    public override void OnAction()
    {
        base.OnAction();
        if (GD.hud is not { } hud || hud.GetSubWindow<SavedGameRenameDuplicateWindow>() is not { } window) return;

        hud.HideAllSubWindows();
        window.Set();
        hud.ShowSubWindow(window);
    }
}

/// <summary>Back to the main menu.</summary>
public sealed class UIButtonQuitCurrentGame : InGameMenuButton
{
    public override bool IsOffered => GD.hud?.GetWindow<LoadingScreenViewController>() != null;

    public override void OnAction()
    {
        base.OnAction();
        GD.hud?.QuitCurrentGame();
    }
}

/// <summary>Ends the game where it stands, as if its last turn were over.</summary>
public sealed class UIInGameOptionsQuit : Component
{
    protected override void OnFirstFrame() => Node.Find<PushButton>(inactive: false)?.Clicked += OnAction;

    public void OnAction() => GE.GetOrCreate<RuntimeGameEvent>().SendEndGame();
}
