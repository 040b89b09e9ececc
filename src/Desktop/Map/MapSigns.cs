using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What no counter may hide: where a battle has just been fought, and what the scenario asks of the player at a place. The signs
/// stand between the counters, clear of their names.</summary>
public sealed class MapSigns : Component
{
    List<(Objective Place, ObjectiveTask Task)> tasks = [];
    List<(int Hex, bool IsFromTheAir)> battles = [];

    /// <summary>The hexes on which the player's side has fought within the last hour.</summary>
    public IEnumerable<int> Battles => battles.Select(static battle => battle.Hex);

    /// <summary>Null where nobody has fought; else whether aircraft came last.</summary>
    internal bool? IsFromTheAir(int hex) => battles.Find(battle => battle.Hex == hex) is { Hex: > 0 } battle ? battle.IsFromTheAir : null;

    /// <summary>Looks at the war again.</summary>
    public void UpdateView()
    {
        List<(int, bool)> battlesNow = [.. BattlesNow()];
        List<(Objective, ObjectiveTask)> tasksNow = [.. TasksNow()];
        if (battlesNow.SequenceEqual(battles) && tasksNow.SequenceEqual(tasks)) return;

        (battles, tasks) = (battlesNow, tasksNow);
        Node.DestroyChildren();
        foreach (var (place, task) in tasks) Add(place.transportHexNumber, new TaskSign(place, task));
        foreach (var (hex, isFromTheAir) in battles) Add(hex, new BattleSign(isFromTheAir, tasks.Exists(task => task.Place.transportHexNumber == hex)));
    }

    /// <summary>The next game has another board.</summary>
    internal void Clear()
    {
        (battles, tasks) = ([], []);
        Node.DestroyChildren();
    }

    void Add(int hex, MapSign sign)
    {
        var place = new Node($"{hex}", Node) { Order = (int)MapPiece.Level.Top, PassPointer = true, LocalPosition = GD.HexWithNumber(hex)!.view!.localPosition };
        place.Add(new WorldCanvas { UnitLength = MapSign.UnitLength });
        new Node("Sign", place) { Size = sign.Size / MapSign.UnitLength, Offset = sign.Place / MapSign.UnitLength }.Add(sign);
    }

    /// <summary>Those of the last hour, the latest of each hex.</summary>
    static IEnumerable<(int, bool)> BattlesNow()
    {
        const int Phases = 3;
        HashSet<string> recent = [.. Enumerable.Range(-Phases, Phases + 1).Select(GD.GameSequence().HourWithPhaseOffset)];
        return GD.GetLogEventsForSide(GD.SidePlayedByHumanPlayerOnThisDevice()).TakeWhile(entry => recent.Contains(entry.hour))
            .OfType<BattleStartedLogEvent>().Where(static battle => GD.HexWithNumber(battle.hexNumber) != null).DistinctBy(static battle => battle.hexNumber)
            .Select(static battle => (battle.hexNumber, battle is AirBattleStartedLogEvent)).Order();
    }

    static IEnumerable<(Objective, ObjectiveTask)> TasksNow() =>
        from objective in GD.map.GetObjectives() ?? []
        where objective.isActive && GD.HexWithNumber(objective.transportHexNumber) != null
        group objective by objective.transportHexNumber into place
        let task = TaskAt(place.Key)
        let marked = GD.HexWithNumber(place.Key)!.GetObjective()
        where marked != null || task is ObjectiveTask.Hold or ObjectiveTask.Take
        select (marked ?? place.First(), task);

    /// <summary>What the scenario asks of the player at a place. Where it is several things, to hold or take it comes first.</summary>
    internal static ObjectiveTask TaskAt(int hex)
    {
        var player = GD.SidePlayedByHumanPlayerOnThisDevice();
        return (GD.map.GetObjectives() ?? []).Where(objective => objective.isActive && objective.transportHexNumber == hex)
            .Select(objective => objective.TaskFor(player)).Where(static task => task != ObjectiveTask.None).DefaultIfEmpty().Min();
    }
}

/// <summary>A sign beside the counters of a hex; its lengths are world units.</summary>
public abstract class MapSign : Component, IDraw
{
    public const float UnitLength = 0.1f;

    public abstract Vector2 Size { get; }

    /// <summary>From the middle of the hex. All counters have their names at the foot.</summary>
    public abstract Vector2 Place { get; }

    public abstract void Draw(Painter painter);
}

/// <summary>The star of an objective, and in a word what the player has to do there.</summary>
sealed class TaskSign(Objective objective, ObjectiveTask task) : MapSign
{
    /// <summary>In shares of the sign's height.</summary>
    const float Star = 1.4f, StarPlace = 0.7f;

    // Known from the beginning: the sign is still drawn when the game has just been left.
    readonly Picture? picture = HexCellComponentObjective.Sprite(objective);

    public override Vector2 Size => new(12.4f, 3.4f);

    /// <summary>The star between the counters here and those to the west.</summary>
    public override Vector2 Place => new(-12.3f, 4);

    public override void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        var area = Node.Rect;
        float unit = area.Height / 100;
        if (task != ObjectiveTask.None)
        {
            // Long words reach farther to the west.
            string word = L.Str($"Objective_{task}").ToUpperInvariant();
            float margin = 10 * unit, beside = area.Height * (StarPlace + Star / 2) * 0.94f;
            float width = MathF.Max(area.Width, margin + CounterInk.WidthOf(word, 60 * unit) + beside);
            area = area with { X = area.Right - width, Width = width };
            painter.Plate(area.Inset(0, 0, area.Height * StarPlace, 0), theme.Panel with { W = 1 }, CounterInk.Line(unit, 6), 22 * unit);
            painter.Letters(word, area.Inset(margin, 0, beside, 0), 60 * unit, theme.AccentLit);
        }

        var star = new Vector2(area.Height * Star);
        painter.Draw(picture, new(new Vector2(area.Right - area.Height * StarPlace, area.Centre.Y) - star / 2, star));
    }
}

/// <summary>Crossed swords where ships have fought, an aircraft where somebody was attacked from the air.</summary>
sealed class BattleSign(bool isFromTheAir, bool isAtObjective = false) : MapSign
{
    /// <summary>The name of its picture.</summary>
    public static string Picture(bool isFromTheAir) => isFromTheAir ? "HexAirAttack" : "HexBattle";

    static readonly Vector4 flash = new(1, 0.62f, 0.12f, 1);

    public override Vector2 Size => new(5.2f);

    /// <summary>To the west of the counters, or where the star of an objective stands there, to the east.</summary>
    public override Vector2 Place => isAtObjective ? new(9.4f, 1.6f) : new(-7.5f, 1.4f);

    public override void Draw(Painter painter)
    {
        const int Spikes = 12;
        var area = Node.Rect;
        Burst(area.Width * 0.62f, CounterInk.Dark);
        Burst(area.Width * 0.54f, flash);
        painter.Sign(Picture(isFromTheAir), area.Inset(area.Width * 0.16f), CounterInk.Dark);

        void Burst(float radius, Vector4 colour)
        {
            float core = radius * 0.78f;
            painter.Fill(new(area.Centre - new Vector2(core), new(2 * core)), colour, core);
            for (int spike = 0; spike < Spikes; spike++) painter.Polygon([On(spike - 0.5f, core), On(spike + 0.5f, core), On(spike, radius)], colour);
        }

        Vector2 On(float spike, float radius) => area.Centre + new Vector2(MathF.Cos(spike * MathF.Tau / Spikes), MathF.Sin(spike * MathF.Tau / Spikes)) * radius;
    }
}
