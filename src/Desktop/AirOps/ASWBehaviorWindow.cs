namespace Zorvik;

/// <summary>What a task force does about submarines.</summary>
public sealed class ASWBehaviorWindow : SubWindowViewController
{
    Force? force;

    public Force? Force() => force;

    public void Set(Force force) => this.force = force;
}
