using System.Text.RegularExpressions;
using static Zorvik.Constants;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>A player of whole games who drags his aircraft from any box to any other, and looks what becomes of them.</summary>
public sealed partial class DropTests
{
    static readonly (ScenarioTitle, SideType)[] games =
    [
        (ScenarioTitle.Midway, SideType.US), (ScenarioTitle.BismarckSea, SideType.US), (ScenarioTitle.SantaCruz, SideType.Japanese),
    ];

    static readonly Mission[] missions =
    [
        Mission.HangarBox, Mission.ReadyBox, Mission.CAPBox, Mission.ASWBox, Mission.SearchBox, Mission.SearchBox2, Mission.StrikeBox, Mission.StrikeBox2,
    ];

    readonly List<string> problems = [];
    Random dice = new(1);

    static int Phase => GD.GameSequence().AbsoluteTurn() * GD.GameSequence().PhasesPerTurn() + GD.GameSequence().Phase();

    /// <summary>Where aircraft are dragged from.</summary>
    enum Place
    {
        Ground,
        Air,
        WaitingToLand,
    }

    sealed record Drag(AirBase Base, Ship? Carrier, Mission From, Mission To, bool FromTransit, AirUnitGroup Units)
    {
        public AirUnitDrop Drop { get; } = new(Base, Carrier, From, To, FromTransit);

        public Place Place => FromTransit ? From == Mission.HangarBox ? Place.WaitingToLand : Place.Ground
            : From is Mission.HangarBox or Mission.ReadyBox ? Place.Ground : Place.Air;

        public override string ToString() => $"{Units.count} {Units.First()?.name} of {Carrier?.name ?? Base.name} from {(FromTransit ? "transit to " : "")}{From} to {To}";
    }

    [Test]
    public void EachDropDoesWhatTheTableSays()
    {
        var done = new HashSet<(Place, Mission)>();
        var refused = new HashSet<string>();
        int arrived = 0, late = 0;
        PlayAll(() =>
        {
            CountArrivals();
            for (int i = 0; i < 9; i++)
            {
                if (DragAny() is not { } drag) continue;

                if (drag.Drop.Refusal(drag.Units) is { } reason)
                {
                    refused.Add(reason);
                    continue;
                }

                Follow(drag);
                done.Add((drag.Place, drag.To));
            }
        });

        Assert.That(problems, Is.Empty);
        Assert.That(done, Is.SupersetOf(from place in Enum.GetValues<Place>() from mission in missions where mission != Mission.HangarBox || place != Place.WaitingToLand select (place, mission)));
        Assert.That(refused, Is.SupersetOf(((string[])
        [
            "AirOp_NoLaunchAtNight", "AirOp_Warning_DamagedAborted", "AirOp_Help_3b", "AirOp_Search_NoMove", "AirOp_Forbidden_AttackBeforeLanding",
        ]).Select(key => L.Str(key))));
        Assert.That(late, Is.LessThan(arrived / 20), $"{arrived} have arrived.");

        void Follow(Drag drag)
        {
            drag.Drop.CarryOut(drag.Units);
            foreach (var unit in drag.Units)
            {
                var place = drag.Place switch
                {
                    Place.Ground => GroundOf(drag),
                    Place.Air when drag.To is Mission.HangarBox or Mission.ReadyBox => drag.Base.landingBox.AirUnits,
                    Place.WaitingToLand when drag.To is not (Mission.StrikeBox or Mission.StrikeBox2) => drag.Base.landingBox.AirUnits,
                    _ => AirBaseBox.AirBaseBoxByName(drag.To, drag.Base)!.AirUnits,
                };
                if (!place.Contains(unit) || unit.missionType != drag.To) Complain($"{drag}: {unit.missionType}, not there");
                orders[unit] = (drag.To, Phase);
            }
        }

        void CountArrivals()
        {
            foreach (var (unit, (mission, phase)) in orders.ToList())
            {
                const int FourHours = 12;
                bool isExcused = !unit.isOperative || GD.GameSequence().IsNight() || GD.GameSequence().IsSunset() || mission is Mission.StrikeBox or Mission.StrikeBox2;
                bool isThere = mission switch
                {
                    Mission.HangarBox => GD.AllActiveAirBases().Exists(airBase => airBase.GroundedAirUnits().Contains(unit)),
                    Mission.ReadyBox => unit.missionType == Mission.Wait,
                    _ => GD.AllActiveAirBases().Exists(airBase => AirBaseBox.AirBaseBoxByName(mission, airBase)!.Contains(unit)),
                };
                if (isThere) arrived++;
                else if (!isExcused && Phase - phase > FourHours) late++;
                if (isThere || isExcused || Phase - phase > FourHours) orders.Remove(unit);
            }
        }
    }

    readonly Dictionary<AirUnit, (Mission Mission, int Phase)> orders = [];

    [Test]
    public void UndoLeavesNoTrace()
    {
        int undone = 0;
        PlayAll(() =>
        {
            for (int i = 0; i < 6; i++)
            {
                if (DragAny() is not { } drag || drag.Drop.Refusal(drag.Units) != null) continue;

                string before = Saved();
                drag.Drop.CarryOut(drag.Units, dice.Next(2) == 0 ? PayLoadType.None : drag.Units.First()!.AvailablePayLoads()[0]);
                if (Saved() == before) continue;

                drag.Drop.TakeBack();
                undone++;
                if (Saved() is var after && after != before) Complain($"{drag}: {Difference(before, after)}");
            }
            if (DragAny() is { } last && last.Drop.Refusal(last.Units) == null) last.Drop.CarryOut(last.Units);
        });

        Assert.That(problems, Is.Empty);
        Assert.That(undone, Is.GreaterThan(500));
    }

    void PlayAll(Action act)
    {
        problems.Clear();
        foreach (var (title, player) in games)
        {
            dice = new Random(1);
            orders.Clear();
            using var game = new PlayersGame(title, player, seed: 1, ScenarioOption_Submarines, ScenarioOption_SeaPlanes);
            while (game.WaitsForPlayer())
            {
                if (GD.GameSequence().SetUpDone()) act();
                PlayersGame.EndPhase();
            }
        }
    }

    void Complain(string text) => problems.Add($"{GD.scenario.title}, day {GD.GameSequence().day}, {GD.GameSequence().Hour()}: {text}");

    /// <summary>One unit of a stack, some or all; null when nobody is there.</summary>
    Drag? DragAny()
    {
        var to = Any(missions);
        var place = (Place)dice.Next(3);
        var origins = Boxes().SelectMany(box => missions.SelectMany(from => new[] { false, true }.Select(fromTransit => new Drag(box.Base, box.Carrier, from, to, fromTransit, new()))));
        var stacks = origins.Where(drag => drag.Place == place && drag.From != to && (to != Mission.ASWBox || drag.Base is CarrierAirBase))
            .SelectMany(drag => ShownIn(drag).GetAll(static unit => !unit.isDestroyed).AllStacks().Select(stack => drag with { Units = stack })).ToList();
        if (Any(stacks) is not { } found) return null;

        if (to is Mission.StrikeBox or Mission.StrikeBox2) Aim((StrikeBox)AirBaseBox.AirBaseBoxByName(to, found.Base)!);
        int all = found.Units.count, count = dice.Next(3) switch { 0 => 1, 1 => all, _ => 1 + dice.Next(all) };
        return found with { Units = new AirUnitGroup(found.Units.ToList()[..count]) };
    }

    static IEnumerable<(AirBase Base, Ship? Carrier)> Boxes() => GD.AllActiveAirBases().Where(airBase => airBase.side == GD.SidePlayedByHumanPlayerOnThisDevice())
        .SelectMany(airBase => airBase is CarrierAirBase carriers
            ? carriers.Force()!.GetShips().Where(ship => ship.HangarCapacity() > 0).Select(ship => (airBase, (Ship?)ship))
            : [(airBase, null)]);

    static AirUnitGroup ShownIn(Drag drag) => drag switch
    {
        { FromTransit: true, From: Mission.HangarBox } => drag.Base.landingBox.AirUnits,
        { FromTransit: true } => GroundOf(drag, drag.From),
        { From: Mission.HangarBox } => GroundOf(drag, Mission.None, Mission.HangarBox),
        { From: Mission.ReadyBox } => GroundOf(drag, Mission.Wait),
        _ => AirBaseBox.AirBaseBoxByName(drag.From, drag.Base)!.AirUnits,
    };

    T? Any<T>(IReadOnlyList<T> items) => items.Count == 0 ? default : items[dice.Next(items.Count)];

    /// <summary>Gives some strikes an enemy to fly at.</summary>
    void Aim(StrikeBox strike)
    {
        if (strike.CountAirUnitsInPreparation() == 0 || dice.Next(2) == 0) return;

        strike.targetAirBaseName = Any(GD.AllActiveAirBases().FindAll(other => other.side != strike.airBase!.side))?.name;
    }

    static AirUnitGroup GroundOf(Drag drag, params Mission[] missions) =>
        (drag.Carrier?.GroundedAirUnits() ?? drag.Base.GroundedAirUnits()).GetAll(unit => missions.Length == 0 || missions.Contains(unit.missionType));

    /// <summary>The game as it would be saved. The order within a box may differ.</summary>
    static string Saved() => Units().Replace(GD.shared.ToXML(updateAppVersion: false), static units => string.Join('\n', units.Value.Split('\n').Order(StringComparer.Ordinal)));

    static string Difference(string before, string after)
    {
        string[] old = before.Split('\n'), now = after.Split('\n');
        return $"{string.Join(" ", old.Except(now).Take(3))} became {string.Join(" ", now.Except(old).Take(3))}";
    }

    [GeneratedRegex("(<AU [^\n]*\n)+")]
    private static partial Regex Units();
}
