using Zorvik.Engine;
using static Zorvik.Constants;
using static Zorvik.CounterSamples;

namespace Zorvik;

/// <summary>Every kind of counter in the states that players meet, as large as they see it.</summary>
public sealed class CounterPage : GalleryPage
{
    const float Large = 210, Medium = 110, Small = 60;

    protected override void Build()
    {
        GD.NewGame(new SampleScenario());
        ShowForces(Left.Section("Own forces"));
        ShowEnemies(Left.Section("What is known of an enemy"));
        using (GD.shared.SeenBy(SideType.Japanese)) ShowEnemies(Left.Section("And of the Americans"), SideType.US);
        ShowShips(Right.Section("Ships"));
        ShowAircraft(Right.Section("Aircraft"));
        ShowBases(Right.Section("Bases and strikes"));
        ShowLarge(Left.Section("In windows"));
    }

    protected override void OnDestroy() => GD.Clear();

    static void ShowForces(Node section)
    {
        var samples = new Samples(section);
        samples.Add<MapPieceUIForce, Force>("May move", Carriers());
        samples.Add<MapPieceUIForce, Force>("Has moved", Carriers(force => (force.hasMoved, force.previousHexNumber) = (true, OpenSea + 1)));
        samples.Add<MapPieceUIForce, Force>("On autopilot", Carriers(force => force.autopilotHexNumber = 1749));
        samples.Add<MapPieceUIForce, Force>("Fast", Carriers(force => force.GetShips().ForEach(ship => ship._IsUsingFullSpeed = true)));
        samples.Add<MapPieceUIForce, Force>("Slow", Carriers(force => force[0]!._CriticalDamage.Add(CriticalHit_DamagedPropulsion)));
        samples.Add<MapPieceUIForce, Force>("Retires", Carriers(force => force.isRetiring = true));
        samples.Add<MapPieceUIForce, Force>("Fuel, tired", Carriers(force => (force.isHavingFuelLimits, force.fuelPoints, force.surfaceBattleExhaust) = (true, 9, 2)));
        samples.Add<MapPieceUIForce, Force>("Two cruisers", Force(SideType.US, ["Portland", "Astoria"]));
        samples.Add<MapPieceUIForce, Force>("Long name", Carriers(force => force.nickName = "Fletcher's <b>fighting</b> fleet of the north"));
        samples.Add<MapPieceUIForce, Force>("Chosen", Carriers()).ForEach(view => view.SetSelected(true));
    }

    static void ShowEnemies(Node section, SideType side = SideType.Japanese)
    {
        string[] ships = side == SideType.US ? ["Enterprise", "Hornet"] : ["Akagi", "Kaga", "Soryu", "Hiryu"];
        var samples = new Samples(section);
        foreach (string label in (string[])[L0, L1_Large, L1_Carrier, L2_2_3Carrier, L2_LargeSurface, $"{L3_2CV} ; 11", $"{L3_MediumBB} ; 1", L4])
            samples.Add<MapPieceUIForce, Force>(label, Known(label, side, ships));
        samples.Add<MapPieceUIForce, Force>("One cruiser", Known(L4, side, side == SideType.US ? "Portland" : "Mogami"));
        samples.Add<MapPieceUIForce, Force>("Cruisers", Known(L4, side, side == SideType.US ? ["Portland", "Astoria", "Vincennes"] : ["Mogami", "Mikuma", "Suzuya"]));
    }

    static void ShowShips(Node section)
    {
        var samples = new Samples(section);
        samples.Add<MapPieceUIShip, Ship>("Carrier", Ship("Enterprise"));
        samples.Add<MapPieceUIShip, Ship>("Burns, slow", Ship("Yorktown", ship => ship._CriticalDamage.AddRange([CriticalHit_MajorFire, CriticalHit_DamagedPropulsion])));
        samples.Add<MapPieceUIShip, Ship>("Cruiser", Ship("Portland"));
        samples.Add<MapPieceUIShip, Ship>("Fast", Ship("Hammann", ship => ship._IsUsingFullSpeed = true));
        samples.Add<MapPieceUIShip, Ship>("Battleship", Ship("Washington", ship => ship.hasBombarded = true));
        samples.Add<MapPieceUIShip, Ship>("Sunk", Ship("Lexington", ship => ship.Sink()));
        samples.Add<MapPieceUIShip, Ship>("Enemy carrier", Ship("Akagi"));
        samples.Add<MapPieceUIShip, Ship>("Seaplanes", Ship("Chikuma"));
        samples.Add<MapPieceUIShip, Ship>("Enemy sunk", Ship("Kaga", ship => ship.Sink()));
        samples.Add<MapPieceUIShip, Ship>("Submarine", new Gato());
        samples.Add<MapPieceUIShip, Ship>("Its back", Ship("Hammann"), isBack: true);
        samples.Add<MapPieceUIShip, Ship>("Its back", Ship("Enterprise"), isBack: true);
    }

    static void ShowAircraft(Node section)
    {
        var samples = new Samples(section);
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("A stack", Units("SBD", 5));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Repeats", Units("F4F", 1, unit =>
        {
            unit.missionType = AirOpMissionType.CAPBox;
            unit.SetRepeatMission(true);
        }));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Searches", Units("PBY", 1, unit => (unit.missionType, unit.timeAloft, unit.maxMissionRadius) = (AirOpMissionType.SearchBox, 12, 20)));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Torpedoes", Units("TBF", 3, unit => unit.targetPayLoad = PayLoadType.AirUnitPayload_Torpedo));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Bombs", Units("F4F", 2, unit => unit.targetPayLoad = PayLoadType.AirUnitPayload_Bombs));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Damaged", Units("SBD", 2, unit => unit._IsDamaged = true));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Destroyed", Units("TBD", 2, unit => unit.isDestroyed = true));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Heavy", Units("B17", 12));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Enemy", Units("D3A", 3));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Floats", Units("SOC", 1));
    }

    static void ShowBases(Node section)
    {
        var samples = new Samples(section);
        foreach (var airBase in (FixedAirBase[])[.. GD.map.GetLandAirBases().Take(2), .. GD.map.GetSeaPlaneBases().Take(2)])
            samples.Add<MapPieceUIFixedAirBase, FixedAirBase>(airBase.shortName!, airBase);
        samples.Add<MapPieceUIAirStrike, AirStrike>("Found its target", Strike("SBD", ContactAttempt_Successful));
        samples.Add<MapPieceUIAirStrike, AirStrike>("Found another", Strike("SBD", ContactAttempt_WrongTarget));
        samples.Add<MapPieceUIAirStrike, AirStrike>("Enemy strike", Strike("D3A"));
    }

    static void ShowLarge(Node section)
    {
        var samples = new Samples(section, isOnPanel: true);
        samples.Add<MapPieceUIForce, Force>("A force", Carriers());
        samples.Add<MapPieceUIForce, Force>("An enemy", Known($"{L3_2CV} ; 11", SideType.Japanese));
        samples.Add<MapPieceUIShip, Ship>("A ship", Ship("Enterprise"));
        samples.Add<MapPieceUIAirUnitGroup, AirUnitGroup>("Aircraft", Units("TBF", 3));
        samples.Add<MapPieceUIFixedAirBase, FixedAirBase>("A base", GD.map.GetLandAirBases()[0]);
        samples.Add<MapPieceUIAirStrike, AirStrike>("A strike", Strike("SBD"));
    }

    static Force Carriers(Action<Force>? change = null) => Force(SideType.US, ["Yorktown"], change);

    /// <summary>Counters on open water, each in two sizes with a word below, or large ones on a panel.</summary>
    sealed class Samples
    {
        readonly Node room;
        readonly float[] sizes;

        public Samples(Node section, bool isOnPanel = false)
        {
            room = new Node("Samples", section) { Fit = Fit.Height };
            sizes = [.. (isOnPanel ? [Large] : (float[])[Medium, Small]).Select(size => size / room.Scene!.Scale)];
            if (!isOnPanel) room.Add<Water>();
            room.Add(new Grid { Cell = new(MathF.Max(150, sizes[0] + 28), sizes.Sum() + 24 * sizes.Length + 50), Padding = new(24, 16, 24, 8) });
        }

        public List<V> Add<V, T>(string caption, T unit, bool isBack = false) where V : MapPieceUI<T> where T : GameEntity
        {
            var cell = new Node(caption, room);
            var views = new List<V>();
            float top = 8;
            foreach (float size in sizes)
            {
                var view = PM.Get<V>(cell)!;
                view.SetSize(size);
                view.Node.Dock(new(0, 1), new(size), new(0, -top));
                view.Set(unit, null, isBack);
                views.Add(view);
                top += size + 24;
            }

            new Node("Caption", cell) { AnchorMax = new(1, 0), AnchorMin = default, Pivot = default, Size = new(-8, 40) }.Add(new TextLabel { Text = caption, Size = 15 });
            return views;
        }
    }

    sealed class Water : Component, IDraw
    {
        public void Draw(Painter painter) => painter.Gradient(Node.Rect, new(0, 0.42f, 0.55f, 1), new(0.02f, 0.47f, 0.6f, 1));
    }
}
