using System.Globalization;

namespace Zorvik.Sheets;

/// <summary>Every aircraft type as it is built in a month: its own values, then what it can do with each payload.</summary>
static class AircraftSheet
{
    const int RollsToFindARange = 500;

    static readonly Func<AirUnit>[] typesOutOfService = [() => new KI46(), () => new F4FLand(), () => new Ki44()];

    static readonly (string Name, Func<AirUnit, object?> Of)[] values =
    [
        ("Class", unit => Code(unit.className)), ("Base class", unit => Code(unit.GetType().BaseType!.Name)),
        ("Side", unit => unit.nationType == NationType.Undefined ? unit.side : $"{unit.side}, nation {unit.nationType}"),
        ("`cap`", unit => unit.cap), ("`baseA2s`", unit => unit.baseA2s), ("`baseA2g`", unit => unit.baseA2g),
        ("`endurance`", unit => unit.endurance), ("`damageControl`", unit => unit.damageControl), ("`engines`", unit => unit.engines),
        ("`ratioInternalFuelvsTotalFuel`", unit => (unit as Fighter)?.ratioInternalFuelvsTotalFuel),
        ("Capabilities", Capabilities),
    ];

    static readonly (string Name, Func<AirUnit, object?> Of)[] valuesWithPayLoad =
    [
        ("Class", unit => Code(unit.className)), ("Payload", unit => unit.targetPayLoad.ShortName()),
        ("`A2a`", unit => unit.A2a()), ("`A2s`", unit => unit.A2s()), ("`A2g`", unit => unit.A2g()),
        ("`MissionEndurance`", unit => unit.MissionEndurance()),
        ("`DefaultPayLoad`", unit => unit.DefaultPayLoad().ShortName()),
        ("`SquadronSize`, human", unit => SquadronSize(unit, Constants.Opposite(unit.side))),
        ("`SquadronSize`, computer", unit => SquadronSize(unit, unit.side)),
    ];

    public static void Print(string month, TextWriter paper)
    {
        var scenario = new Scenario { YYYYMM = month, timePeriod = new TimePeriod(PeriodOf(month)) };
        GD.shared.scenario = scenario;
        var units = AircraftTypes.Names.Select(name => AirUnit.BuildAirUnit(name)!)
            .Concat(typesOutOfService.Select(build => build()))
            .ToList();

        paper.WriteLine($"# Aircraft in {month}, period \"{scenario.timePeriod.name}\"\n");
        PrintTable(values, units, paper);
        paper.WriteLine("\n## With each payload\n");
        PrintTable(valuesWithPayLoad, units.SelectMany(WithEachPayLoad), paper);
    }

    // A scenario states its period itself; this is the one that most of them have in that month.
    static string PeriodOf(string month) => int.Parse(month, CultureInfo.InvariantCulture) switch
    {
        < 194208 => "Jan-Jul 42",
        < 194210 => "Aug-Sept 42",
        < 194301 => "Oct-Dec 42",
        < 194305 => "Early 43",
        < 194310 => "43",
        _ => "Late 43",
    };

    static IEnumerable<AirUnit> WithEachPayLoad(AirUnit unit)
    {
        foreach (var payLoad in unit.AvailablePayLoads())
        {
            unit.payLoad = unit.targetPayLoad = payLoad;
            yield return unit;
        }
    }

    static void PrintTable((string Name, Func<AirUnit, object?> Of)[] columns, IEnumerable<AirUnit> units, TextWriter paper)
    {
        PrintRow(columns.Select(column => column.Name), paper);
        PrintRow(columns.Select(_ => "---"), paper);
        foreach (var unit in units)
            PrintRow(columns.Select(column => Convert.ToString(column.Of(unit), CultureInfo.InvariantCulture)), paper);
    }

    static void PrintRow(IEnumerable<string?> cells, TextWriter paper) => paper.WriteLine($"| {string.Join(" | ", cells)} |");

    static string Capabilities(AirUnit unit)
    {
        (string Name, bool IsTrue)[] flags =
        [
            (nameof(unit.canOperateOnCV), unit.canOperateOnCV), (nameof(unit.canOperateOnCA), unit.canOperateOnCA),
            (nameof(unit.isSeaPlane), unit.isSeaPlane), (nameof(unit.isReco), unit.isReco), (nameof(unit.isGoodScout), unit.isGoodScout),
        ];
        var capabilities = flags.Where(flag => flag.IsTrue).Select(flag => Code(flag.Name)).ToList();
        if (unit.missionSpeed != 2) capabilities.Add($"{Code(nameof(unit.missionSpeed))} {unit.missionSpeed}");
        return string.Join(", ", capabilities);
    }

    /// <summary>One number, or the least and the most that dice give.</summary>
    static string SquadronSize(AirUnit unit, SideType computerSide)
    {
        GD.scenario.aiSide = computerSide;
        var sizes = Enumerable.Range(0, RollsToFindARange).Select(_ => unit.SquadronSize(unit.side)).ToHashSet();
        return sizes.Count == 1 ? $"{sizes.Min()}" : $"{sizes.Min()} to {sizes.Max()}";
    }

    static string Code(string name) => $"`{name}`";
}
