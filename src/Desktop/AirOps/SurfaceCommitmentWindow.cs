namespace Zorvik;

/// <summary>Whom a task force fights, and when it turns away.</summary>
public sealed class SurfaceCommitmentWindow : SubWindowViewController
{
    Force? force;

    public Force? Force() => force;

    public void Set(Force force) => this.force = force;
}
