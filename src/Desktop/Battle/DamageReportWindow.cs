using Zorvik.Engine;

namespace Zorvik;

/// <summary>Ships, and what has happened to them as far as the player knows.</summary>
public sealed class DamageReportWindow : SubWindowViewController
{
    TextLabel HeaderText = null!;
    Node UnitRoot = null!;

    public DamageReportModeType Mode { get; private set; } = DamageReportModeType.TaskForce;

    public List<Ship> Ships { get; } = [];

    protected override void OnCreate()
    {
        var column = this.Dialogue("BattleViewDamages", 1000);
        HeaderText = column.Write("", 17);
        UnitRoot = new Node("Ships", column) { Fit = Fit.Height };
        UnitRoot.Add(new Column { Stretch = true, Spacing = 12 });
        this.Answers("MessageBox_Ok");
    }

    public void SetMode(DamageReportModeType mode) => Mode = mode;

    public void Set(Force? force)
    {
        if (force == null) return;

        Ships.Clear();
        Ships.AddRange(force.GetShips());
    }

    public void Set(Ship ship)
    {
        Ships.Clear();
        Ships.Add(ship);
    }

    public void Add(Ship ship) => Ships.Add(ship);

    public override void Show()
    {
        base.Show();
        UpdateView();
    }

    public void UpdateView()
    {
        HeaderText.Text = L.Str("Ships_Damage_Hit");
        UnitRoot.DestroyChildren();
        foreach (var ship in ShipsForMode()) PM.Get<DamageReportWindowUnit>(UnitRoot)!.Set(ship);
    }

    public List<Ship> ShipsForMode() => Mode == DamageReportModeType.Ship ? Ships : Ships.FindAll(ship => ship.AnyDamageTakeSunkIntoAccount(true, true));
}

/// <summary>A ship with what has happened to her.</summary>
public sealed class DamageReportWindowUnit : Component
{
    MapPieceUIShip counter = null!;
    TextLabel text = null!;

    internal static void Furnish(DamageReportWindowUnit line)
    {
        line.Node.Size = new(0, 110);
        line.Node.Add(new Row { Spacing = 20, Align = new(0, 0.5f) });
        line.counter = PM.Get<MapPieceUIShip>(line.Node)!;
        line.text = line.Node.Put(new TextLabel { Align = new(0, 0.5f), Size = 17 }, height: 110);
    }

    public void Set(Ship ship)
    {
        counter.Set(ship);
        text.Text = string.Join('\n', ship.VisibleCriticalDamageObservableByside(GD.SidePlayedByHumanPlayerOnThisDevice()).Select(L.Str));
    }
}
