using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Constants;
using static Zorvik.Example;
using static Zorvik.PayLoadType;

namespace Zorvik;

// Attacks from the air

sealed class RuleAirAttackA2SPage() : RulePage("ScenLoading_Midway");
sealed class RuleAirAttackA2GPage() : RulePage("ScenImg_Rabaul_Bougainville");
sealed class RuleAirAttackAAFire() : RulePage("ScenImg_Santa_Cruz");
sealed class RuleAirAttackAirToSea() : RulePage("ScenImg_Coral_Sea");
sealed class RuleAirAttackAirToGround() : RulePage("ScenImg_Hailstone");

/// <summary>Two fights, line by line: bombers, patrol, and the escort in two.</summary>
sealed class RuleAiirCombatProcedurePage : RulePage
{
    const int PerLine = 4, LinesPerFight = 4;
    const float Cell = 106;

    static readonly string[][][] fights =
    [
        [["B25", "P47", "A20", "B25"], ["A6M"], ["P38"], ["P38"]],
        [["B25", "P47", "B25", "A20"], ["A6M", "Ki61", "Ki43", "A6M"], ["P38", "P38"], []],
    ];

    protected override void Arrange()
    {
        var boards = WriteBeside();
        var labels = Texts("Row_");
        using var game = HelpGame.Open();
        foreach (var fight in fights)
        {
            var board = new Node("Fight", boards) { Fit = Fit.Height };
            board.Add(new Backdrop());
            board.Add(new Column { Padding = new(28, 16, 28, 16), Spacing = 10, Stretch = true });
            for (int line = 0; line < LinesPerFight; line++)
                if (fight[line].Length > 0) AddLine(board, labels.ElementAtOrDefault(Math.Min(line, labels.Count - 1)) ?? "", fight[line]);
        }
    }

    static void AddLine(Node boards, string label, string[] types)
    {
        var line = new Node("Line", boards) { Size = new(0, Cell) };
        line.Add(new Row { Spacing = 12, Align = new(0, 0.5f) });
        line.Put(new TextLabel { Text = label, Size = 22, Align = new(0, 0.5f) }, 220, Cell);
        foreach (string type in types.Take(PerLine))
        {
            var view = PM.Get<MapPieceUIAirUnit>(line)!;
            view.IsExample = true;
            view.Set(Air(type, unit =>
            {
                if (unit is P47) unit.targetPayLoad = AirUnitPayload_Bombs;
            }), friendlyDisplay: true);
            Place(view.Node, new Node("Cell", line) { Size = new(Cell) }, Cell);
        }
    }
}

/// <summary>The chances of each outcome, as the table that fights the battles has them.</summary>
public sealed class RuleAirCombatTablePage : RulePage
{
    const float Counter = 130;

    public static readonly string[] Differentials = ["<-3", "-3", "-2", "-1", "0", "+1", "+2", "+3", "+4", "+5", "+6", "7+"];

    /// <summary>In per cent: fighter lost, bomber lost, two lost, confused, no effect.</summary>
    public static readonly int[][] Chances =
    [
        [5, 5, 10, 15, 20, 20, 20, 20, 20, 20, 20, 25],
        [5, 10, 10, 10, 15, 20, 25, 25, 25, 30, 35, 40],
        [0, 0, 0, 0, 0, 0, 5, 10, 15, 20, 25, 25],
        [5, 10, 15, 20, 20, 25, 20, 20, 20, 15, 10, 5],
        [85, 75, 65, 55, 45, 35, 30, 25, 20, 15, 10, 5],
    ];

    /// <summary>The escort, then the patrol.</summary>
    protected override void InitPieces()
    {
        foreach (string type in (string[])["B25", "P38", "P38", "A6M"]) Show(Air(type));
    }

    protected override void Arrange()
    {
        var beside = WriteBeside();
        var fight = new Node("Fight", beside) { Size = new(0, Counter) };
        fight.Add(new Row { Spacing = 20 });
        foreach (var piece in Pieces)
        {
            if (piece == Pieces[^1]) new Node("Gap", fight) { Size = new(Counter / 2) };
            Place(piece, new Node("Cell", fight) { Size = new(Counter) }, Counter);
        }

        var labels = Texts("Row_");
        var table = new RuleTable(beside, labelWidth: 200, height: 124);
        table.AddHead(Texts("Column_").FirstOrDefault() ?? "", Differentials);
        foreach (var (chances, label) in Chances.Zip(labels)) table.AddRow(label, chances.Select(chance => ($"{chance}", chance / 100f)));
    }
}

sealed class RuleAirCombatAmmoPage() : RulePage("ScenLoading_Essex");

sealed class RuleAirCombatImprovisedCAPPage() : RulePage("ScenImg_Revenge")
{
    protected override void InitPieces()
    {
        foreach (string type in (string[])["SBD", "G4M"])
            Show(Air(type, unit => unit.targetPayLoad = unit.MayCAP() ? AirUnitPayload_CAP : unit.defaultPayLoad));
    }
}

sealed class RuleAirCombatCAPVectoringPage() : RulePage("ScenImg_Eastern_Solomons");

// Surface battles

sealed class RuleSurfaceBattlePage() : RulePage("ScenLoading_Guadalcanal");

sealed class RuleSurfaceBattleOutcome : RulePage
{
    protected override void InitPieces()
    {
        Show(Ship("Fletcher", ship => ship.Sink()));
        Show(Ship("Denver", CriticalHit_MajorFire));
        Show(Ship("Chicago", CriticalHit_DestroyedPropulsion));
    }
}

sealed class RuleSurfaceDisorderPage() : RulePage("ScenImg_Operation_Ke")
{
    protected override void InitPieces() => Show(Exhausted());

    internal static Force Exhausted() => Fleet(SideType.US, 64, ["Helena", "Boise"], force => force.surfaceBattleExhaust = 3);
}

sealed class RuleSurfaceDisorderAdvancedPage() : RulePage("ScenLoading_Watchtower")
{
    protected override void InitPieces() => Show(RuleSurfaceDisorderPage.Exhausted());
}

sealed class RuleSurfaceBattleSurprisePage() : RulePage("ScenLoading_Torpedo_Alley");
sealed class RuleSurfaceBattleTorpedoPage() : RulePage("ScenImg_Torpedo_Alley");
sealed class RuleSurfaceBattleGunPage() : RulePage("ScenImg_Guadalcanal");

/// <summary>At whom ships of each kind fire: the weights of the draw.</summary>
sealed class RuleSurfaceBattleTargetPage : RulePage
{
    static readonly string[] targets = ["BB", "CA", "CL/DD", "TRS/CV"];
    static readonly (string Firing, int[] Weights)[] weights = [("BB", [7, 7, 1, 3]), ("CA", [3, 3, 3, 1]), ("CL/DD", [3, 3, 7, 1])];

    protected override void Arrange()
    {
        var table = new RuleTable(WriteBeside(), labelWidth: 200, height: 200);
        table.AddHead($"{Texts("Row_").FirstOrDefault()} / {Texts("Column_").FirstOrDefault()}", targets);
        foreach (var (firing, row) in weights) table.AddRow(firing, row.Select(weight => ($"{weight}", weight / (float)row.Sum())));
    }
}

// Damage and repair

sealed class RuleDamgeOnAirUnitsPage : RulePage
{
    protected override void InitPieces()
    {
        AirUnit[] units = [Air("B5N"), Air("SBD"), Air("B17")];
        ShowAll(_ => { });
        ShowAll(unit => unit.isAborted = true);
        ShowAll(unit => unit._IsDamaged = true);
        ShowAll(unit => unit.isDestroyed = true);

        void ShowAll(Action<AirUnit> change)
        {
            foreach (var unit in units)
            {
                change(unit);
                Show(unit);
            }
        }
    }
}

sealed class RuleDamageOnShipsPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Ship("San Diego", CriticalHit_MajorFire));
        Show(Ship("Saratoga", CriticalHit_List));
        Show(Ship("San Juan", CriticalHit_DestroyedPropulsion));
        Show(Ship("Chicago", ship => ship.Sink()));
        Show(Fleet(SideType.US, 17, ["Lexington"], force => Hit(force[0]!, CriticalHit_MajorFire)));
    }
}

sealed class RuleHeavyDamagePage() : RulePage("ScenLoading_Eastern_Solomons")
{
    protected override void InitPieces() => Show(Fleet(SideType.US, 16, ["South Dakota", "Russell"], force => force.isRetiring = true));
}

sealed class RuleGettingDamagedPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Air("B5N"));
        Show(Air("B25"));
        Show(Ship("Indiana"));
        Show(Ship("Akagi"));
        Show(Airfield("Midway", "Mi", "HeavyBomber", 3));
        Show(Ship("Hornet", CriticalHit_DestroyedPropulsion));
    }
}

sealed class RuleDamageCriticalHitsPage : RulePage;

sealed class RuleRepairPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Ship("Saratoga", CriticalHit_DamagedFlightDeck));
        Show(Ship("San Juan", CriticalHit_DamagedPropulsion));
        Show(Ship("Princeton", CriticalHit_List));
        Show(Ship("San Diego", CriticalHit_MajorFire));
        Show(Airfield("Midway", "Mi", "HeavyBomber", 3, airfield => airfield.GetDamage(5)));
    }
}

sealed class RuleDamageArmoredFlightDeckPage() : RulePage("ScenImg_Indian_Ocean_Raid")
{
    protected override void InitPieces() => Show(Ship("Formidable"));
}

// Fog of war

sealed class RuleAdvancedFogOfWarPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Air("F4F", unit => unit.isDestroyed = true));
        Show(Ship("Yorktown", ship => ship.Sink()));
        Show(Ship("Chicago", ship => ship._CriticalDamage.Add(CriticalHit_MajorFire)));
    }
}

sealed class RuleAdvancedFogOfWarAccuracyPage() : RulePage("ScenImg_Santa_Cruz")
{
    protected override void InitPieces() => Show(Air("D3A", unit => (unit.targetPayLoad, unit.isConfused) = (AirUnitPayload_Bombs, true)));
}
