namespace Zorvik;

/// <summary>What a task force does about submarines.</summary>
public sealed class ASWBehaviorWindow : SubWindowViewController;
