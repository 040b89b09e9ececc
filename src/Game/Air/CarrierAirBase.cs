namespace Zorvik;

/// <summary>The air base of a task force: its side and place are those of the force.</summary>
public class CarrierAirBase : AirBase
{
    public int forceNumber;

    public override SideType side => Force()?.side ?? SideType.None;

    public override string name => $"Force{forceNumber}";

    public override int hexNumber => Force()?.hexNumber ?? -1;

    public Force? Force() => GD.GetForce(forceNumber);

    public void EffectsOfCruiserCripplingOnAirBorneUnits() => throw new NotImplementedException();

    public void EffectsOfAllCarriersDefinitivelyInoperativeOnAirborneUnits() => throw new NotImplementedException();
}
