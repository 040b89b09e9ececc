namespace Zorvik;

/// <summary>The forces that rules go through.</summary>
public partial class Force
{
    public static ForceGroup Forces(SideType side) => GD.GetForces().Side(side);

    public static ForceGroup ForcesInPlayForSide(SideType side) => Forces(side).With(force => !force.hasBeenRemovedFromPlay);

    public static ForceGroup TRSForcesForSide(SideType side) => Forces(side).With(force => force.CargoLoaded() > 0);

    public static ForceGroup CarrierForces() => GD.GetForces().With(force => force.IsCarrier());

    /// <summary>The enemies that the side takes for surface forces.</summary>
    public static ForceGroup DisplayedNonAISurfaceForces(SideType asking) =>
        GD.GetNonSubmarineForces().Side(Side.Opposite(asking)).With(force => force.DisplayedAsSurface());

    /// <summary>The enemies that the side takes for large surface forces, with a die for each of medium size.</summary>
    public static ForceGroup DisplayedNonAILargeSurfaceForces(SideType asking) =>
        GD.GetForces().Side(Side.Opposite(asking)).With(force => force.DisplayedAsLargeSurface());
}
