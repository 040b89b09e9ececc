using Zorvik.Engine;
using static Zorvik.Constants;
using static Zorvik.CounterSamples;

namespace Zorvik.Tests;

/// <summary>What is printed on counters, in a battle for Midway that is well under way.</summary>
public sealed class CounterTests
{
    GameOnScreen game = null!;

    [OneTimeSetUp]
    public void Sail() => game = new(ScenarioTitle.Midway, until: "2-0840");

    [OneTimeTearDown]
    public void Leave() => game.Dispose();

    [TearDown]
    public void LiftFog() => GD.scenario.options.Remove(ScenarioOption_AdvancedFogOfWar);

    static void SetFog() => GD.scenario.options[ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();

    static ForceGroup Enemies => GD.GetForces().Side(SideType.Japanese).With(force => force.count > 0);

    /// <summary>Changes each enemy in every way that the player can't know of. Nothing that is printed may follow.</summary>
    [Test]
    public void WhatIsHiddenChangesNoPrint([Values] bool fogOfWar)
    {
        if (fogOfWar) SetFog();
        Assert.Multiple(() =>
        {
            foreach (var ship in Enemies.SelectMany(force => force.GetShips()))
            {
                HideChangesOf(ship, "as herself");
                ship.observedName = ship is Carrier ? "Kaga" : "Kongo";
                HideChangesOf(ship, "as another");
                (ship.observedName, ship.observedDamage) = ("", 0);
            }
            foreach (var force in Enemies)
                foreach (int level in (int[])[0, 1, 2, 3, 4]) HideChangesOf(force, level);


            // Whoever is taken for the Kongo looks like her.
            if (fogOfWar) Assert.That(Enemies.SelectMany(force => force.GetShips()).Where(ship => ship is not Carrier).Select(PrintAsKongo).Distinct().Count(), Is.EqualTo(1));
            foreach (string type in (string[])["A6M", "B5N", "D3A", "E13A", "G4M"]) HideChangesOf(Unit(type));
            HideChangesOf(Strike("D3A"));
        });
    }

    static string PrintAsKongo(Ship ship)
    {
        ship.observedName = "Kongo";
        string print = Show<MapPieceUIShip, Ship>(ship);
        ship.observedName = "";
        return print;
    }

    static void HideChangesOf(Force force, int level)
    {
        force.displayedIntelligence = force.GetIntelligenceHistory().Find(label => ForceLabel.Level(label) == level) ?? force.displayedIntelligence;
        Compare<MapPieceUIForce, Force>(force, $"{force.name} at level {level}", () => HiddenState.Change(force));
    }

    static void HideChangesOf(Ship ship, string how) => Compare<MapPieceUIShip, Ship>(ship, $"{ship.name} {how}", () => HiddenState.Change(ship));

    static void HideChangesOf(AirUnit unit) => Compare<MapPieceUIAirUnit, AirUnit>(unit, unit.name, () => HiddenState.Change(unit));

    static void HideChangesOf(AirStrike strike) => Compare<MapPieceUIAirStrike, AirStrike>(strike, "A strike", () => HiddenState.Change(strike));

    /// <summary>A state of a unit, and the words, numbers and marks of its counter.</summary>
    sealed record State(string Name, Func<GameEntity> Unit, string Print)
    {
        /// <summary>Whether the player is told only what he has seen.</summary>
        public bool InFog { get; init; }
        public bool IsBack { get; init; }
        public bool IsGameOver { get; init; }
    }

    static readonly State[] forces =
    [
        new("may move", () => Own(), "[USA_CV3_ship] TF 17"),
        new("has moved east", () => Own(force => (force.hasMoved, force.previousHexNumber) = (true, OpenSea + 1)), "90° Blue [USA_CV3_ship] TF 17"),
        new("on autopilot", () => Own(force => force.autopilotHexNumber = 1749), "Yellow [USA_CV3_ship] TF 17"),
        new("retires", () => Own(force => force.isRetiring = true), "Black [USA_CV3_ship] TF 17"),
        new("fast", () => Own(force => force[0]!._IsUsingFullSpeed = true), "Green [USA_CV3_ship] TF 17"),
        new("slow", () => Own(force => force[0]!._CriticalDamage.Add(CriticalHit_DamagedPropulsion)), "White [USA_CV3_ship] TF 17"),
        new("with fuel, tired", () => Own(force => (force.isHavingFuelLimits, force.fuelPoints, force.surfaceBattleExhaust) = (true, 9, 2)), "[USA_CV3_ship] TF 17 Oil:9 BattleExhaust:2"),
        new("known at level 0", () => Known(L0), "150° [] ?"),
        new("known by size", () => Known(L1_Large), "150° [] Large"),
        new("known by kind", () => Known(L1_Carrier), "150° [JAP_CV8_ship] CV"),
        new("known by both", () => Known(L2_LargeSurface), "150° [JAP_BC1_ship] Large Surface"),
        new("known by number", () => Known($"{L3_2CV} ; 7"), "150° [JAP_CV8_ship JAP_DE1_ship] 2 CV +5"),
        new("without escorts", () => Known($"{L3_MediumBB} ; 1"), "150° [JAP_BC1_ship] x1 x0"),
        new("fewer than usual for their label", () => Known($"{L3_SmallCA} ; 1"), "150° [JAP_CA3_ship] x1 x0"),
        new("small destroyers", () => Known($"{L3_SmallDD} ; 5"), "150° [JAP_DE1_ship] x0 x5"),
        new("known ship by ship", () => Known(L4), "150° [JAP_CV1 Kaga_ship JAP_CV1 Akagi_ship] 2 CV"),
        new("one sunk unseen", () => Known(L4, ship => { if (ship.name == "Akagi") ship.Sink(); }), "150° [JAP_CV1 Kaga_ship JAP_CV1 Akagi_ship] 2 CV") { InFog = true },
        new("all believed sunk", () => Known(L4, ship => ship.SinkObserved()), "150° [] Sunk") { InFog = true },
        new("one taken for another", () => Known(L4, ship => ship.observedName = "Hiryu"), "150° [JAP_CV6_ship JAP_CV6_ship] 2 CV") { InFog = true },
        new("after the game", () => Known(L0), "Blue [JAP_CV1 Kaga_ship JAP_CV1 Akagi_ship] TF 17") { IsGameOver = true },
    ];

    static readonly State[] ships =
    [
        new("own carrier", () => Ship("Enterprise"), "[USA_CV3_ship] Enterprise CV AirSearchRadar 5-23 24 +4 3"),
        new("burns and can't fly", () => Ship("Enterprise", ship => ship._CriticalDamage.Add(CriticalHit_MajorFire)),
            "[USA_CV3_ship] Enterprise CV AirSearchRadar 5-23 MajorFire NoAirOp 24 +4 3"),
        new("own, sunk", () => Ship("Enterprise", ship => ship.Sink()), "[USA_CV3_shipSunk] Enterprise Sunk CV"),
        new("the back of a destroyer", () => Ship("Hammann"), "[USA_DD1_ship] Hammann [HOME_USA] 5 2 7 Jun 42") { IsBack = true },
        new("enemy", () => Ship("Mogami"), "[JAP_CA3_ship] CA 4-5 1 8 +3 4"),
        new("enemy, sunk", () => Ship("Mogami", ship => ship.Sink()), "[JAP_CA3_shipSunk] Sunk CA"),
        new("enemy, sunk unseen", () => Ship("Mogami", ship => ship.Sink()), "[JAP_CA3_ship] CA 4-5 1 8 +3 4") { InFog = true },
        new("taken for another", () => Ship("Mogami", ship => ship.observedName = "Kongo"), "[JAP_BC1_ship] BB 4-10 14 +4 5") { InFog = true },
        new("taken for a ship that doesn't exist", () => Ship("Mogami", ship => ship.observedName = "Nautilus"), "[]") { InFog = true },
        new("enemy after the game", () => Ship("Mogami", ship => ship._DestroyedTurrets = 1), "[JAP_CA3_ship] Mogami CA 4-5 1 7 +3 4") { IsGameOver = true },
    ];

    static readonly State[] aircraft =
    [
        new("dive bombers", () => Unit("SBD"), "[SBD] 2 1 2 2 16"),
        new("fighters with bombs", () => Unit("F4F", unit => unit.targetPayLoad = PayLoadType.AirUnitPayload_Bombs), "[F4FTop] 1 1 3 7"),
        new("bombers on patrol", () => Unit("SBD", unit => (unit.targetPayLoad, unit.missionType) = (PayLoadType.AirUnitPayload_CAP, AirOpMissionType.CAPBox)), "[SBDTop] (2) 2 8"),
        new("damaged", () => Unit("SBD", unit => unit._IsDamaged = true), "[SBD] 16 Damaged"),
        new("destroyed", () => Unit("SBD", unit => unit.isDestroyed = true), "[SBD] Destroyed"),
        new("enemy, damaged unseen", () => Unit("D3A", unit => unit._IsDamaged = true), "[D3A] 1 1 2 1 20") { InFog = true },
        new("enemy, claimed", () => Unit("D3A", unit => unit.observedDamageStatus = AirUnitDamageStatus.Destroyed), "[D3A] Destroyed") { InFog = true },
    ];

    static readonly State[] others =
    [
        new("own strike", () => Strike("SBD", ContactAttempt_Successful), "[AirStrikeGreen]"),
        new("enemy strike", () => Strike("D3A", ContactAttempt_Successful), "[Zero]"),
        new("seaplanes", () => Strike("SOC", ContactAttempt_Failed), "[SeaPlaneUSRed]"),
    ];

    [Test]
    public void EachStateHasItsPrint()
    {
        int days = GD.scenario.numberOfDays;
        Assert.Multiple(() =>
        {
            foreach (var state in (State[])[.. forces, .. ships, .. aircraft, .. others])
            {
                if (state.InFog) SetFog();
                if (state.IsGameOver) GD.scenario.numberOfDays = 1;
                Assert.That(Words(state.Unit(), state.IsBack), Is.EqualTo(state.Print), state.Name);
                GD.scenario.numberOfDays = days;
                LiftFog();
            }
        });
    }

    static string Words(GameEntity unit, bool isBack) => unit switch
    {
        Force force => Show<MapPieceUIForce, Force>(force),
        Ship ship => Show<MapPieceUIShip, Ship>(ship, isBack),
        AirUnit airUnit => Show<MapPieceUIAirUnit, AirUnit>(airUnit),
        _ => Show<MapPieceUIAirStrike, AirStrike>((AirStrike)unit),
    };

    static string Show<V, T>(T unit, bool isBack = false) where V : MapPieceUI<T> where T : GameEntity
    {
        var view = PM.Get<V>()!;
        view.Set(unit, null, isBack);
        string words = CounterPrint.Words(view);
        view.Node.Destroy();
        return words;
    }

    static Force Own(Action<Force>? change = null) => Force(SideType.US, ["Yorktown"], change);

    static Force Known(string label, Action<Ship>? change = null)
    {
        var force = CounterSamples.Known(label, SideType.Japanese, "Akagi", "Kaga");
        if (change != null) force.GetShips().ForEach(change);
        return force;
    }

    static AirUnit Unit(string type, Action<AirUnit>? change = null) => Units(type, 1, change).First()!;

    /// <summary>Windows show one unit after another on the same counter.</summary>
    [Test]
    public void AUsedCounterPrintsLikeANewOne([Values] bool fogOfWar)
    {
        if (fogOfWar) SetFog();
        var carriers = GD.GetForces().SelectMany(force => force.GetShips()).ToList();
        Assert.Multiple(() =>
        {
            CompareWithUsed<MapPieceUIForce, Force>(GD.GetForces());
            CompareWithUsed<MapPieceUIShip, Ship>(carriers);
            CompareWithUsed<MapPieceUIShip, Ship>(carriers, isBack: true);
            CompareWithUsed<MapPieceUIFixedAirBase, FixedAirBase>([.. GD.map.GetLandAirBases(), .. GD.map.GetSeaPlaneBases()]);
            CompareWithUsed<MapPieceUIAirStrike, AirStrike>(GD.GetAirStrikes().Values);
            CompareWithUsed<MapPieceUIAirUnit, AirUnit>([new DummyAirUnit(), .. GD.AllActiveAirBases().SelectMany(airBase => airBase.GroundedAirUnits()), .. aircraft.Select(state => (AirUnit)state.Unit())]);
        });
    }

    static void CompareWithUsed<V, T>(IEnumerable<T> units, bool isBack = false) where V : MapPieceUI<T> where T : GameEntity
    {
        var used = PM.Get<V>()!;
        foreach (var unit in units)
        {
            var made = PM.Get<V>()!;
            made.Set(unit, null, isBack);
            used.Set(unit, null, isBack);
            Assert.That(CounterPrint.Whole(used), Is.EqualTo(CounterPrint.Whole(made)), unit.name);
            made.Node.Destroy();
        }
        used.Node.Destroy();
    }

    /// <summary>Ships and bases as their own side sees them, and forces with all marks that they can have at once.</summary>
    [Test]
    public void NumbersAndSignsStandApart()
    {
        var force = Own();
        var marked = PM.Get<MapPieceUIForce>()!;
        marked.Set(force);
        foreach (var mark in marked.components.OfType<PatrolMark>()) mark.Show(true);
        marked.GetMapPieceComponent<MapPieceComponentHexSetUp>()!.Set(2);
        marked.GetMapPieceComponent<MapPieceComponentOil>()!.Set(30);
        marked.GetMapPieceComponent<MapPieceComponentBattleExhaust>()!.Set(3);

        List<string> mistakes = [.. Collisions(marked, "A force")];
        foreach (string name in Zorvik.Ship.AllShips().Keys)
            foreach (bool isBack in (bool[])[false, true]) Look<MapPieceUIShip, Ship>(Ship(name), isBack);
        foreach (var type in Enum.GetValues<MapType>())
            if (HexGrid.BuildMap(type) is { } map)
                foreach (var airBase in (FixedAirBase[])[.. map.GetLandAirBases(), .. map.GetSeaPlaneBases()]) Look<MapPieceUIFixedAirBase, FixedAirBase>(airBase);
        marked.Node.Destroy();
        Assert.That(mistakes, Is.Empty, string.Join("\n", mistakes));

        void Look<V, T>(T unit, bool isBack = false) where V : MapPieceUI<T> where T : GameEntity
        {
            var view = PM.Get<V>()!;
            view.Set(unit, true, isBack);
            mistakes.AddRange(Collisions(view, unit.name));
            view.Node.Destroy();
        }
    }

    static IEnumerable<string> Collisions(Component counter, string name)
    {
        const float Touch = 0.04f;
        var fields = counter.Node.Get<CounterFace>()!.Fields
            .Where(field => field.isVisible && field is MapPieceComponentText or MapPieceComponentSign or MapPieceNumber or PatrolMark).ToList();
        return from one in fields
               from other in fields.Skip(fields.IndexOf(one) + 1)
               let common = one.Printed.Common(other.Printed)
               where common.Width > 0.001f && common.Height > Touch
               select $"{name}: {one.GetType().Name} and {other.GetType().Name}";
    }

    static void Compare<V, T>(T unit, string name, Action change) where V : MapPieceUI<T> where T : GameEntity
    {
        var view = PM.Get<V>()!;
        view.Set(unit);
        string before = CounterPrint.Whole(view);
        change();
        view.Set(unit);
        Assert.That(CounterPrint.Whole(view), Is.EqualTo(before), name);
        view.Node.Destroy();
    }
}
