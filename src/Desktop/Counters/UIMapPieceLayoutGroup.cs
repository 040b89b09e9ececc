using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The counters of some units that belong together, in rows. It takes units of one kind only and ignores others.</summary>
public abstract class UIMapPieceLayoutGroup(Type kind) : Component
{
    const float CounterSize = 80, Gap = 8;

    public Action? onClickEntity, onPointerEnterEntity, onPointerExitEntity;
    public Action<PointerEvent>? onBeginDragEntity, onEndDragEntity;

    Node? counters;

    /// <summary>The counter that was last clicked, entered, left or dragged.</summary>
    public Node? focusedEntity { get; protected set; }

    public T? GetFocusedEntityAs<T>() where T : class => focusedEntity?.Get<T>();

    public int count => Counters.Children.Count;

    /// <summary>Null outside of the group.</summary>
    public Node? Item(int index) => Counters.Children.ElementAtOrDefault(index);

    protected Node Counters => counters ??= Furnish();

    public virtual void Add<T>(T entity) where T : GameEntity
    {
        if (typeof(T) != kind) return;

        var view = AddCounter(entity);
        view.onBeginDragCallback = e => Focus(view, () => onBeginDragEntity?.Invoke(e));
        view.onEndDragCallback = e => Focus(view, () => onEndDragEntity?.Invoke(e));
    }

    public void Add<T>(UnitGroup<T> group) where T : GameEntity
    {
        foreach (var entity in group) Add(entity);
    }

    /// <summary>Takes away all counters of the unit.</summary>
    public void Remove<T>(T entity) where T : GameEntity => RemoveAll<T>(view => entity.Equals(view.Get()));

    public void Remove<T>(MapPieceUI<T> mapPiece) where T : GameEntity => RemoveAll<T>(view => view == mapPiece);

    public virtual void Clear() => Counters.DestroyChildren();

    protected MapPieceUI<T> AddCounter<T>(T entity) where T : GameEntity
    {
        var view = PM.Get<MapPieceUI<T>>(Counters)!;
        view.onPointerUp = _ => Focus(view, onClickEntity);
        view.onPointerEnterCallback = _ => Focus(view, onPointerEnterEntity);
        view.onPointerExitCallback = _ => Focus(view, onPointerExitEntity);
        view.Set(entity);
        return view;
    }

    void Focus(Component view, Action? told)
    {
        focusedEntity = view.Node;
        told?.Invoke();
    }

    void RemoveAll<T>(Predicate<MapPieceUI<T>> wanted) where T : GameEntity
    {
        for (int i = count - 1; i >= 0; i--)
            if (Item(i)!.Get<MapPieceUI<T>>() is { } view && wanted(view)) view.Node.Destroy();
    }

    Node Furnish()
    {
        Node.Fit = Fit.Both;
        Node.Add(new Column { Spacing = Gap });
        var rows = new Node("Counters", Node) { Fit = Fit.Both };
        rows.Add(new Grid { Rows = 1, Cell = new(CounterSize * ScreenUtil.MapPieceIncreaseRatio()), Spacing = new(Gap) });
        return rows;
    }
}

/// <summary>Stacks of air units.</summary>
public sealed class UIScrollRectMapPieceComponentAirOpAirUnitGroup() : UIMapPieceLayoutGroup(typeof(AirUnitGroup));

/// <summary>Airfields and seaplane bases.</summary>
public sealed class UIScrollRectMapPieceComponentAirOpLandAirBase() : UIMapPieceLayoutGroup(typeof(FixedAirBase))
{
    FixedAirBase? _FixedAirBase;

    /// <summary>The base that was added last.</summary>
    public FixedAirBase? Get() => _FixedAirBase;

    public override void Add<T>(T entity)
    {
        if (entity is FixedAirBase airBase) _FixedAirBase = airBase;
        base.Add(entity);
    }
}

/// <summary>The ships of a task force, below its name.</summary>
public sealed class UIScrollRectMapPieceComponentAirOpTaskForce() : UIMapPieceLayoutGroup(typeof(Force))
{
    Force? _Force;
    TextLabel? _Title;

    public Force? Get() => _Force;

    public override void Add<T>(T entity)
    {
        if (entity is not Force force) return;

        _Force = force;
        SetTitle((GD.GetForce(force.number) ?? force).DisplayName()); // A copy doesn't know the name that its force was given.
        foreach (var ship in force.GetShips()) AddCounter(ship);
    }

    public void SetTitle(string text)
    {
        var counters = Counters;
        if (_Title == null)
        {
            _Title = new Node("Title", Node) { Fit = Fit.Both }.Add(new TextLabel { Size = 17, Plain = true });
            _Title.Node.Index = counters.Index;
        }

        _Title.Text = text;
    }

    /// <summary>The counter of the ship of that name.</summary>
    public MapPieceUIShip? GetUIShip(Ship ship) => Counters.All<MapPieceUIShip>().FirstOrDefault(view => view.Get()?.name == ship.name);

    /// <summary>Makes the first ship the one that was clicked last, and tells nobody.</summary>
    public void SelectFirst() => focusedEntity = Counters.Find<MapPieceUIShip>()?.Node;
}
