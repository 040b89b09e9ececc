namespace Zorvik;

/// <summary>Where the computer steers a task force.</summary>
public partial class Force
{
    /// <summary>One step as the computer decides. The record of the surface battle that it set up, if any.</summary>
    public SurfaceBattle? Move() => null;
}
