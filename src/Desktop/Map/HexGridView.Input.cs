using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// What the player's hand does on the map.
public sealed partial class HexGridView
{
    HexCellView? pressed;

    public MapSelector mapSelector { get; } = new();

    /// <summary>Whether a counter is being dragged.</summary>
    public bool IsMovingMapPiece() => false;

    void FollowPointer()
    {
        var input = Scene.Input;
        if (input.OverInterface || !input.Inside) return;

        var view = ViewOf(HexNumberCorrespondingToScreenPoint(InputManager.GetMousePosition()));
        if (input.Pressed(0) || input.Pressed(1))
        {
            pressed = view;
            GD.hud?.HideContextualMenu();
        }
        else if ((input.Released(0) || input.Released(1)) && view != null && view == pressed && CM.main?.isPanning != true)
        {
            if (mapSelector.running) mapSelector.SetSelected(view.Node);
            else TouchCell(view);
        }
    }

    /// <summary>Selects a hex and shows what may be ordered there.</summary>
    public void TouchCell(HexCellView view)
    {
        GE.GetOrCreate<SelectedMapPieceGameEvent>().SetCurrentCell(view);
        GD.hud?.ShowContextualMenu(view, true);
    }

    // The autopilot's way

    public void ShowAutopilotArrow(Force force) { }

    public void HideAutopilotArrow() { }

    /// <summary>Looks at the next of the player's counters.</summary>
    public void SelectNextMapPiece() { }

    /// <summary>Takes away all marks of where a force may sail.</summary>
    public void ResetAllMoveHexes() { }
}
