using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A task force: its ships, and what the player may order it to do.</summary>
public sealed class HUDContextMenuMapDetailsSea : HUDContextMenu
{
    HUDContextMenuMapDetailsSeaActions _Actions = null!;
    HUDContextMenuMapDetailsSeaUnits _Units = null!;
    TextLabel known = null!;

    public Force? force { get; private set; }

    internal override object? Content => force;

    internal override bool IsGone => force is { } shown && (shown.hasBeenRemovedFromPlay || shown.count == 0);

    protected override int Items => _Units.Items + _Actions.Items;

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Add(new Row { Padding = 12, Spacing = 12, Align = new(0, 0.5f) });
        _Actions = new Node("Actions", Node) { Fit = Fit.Both }.Add<HUDContextMenuMapDetailsSeaActions>();
        known = new Node("Known", Node) { Fit = Fit.Both }.Add(new TextLabel());
        _Units = new Node("Units", Node) { Fit = Fit.Both }.Add<HUDContextMenuMapDetailsSeaUnits>();
    }

    public override void Show(bool state)
    {
        base.Show(state);
        if (!state) force = null;
    }

    public void Set(Force shown)
    {
        force = shown;
        _Units.Set(shown);
        _Actions.Set(shown);
        known.Text = _Units.Items > 0 || GD.IsFriendlyDisplay(shown) ? "" : WhatIsKnown(shown);
        known.Node.Active = known.Text != "";
        if (GD.mapView is not { mapSelector.running: false } map) return;

        if (shown.autopilotHexNumber > 0 && GD.IsFriendlyDisplay(shown)) map.ShowAutopilotArrow(shown);
        else map.HideAutopilotArrow();
    }

    /// <summary>As long as the ships of an enemy can't be told one by one.</summary>
    static string WhatIsKnown(Force enemy)
    {
        string ships = ForceWords.KnownShips(enemy);
        return InfoText.Lines(FontAdapter.Bold(ForceWords.Heading(enemy)), ships == "" ? ForceWords.SizeAndKind(enemy) : ships);
    }

    protected override void SetRowConstraint(int rows) => _Units.SetRowConstraint(rows);

    /// <summary>Shows what has changed.</summary>
    public void RefreshView()
    {
        if (force != null) Set(force);
    }

    public void FlipCounters() => _Units.Flip();

    /// <summary>Does what a click on the first ship with aircraft does.</summary>
    internal void OpenAirOperations() => _Units.OpenAirOperations();
}

/// <summary>The orders for a task force. They keep their places from one force to the next, and whatever it does.</summary>
public sealed class HUDContextMenuMapDetailsSeaActions : Component
{
    const int Columns = 6;

    Grid grid = null!;
    ContextMenuActionComponent[] _Components = [];

    /// <summary>With room for one more.</summary>
    public int Items => _Components.Count(static item => item.isVisible) + 1;

    protected override void OnCreate()
    {
        grid = Node.Add(new Grid { Spacing = new(6), Columns = Columns });
        Add<ContextMenuActionTFName>();
        Add<ContextMenuActionAirOp>();
        Add<ContextMenuActionAutoPilot>();
        Add<ContextMenuActionBattle>();
        Add<ContextMenuActionUndoMove>();
        Add<ContextMenuActionFlip>();
        Add<ContextMenuActionDamage>();
        Add<ContextMenuActionDetach>();
        Add<ContextMenuActionMerge>();
        Add<ContextMenuActionASWBehavior>();
        Add<ContextMenuActionCondition>();
        Add<ContextMenuActionScout>();
        Add<ContextMenuActionSubmarineMission>();
        Add<ContextMenuActionCreateSeaplaneBase>();
        _Components = [.. Node.All<ContextMenuActionComponent>()];
    }

    void Add<T>() where T : ContextMenuActionComponent, new() => new Node(typeof(T).Name, Node).Add<T>();

    public void Set(Force force)
    {
        grid.Cell = new(ContextMenuActionComponent.WidthInPanel, ContextMenuActionComponent.HeightInPanel);
        foreach (var item in _Components) item.Set(force);
    }

    /// <summary>The item of exactly this class.</summary>
    public T? Get<T>() where T : ContextMenuActionComponent => Array.Find(_Components, static item => item.GetType() == typeof(T)) as T;
}

/// <summary>The ships of a task force, as far as the player knows them.</summary>
public sealed class HUDContextMenuMapDetailsSeaUnits : Component
{
    const int Identified = 4;

    /// <summary>In design units. On a small window, the names of ships need larger ones.</summary>
    const float Counter = 80, LargeCounter = 96;

    Grid _GridLayout = null!;
    Force? _Force;

    public int Items => Shown.Count();

    IEnumerable<MapPieceUIShip> Shown => Node.Children.Where(static child => child.Active).Select(static child => child.Get<MapPieceUIShip>()!);

    protected override void OnCreate() => _GridLayout = Node.Add(new Grid { Cell = new(Counter), Spacing = new(8, 6) });

    public void Set(Force force)
    {
        _GridLayout.Cell = new(ContextMenuActionComponent.IsOnSmallWindow ? LargeCounter : Counter);
        bool isOwn = force.side == GD.SidePlayedByHumanPlayerOnThisDevice();
        _Force = isOwn || force.DisplayedLevel() >= Identified ? force : null;
        List<Ship> ships = _Force == null ? [] : force.ShipsShownAfloat();
        for (int i = Node.Children.Count; i < ships.Count; i++)
        {
            var counter = PM.Get<MapPieceUIShip>(Node)!;
            counter.onPointerUp = _ => OnClick(counter);
        }

        for (int i = 0; i < Node.Children.Count; i++)
        {
            var counter = Node.Children[i].Get<MapPieceUIShip>()!;
            counter.Show(i < ships.Count);
            if (i < ships.Count) counter.Set(ships[i]);
        }

        this.Show(ships.Count > 0);
    }

    /// <summary>Opens her air operations. While the player chooses a target, a ship stands for her force.</summary>
    void OnClick(MapPieceUIShip counter)
    {
        if (GD.mapView is not { mapSelector: { running: true } choice } map) AircraftWindow.Open(_Force!, counter);
        else if (GD.hud?.CurrentSubWindow() == null && map.GetMapPiece(_Force!) is { } force) choice.SetSelected(force.Node);
    }

    public void SetRowConstraint(int rows) => _GridLayout.Rows = rows;

    public void Flip()
    {
        foreach (var counter in Shown) counter.Flip();
    }

    internal void OpenAirOperations()
    {
        if (Shown.FirstOrDefault(static counter => AircraftWindow.MayOpen(counter.Entity!)) is { } counter) AircraftWindow.Open(_Force!, counter);
    }
}
