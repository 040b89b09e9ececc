using Zorvik.Engine;

namespace Zorvik;

/// <summary>The clock of those who wait to land, with what will go wrong then. The player can hold them off for a phase.</summary>
public sealed class AirOperationLandingButton : AirOperationTransitButton
{
    /// <summary>Of what stands beside the clock, in design units.</summary>
    public const float SkipWidth = 54;

    ToggleButton _SkipLandingToggle = null!;
    PictureView _LandingWarning = null!;

    protected override void OnCreate()
    {
        var place = new Node("Skip", Node).Dock(new(0, 0.5f), new(44), new(-SkipWidth, 0));
        _SkipLandingToggle = place.Add(new ToggleButton { IsPlate = true });
        place.Add<UITooltipComponent>().Add(L.Str("AirOp_NoLandingThisPhase"));
        _SkipLandingToggle.AddSign("AirOperationLandingButton_SkipLandingToggle", 8);
        _SkipLandingToggle.Changed += OnSkipLanding;
        _LandingWarning = new Node("Landing warning", Node).Dock(new(0, 1), new(28), new(-10, 10)).Add(Signs.Of("AirOperationTransitButton_Warning"));
        _LandingWarning.Tint = Scene.Theme.Alarm;
        base.OnCreate();
        Tooltip.position = TooltipManagerEntity.PositionType.Up; // Beside it stands the toggle.
    }

    /// <summary>Seaplanes that fly by themselves land by themselves.</summary>
    public override AirUnitGroup? UnitsInTransit() =>
        AirOperations.selectedAirBase is not { } airBase ? null
        : AirOperations.mode != AirOpModeType.Default || airBase is SeaPlaneBase ? airBase.landingBox.GetAll()
        : airBase.landingBox.GetAll(static unit => !unit.isSeaPlane);

    public override void UpdateView()
    {
        base.UpdateView();
        if (!Node.Active || AirOperations.selectedAirBase is not { } airBase) return;

        _SkipLandingToggle.SetSilently(airBase.skipLandingForThisPhase);
        _SkipLandingToggle.Enabled = AirOpViewController.MayCommand && GD.GameSequence().IsDay(); // In the dark, nobody can be told to wait.
        var warnings = airBase.landingBox.Warnings();
        _LandingWarning.Show(warnings.Count > 0);
        Tooltip.entries?.Clear();
        Tooltip.Add(L.Str("AirOperationLandingButton"));
        for (int i = 0; i < warnings.Count; i++) Tooltip.Add(warnings[i], Colors.Red, i + 1);
    }

    static void OnSkipLanding(bool state)
    {
        UISounds.Click();
        if (AirOperations.selectedAirBase is not { } airBase) return;

        airBase.skipLandingForThisPhase = state;
        AirOperations.UpdatePrediction();
    }
}
