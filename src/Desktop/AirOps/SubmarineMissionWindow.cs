namespace Zorvik;

/// <summary>What the submarines hunt.</summary>
public sealed class SubmarineMissionWindow : SubWindowViewController
{
    Force? force;

    public void Set(Force force) => this.force = force;
}
