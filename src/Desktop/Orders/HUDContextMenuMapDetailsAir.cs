using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Aircraft over the map: a strike, or those that wait to land.</summary>
public sealed class HUDContextMenuMapDetailsAir : HUDContextMenu
{
    HUDContextMenuMapDetailsAirActions _Actions = null!;
    HUDContextMenuMapDetailsAirUnits _Units = null!;
    ContextMenuAirWarnings _Warnings = null!;

    LandingBox? _LandingBox;

    /// <summary>Part of a strike may fly on as another one. The panel stays with this unit.</summary>
    AirUnit? followed;

    internal override object? Content => (object?)StrikeOf(followed) ?? _LandingBox;

    internal override bool IsGone => _LandingBox != null ? _LandingBox.VisibleAirUnits().count == 0 : StrikeOf(followed) == null;

    protected override int Items => _Actions.Items + _Units.Items;

    protected override float Lift => 0.1f;

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Add(new Column { Padding = 12, Spacing = 8 });
        _Warnings = new Node("Warnings", Node) { Fit = Fit.Both }.Add<ContextMenuAirWarnings>();
        var line = new Node("Strike", Node) { Fit = Fit.Both };
        line.Add(new Row { Spacing = 16 });
        _Actions = new Node("Actions", line) { Fit = Fit.Both }.Add<HUDContextMenuMapDetailsAirActions>();
        _Units = new Node("Units", line) { Fit = Fit.Both }.Add<HUDContextMenuMapDetailsAirUnits>();
    }

    public void Set(AirStrike strike)
    {
        (_LandingBox, followed) = (null, strike.GetAll().First());
        _Actions.Set(strike);
        _Units.Set(strike);
        _Warnings.Set(strike);
    }

    public void Set(LandingBox landingBox)
    {
        (_LandingBox, followed) = (landingBox, null);
        _Actions.Set(landingBox);
        _Units.Set(landingBox);
        _Warnings.Set(landingBox);
    }

    protected override void SetRowConstraint(int rows)
    {
        // The orders stay at the edge of the screen.
        _Warnings.Node.Index = IsAbove ? 1 : 0;
        _Actions.Node.Parent!.Get<Row>()!.Align = new(0, IsAbove ? 1 : 0);
        _Units.SetRowConstraint(rows);
    }

    /// <summary>Shows what has changed, also which strike the aircraft belong to.</summary>
    public void RefreshView()
    {
        if (_LandingBox is { } box) Set(box);
        else if (StrikeOf(followed) is { } strike) Set(strike);
    }

    internal static AirStrike? StrikeOf(AirUnit? unit) => unit == null ? null : GD.GetAirStrikes().Values.FirstOrDefault(strike => strike.Contains(unit));
}

/// <summary>The orders for a strike, and below them what is known of it. They keep their places from one strike to the next.</summary>
public sealed class HUDContextMenuMapDetailsAirActions : Component
{
    const int Columns = 5;

    Grid grid = null!;
    ContextMenuActionComponent[] _Components = [];

    public int Items => _Components.Count(static item => item.isVisible);

    protected override void OnCreate()
    {
        grid = Node.Add(new Grid { Spacing = new(6), Columns = Columns });
        Add<ContextMenuActionRecall>();
        Add<ContextMenuActionTargetChange>();
        Add<ContextMenuActionAirStrikeDistribution>();
        Add<ContextMenuActionLandingAlert>();
        Add<ContextMenuActionDistance>();
        Add<ContextMenuActionTargetBase>();
        Add<ContextMenuActionReturnBase>();
        Add<ContextMenuActionStartAirBase>();
        Add<ContextMenuActionTargetHex>();
        Add<ContextMenuActionObservedSize>();
        Add<ContextMenuActionObservedEngines>();
        _Components = [.. Node.All<ContextMenuActionComponent>()];
    }

    void Add<T>() where T : ContextMenuActionComponent, new() => new Node(typeof(T).Name, Node).Add<T>();

    /// <summary>Seaplanes mostly fly by themselves: then the player has nothing to order.</summary>
    public void Set(AirStrike strike) =>
        Set(item => item.Set(strike), GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes() || strike.AtLeastANonSeaPlaneAllocatedToThisMission());

    public void Set(LandingBox landingBox) => Set(item => item.Set(landingBox), landingBox.VisibleAirUnits().count > 0);

    void Set(Action<ContextMenuActionComponent> fill, bool isShown)
    {
        grid.Cell = new(ContextMenuActionComponent.WideWidth, ContextMenuActionComponent.HeightInPanel);
        foreach (var item in _Components)
        {
            fill(item);
            if (!isShown) item.Show(false);
        }

        this.Show(Items > 0);
    }

    /// <summary>The item of exactly this class.</summary>
    public T? Get<T>() where T : ContextMenuActionComponent => Array.Find(_Components, static item => item.GetType() == typeof(T)) as T;
}

/// <summary>The aircraft in stacks, as far as the player knows them.</summary>
public sealed class HUDContextMenuMapDetailsAirUnits : Component
{
    const float _UnitSize = 76;

    Grid _GridLayout = null!;

    public int Items => Node.Children.Count(static child => child.Active);

    protected override void OnCreate() => _GridLayout = Node.Add(new Grid { Cell = new(_UnitSize), Spacing = new(14, 18) });

    public void Set(AirStrike strike)
    {
        bool areModelsKnown = strike.DisplayedIntelligenceLevel_Models() >= 2;
        if (strike.side == GD.SidePlayedByHumanPlayerOnThisDevice()) Set(strike.GetAll().AllStacks());
        else if (GD.IsFriendlyDisplay(strike)) Set(strike.GetAll().AllStacksTakingIntoAccountOnlyNameAndDestroyedInfo());
        else if (strike.WasSeenFromNear()) Set(strike.ObservedAirUnitsByTheEnemy().AllStacksTakingIntoAccountOnlyNameAndDestroyedInfo());
        else if (areModelsKnown) Set(strike.GetAll().AllModels().ConvertAll(static model => new AirUnitGroup(model.First()!)), isNumberUnknown: true);
        else Set([]);
    }

    public void Set(LandingBox landingBox) => Set(landingBox.VisibleAirUnits().AllStacks());

    /// <param name="stacks">One for each counter.</param>
    /// <param name="isNumberUnknown">Each stack then holds a single unit, or its layers could be counted.</param>
    void Set(List<AirUnitGroup> stacks, bool isNumberUnknown = false)
    {
        for (int i = Node.Children.Count; i < stacks.Count; i++) PM.Get<MapPieceUIAirUnitGroup>(Node);
        for (int i = 0; i < Node.Children.Count; i++)
        {
            var counter = Node.Children[i].Get<MapPieceUIAirUnitGroup>()!;
            counter.unknownCount = isNumberUnknown;
            counter.Show(i < stacks.Count);
            if (i < stacks.Count) counter.Set(stacks[i]);
        }

        this.Show(stacks.Count > 0);
    }

    public void SetRowConstraint(int rows) => _GridLayout.Rows = rows;
}

/// <summary>What will go wrong unless the player gives other orders, and that an attack is at hand.</summary>
public sealed class ContextMenuAirWarnings : Component
{
    TextLabel attack = null!;
    Node warnings = null!;

    protected override void OnCreate()
    {
        Node.Add(new Column { Spacing = 4 });
        attack = new Node("Attack", Node) { Fit = Fit.Both }.Add(new TextLabel { Size = 17, Plain = true });
        warnings = new Node("Warnings", Node) { Fit = Fit.Both };
        warnings.Add(new Column { Spacing = 4 });
    }

    public void Set(AirStrike strike)
    {
        bool isOwn = strike.side == GD.SidePlayedByHumanPlayerOnThisDevice();
        Set(isOwn ? strike.WarningsWhenLaunchingFromStrikeBox() : [], isOwn && strike.IsAtTarget ? L.Str("AirStrike_Contact_2a") : "");
    }

    public void Set(LandingBox landingBox) =>
        Set(landingBox.airBase?.side == GD.SidePlayedByHumanPlayerOnThisDevice() ? landingBox.Warnings() : []);

    void Set(List<string> texts, string attackAtHand = "")
    {
        attack.Text = attackAtHand;
        attack.Show(attackAtHand != "");
        for (int i = warnings.Children.Count; i < texts.Count; i++) Add();
        for (int i = 0; i < warnings.Children.Count; i++)
        {
            warnings.Children[i].Active = i < texts.Count;
            if (i < texts.Count) warnings.Children[i].Find<TextLabel>()!.Text = texts[i];
        }

        warnings.Active = texts.Count > 0;
        this.Show(texts.Count > 0 || attackAtHand != "");
    }

    void Add()
    {
        var line = new Node("Warning", warnings) { Fit = Fit.Both };
        line.Add(new Row { Spacing = 8, Align = new(0, 0.5f) });
        var sign = Signs.Of("MapPieceComponentWarning");
        sign.Tint = Scene.Theme.Accent;
        new Node("Sign", line) { Size = new(20) }.Add(sign);
        new Node("Text", line) { Fit = Fit.Both }.Add(new TextLabel { Size = 17, Plain = true });
    }
}
