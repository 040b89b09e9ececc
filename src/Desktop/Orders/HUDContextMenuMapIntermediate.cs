using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>All that lies at a hex, for the player to pick from. Forces that he can still move come first, then a gap.</summary>
public sealed class HUDContextMenuMapIntermediate : HUDContextMenu
{
    const float Counter = 80, Around = 22, Gap = 56;

    /// <summary>The counters, with what they show: a unit or the aircraft that wait to land.</summary>
    readonly List<(Component View, object Piece, Action<bool> Mark)> counters = [];

    Node waiting = null!, others = null!;

    /// <summary>A piece was clicked or, with true, pointed at.</summary>
    public Action<object, bool>? onChosen;

    internal override object? Content => null;

    internal override bool IsGone => false;

    protected override int Items => counters.Count;

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Add(new Row { Padding = new(Around, Around, 4, Around), Spacing = 4, Align = new(0, 1) });
        var pieces = new Node("Pieces", Node) { Fit = Fit.Both };
        pieces.Add(new Row { Spacing = Gap, Align = new(0, 1) });
        (waiting, others) = (Group("Waiting"), Group("Others"));
        Node.AddCross(Close);

        Node Group(string name)
        {
            var group = new Node(name, pieces) { Fit = Fit.Both };
            group.Add(new Grid { Cell = new(Counter), Spacing = new(Around) });
            return group;
        }
    }

    public void Close()
    {
        GD.mapView?.mapSelector.SetInspectMapPieces(true);
        Show(false);
    }

    /// <summary>In each group forces first, then aircraft, then bases. They keep their order, whichever lies on top.</summary>
    public void Set(IReadOnlyList<MapPiece> pieces)
    {
        Clear();
        foreach (var piece in pieces.OfType<MapPieceForce>().OrderBy(static piece => piece.Get()!.number)) Add<MapPieceUIForce, Force>(piece.Get()!, view => view.Set(piece.Get()));
        foreach (var piece in pieces.OfType<MapPieceAirStrike>().OrderBy(static piece => piece.Get()?.number))
        {
            if (piece.GetLandingBox() is { } box) Add<MapPieceUIAirStrike, AirStrike>(box, view => view.Set(box));
            else Add<MapPieceUIAirStrike, AirStrike>(piece.Get()!, view => view.Set(piece.Get()));
        }

        foreach (var piece in pieces.OfType<MapPieceFixedAirBase>()) Add<MapPieceUIFixedAirBase, FixedAirBase>(piece.Get()!, view => view.Set(piece.Get()));
        waiting.Active = counters.Exists(static counter => MaySail(counter.Piece));
        others.Active = counters.Exists(static counter => !MaySail(counter.Piece));
    }

    protected override void SetRowConstraint(int rows) => waiting.Get<Grid>()!.Rows = others.Get<Grid>()!.Rows = rows;

    static bool MaySail(object piece) => piece is Force force && GD.GameSequence().isPlayerActing && force.MayBeMovedByPlayer() && force.MayMove();

    void Add<V, T>(object piece, Action<V> set) where V : MapPieceUI<T> where T : GameEntity
    {
        var view = PM.Get<V>(MaySail(piece) ? waiting : others)!;
        set(view);
        // Between two counters, the arrow of a course would point from one to the other.
        view.GetMapPieceComponent<MapPieceComponentLastDirection>()?.Show(false);
        view.onPointerUp = _ => onChosen?.Invoke(piece, false);
        view.onPointerEnterCallback = _ => onChosen?.Invoke(piece, true);
        counters.Add((view, piece, view.SetSelected));
    }

    void Clear()
    {
        foreach (var counter in counters) counter.View.Node.Destroy();
        counters.Clear();
    }

    public bool Holds(object piece) => Node.Active && counters.Exists(counter => counter.Piece == piece);

    /// <summary>Frames the piece whose panel is open.</summary>
    public void SetSelected(object piece)
    {
        foreach (var counter in counters) counter.Mark(counter.Piece == piece);
    }
}
