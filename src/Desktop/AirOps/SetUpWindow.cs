namespace Zorvik;

/// <summary>What is to be done before the first turn.</summary>
public sealed class SetUpWindow : SubWindowViewController;
