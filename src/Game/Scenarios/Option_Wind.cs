namespace Zorvik;

/// <summary>Carriers turn into the wind to launch and land, and lose way by it.</summary>
public class Option_Wind() : Module(Constants.ScenarioOption_Wind)
{
    public override bool SelectedBydefault() => !UD.shared.noWind;

    public override void Select(bool state) => UD.shared.noWind = !state;

    /// <summary>Air units that the carrier may land, or launch, in a phase.</summary>
    public static int LandingTakeOffLimit(Carrier? carrier, Force? force, bool landing) => throw new NotImplementedException();
}
