using Zorvik.Engine;
using static Zorvik.Example;
using static Zorvik.PayLoadType;

namespace Zorvik;

// Air units and their bases.

sealed class RuleAirUnitsDescriptionPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Air("F4F"));
        Show(Armed("SBD", AirUnitPayload_Fuel));
        Show(Scout("B25", timeAloft: 8));
        Show(Armed("Albacore", AirUnitPayload_Torpedo));
        Show(Armed("B17", AirUnitPayload_Fuel));
        Show(Air("PBY"));
        Show(Air("E13A"));
    }
}

sealed class RuleAirUnitsPayLoadPage() : RulePage("ScenImg_Tuto2");

/// <summary>Every aircraft with all that it can carry.</summary>
sealed class RuleAirUnitsInventoryPage : RulePage
{
    const float NameWidth = 240, Counter = 100;

    static readonly string[] types =
    [
        "A20", "A29", "A5M", "A6M", "A6M3", "A6MN", "Anson", "B17", "B24", "B25", "B26", "B4Y", "B5N", "B6N", "Beaufighter", "Beaufort", "CA12",
        "D3A", "D4Y", "E13A", "F1M2", "F2A", "F4F", "F4U", "F6F", "G3M", "G4M", "H6K", "H8K", "Ki21", "Ki43", "Ki45", "Ki48", "Ki49", "Ki51", "Ki61",
        "N1K", "P38", "P39", "P40", "P47", "PBY", "SB2C", "SB2U", "SBD", "SOC", "Spitfire", "TBD", "TBF", "Albacore", "Blenheim", "Fulmar",
        "Hurricane", "Martlet", "Swordfish", "Walrus",
    ];

    static readonly PayLoadType[] loads =
        [AirUnitPayload_CAP, AirUnitPayload_Fuel, AirUnitPayload_Bombs, AirUnitPayload_Torpedo, AirUnitPayload_Transfer, AirUnitPayload_Scout];

    protected override void Arrange()
    {
        var sheet = WriteBelow(20);
        WriteParagraphs(sheet);
        var table = new Node("Inventory", sheet) { Grow = 1 };
        table.Add(new Column { Spacing = 8, Stretch = true });
        var head = new Node("Head", table) { Size = new(0, 56) };
        head.Add(new Row { Spacing = 12, Align = new(0, 0.5f) });
        head.Put(new TextLabel(), NameWidth, 56);
        foreach (string column in Texts("Column_")) head.Put(new TextLabel { Text = column, Size = 18, Align = new(0.5f), MaxLines = 2 }, height: 56);

        // Only the rows in sight have counters: all of them would take a moment to paint.
        new Node("Aircraft", table) { Grow = 1 }.Add(new RowList { RowHeight = Counter + 16, Make = MakeRow, Fill = FillRow }).Count = types.Length;
    }

    static Node MakeRow(Node rows)
    {
        var row = new Node("Type", rows);
        row.Add(new Row { Spacing = 12, Align = new(0, 0.5f) });
        row.Put(new TextLabel { Size = 22, Bold = true, Align = new(0, 0.5f), MaxLines = 1 }, NameWidth, Counter);
        foreach (var _ in loads)
        {
            var cell = new Node("Cell", row) { Size = new(0, Counter), Grow = 1 };
            var view = PM.Get<MapPieceUIAirUnit>(cell)!;
            view.IsExample = true;
            view.Node.Dock(new(0.5f), new(Counter));
        }
        return row;
    }

    static void FillRow(Node row, int index)
    {
        using var game = HelpGame.Open();
        row.Find<TextLabel>()!.Text = NameOf(Air(types[index]));
        foreach (var (load, view) in loads.Zip(row.All<MapPieceUIAirUnit>()))
        {
            var unit = Loaded(types[index], load);
            view.Show(unit != null);
            view.Set(unit, friendlyDisplay: true);
        }
    }

    /// <summary>The texts of the book use the short name, most players know the other.</summary>
    static string NameOf(AirUnit unit) => unit.IsCalledByName ? unit.FullName() : unit.nickName is { } known ? $"{unit.Letters} {L.Name(known)}" : L.Name(unit.name);

    /// <summary>The unit as it stands in the column of a load; null where it carries nothing of the kind.</summary>
    internal static AirUnit? Loaded(string type, PayLoadType column)
    {
        var unit = Air(type);
        var possible = unit.AvailablePayLoads();
        var load = column;
        if (column == AirUnitPayload_Scout && unit.MayScout())
        {
            unit.missionType = AirOpMissionType.SearchBox;
            load = ((PayLoadType[])[AirUnitPayload_Torpedo, AirUnitPayload_Fuel, AirUnitPayload_Bombs]).Where(possible.Contains).FirstOrDefault(AirUnitPayload_Scout);
        }

        // What has no bombs of its own takes its light load there, with full tanks. Scouts have neither.
        bool hasOnlyFuel = possible.Contains(AirUnitPayload_Fuel) && !possible.Contains(AirUnitPayload_Bombs);
        if (column == AirUnitPayload_Fuel && hasOnlyFuel && !possible.Contains(AirUnitPayload_CAP)) return null;
        if (column == AirUnitPayload_Bombs && hasOnlyFuel && unit is not Fighter && !unit.isReco) load = AirUnitPayload_Fuel;
        if (!possible.Contains(load)) return null;

        (unit.timeAloft, unit.payLoad, unit.targetPayLoad) = (0, load, load);
        return unit;
    }
}

sealed class RuleAirUnitsEnduranceAndAmmoPage : RulePage
{
    protected override void InitPieces()
    {
        var unit = Air("SBD", unit => unit.targetPayLoad = AirUnitPayload_Bombs);
        unit.timeAloft = unit.MissionEndurance();
        for (int late = 0; late < 5; late++, unit.timeAloft++) Show(unit);
        unit.isDestroyed = true;
        Show(unit);
    }
}

sealed class RulesAirUnitsAirFieldsPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Airfield("Wake", "W", "LightBomber", 1, airfield => Fortify(airfield, 5)));
        Show(Airfield("Dobodura", "D", "Fighter", 3));
        Show(Airfield("Milne Bay", "MB", "LightBomber", 2));
        Show(Airfield("Port Moresby", "PM", "HeavyBomber", 7));
    }
}

// Air operations

sealed class RuleAirOp() : RulePage("ScenImg_Tuto1");

sealed class RuleAirOpAutomation() : RulePage("ScenImg_Wake")
{
    protected override void InitPieces() => Show(Air("F4F", unit =>
    {
        (unit.targetPayLoad, unit.missionType) = (AirUnitPayload_CAP, AirOpMissionType.CAPBox);
        unit.SetRepeatMission(true);
    }));
}

sealed class RuleTransfer() : RulePage("ScenLoading_Wake")
{
    protected override void InitPieces()
    {
        Show(Airfield("Espiritu Santo", "ES", "HeavyBomber", 1));
        Show(Airfield("Guadalcanal", "G", "LightBomber", 1));
    }
}

sealed class RuleDistantCAP() : RulePage("ScenLoading_Rabaul_Bougainville")
{
    protected override void InitPieces()
    {
        Show(Airfield("Guadalcanal", "G", "LightBomber", 1));
        Show(Fleet(SideType.US, 62, ["Alhena", "Fletcher"]));
    }
}

sealed class RuleRepeatMissionPage() : RulePage("ScenLoading_Santa_Cruz")
{
    protected override void InitPieces()
    {
        var scout = Scout("SBD", timeAloft: 6);
        (scout.payLoad, scout.targetPayLoad) = (AirUnitPayload_Scout, AirUnitPayload_Scout);
        Show(scout);
        scout.SetRepeatMission(true);
        Show(scout);
    }
}

sealed class RuleAirOpLimitsPage() : RulePage("ScenImg_Essex");
sealed class RuleAirOpTrafficPage : RulePage;
sealed class RuleAirOpReadyOnDeckPage() : RulePage("ScenLoading_Midway");

sealed class RuleNightAirOpPage() : RulePage("ScenLoading_Indian_Ocean_Raid")
{
    protected override void InitPieces() => Show(Air("Albacore", unit => unit.missionType = AirOpMissionType.StrikeBox));
}
