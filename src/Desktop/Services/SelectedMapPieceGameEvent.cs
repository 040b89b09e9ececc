using Zorvik.Engine;

namespace Zorvik;

/// <summary>What the selection needs of a hex on the map.</summary>
public interface IHexView
{
    /// <summary>The counter on top of the hex's stack.</summary>
    Component? GetTop();

    /// <summary>The task forces whose counters stand here, from the bottom of the stack up.</summary>
    IEnumerable<Force> GetForces();
}

/// <summary>What the player has selected on the map and in the windows, and what was selected before.</summary>
public sealed class SelectedMapPieceGameEvent : GameEvent
{
    public HandlerList? onValueChangedOnMap, onValueChangedOnUI, onTFMovedByPlayer;

    bool isRightClick;

    public IHexView? selectedCell { get => Present(field); private set; }
    public IHexView? previousSelectedCell { get => Present(field); private set; }

    /// <summary>The top counter of the selected hex, or the counter that was selected itself.</summary>
    public Component? selectedOnMap { get => Present(field); private set; }
    public Component? previousSelectedOnMap { get => Present(field); private set; }

    /// <summary>The object that was last selected in a window, such as a counter.</summary>
    public Node? selectedOnUI { get => Present(field); private set; }
    public Node? previousSelectedOnUI { get => Present(field); private set; }

    /// <summary>The counter of the task force that the player moved last.</summary>
    public Component? movedMPForce { get => Present(field); private set; }

    /// <summary>Selects a hex with its top counter. Those who listen also hear of a hex that was selected already.</summary>
    public void SetCurrentCell(IHexView? cell)
    {
        if (cell == null) return;

        previousSelectedCell = selectedCell;
        selectedCell = cell;
        SetCurrentOnMap(cell.GetTop());
    }

    public void SetCurrentOnMap(Component? selected)
    {
        previousSelectedOnMap = selectedOnMap;
        selectedOnMap = selected;
        onValueChangedOnMap.Tell();
    }

    public void SetCurrentOnUI(Node? selected)
    {
        if (selected == selectedOnUI) return;

        previousSelectedOnUI = selectedOnUI;
        selectedOnUI = selected;
        onValueChangedOnUI.Tell();
    }

    public void SetMovedForceOnMapByPlayer(Component? mp)
    {
        movedMPForce = mp;
        onTFMovedByPlayer.Tell();
    }

    /// <summary>Whether the last selection was made with the secondary button.</summary>
    public bool IsRightClick() => isRightClick;

    public void SetRightClick(bool rightClick) => isRightClick = rightClick;

    // A view may sit on the selected object itself or below it, hidden ones included.

    public T? GetSelectedOnMapAs<T>() where T : class => selectedOnMap?.Node.Find<T>();

    public T? GetPreviousSelectedOnMapAs<T>() where T : class => previousSelectedOnMap?.Node.Find<T>();

    public T? GetSelectedOnMapUI<T>() where T : class => selectedOnUI?.Find<T>();

    public T? GetPreviousSelectedOnUIAs<T>() where T : class => previousSelectedOnUI?.Find<T>();

    // The selections outlive a game, but not the objects that were selected.
    public override void Reset() => isRightClick = false;

    static T? Present<T>(T? selected) where T : class =>
        selected is Node { Destroyed: true } or Component { Destroyed: true } ? null : selected;
}
