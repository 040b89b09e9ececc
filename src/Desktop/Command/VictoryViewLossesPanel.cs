using Zorvik.Engine;

namespace Zorvik;

/// <summary>What both sides have lost: of the own side all, of the enemy what is known.</summary>
public sealed class VictoryViewLossesPanel : Component
{
    const float CounterSize = 100, Gap = 10;

    readonly Losses[] sides = new Losses[2];

    /// <summary>The lists of one side, in its order of play.</summary>
    sealed record Losses(PictureView Flag, Node Air, Node Sea, VictoryViewDamages Damage);

    protected override void OnCreate()
    {
        var content = Node.ScrollingPanel();
        var columns = content.Columns(2);
        sides[0] = Furnish(columns[0], ShowDamageJapanese);
        sides[1] = Furnish(columns[1], ShowDamageUS);
    }

    static Losses Furnish(Node column, Action showDamage)
    {
        var head = column.Line(56);
        var flag = head.Put(new PictureView(), 78, 52);
        new Node("Room", head) { Grow = 1 };
        var button = head.Put(new PushButton { Text = "VictoryViewDamages" }, 200);
        button.Clicked += showDamage;
        return new(flag, List(column), List(column), button.Node.Add<VictoryViewDamages>());
    }

    static Node List(Node column)
    {
        var list = new Node("Losses", column) { Fit = Fit.Height };
        list.Add(new Grid { Cell = new(CounterSize), Spacing = new(Gap), Align = new(0, 1) });
        return list;
    }

    public void UpdateView()
    {
        for (int order = 0; order < 2; order++)
        {
            sides[order].Flag.Picture = AM.LoadEmblem(Side.FlagImageName(GD.Side(order)));
            UpdateListRootsAir(GD.Side(order));
            UpdateListRootsSea(GD.Side(order));
        }
    }

    Losses Of(SideType side) => sides[GD.GameSequence().OrderOfPlay(side) == 1 ? 1 : 0];

    public void UpdateListRootsAir(SideType side)
    {
        var list = Of(side).Air;
        list.DestroyChildren();
        foreach (var stack in AirLossesForSide(side).AllStacksIgnoringTimeAloftAndMissionNumber())
        {
            var counter = PM.Get<MapPieceUIAirUnitGroup>(list)!;
            counter.SetSize(CounterSize);
            counter.Set(stack);
        }
    }

    public void UpdateListRootsSea(SideType side)
    {
        var (list, ships) = (Of(side).Sea, NavalLossesForSide(side));
        list.DestroyChildren();
        foreach (var ship in ships) PM.Get<VictoryReportWindowUnit>(list)!.Set(ship);
        Of(side).Damage.Show(ships.Count > 0 && GD.hud?.GetSubWindow<DamageReportWindow>() != null);
    }

    public static AirUnitGroup AirLossesForSide(SideType side) => GD.AirUnitsLostForSide(side);

    /// <summary>Ships that are sunk or badly damaged, as far as the player knows.</summary>
    public static List<Ship> NavalLossesForSide(SideType side) => ForceOf(side, GD.GetShips().Where(ship =>
        ship._HasBeenBroughtIntoPlay && ship.side == side && !ship.IsSubmarine() && (ship.IsObservedAsSunk() || ship.IsHeavyDamaged(true)))).SortedShipsIncludingSunk();

    /// <summary>Not by adding them to it, which would take the aircraft from those still afloat.</summary>
    static Force ForceOf(SideType side, IEnumerable<Ship> ships) => new() { side = side, _Ships = [.. ships] };

    public void ShowDamageUS() => ShowDamage(GD.Side(1));

    public void ShowDamageJapanese() => ShowDamage(GD.Side(0));

    public void ShowDamage(SideType side)
    {
        if (GD.hud?.GetSubWindow<DamageReportWindow>() is not { } window) return;

        window.SetMode(DamageReportModeType.TaskForce);
        window.Set(ForceOf(side, NavalLossesForSide(side)));
        GD.hud?.ShowSubWindow(window);
    }
}

/// <summary>Marks the button that tells how badly the ships of a side are damaged.</summary>
public sealed class VictoryViewDamages : Component;
