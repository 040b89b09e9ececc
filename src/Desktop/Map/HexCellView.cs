using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>One hex on the drawn map: its outline, its number and the marks on it. It follows its cell and draws nothing by itself:
/// the map paints all hexes together.</summary>
public sealed partial class HexCellView : Component, IHexView
{
    /// <summary>Height of the hex number's letters and how far north of the centre it stands, clear of counters; in world units.</summary>
    internal const float LabelSize = 2.8f, LabelPlace = 7.1f;

    /// <summary>The same below a red side or within a ring, which would else strike it through.</summary>
    const float LowLabelSize = 2.5f, LowLabelPlace = 6.7f;

    const float PairSize = 48;

    static readonly Vector4 closedInk = new(0.9f, 0.25f, 0.2f, 1), pointedInk = new(0.96f, 0.97f, 0.93f, 0.9f);
    static readonly Vector2 labelShadow = new(0.14f, -0.14f);
    static readonly Vector4 shadowInk = new(0, 0.1f, 0.15f, 0.45f);

    /// <summary>Numbers on land are as brown as its names, and as light by night.</summary>
    static readonly Vector4 landInk = new(0.22f, 0.2f, 0.13f, 0.78f), nightInk = new(0.93f, 0.9f, 0.78f, 0.78f);

    /// <summary>The dark behind a number on beaches and reefs, which are as bright as its letters.</summary>
    static readonly Vector2 shadeSize = new(11, 5.8f);
    static readonly Vector4 shade = new(0, 0.17f, 0.24f, 0.6f);

    /// <summary>All numbers from 00 to 99. A hex's number is two of them: thousands of texts would take a moment to set.</summary>
    static readonly TextBlock[] pairs = Pairs(isBold: false), boldPairs = Pairs(isBold: true);

    readonly List<HexCellComponent> marks = [];
    Weather? weather;
    HexCell? cell;
    Color colour = Colors.Clear;
    bool isOnLand;

    /// <summary>-1 without a cell.</summary>
    public int hexNumber => cell?.hexNumber ?? -1;

    /// <summary>Relative to the map view.</summary>
    public Vector3 localPosition => Node.LocalPosition;

    public Vector3 position => Node.Position;

    public static Vector3 size => new(HexGridView.cellSizeW, 0, HexGridView.cellSizeH);

    /// <summary>The centre on the board's plane.</summary>
    internal Vector2 Centre => new(localPosition.X, localPosition.Z);

    HexMesh Mesh => Node.Get<HexMesh>() ?? Node.Add<HexMesh>();

    static TextBlock[] Pairs(bool isBold) =>
        [.. Enumerable.Range(0, 100).Select(pair => new TextBlock($"{pair:00}", new(Typefaces.Text, PairSize) { Bold = isBold }))];

    public void SetCell(HexCell cell) => this.cell = cell;

    public HexCell? GetCell() => cell;

    /// <summary>Prepares the outline. Each closed side is drawn by one of its two hexes: the one to its west.</summary>
    public void InitView()
    {
        var closed = new HexDirectionGroup(ClosedSides.Where(side => side <= HexDirection.SE));
        Mesh.SetDirections(closed.count == 0 ? HexDirectionGroup.NoDirection() : closed);
        Mesh.Initialize();
        Mesh.Triangulate();
    }

    /// <summary>Those that the map draws red.</summary>
    IEnumerable<HexDirection> ClosedSides =>
        Enumerable.Range(0, cell?.prohibitedCount ?? 0).Select(cell!.GetProhibitedDirection).Where(IsShownAsClosed);

    /// <summary>Where the coast shows plainly that nobody passes, the map doesn't draw it. A side may be written from either hex.</summary>
    bool IsShownAsClosed(HexDirection side)
    {
        var neighbour = cell!.GetNeighbor(side)!;
        return GD.map.GetProhibitedHexSide(cell, neighbour) is { visibleOnMap: true } || GD.map.GetProhibitedHexSide(neighbour, cell) is { visibleOnMap: true };
    }

    public void SetPosition(Vector3 position) => Node.LocalPosition = position;

    /// <summary>Names the hex. What is written on it is its number.</summary>
    public void SetLabel(string text)
    {
        Node.Name = text;
        isOnLand = GD.map.IsGroundHex(hexNumber);
    }

    /// <summary>Lies over the hex; the clear colour takes it away.</summary>
    public void SetColor(Color color)
    {
        if (color == colour) return;

        colour = color;
        GD.mapView?.RedrawColours();
    }

    /// <summary>Shows the newest of its selection marks.</summary>
    public void UpdateSelectStatus() => SetColor(ScenarioDisplayManager.CellInnerColor(cell?.LastSelectStatus() ?? CellSelectStatusType.None));

    public void SetBorderSize(IReadOnlyDictionary<HexDirection, float> sizes)
    {
        Mesh.SetSolidFactor(sizes);
        GD.mapView?.RedrawOutlines();
    }

    // Distances

    /// <summary>Shows how far the hex is; below 0, a dash across the direction instead.</summary>
    public void SetDistance(int distance, DirectionType direction)
    {
        ClearDistance();
        marks.Add(new HexCellComponentDistance(distance, MathUtil.DirectionToDegrees_Middle(direction)));
    }

    public void ClearDistance() => marks.RemoveAll(mark => mark is HexCellComponentDistance);

    // Layers

    /// <summary>Null for a hex that has been clear ever since.</summary>
    public Weather? GetWeather() => weather;

    public void UpdateWeather(WeatherType type)
    {
        if (type != WeatherType.Clear) weather ??= new();
        weather?.Set(type);
    }

    public void ShowAirStrike(bool state) => Show<MapPieceAirStrike>(state);

    public void ShowLandAirBase(bool state) => Show<MapPieceFixedAirBase>(state);

    public void ShowForce(bool state) => Show<MapPieceForce>(state);

    void Show<T>(bool state) where T : MapPiece
    {
        foreach (var piece in GetAll<T>()) piece.Node.Active = state;
        stack?.Arrange();
        UpdateStatus();
    }

    // Marks

    /// <summary>Brings the marks into line with the cell.</summary>
    public void UpdateStatus()
    {
        if (cell == null || GD.mapView is not { } map) return;

        if (GD.scenario?.WindInUse() == true && GD.map.HexIsAtSea(hexNumber) && !GD.map.IsGroundHex(hexNumber))
            FindOrAdd<HexCellComponentWind>().Set(map.weatherVisible ? HexCellComponentWind.Direction(hexNumber) : DirectionType.None);

        bool isSpot = cell.HasStatus(CellStatusType.SeaPlaneSpot);
        Mark<HexCellComponentSeaPlaneBaseSpot>(isSpot);
        Mark<HexCellComponentCoastal>(!isSpot && cell.HasStatus(CellStatusType.Coastal));

        if (cell.HasStatus(CellStatusType.ObjectiveFirstSide) || cell.HasStatus(CellStatusType.ObjectiveSecondSide))
            FindOrAdd<HexCellComponentObjective>().Set(cell.GetObjective());

        Mark<HexCellComponentAutopilot>(cell.HasStatus(CellStatusType.Autopilot));
    }

    void Mark<T>(bool isMarked) where T : HexCellComponent, new()
    {
        if (isMarked) FindOrAdd<T>();
        else marks.RemoveAll(static mark => mark is T);
    }

    public T? Find<T>() where T : HexCellComponent => marks.OfType<T>().FirstOrDefault();

    internal T FindOrAdd<T>() where T : HexCellComponent, new()
    {
        if (Find<T>() is { } present) return present;

        var added = new T();
        marks.Add(added);
        return added;
    }

    // Painting, for the map's layers

    internal void PaintColour(Painter painter)
    {
        if (colour.A > 0) PaintHex(painter, colour.ToVector());

        // The dark of a closed hex alone could be taken for a cloud's, and that below the pointer is lost on the sea at night.
        var status = cell?.LastSelectStatus();
        if (status == CellSelectStatusType.Error) PaintFrame(painter, closedInk);
        else if (status == CellSelectStatusType.Focus) PaintFrame(painter, pointedInk, 0.45f);
    }

    /// <summary>All around, where the outline is: the number stays free.</summary>
    internal void PaintFrame(Painter painter, Vector4 ink, float thickness = 0.7f)
    {
        for (var side = HexDirection.NE; side < HexDirection.None; side++)
        {
            Vector3 first = HexMetrics.GetFirstCorner(side), second = HexMetrics.GetSecondCorner(side);
            painter.Line(Centre + new Vector2(first.X, first.Z), Centre + new Vector2(second.X, second.Z), ink, thickness);
        }
    }

    internal void PaintHex(Painter painter, Vector4 ink)
    {
        Span<Vector2> corners = stackalloc Vector2[6];
        for (int i = 0; i < corners.Length; i++) corners[i] = Centre + new Vector2(HexMetrics.corners[5 - i].X, HexMetrics.corners[5 - i].Z);
        painter.Polygon(corners, ink);
    }

    /// <summary>Draws its eastern sides, and the others only where the map ends.</summary>
    internal void PaintOutline(Painter painter)
    {
        if (Mesh.Shape is not { } shape) return;

        for (var side = HexDirection.NE; side < HexDirection.None; side++)
            if (side <= HexDirection.SE || cell?.GetNeighbor(side) == null) shape.Paint(painter, localPosition, side);
    }

    /// <summary>Whether something runs where the number usually stands.</summary>
    bool HasLowLabel => ClosedSides.Any(side => side is HexDirection.NW or HexDirection.NE) || marks.Exists(mark => mark.Ring != null);

    /// <summary>White numbers need a dark ground where shores or reefs are near.</summary>
    internal void PaintLabelGround(Painter painter)
    {
        bool isLow = HasLowLabel;
        if (!isOnLand && (isLow || cell!.HasStatus(CellStatusType.Coastal)))
            painter.Spot(new(Centre + new Vector2(0, isLow ? LowLabelPlace : LabelPlace) - shadeSize / 2, shadeSize), shade);
    }

    internal void PaintLabel(Painter painter)
    {
        var (size, place) = HasLowLabel ? (LowLabelSize, LowLabelPlace) : (LabelSize, LabelPlace);
        float scale = size / PairSize;

        // Brown letters on brown land: bold ones can be read from the top, too.
        var texts = isOnLand ? boldPairs : pairs;
        TextBlock row = texts[hexNumber / 100], column = texts[hexNumber % 100];
        var middle = Centre + new Vector2(0, place - row.Size.Y / 2 * scale);

        // The white ones need a shadow on clouds.
        if (!isOnLand) Write(middle + labelShadow, shadowInk);
        Write(middle, !isOnLand ? Vector4.One : GD.GameSequence().IsNight() ? nightInk : landInk);

        void Write(Vector2 at, Vector4 ink)
        {
            painter.Write(row, at - new Vector2(row.Size.X * scale, 0), ink, scale);
            painter.Write(column, at, ink, scale);
        }
    }

    internal void PaintMarks(Painter painter)
    {
        foreach (var mark in marks)
        {
            if (!mark.Shown || mark is HexCellComponentWind or HexCellComponentDistance or HexCellComponentAutopilot) continue;

            if (mark.Ring is { } ink) PaintRing(painter, ink);
            mark.Paint(painter, Centre);
        }
    }

    /// <summary>The goal of a force that sails by itself.</summary>
    internal void PaintFlag(Painter painter)
    {
        if (Find<HexCellComponentAutopilot>() is { Shown: true } flag) flag.Paint(painter, Centre);
    }

    internal void PaintWeather(Painter painter) => weather?.Paint(painter, Centre);

    /// <summary>Just inside the outline, and open at red sides: a ring must hide none of them.</summary>
    void PaintRing(Painter painter, Vector4 ink)
    {
        // Each side is a little longer than its hex, so that two of them meet without a notch.
        const float Share = 0.96f, Thickness = 0.6f, Joint = 0.018f;
        for (var side = HexDirection.NE; side < HexDirection.None; side++)
        {
            if (ClosedSides.Contains(side)) continue;

            Vector2 first = Corner(HexMetrics.GetFirstCorner(side)), second = Corner(HexMetrics.GetSecondCorner(side)), joint = (second - first) * Joint;
            painter.Line(first - joint, second + joint, ink, Thickness);
        }

        Vector2 Corner(Vector3 corner) => Centre + new Vector2(corner.X, corner.Z) * Share;
    }

    internal void PaintWind(Painter painter)
    {
        if (Find<HexCellComponentWind>() is { Shown: true } wind) wind.Paint(painter, Centre);
    }

    internal void PaintDistance(Painter painter) => Find<HexCellComponentDistance>()?.Paint(painter, Centre);
}
