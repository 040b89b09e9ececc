using Zorvik.Engine;

namespace Zorvik;

/// <summary>The rules that any scenario can be played with.</summary>
public sealed class ScenarioModuleViewController : SubWindowViewController
{
    Node[] halves = null!;

    protected override void OnCreate()
    {
        halves = this.Dialogue("ScenarioInfoCommandType_Modules", 1180).Halves();
        this.Answers("MessageBox_Ok");
    }

    protected override void OnEnableView() => UpdateView();

    public override void UpdateView()
    {
        foreach (var half in halves) half.DestroyChildren();
        if (ScenarioChoices.Scenario is not { } scenario) return;

        bool isReadOnly = ScenarioChoices.AreReadOnly;
        foreach (var (index, module) in Scenario.AvailableFeatureModules().Index())
            halves[index % 2].AddOption(module, Mode(scenario.options.GetValueOrDefault(module.name), isReadOnly));
    }

    static ToggleCommandType Mode(Option? chosen, bool isReadOnly) => (isReadOnly, chosen) switch
    {
        (true, null) => ToggleCommandType.NotSelected,
        (true, { toBeConfirmed: true }) => ToggleCommandType.MayBeSelected,
        (true, _) => ToggleCommandType.Selected,
        (false, null) => ToggleCommandType.ChoiceNotSelected,
        _ => ToggleCommandType.ChoiceSelected,
    };

    public override void OnConfirm()
    {
        base.OnConfirm();
        ScenarioChoices.Post(_ => { });
    }
}
