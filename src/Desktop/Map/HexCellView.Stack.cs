using Zorvik.Engine;

namespace Zorvik;

// The counters that stand on a hex.
public sealed partial class HexCellView
{
    /// <summary>Null on a hex that has never held a counter.</summary>
    public MapPieceStack? stack { get; private set; }

    public void Add(MapPiece piece)
    {
        if (stack == null)
        {
            stack = new Node("Stack", Node).Add<MapPieceStack>();
            stack.Grow(GD.mapView!.CounterGrowth);
        }

        stack.Add(piece);
    }

    public MapPiece? GetTop() => stack?.GetTop();

    Component? IHexView.GetTop() => GetTop();

    public IEnumerable<Force> GetForces() => GetAll<MapPieceForce>().Select(piece => piece.Get()!).Reverse();

    /// <summary>From the top to the bottom, those of hidden layers included.</summary>
    public List<T> GetAll<T>(Predicate<T>? wanted = null) where T : MapPiece => stack?.GetAll(wanted) ?? [];

    /// <summary>Marks the cell with what stands on it.</summary>
    internal void MarkCounters()
    {
        Mark(CellStatusType.Force, GetAll<MapPieceForce>().Count > 0);
        Mark(CellStatusType.AirStrike, GetAll<MapPieceAirStrike>().Count > 0);
        Mark(CellStatusType.LandAirBase, GetAll<MapPieceFixedAirBase>().Count > 0);

        void Mark(CellStatusType status, bool isSet)
        {
            if (isSet) cell?.AddStatus(status);
            else cell?.RemoveStatus(status);
        }
    }

    /// <summary>The forces to the north raise what hangs down from their counters while somebody stands here.</summary>
    internal void MakeRoom()
    {
        MakeRoom(HexDirection.NW);
        MakeRoom(HexDirection.NE);

        void MakeRoom(HexDirection north)
        {
            foreach (var piece in cell?.GetNeighbor(north)?.view?.GetAll<MapPieceForce>() ?? []) piece.Set(piece.Get()!);
        }
    }
}
