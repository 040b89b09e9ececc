using Zorvik.Engine;

namespace Zorvik;

/// <summary>Switches a layer of the map on and off. There may be several for one layer: all show what the map shows.</summary>
public abstract class CommandPanelFilter : Component, IEnter, ILeave
{
    ToggleButton toggle = null!;
    PictureView sign = null!;
    Node off = null!;
    Icon? tick;

    /// <summary>Whether its name stands beside the sign.</summary>
    public bool HasName { get; init; }

    /// <summary>Whether the map shows the layer.</summary>
    public virtual bool FilterValue() => true;

    /// <summary>Gets its name while the pointer is on it, and then nothing.</summary>
    public Action<string>? Pointed { get; init; }

    /// <summary>The key of what its name doesn't tell; null for nothing.</summary>
    protected virtual string? Tip => null;

    protected static HexGridView? Map => GD.mapView;

    protected override void OnCreate()
    {
        toggle = Node.Add(new ToggleButton { IsPlate = true, IsQuiet = true });
        toggle.Changed += OnValueChanged;
        off = new Node("Off", Node) { Free = true, PassPointer = true }.Fill(1, 1, 1, 1);
        off.Add(new Backdrop { Colour = Scene.Theme.Well, Edge = default(System.Numerics.Vector4) });
        Node.Add(new Row { Align = new(HasName ? 0 : 0.5f, 0.5f), Padding = HasName ? new(14, 0, 14, 0) : default, Spacing = 14 });
        sign = new Node("Sign", Node) { Size = new(26) }.Add(new PictureView { Picture = AM.LoadResource<Picture>(PathData.PathToUI(GetType().Name)) });
        if (HasName)
        {
            new Node("Name", Node) { Size = new(0, 30), Grow = 1 }.Add(new TextLabel { IsCaption = true, MaxLines = 1, Align = new(0, 0.5f) }).Node.Add(new UILocalizedText { key = GetType().Name });
            tick = new Node("Tick", Node) { Free = true, PassPointer = true }.Dock(new(1, 0.5f), new(22), new(-14, 0)).Add(new Icon { Sign = IconSign.Tick });
        }
        else if (Tip != null)
            Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Right }).Node.Add(new UITooltipComponentData { textOrLocalizedKey = Tip });

        UpdateToggle();
        GE.GetOrCreate<HUDGameEvent>().onMapFilter += UpdateToggle;
    }

    protected override void OnDestroy() => GE.GetOrCreate<HUDGameEvent>().onMapFilter -= UpdateToggle;

    protected override void OnShow() => UpdateToggle();

    /// <summary>A lesson needs what it speaks of in sight.</summary>
    protected override void OnFrame() => toggle.Enabled = !GE.GetOrCreate<TutorialGameEvent>().isActive;

    public void UpdateToggle()
    {
        bool isOn = FilterValue();
        toggle.SetSilently(isOn);
        off.Active = !isOn;
        sign.Tint = isOn ? Scene.Theme.Accent : Scene.Theme.FaintInk;
        tick?.Show(isOn);
    }

    public void OnEnter(PointerEvent e) => Pointed?.Invoke(L.Str(GetType().Name));

    public void OnLeave(PointerEvent e) => Pointed?.Invoke("");

    void OnValueChanged(bool state)
    {
        // A finger would hit two of them at once: there, larger ones open first.
        if (ScreenUtil.IsMobile() && GD.hud?.CurrentSubWindow() is not MapFilterWindow)
        {
            toggle.SetSilently(!state);
            GD.hud?.ShowSubWindow<MapFilterWindow>();
            return;
        }

        OnAction(state);
    }

    public virtual void OnAction(bool state)
    {
        UISounds.Click();
        GE.GetOrCreate<HUDGameEvent>().SendMapFilter();
    }
}

/// <summary>Task forces.</summary>
public sealed class CommandPanelFilterForce : CommandPanelFilter
{
    public override bool FilterValue() => Map?.forceVisible != false;

    public override void OnAction(bool state)
    {
        Map?.ShowForce(state);
        base.OnAction(state);
    }
}

/// <summary>Air strikes, and the bases ashore.</summary>
public sealed class CommandPanelFilterAirStrike : CommandPanelFilter
{
    public override bool FilterValue() => Map?.airStrikeVisible != false;

    public override void OnAction(bool state)
    {
        Map?.ShowAirStrike(state);
        Map?.ShowLandAirBase(state);
        base.OnAction(state);
    }
}

public sealed class CommandPanelFilterWeather : CommandPanelFilter
{
    public override bool FilterValue() => Map?.weatherVisible != false;

    public override void OnAction(bool state)
    {
        Map?.ShowWeather(state);
        base.OnAction(state);
    }
}

/// <summary>The outlines of the hexes and their numbers.</summary>
public sealed class CommandPanelFilterHex : CommandPanelFilter
{
    public override bool FilterValue() => Map?.hexGridVisible != false;

    public override void OnAction(bool state)
    {
        Map?.ShowHexGrid(state);
        base.OnAction(state);
    }
}

/// <summary>What is searched from the air.</summary>
public sealed class CommandPanelFilterSearch : CommandPanelFilter
{
    protected override string? Tip => "CommandPanelFilterSearch_Tip";

    public override bool FilterValue() => Map?.searchVisible != false;

    public override void OnAction(bool state)
    {
        Map?.ShowSearch(state);
        base.OnAction(state);
    }
}

/// <summary>How far the hexes are from the counter under the pointer. The player's settings may do without it.</summary>
public sealed class CommandPanelFilterDistance : CommandPanelFilter
{
    public override bool FilterValue() => Map?.distanceVisible == true;

    protected override void OnFirstFrame() => this.Show(UD.shared.rangeSimulator);

    public override void OnAction(bool state)
    {
        Map?.ActivateDistance(state);
        base.OnAction(state);
    }
}

/// <summary>Where the window is too low for all filters, it opens them.</summary>
public sealed class CommandPanelFilters : CommandPanelButton
{
    public override void OnLeftClick()
    {
        base.OnLeftClick();
        GD.hud?.ShowSubWindow<MapFilterWindow>();
    }
}
