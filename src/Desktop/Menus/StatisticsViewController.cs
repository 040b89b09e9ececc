namespace Zorvik;

/// <summary>What is played online.</summary>
public sealed class StatisticsViewController : SubWindowViewController;
