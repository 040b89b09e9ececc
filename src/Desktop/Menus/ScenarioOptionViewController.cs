using Zorvik.Engine;

namespace Zorvik;

/// <summary>The turns that history might have taken, below the flag of the side that each of them favours.</summary>
public sealed class ScenarioOptionViewController : SubWindowViewController
{
    Node[] halves = null!;
    Node random = null!;
    ToggleButton atRandom = null!;

    protected override void OnCreate()
    {
        var column = this.Dialogue("ScenarioInfoCommandType_Options", 1180);
        halves = column.Halves();
        random = column.Line();
        atRandom = random.Put(new ToggleButton { Text = "ScenarioOptionViewController" });
        atRandom.Node.Add(new UILocalizedText { key = atRandom.Text });
        atRandom.Changed += state =>
        {
            UISounds.Click();
            ScenarioChoices.Scenario?.optionsAtRandom = state;
            FillOptions();
        };
        this.Answers("MessageBox_Ok");
    }

    protected override void OnEnableView() => FillOptions();

    void FillOptions()
    {
        foreach (var half in halves) half.DestroyChildren();
        if (ScenarioChoices.Scenario is not { } scenario) return;

        bool isReadOnly = ScenarioChoices.AreReadOnly;
        random.Active = !isReadOnly;
        atRandom.SetSilently(scenario.optionsAtRandom);
        foreach (var (order, options) in BySide(scenario).Index())
        {
            halves[order].Active = options.Count > 0;
            if (options.Count > 0) WriteFlag(halves[order], scenario, order);
            foreach (var option in options) halves[order].AddOption(option, Mode(scenario, option, isReadOnly));
        }
    }

    static void WriteFlag(Node half, Scenario scenario, int order)
    {
        string flag = Side.FlagImageName(scenario.MainNationType(scenario.Side(order)));
        half.Line(48).Put(new PictureView
        {
            Picture = AM.LoadEmblem(flag),
        }, 72, 48);
    }

    static ToggleCommandType Mode(Scenario scenario, Option option, bool isReadOnly)
    {
        if (scenario.optionsAtRandom) return isReadOnly ? ToggleCommandType.MayBeSelected : ToggleCommandType.ChoiceMayBeSelected;

        return (isReadOnly, scenario.options.ContainsKey(option.name)) switch
        {
            (true, true) => ToggleCommandType.Selected,
            (true, false) => ToggleCommandType.NotSelected,
            (false, true) => ToggleCommandType.ChoiceSelected,
            _ => ToggleCommandType.ChoiceNotSelected,
        };
    }

    /// <summary>What favours nobody goes where more stands already, so that a scenario with few options has one list.</summary>
    static List<Option>[] BySide(Scenario scenario)
    {
        List<Option>[] sides = [[], []];
        var options = scenario.AvailableOptions().Values.ToLookup(option => option.AdvantagingSideForScenarioTitle(scenario.title));
        for (int order = 0; order < sides.Length; order++) sides[order].AddRange(options[scenario.Side(order)]);
        foreach (var option in options[SideType.Both]) sides[sides[1].Count > sides[0].Count ? 1 : 0].Add(option);
        return sides;
    }

    public override void OnConfirm()
    {
        base.OnConfirm();
        ScenarioChoices.Post(header => header.optionsAtRandom = atRandom.Value);
    }
}
