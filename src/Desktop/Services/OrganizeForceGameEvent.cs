namespace Zorvik;

public enum OrganizeTFModeType
{
    Merge,
    Detach,
}

/// <summary>
/// What the two halves of the task-force organisation screen share: the force on each side, and the ships marked to change
/// over to the other one.
/// </summary>
public sealed class OrganizeForceGameEvent : GameEvent
{
    public HandlerList? onSelectedForceLeftChange, onSelectedForceRightChange, onTransferFromLeft, onTransferFromRight,
        onShipFromLeftValueChanged, onShipFromRightValueChanged, onNewSelectionLeft, onNewSelectionRight, onFinalizeTransfer,
        onFlip;

    ICounterView<Force>? left, right;
    List<Ship>? shipsFromLeft, shipsFromRight;
    Force? detachingForce;

    public OrganizeTFModeType mode { get; private set; }

    /// <summary>The one that the player wants to join with others; null for whichever comes first.</summary>
    public Force? joiningForce { get; private set; }

    public ICounterView<Force>? selectedForceLeft => left;

    public ICounterView<Force>? selectedForceRight => right;

    /// <summary>Null until the first ship is marked.</summary>
    public List<Ship>? selectedShipsFromLeft => shipsFromLeft;

    public List<Ship>? selectedShipsFromRight => shipsFromRight;

    public void SetMode(OrganizeTFModeType mode)
    {
        this.mode = mode;
        joiningForce = null;
        if (mode == OrganizeTFModeType.Merge) detachingForce = null;
    }

    public void SetDetachingForce(Force? force) => detachingForce = force;

    public void SetJoiningForce(Force? force) => joiningForce = force;

    /// <summary>The force to divide, or those in the selected hex that the player may put together.</summary>
    public ForceGroup GetAllForces()
    {
        var forces = new ForceGroup();
        if (mode == OrganizeTFModeType.Detach)
        {
            if (detachingForce != null) forces.Add(detachingForce);
            return forces;
        }

        if (GE.GetOrCreate<SelectedMapPieceGameEvent>().selectedCell is not { } hex) return forces;

        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        foreach (var force in hex.GetForces())
            if (force.side == side && force.count > 0 && force.MayMerge()) forces.Add(force);
        return forces;
    }

    public void SetLeftForce(ICounterView<Force>? force)
    {
        if (force == left) return;

        left = force;
        ClearTransferShipsFromLeft();
        onSelectedForceLeftChange.Tell();
    }

    public void SetRightForce(ICounterView<Force>? force)
    {
        if (force == right) return;

        right = force;
        ClearTransferShipsFromRight();
        onSelectedForceRightChange.Tell();
    }

    public void ClearTransferShipsFromLeft() => shipsFromLeft?.Clear();

    public void ClearTransferShipsFromRight() => shipsFromRight?.Clear();

    public void AddTransferShipFromLeft(Ship ship) =>
        Add(shipsFromLeft ??= [], ship, in onShipFromLeftValueChanged, in onNewSelectionLeft);

    public void AddTransferShipFromRight(Ship ship) =>
        Add(shipsFromRight ??= [], ship, in onShipFromRightValueChanged, in onNewSelectionRight);

    // By reference: who hears the first call may still join the second list.
    static void Add(List<Ship> ships, Ship ship, in HandlerList? onValueChanged, in HandlerList? onNewSelection)
    {
        if (ships.Contains(ship)) return;

        ships.Add(ship);
        onValueChanged.Tell();
        if (ships.Count == 1) onNewSelection.Tell();
    }

    public void RemoveTransferShipFromLeft(Ship ship)
    {
        if (shipsFromLeft == null) return;

        shipsFromLeft.Remove(ship);
        onShipFromLeftValueChanged.Tell();
    }

    public void RemoveTransferShipFromRight(Ship ship)
    {
        if (shipsFromRight == null) return;

        shipsFromRight.Remove(ship);
        onShipFromRightValueChanged.Tell();
    }

    public void ConfirmTransfertFromLeft()
    {
        onTransferFromLeft.Tell();
        ClearTransferShipsFromLeft();
    }

    public void ConfirmTransfertFromRight()
    {
        onTransferFromRight.Tell();
        ClearTransferShipsFromRight();
    }

    public void FinalizeTransfer() => onFinalizeTransfer.Tell();

    public void ClearForces()
    {
        left = null;
        right = null;
        ClearTransferShipsFromLeft();
        ClearTransferShipsFromRight();
    }

    public void FlipCounters() => onFlip.Tell();
}
