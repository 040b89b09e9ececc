using Zorvik.Engine;

namespace Zorvik;

// The buttons beside the scenarios that lead to other kinds of games. Their screens say what those do that only open a list.

/// <summary>The running games of two players.</summary>
public sealed class UIButton2PGames : Component;

/// <summary>The games that wait for a second player.</summary>
public sealed class UIButton2PGamesWaitingForOpponent : Component;

/// <summary>Other games of the family, which no phone sells beside this one.</summary>
public sealed class UIButtonOtherGames : Component
{
    protected override void OnShow() => Node.Active = !ScreenUtil.IsMobile();
}

/// <summary>Games by e-mail, which can't be begun.</summary>
public sealed class UIButtonPBEMGames : Component
{
    protected override void OnShow() => Node.Active = UD.MayPBEM();
}

/// <summary>A toggle that turns the next game into one of two players. It follows whoever else switches that on or off.</summary>
public abstract class NewTwoPlayerGameButton : Component
{
    ToggleButton? _Toggle;

    protected static MultiPlayerGameEvent Game => GE.GetOrCreate<MultiPlayerGameEvent>();

    protected override void OnShow()
    {
        if (_Toggle == null)
        {
            _Toggle = Node.Find<ToggleButton>();
            _Toggle?.Changed += OnValuechanged;
        }
        SwitchOff();
    }

    protected void SwitchOn() => _Toggle?.SetSilently(true);

    protected void SwitchOff() => _Toggle?.SetSilently(false);

    /// <summary>As if the player had done it.</summary>
    protected void PressOff() => _Toggle?.Value = false;

    public abstract void OnValuechanged(bool state);
}

/// <summary>Whether the next game is played online.</summary>
public sealed class UIButtonNew2POnlineGame : NewTwoPlayerGameButton
{
    internal static void Furnish(UIButtonNew2POnlineGame button)
    {
        const string Text = "UIButtonNew2POnlineGame";
        button.Node.Size = new(0, 40);
        button.Node.Add(new ToggleButton { Text = Text, IsPlate = true });
        button.Node.Add(new UILocalizedText { key = Text });
    }

    protected override void OnShow()
    {
        base.OnShow();
        Game.onMultiPlayerActivated += SwitchOn;
        Game.onMultiPlayerDeActivated += SwitchOff;
        GE.GetOrCreate<UserGameEvent>().onLogout += PressOff;
    }

    protected override void OnHide()
    {
        Game.onMultiPlayerActivated -= SwitchOn;
        Game.onMultiPlayerDeActivated -= SwitchOff;
        GE.GetOrCreate<UserGameEvent>().onLogout -= PressOff;
    }

    public override void OnValuechanged(bool state)
    {
        UISounds.Click();
        if (state && UD.LimitOfOnlineGamesReached())
        {
            Game.OnLineGamesLimitReached();
            SwitchOff();
            return;
        }

        if (state && Game.selectedScenario is { } scenario)
            Game.SetGameHeader(GameHeader.BuildGameHeader(UD.ThisPlayer(GameType.Online), new Player(), scenario, GameType.Online));
        Game.ActivateMultiPlayer(state, PBEM: false);
    }
}

/// <summary>Whether the next game is played by e-mail.</summary>
public sealed class UIButtonNewPBEMGame : NewTwoPlayerGameButton
{
    protected override void OnShow()
    {
        base.OnShow();
        Node.Active = UD.MayPBEM();
        Game.onPBEMActivated += SwitchOn;
        Game.onPBEMDeActivated += SwitchOff;
    }

    protected override void OnHide()
    {
        Game.onPBEMActivated -= SwitchOn;
        Game.onPBEMDeActivated -= SwitchOff;
    }

    public override void OnValuechanged(bool state)
    {
        UISounds.Click();
        if (!state) Game.ActivateMultiPlayer(false, PBEM: true);
        else if (UD.shared.email == "")
            GD.hud?.ShowMessage("", L.Str("OnlineGame_EmailNeededTitle") + "\n" + L.Str("OnlineGame_EmailNeededText"));
    }
}
