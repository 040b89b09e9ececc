using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the briefing shows.</summary>
public enum ScenarioInfoCommandType
{
    Info = 0,
    HistoricalNotes = 1,
    Reinforcement = 2,
    TutoAirOp = 3,
    TutoSearch = 4,
    TutoAirStrike = 5,
    Options = 6,
    Modules = 7,
}

/// <summary>Chooses what the briefing shows.</summary>
public sealed class ScenarioInfoCommand : Component
{
    ToggleButton? Toggle;

    public ScenarioInfoCommandType type { get; init; }

    protected override void OnShow()
    {
        if (Toggle != null) return;

        Toggle = Node.Find<ToggleButton>();
        Toggle?.Changed += OnValuechanged;
    }

    public void OnValuechanged(bool state)
    {
        if (!state) return;

        UISounds.Click();
        GD.hud?.GetWindow<ScenarioInfoViewController>()?.SetMode(type);
    }

    public void EnableInteractions(bool state) => Node.Find<ToggleButton>()?.Enabled = state;

    /// <summary>Shows that it is chosen, or not.</summary>
    public void SetSelected(bool state) => Node.Find<ToggleButton>()?.SetSilently(state);
}

/// <summary>Leads from the briefing to the map.</summary>
public sealed class ScenarioInfoMap : Component
{
    public void GotoMap()
    {
        UISounds.Press();
        Node.FindUp<ScenarioInfoViewController>()!.OnEscape();
    }

    public void EnableInteractions(bool state) => Node.Find<PushButton>()?.Enabled = state;
}
