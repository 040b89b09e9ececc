using Zorvik.Engine;

namespace Zorvik;

/// <summary>Jumps to the end of the battle view that it stands on.</summary>
public sealed class BattleViewNextButtonDebug : Component
{
    protected override void OnCreate() => Node.Find<PushButton>()?.Clicked += OnAction;

    public void OnAction() => Node.FindUp<BattleViewController>()?.JumpToEnd();
}
