using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A battle that nobody has fought, to watch again and again, and the bench for its effects.</summary>
public sealed class BattlePage : GalleryPage
{
    static readonly string[] allies = ["Portland", "Astoria", "Northampton", "Pensacola", "Russell", "Anderson", "Hammann", "Hughes"];
    static readonly string[] japanese = ["Mogami", "Mikuma", "Suzuya", "Kumano", "Tone", "Arashi", "Nowaki", "Hagikaze"];

    protected override void Build()
    {
        GD.NewGame(new SampleScenario());

        // Both need the whole width.
        Node.Get<Column>()!.Spacing = 32;
        ShowBattle(new Node("Battle", Node) { Size = new(0, 860), Clips = true });
        ShowBench(Node.Section("Bench for effects"));
    }

    protected override void OnDestroy() => GD.Clear();

    static void ShowBattle(Node room)
    {
        var view = new Node("View", room).Fill().Add<BattleViewController>();
        new Node("Jump", view.Node).Dock(Vector2.One, new(120, 40), new(-16, -24)).Add(new PushButton { Text = "To the end" }).Node.Add<BattleViewNextButtonDebug>();
        var again = new Node("Again", view.Node).Dock(Vector2.One, new(120, 40), new(-152, -24)).Add(new PushButton { Text = "Again" });
        again.Clicked += Begin;
        view.Node.Add<TranslateScene>();
        Begin();

        void Begin()
        {
            GD.currentSurfaceBattleMovie = Movie();
            GD.currentSurfaceBattle = GD.currentSurfaceBattleMovie.GetBattle(Surface_Step_Start)!;
            view.Set(BattleModeType.Surface);
        }
    }

    static SurfaceBattleMovie Movie()
    {
        var movie = new SurfaceBattleMovie();
        movie.AddBattle(Surface_Step_Start, Step(0, "Mogami", "Arashi"));
        movie.AddBattle(Surface_Step_Gun, Step(1, "Mikuma", "Tone", "Suzuya"));
        movie.AddBattle(Surface_Step_End, Step(3));
        return movie;
    }

    /// <summary>A step after which these ships fire at the enemy.</summary>
    static SurfaceBattle Step(int hits, params string[] firing)
    {
        var battle = new SurfaceBattle
        {
            sequence = new Sequence(), hexNumber = CounterSamples.OpenSea, attackingSide = SideType.Japanese, sideWithSurprise = SideType.Japanese, isNight = true,
            attackingShips = [.. japanese.Select(name => CounterSamples.Ship(name))], defendingShips = [.. allies.Select(name => CounterSamples.Ship(name))],
        };
        for (int i = 0; i < hits; i++) battle.defendingShips[i]._ShellHitsReceived = hits;
        for (int i = 0; i < firing.Length; i++)
        {
            battle.defendingShips[i]._TargetedByShips = [firing[i]];
            battle.defendingShips[i + 3]._TargetedMissedByShips = [firing[i], firing[i]];
        }

        return battle;
    }

    static void ShowBench(Node section)
    {
        var title = section.Write("", 22);
        var description = section.Write("", 17);
        var sea = section.Line(360).Put(new Backdrop { Colour = new(0.03f, 0.27f, 0.36f, 1) }, height: 360).Node;
        sea.Add<UnitBattleBench>();
        var attackers = Row(sea, 1, japanese);
        var defenders = Row(sea, 0, allies);
        (attackers._Enemies, defenders._Enemies) = (defenders, attackers);
        (attackers._Title, attackers._Description) = (title, description);

        var line = section.Line();
        line.Put(new PushButton { Text = "Torpedoes" }, 180).Clicked += attackers.TorpedoTest;
        line.Put(new PushButton { Text = "Shells" }, 180).Clicked += attackers.ShellTest;
    }

    static UnitBattleAnimatorHandler Row(Node sea, int edge, string[] names)
    {
        var row = new Node("Row", sea).Dock(new(0, edge), new(-32, 96), new(16, edge == 1 ? -16 : 16));
        row.AnchorMax = new(1, edge);
        row.Add(new Row { Spacing = 8 });
        foreach (string name in names)
        {
            var ship = CounterSamples.Ship(name);
            var afloat = UnitPictures.Of(ship, 100);
            ship.Sink();
            new Node(name, row) { Grow = 1, Size = new(0, 96) }.Add(new UnitBattle
            {
                nameUnit = name, lifePoints = 2, maxShootCount = 4, _StandardImage = afloat, _DeadImage = UnitPictures.Of(ship, 100),
            });
        }

        return row.Add<UnitBattleAnimatorHandler>();
    }
}
