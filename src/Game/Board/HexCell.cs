namespace Zorvik;

/// <summary>
/// One hex of the board: its neighbours, the sides that no ship can cross, and what it is marked with. The grid makes
/// every cell and owns it.
/// </summary>
public class HexCell
{
    const int Sides = 6;

    public HexCoordinates coordinates;
    public int hexNumber;

    readonly HexCell?[] neighbors = new HexCell?[Sides];
    List<HexDirection>? closedSides;
    CellStatusType status;
    List<CellSelectStatusType>? selectStatus;
    List<SearchBox>? searchSources;
    Objective? objective;

    public HexCell(int hexNumber) => this.hexNumber = hexNumber;

    public HexCell(int x, int y, int hexNumber) : this(hexNumber) => SetPosition(x, y);

    /// <summary>Places the cell x hexes from the western edge and z rows from the southern edge.</summary>
    public void SetPosition(int x, int z) => coordinates = HexCoordinates.FromOffsetCoordinates(x, z);

    public void SetCellID(int id) => hexNumber = id;

    public int neighborCount => neighbors.Length;

    /// <summary>The neighbour across a side; null where the map ends.</summary>
    public HexCell? GetNeighbor(HexDirection direction) => GetNeighbor((int)direction);

    public HexCell? GetNeighbor(int index) => index is >= 0 and < Sides ? neighbors[index] : null;

    /// <summary>The neighbours in the order of the sides, null where the map ends.</summary>
    public List<HexCell?> GetNeighbors() => [.. neighbors];

    public HexDirection GetNeighborDirection(HexCell neighbor) => DirectionAt(Array.IndexOf(neighbors, neighbor));

    public HexDirection GetNeighborDirection(int hexNumber) =>
        DirectionAt(Array.FindIndex(neighbors, neighbor => neighbor?.hexNumber == hexNumber));

    static HexDirection DirectionAt(int index) => index < 0 ? HexDirection.None : (HexDirection)index;

    public void SetNeighbor(HexDirection direction, HexCell neighbor)
    {
        neighbors[(int)direction] = neighbor;
        neighbor.neighbors[(int)direction.Opposite()] = this;
    }

    public int prohibitedCount => closedSides?.Count ?? 0;

    /// <summary>Closes the side towards a neighbour. Closing it again changes nothing.</summary>
    public void AddProhibited(HexCell neighbor)
    {
        var direction = GetNeighborDirection(neighbor);
        if (direction == HexDirection.None) return;

        closedSides ??= [];
        if (!closedSides.Contains(direction)) closedSides.Add(direction);
    }

    public bool IsProhibited(HexCell neighbor) =>
        closedSides != null && closedSides.Contains(GetNeighborDirection(neighbor));

    public HexDirection GetProhibitedDirection(int index) =>
        index >= 0 && index < prohibitedCount ? closedSides![index] : HexDirection.None;

    public void AddStatus(CellStatusType added) => status |= added;

    public bool HasStatus(CellStatusType asked) => (status & asked) == asked;

    public void ResetStatus() => status = CellStatusType.None;

    /// <summary>Clears marks. The autopilot's stays as long as one of the player's forces still sails for this hex.</summary>
    public void RemoveStatus(CellStatusType removed)
    {
        if (removed == CellStatusType.Autopilot && IsAutopilotTarget()) return;
        status &= ~removed;
    }

    bool IsAutopilotTarget() =>
        Force.Forces(GD.SidePlayedByHumanPlayerOnThisDevice()).Any(force => force.IsSteered && force.autopilotHexNumber == hexNumber);

    public CellMoveStatusType moveStatus { get; private set; }

    public void SetMoveStatus(CellMoveStatusType status)
    {
        if (moveStatus != CellMoveStatusType.NoMove) moveStatus = status;
    }

    public bool HasMoveStatus(CellMoveStatusType status) => moveStatus == status;

    public bool HasMoveStatus() => moveStatus != CellMoveStatusType.None;

    public void ResetMoveStatus() => moveStatus = CellMoveStatusType.None;

    /// <summary>What the player would be told if he moved the unit from a neighbouring hex into this one.</summary>
    public CellMoveStatusType MayMove(HexCell from, GameEntity? entity) =>
        entity is Force force ? MayNavalMove(from, force) : CellMoveStatusType.MoveError;

    public CellMoveStatusType MayNavalMove(HexCell from, Force force)
    {
        if (GD.GameSequence().GameEnds()) return CellMoveStatusType.MoveError;
        if (force.side != GD.SidePlayedByHumanPlayerOnThisDevice()) return CellMoveStatusType.MoveError;

        // Nobody sails to where the scenario lets him begin.
        if (!GD.GameSequence().SetUpDone() && SetUpSegment.SetUpHexes(force).Contains(hexNumber)) return CellMoveStatusType.MoveOK;

        if (HasStatus(CellStatusType.Ground)) return CellMoveStatusType.MoveErrorGround;
        if (from.IsProhibited(this)) return CellMoveStatusType.MoveErrorProhibited;
        if (!force.MayMove(this) || !GD.scenario.ForceMayMove(force)) return CellMoveStatusType.MoveError;

        bool isAllowed = GD.scenario.ForceMayMoveIntoHexes(force, new HexCellGroup(this)).Contains(this);
        return isAllowed ? CellMoveStatusType.MoveOK : CellMoveStatusType.MoveError;
    }

    // Selection marks lie on each other: taking one off shows the one before it.

    public void PushSelectStatus(CellSelectStatusType mark)
    {
        selectStatus ??= [];
        if (!selectStatus.Contains(mark)) selectStatus.Add(mark);
    }

    public CellSelectStatusType LastSelectStatus() =>
        selectStatus is { Count: > 0 } ? selectStatus[^1] : CellSelectStatusType.None;

    public CellSelectStatusType PopSelectStatus()
    {
        var newest = LastSelectStatus();
        selectStatus?.Remove(newest);
        return newest;
    }

    public bool HasSelectStatus(CellSelectStatusType mark) => selectStatus?.Contains(mark) ?? false;

    public void RemoveSelectStatus(CellSelectStatusType mark) => selectStatus?.Remove(mark);

    public void ResetSelectStatus() => selectStatus?.Clear();

    public int searchSourceCount => searchSources?.Count ?? 0;

    /// <summary>Records a search box whose area covers this hex.</summary>
    public void AddSearchSource(SearchBox source)
    {
        AddStatus(CellStatusType.SearchArea);
        searchSources ??= [];
        if (!searchSources.Contains(source)) searchSources.Add(source);
    }

    public void RemoveSearchSource(SearchBox source)
    {
        searchSources?.Remove(source);
        if (searchSourceCount == 0) RemoveStatus(CellStatusType.SearchArea);
    }

    public SearchBox? FirstSearchSource() => SearchSourceAt(0);

    public SearchBox? SearchSourceAt(int index) => index >= 0 && index < searchSourceCount ? searchSources![index] : null;

    public bool ContainsSearchSource(SearchBox source) => searchSources?.Contains(source) ?? false;

    /// <summary>Whether the other cell is searched by every box that searches this one.</summary>
    public bool HasIdenticalSearchSource(HexCell other) => searchSources?.TrueForAll(other.ContainsSearchSource) ?? true;

    public void SetObjective(Objective? objective) => this.objective = objective;

    public Objective? GetObjective() => objective;
}
