namespace Zorvik;

// What the command panel tells of the rules.
public sealed partial class GameScreen
{
    public void UpdateMovesLeft() => GD.hud?.UpdateView();
}
