using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>One side of a battle: its title, and the counters of all that fight for it.</summary>
public abstract class BattleViewSide : Component
{
    private protected TextLabel Title { get; private set; } = null!;

    private protected CounterRows _ListRootSea = null!, _ListRootAir = null!;

    protected override void OnCreate()
    {
        Node.Add(new Column { Stretch = true, Spacing = 12 });
        var line = Node.Line(40);
        Title = line.Put(new TextLabel { Size = 26, IsHeading = true, Colour = Scene.Theme.Ink }, height: 40);
        _ListRootSea = new Node("Ships", Node) { Grow = 1 }.Add(new CounterRows { Largest = 150 });
        _ListRootAir = new Node("Aircraft", Node) { Grow = 1 }.Add(new CounterRows { Largest = 100, MostRows = 2 });
    }

    public List<MapPieceUIShip> ShipList => [.. _ListRootSea.Node.All<MapPieceUIShip>(inactive: false)];

    /// <summary>By the ship's real name: two may look the same to the player.</summary>
    public MapPieceUIShip? GetShipView(string name) => ShipList.Find(view => view.Get()?.name == name);

    public MapPieceUIShip? GetShipView(Ship ship) => GetShipView(ship.name);

    private protected void ShowShips(List<Ship> ships)
    {
        _ListRootAir.Fill<MapPieceUIAirUnitGroup, AirUnitGroup>([]);
        _ListRootSea.Fill<MapPieceUIShip, Ship>(ships);
    }

    private protected void ShowAircraft(List<AirUnitGroup> stacks)
    {
        _ListRootSea.Fill<MapPieceUIShip, Ship>([]);
        _ListRootAir.Fill<MapPieceUIAirUnitGroup, AirUnitGroup>(stacks);
    }
}

/// <summary>Whoever has come to fight.</summary>
public sealed class BattleViewAttackSide : BattleViewSide
{
    public void UpdateView(BattleModeType mode)
    {
        Title.Text = L.Str(mode switch
        {
            BattleModeType.A2S => "A2SBattle_AttackingSide",
            BattleModeType.A2G => "A2GBattle_AttackingSide",
            _ => "SurfaceBattle_Screen_AttackingSide",
        });
        if (mode == BattleModeType.Surface) ShowShips(GD.currentSurfaceBattle.attackingShips);
        else ShowAircraft(SeenUnits(mode == BattleModeType.A2S ? GD.currentA2SBattle.airStrike : GD.currentA2GBattle.airStrike).AllStacksIgnoringTimeAloftAndMissionNumber());
    }

    static AirUnitGroup SeenUnits(AirStrike strike) =>
        strike.side == GD.SidePlayedByHumanPlayerOnThisDevice() ? strike.AirUnits : strike.ObservedAirUnitsByTheEnemy();
}

/// <summary>Whoever is attacked.</summary>
public sealed class BattleViewDefendSide : BattleViewSide
{
    MapPieceUIFixedAirBase? _LandAirBase;

    public MapPieceUIFixedAirBase? landAirBase => _LandAirBase;

    public void UpdateView(BattleModeType mode)
    {
        _LandAirBase?.Show(mode == BattleModeType.A2G);
        switch (mode)
        {
            case BattleModeType.A2S:
                Title.Text = L.Str("A2SBattle_DefendingSide");
                ShowShips(GD.currentA2SBattle.ships);
                break;
            case BattleModeType.A2G:
                Title.Text = L.Str("A2GBattle_DefendingSide");
                ShowBase(GD.currentA2GBattle.airbase);
                break;
            case BattleModeType.Surface:
                Title.Text = L.Str("SurfaceBattle_Screen_DefendingSide");
                ShowShips(GD.currentSurfaceBattle.defendingShips);
                break;
        }
    }

    void ShowBase(FixedAirBase airBase)
    {
        _LandAirBase ??= PM.Get<MapPieceUIFixedAirBase>(new Node("Base", Node) { Size = new(150), Index = 1 })!;
        _LandAirBase.Set(airBase);
        ShowAircraft(airBase.GroundedAirUnits().AllStacksIgnoringTimeAloftAndMissionNumberAndMovedAndPayLoad());
    }
}

/// <summary>The fighters that protect whoever is attacked.</summary>
public sealed class BattleViewCAP : Component
{
    CounterRows _ListRoot = null!;

    protected override void OnCreate()
    {
        Node.Size = new(520, 170);
        Node.Add(new Backdrop { Colour = Scene.Theme.Panel with { W = 0.8f } });
        Node.Add(new Column { Stretch = true, Padding = new(20, 12, 20, 8), Spacing = 8 });
        Node.Write(L.Str("BattleViewCAP"), 22).IsHeading = true;
        _ListRoot = new Node("Patrol", Node) { Grow = 1 }.Add(new CounterRows { Largest = 100, MostRows = 2 });
    }

    public void UpdateView(BattleModeType mode)
    {
        AirBattle? battle = mode switch { BattleModeType.A2S => GD.currentA2SBattle, BattleModeType.A2G => GD.currentA2GBattle, _ => null };
        var stacks = battle is { isCAPCommitted: true, defendingAirBase: { } defender } ? SeenUnits(defender).AllStacksTakingIntoAccountOnlyNameAndDestroyedInfo() : [];
        this.Show(stacks.Count > 0);
        if (stacks.Count > 0) _ListRoot.Fill<MapPieceUIAirUnitGroup, AirUnitGroup>(stacks);
    }

    static AirUnitGroup SeenUnits(AirBase defender) =>
        GD.scenario.AdvancedFogOfWarInUse() && defender.side != GD.SidePlayedByHumanPlayerOnThisDevice()
            ? defender.capBox.AirUnits.ObservedClone(false) : defender.capBox.AirUnits;
}

/// <summary>The sea, or the island, on which all happens.</summary>
public sealed class BattleViewBackground : Component
{
    Scenery _BattleBg = null!;

    protected override void OnCreate() => _BattleBg = Node.Add(new Scenery(PathData.MiscellaneousSpriteBundleName));

    public void UpdateView(BattleModeType mode)
    {
        if (mode == BattleModeType.None) return;

        _BattleBg.Title = mode switch
        {
            BattleModeType.A2S => "Background_Air_to_Sea_Battle",
            BattleModeType.A2G => "Background_Air_to_Ground_Battle",
            _ => GD.currentSurfaceBattle.isNight ? "Background_Surface_Battle_Night" : "Background_Surface_Battle",
        };
    }
}
