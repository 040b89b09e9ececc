namespace Zorvik;

/// <summary>A battle, step by step.</summary>
public sealed class BattleViewController : BaseViewController;
