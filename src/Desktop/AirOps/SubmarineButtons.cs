using Zorvik.Engine;

namespace Zorvik;

/// <summary>A choice for submarines: a toggle with its name.</summary>
public abstract class SubmarineChoiceButton : Component
{
    ToggleButton _Toggle = null!;

    public Action? onValueChanged;

    public abstract string DisplayedValue { get; }

    public bool selected => _Toggle.Value;

    protected override void OnCreate()
    {
        _Toggle = Node.Get<ToggleButton>() ?? Node.Add(new ToggleButton { IsPlate = true, Group = Node.FindUp<ToggleGroup>() });
        _Toggle.Changed += OnValueChanged;
    }

    protected override void OnShow() => SetText(DisplayedValue);

    protected override void OnDestroy() => onValueChanged = null;

    public void SetText(string text) => _Toggle.Text = text;

    /// <summary>Chooses it without telling anybody.</summary>
    public void Select() => _Toggle.SetSilently(true);

    /// <summary>The one that goes off has nothing to say.</summary>
    public void OnValueChanged(bool isOn)
    {
        if (!isOn) return;

        UISounds.Click();
        onValueChanged?.Invoke();
    }
}

/// <summary>What a submarine does at sea.</summary>
public sealed class SubmarineMissionButton : SubmarineChoiceButton
{
    public ForceMissionType mission { get; init; } = ForceMissionType.Attack;

    public override string DisplayedValue => L.Str($"Sub_{mission}");
}

/// <summary>Whom it hunts.</summary>
public sealed class SubmarineTargetButton : SubmarineChoiceButton
{
    public TargetType target { get; init; }

    public override string DisplayedValue => L.Str($"Target_{target}");
}
