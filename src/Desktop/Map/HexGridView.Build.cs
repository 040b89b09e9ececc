using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

// From the board of a game to the map on the screen: a hundred hexes in a frame, then all that lies on them.
public sealed partial class HexGridView
{
    const int hexcellsInitPerFrame = 100;

    readonly Dictionary<int, HexCellView> views = [];
    Node hexes = null!;
    bool isBuilding, isNew;

    /// <summary>The online game that was shown last: it comes back after each phase of the opponent.</summary>
    string? onlineGame;
    int hexCellIndex;

    public bool hexCellsCreated { get; private set; }

    static ScenarioLoadEvent? Loading => GE.Get<ScenarioLoadEvent>();

    /// <summary>Gives the game another board.</summary>
    public void SetMap(HexGrid board) => GD.shared.SetMap(board);

    public void SetMap(MapType type) => SetMap(HexGrid.BuildMap(type)!);

    /// <summary>Begins to draw the board of the game. It goes on over the next frames and tells the loading screen how far it is.</summary>
    public void Create()
    {
        if (!GD.shared.HasMap) return;

        hexCellIndex = 0;
        hexCellsCreated = false;
        isBuilding = isNew = true;
        measuresDistances = UD.shared.rangeSimulator;
        string? game = GD.GameHeader()?.gameName;
        isUnseen = game is null or "" || game != onlineGame;
        onlineGame = game;
        if (isUnseen) InitMapFilters();
        overlays.UpdateMap();
        names.Open(GD.map.AssetBundlePath());
        Loading?.SetProgress(0.1f);

        RemoveHexes();
        CreateHexViews();
    }

    /// <summary>The player has left the game. His chart would fill a quarter of the program's memory for nothing.</summary>
    public void Clear()
    {
        isBuilding = hexCellsCreated = false;
        RemoveHexes();
        overlays.Clear();
    }

    /// <summary>With all that was marked on them: the next game knows nothing of it.</summary>
    void RemoveHexes()
    {
        ResetAllMoveHexes();
        ForgetTargets();
        ClearDistances();
        ResetMapPieces();
        hexes.DestroyChildren();
        views.Clear();
        colours.Redraw();
    }

    void CreateHexViews()
    {
        int end = Math.Min(hexCellIndex + hexcellsInitPerFrame, map.hexCount);
        Loading?.SetProgress(0.1f + 0.8f * hexCellIndex / map.hexCount);
        for (; hexCellIndex < end; hexCellIndex++) AddView(map[hexCellIndex]!);
        if (hexCellIndex == map.hexCount) Finish();
    }

    HexCellView AddView(HexCell cell)
    {
        var view = new Node("", hexes).Add<HexCellView>();
        views[cell.hexNumber] = view;
        cell.SetView(view);
        return view;
    }

    void Finish()
    {
        isBuilding = false;
        hexCellsCreated = true;
        LogUtil.LogMessage($"hierarchyCount={views.Count}");
        FreedMemory.ReturnMuch();
        Loading?.SetProgress(0.9f);
        foreach (var cell in Cells) cell.CompeteViewAfterInit();

        float a = (map.numberOfHexesInWidth + 1) * HexCoordinates.CellWidth / 2, b = (map.numberOfHexesInHeight + 1) * HexCoordinates.RowSpacing / 2;
        Node.LocalPosition = new(-a, 0, -b);
        Extent = AroundHexes();
        surroundings.Redraw();
        CM.main?.SetLimits(new(-a, -b, 2 * a, 2 * b), map.ratioZoomMin_X, map.ratioZoomMax_X, map.ratioZoomMin_Z, map.ratioZoomMax_Z);

        Loading?.SetProgress(0.93f);
        DrawMapElements();
        Loading?.SetProgress(0.97f);
        outlines.CombineHexCellViewBatches();
        Loading?.SetProgress(1);
        Loading?.SendMapCreated();
    }

    /// <summary>Loading a map leaves more garbage than the map itself takes. Left to itself, it would stay for most of the game.</summary>
    void CleanUp()
    {
        isNew = false;
        FreedMemory.Return();
    }

    /// <summary>A rectangle around all hexes, as x and z in the world.</summary>
    internal Rect Extent { get; private set; }

    Rect AroundHexes()
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue), half = new(HexMetrics.innerRadius, HexMetrics.outerRadius);
        ForEachView(view => (low, high) = (Vector2.Min(low, view.Centre), Vector2.Max(high, view.Centre)));
        return new Rect(low - half, high - low + 2 * half).Moved(new(Node.Position.X, Node.Position.Z));
    }

    IEnumerable<HexCell> Cells => Enumerable.Range(0, map.hexCount).Select(index => map[index]!);

    internal void ForEachView(Action<HexCellView> action)
    {
        foreach (var view in views.Values) action(view);
    }

    internal HexCellView? ViewOf(int hexNumber) => views.GetValueOrDefault(hexNumber);

    /// <summary>Creates the view of a hex at once; null off the map.</summary>
    public HexCellView? InitView(int hexNumber) => map.HexWithNumber(hexNumber) is { } cell ? AddView(cell) : null;

    public HexCellView? GetOrCreateHexCellView(int hexNumber) => map.HexWithNumber(hexNumber)?.GetOrCreateView();

    // What lies on the hexes

    void DrawMapElements()
    {
        NoteAll();
        CatchUp();
        MarkObjectives();
        DisplayStarHexes();

        // Brings all hexes into line with their marks, too.
        UpdateWeather();
        if (isUnseen) CenterOnUnits();
        ShowHexGrid(hexGridVisible);
        strikeWays.Node.Active = airStrikeVisible;
        LogUtil.LogMessage($"DrawMapElements() fin, nb of cellviews created hcvc = {map.HexCellViewsCount()}");
    }

    /// <summary>Where the player of this device may set up a seaplane base, unless one stands there already.</summary>
    void MarkSeaPlaneSpots()
    {
        bool steersSeaPlanes = GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();
        foreach (int hex in map.GetCoastalHexes())
        {
            if (!map.IsSeaPlaneSpotHex(hex) || map.HexWithNumber(hex) is not { } cell) continue;

            bool isTaken = GD.SeaPlaneBaseAtHexNumber(hex, true) is { } airBase
                && (airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice() || !airBase.isConcealed);
            bool isOpen = steersSeaPlanes && !isTaken;
            if (isOpen == cell.HasStatus(CellStatusType.SeaPlaneSpot)) continue;

            if (isOpen) cell.AddStatus(CellStatusType.SeaPlaneSpot);
            else cell.RemoveStatus(CellStatusType.SeaPlaneSpot);
            if (cell.view is { } view) changedMarks.Add(view);
        }
    }

    void MarkObjectives()
    {
        SideType first = GD.scenario.Side(0), second = GD.scenario.Side(1);

        // Who only stops the enemy has no place of his own, unless his troops score there.
        if (GD.scenario.PrimaryObjective(first) is { } goal && (!GD.scenario.IsInterdictionMissionForSide(first) || goal.TaskFor(first) == ObjectiveTask.Supply))
            Mark(goal, CellStatusType.ObjectiveFirstSide);
        Mark(GD.scenario.SecondaryObjective(first), CellStatusType.ObjectiveFirstSide);
        Mark(GD.scenario.PrimaryObjective(second), CellStatusType.ObjectiveSecondSide);

        void Mark(Objective? objective, CellStatusType status)
        {
            if (objective == null || map.HexWithNumber(objective.transportHexNumber) is not { } cell) return;

            cell.AddStatus(status);
            if (cell.GetObjective() == null) cell.SetObjective(objective);
        }
    }

    /// <summary>Marks the hexes that the scenario points out, and no others.</summary>
    public void DisplayStarHexes()
    {
        var emphasized = GD.scenario.HexesToEmphasize().ToHashSet();
        foreach (var cell in Cells)
        {
            if (emphasized.Contains(cell.hexNumber)) cell.AddStatus(CellStatusType.StarHex);
            else cell.RemoveStatus(CellStatusType.StarHex);
        }

        pointedOut = new(Cells.Where(static cell => cell.HasStatus(CellStatusType.StarHex) && !GD.map.IsGroundHex(cell.hexNumber)).Select(static cell => cell.hexNumber));
        marks.Redraw();
    }

    /// <summary>Looks at the middle of all that the player sees of the war.</summary>
    void CenterOnUnits()
    {
        List<int> hexes =
        [
            .. GD.shared.GetForces().Select(force => force.VisibleHexNumberForSide(GD.SidePlayedByHumanPlayerOnThisDevice())).Where(hex => hex >= 0),
            .. GD.shared.VisibleAirStrikes().Values.Select(strike => strike.hexNumber),
            .. GD.shared.ActiveLandAirBases().Select(airBase => airBase.hexNumber),
        ];
        if (GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes())
            hexes.AddRange(GD.shared.ActiveSeaPlaneBases().Select(airBase => airBase.hexNumber));
        if (hexes.Count == 0) return;

        int row = Mean(hex => hex / 100), column = Mean(hex => hex % 100);
        if (map.HexWithNumber(row * 100 + column)?.view is { } middle) CM.main?.CenterOn(middle);

        int Mean(Func<int, int> part) => (int)Math.Round(hexes.Average(part));
    }
}
