using System.Text.RegularExpressions;

namespace Zorvik.WholeGames;

/// <summary>
/// One game to be read: phase by phase, both sides beside each other. A digest of the state ends each phase, so that two
/// logs show where two games part.
/// </summary>
public sealed partial class GameLog(TextWriter output)
{
    const int ColumnWidth = 78, MinutesInAPhase = 20;
    const string Indent = "      ";

    int entriesTold, decisionsTold;

    public void WritePhase()
    {
        var clock = GD.GameSequence();
        var (day, hour) = clock.Moment();
        var sides = GD.scenario.Sides();
        output.WriteLine($"{$"Day {day}, {hour}   {sides[0]}",-ColumnWidth}{sides[1]}");

        var left = Lines(sides[0]).SelectMany(Wrap).ToList();
        var right = Lines(sides[1]).SelectMany(Wrap).ToList();
        for (int i = 0; i < Math.Max(left.Count, right.Count); i++)
            output.WriteLine($"{left.ElementAtOrDefault(i),-ColumnWidth}{right.ElementAtOrDefault(i)}".TrimEnd());

        if (DecisionLog.isOn) WriteDecisions();
        WriteEvents();
        output.WriteLine($"  {Digest()}");
        output.WriteLine();
    }

    static IEnumerable<string> Lines(SideType side)
    {
        foreach (var force in GD.GetForces().Side(side))
        {
            string known = force.IsLocated() ? $"seen as {force.displayedIntelligence}" : "unseen";
            string goal = force.autopilotHexNumber > 0 ? $" -> {force.autopilotHexNumber}" : force.objective == null ? "" : $" -> {force.objective.name}";
            yield return $"{DecisionLog.NameOf(force)}  {force.hexNumber}{goal}{(force.IsRetiring() ? ", goes home" : "")}, {known}: {Ships(force)}";
            if (Aircraft(force.airBase) is { Length: > 0 } aircraft) yield return Indent + aircraft;
        }
        foreach (var airBase in GD.ActiveFixedAirBases().Where(airBase => airBase.side == side))
        {
            if (Aircraft(airBase) is { Length: > 0 } aircraft) yield return $"{airBase.name}: {aircraft}";
        }
        foreach (var strike in GD.GetAirStrikes(side))
        {
            string kind = strike.isReturning ? "Back from" : strike.isLongRangeCAPMission ? "Patrol over" : strike.isTransferMission ? "Transfer to" : "Strike on";
            yield return $"{kind} {DecisionLog.NameOf(strike.targetAirBase)}: {Count(strike.AirUnits)}, at {strike.hexNumber}, {Progress(strike)}";
        }
    }

    static string Progress(AirStrike strike)
    {
        int goal = strike.isReturning ? strike.returnAirBase?.hexNumber ?? strike.hexNumber : strike.TargetHexNumber();
        int minutes = MinutesInAPhase * ConvertUtil.DivideUp(GD.map.AirDistance(strike.hexNumber, goal), strike.CruiseSpeedInHexPerPhase());
        string contact = strike.contactResult is { Length: > 0 } result ? $", {result}" : "";
        return strike.isReturning ? $"home in {minutes} min{contact}" : $"{minutes} min off";
    }

    static IEnumerable<string> Wrap(string line)
    {
        while (line.Length >= ColumnWidth)
        {
            int end = line.LastIndexOfAny([',', ';'], ColumnWidth - 3) + 1;
            yield return line[..end];
            line = Indent + line[end..].TrimStart();
        }
        yield return line;
    }

    static string Ships(Force force) => string.Join(", ", force._Ships.GroupBy(Kind).Select(kind => $"{kind.Count()} {kind.Key}"));

    static string Kind(Ship ship)
    {
        Type type = ship.GetType();
        while (type.BaseType is { } parent && parent != typeof(Ship) && parent != typeof(SurfaceShip) && parent != typeof(Carrier)) type = parent;
        return type.Name;
    }

    static string Aircraft(AirBase airBase)
    {
        var boxes = Rulebook.Boxes(airBase).Select(place => place.Box).GroupBy(box => box.GetType().Name.Replace("Box", "").ToLowerInvariant());
        var filled = boxes.Select(kind => (kind.Key, Units: kind.SelectMany(box => box.AirUnits).ToList())).Where(box => box.Units.Count > 0);
        return string.Join("; ", filled.Select(box => $"{box.Key} {Count(box.Units)}"));
    }

    static string Count(IEnumerable<AirUnit> units) =>
        string.Join(", ", units.GroupBy(unit => unit.name + (unit.isDamaged ? "*" : "")).Select(type => $"{type.Count()} {type.Key}"));

    void WriteDecisions()
    {
        var entries = LogUtil.Instance.EntriesFrom(decisionsTold);
        decisionsTold += entries.Count;
        foreach (var entry in entries.Where(entry => entry.condition.Contains(" -> "))) output.WriteLine($"  ? {entry.condition}");
    }

    void WriteEvents()
    {
        var entries = GD.GetLogEvents();
        foreach (var entry in entries.Skip(entriesTold)) output.WriteLine($"  * {entry.side}{Concerned(entry)}: {Tags().Replace(entry.Message(), "").Replace('\n', ' ')}");
        entriesTold = entries.Count;
    }

    static string Concerned(LogEvent entry) => entry switch
    {
        DamageAndRepairLogEvent { ship: { } ship } => $", {ship.name}",
        AircraftLossLogEvent loss => $", {Count(loss.units)}",
        _ => "",
    };

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();

    /// <summary>The same for the same state, in any process.</summary>
    public static string Digest() => $"{PlayedGame.DigestOf(GD.shared.ToXML(updateAppVersion: true))} {DiceUtil.State}";
}
