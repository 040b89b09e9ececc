using Zorvik.Engine;

namespace Zorvik;

/// <summary>Ships, and what has happened to them as far as the player knows. Its opener says whose damage it lists.</summary>
public sealed class DamageReportWindow : SubWindowViewController
{
    TextLabel HeaderText = null!;
    Node UnitRoot = null!;

    public DamageReportModeType Mode { get; private set; } = DamageReportModeType.TaskForce;

    /// <summary>Without any, all hard-hit ships of the game are listed.</summary>
    public List<Ship> Ships { get; } = [];

    protected override void OnCreate()
    {
        var column = this.Dialogue("Ships_Damage_Hit", 1180);
        HeaderText = column.Write("", 17);
        HeaderText.Colour = Scene.Theme.FaintInk;
        UnitRoot = new Node("Ships", column) { Fit = Fit.Height };
        UnitRoot.Add(new Grid { Columns = 2, Cell = new(548, DamageReportWindowUnit.Height), Spacing = new(20, 12) });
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

    public List<Ship> ShipsForMode() => Mode switch
    {
        DamageReportModeType.Ship when Ships.Count > 0 => Ships,
        DamageReportModeType.TaskForce when Ships.Count > 0 => Ships.FindAll(ship => ship.AnyDamageTakeSunkIntoAccount(true, true)),
        _ => GD.GetShips().FindAll(ship => ship._HasBeenBroughtIntoPlay && IsHitHard(ship)),
    };

    static bool IsHitHard(Ship ship)
    {
        var (torpedoes, bombs, shells) = ship.KnownHits();
        return ship.IsObservedAsSunk() || ship.IsHeavyDamaged(true) || torpedoes + bombs + shells + ship.propulsionDamage > 0
            || ship.VisibleCriticalDamageObservableByside(GD.SidePlayedByHumanPlayerOnThisDevice()).Count > 0;
    }

    public override void UpdateView()
    {
        var ships = ShipsForMode();
        UnitRoot.DestroyChildren();
        foreach (var ship in WorstFirst(ships)) PM.Get<DamageReportWindowUnit>(UnitRoot)!.Set(ship);
        HeaderText.Text = string.Join('\n', Header(ships).Select(L.Str));
        HeaderText.Show(HeaderText.Text != "");
    }

    /// <summary>First those that are lost, then those nearest to it. Each time, the ships of one side stay together.</summary>
    internal static List<Ship> WorstFirst(List<Ship> ships) =>
        [.. ships.OrderByDescending(static ship => ship.IsObservedAsSunk()).ThenBy(static ship => ship.side).ThenBy(static ship => ship.KnownHP())];

    static IEnumerable<string> Header(List<Ship> ships)
    {
        if (ships.Exists(ship => !GD.IsFriendlyDisplay(ship))) yield return GD.scenario.AdvancedFogOfWarInUse() ? "Ships_DamageEnemy_FogOfWar" : "Ships_DamageEnemy";
        if (ships.Exists(ship => ship.VisibleCriticalDamageObservableByside(GD.SidePlayedByHumanPlayerOnThisDevice()).Count > 0)) yield return "Ships_DamageTooltip";
        if (GD.hud?.CurrentWindow() is BattleViewController) yield return "Ships_DamageBattle";
    }
}
