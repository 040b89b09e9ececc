using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Finds room for a panel: near what it speaks of, and covering none of that. What else can be read or used stays free where there is room.</summary>
sealed class PanelPlace
{
    /// <summary>In design units.</summary>
    public const float Gap = 14;

    const float Step = 16;

    readonly List<Rect> spokenOf = [], others = [];
    (Rect Panel, Rect Room, Rect[] Seen)? found;

    public void Clear()
    {
        spokenOf.Clear();
        others.Clear();
    }

    public void Add(Rect area) => spokenOf.Add(area);

    /// <summary>Something that the panel doesn't speak of.</summary>
    public void Spare(Rect area) => others.Add(area);

    /// <summary>Where nothing is in its way, the panel stays.</summary>
    public void Find(Node panel)
    {
        float unit = panel.Scene!.Scale, gap = Gap * unit;
        var size = panel.Rect.Size;
        var window = new Rect(default, panel.Scene.Host.Size);
        float left = GD.hud is { } hud && hud.IsCommandPanelVisible() ? hud.CommandPanelWidth : 0;
        // Of air operations, the head and the list of bases stay free.
        var (foot, head) = GD.hud?.CurrentWindow() is AirOpViewController ? (AirOpViewController.BasesHeight * unit, AirOpViewController.HeadHeight * unit) : (0, 0);
        var room = window.Inset(left + gap, foot + gap, gap, head + gap);
        if (spokenOf.Count == 0) spokenOf.Add(new(room.Centre.X, room.Y, 0, 0));
        others.RemoveAll(area => !area.Overlaps(room));

        // Mostly, all is as it was in the last frame.
        Rect[] seen = [.. spokenOf, .. others];
        if (found is { } last && last.Panel == panel.Rect && last.Room == room && last.Seen.SequenceEqual(seen)) return;

        found = (panel.Rect, room, seen);
        var best = panel.Rect.Corner;
        float least = float.PositiveInfinity;
        if (room.Covers(panel.Rect)) least = Cost(panel.Rect) - 60 * unit;
        for (float y = room.Y; y + size.Y <= room.Top; y += Step * unit)
        {
            for (float x = room.X; x + size.X <= room.Right; x += Step * unit)
            {
                var here = new Rect(x, y, size.X, size.Y);
                float cost = Cost(here);
                if (cost < least) (least, best) = (cost, here.Corner);
            }
        }
        panel.Offset = best / unit;

        // Most places are out of the question by their distance alone.
        float Cost(Rect here)
        {
            float cost = float.PositiveInfinity;
            foreach (var area in spokenOf) cost = MathF.Min(cost, Distance(here, area));
            if (cost < least) cost += Covered(spokenOf, here) * 10;
            return cost < least ? cost + Covered(others, here) : cost;
        }

        float Covered(List<Rect> areas, Rect here)
        {
            float covered = 0;
            var wide = here.Inset(-gap);
            foreach (var area in areas)
                if (area.Overlaps(wide) && area.Common(wide) is var common) covered += common.Width * common.Height;
            return covered;
        }
    }

    /// <summary>Between their edges, and a little between their middles: it stands in the middle of a long side.</summary>
    static float Distance(Rect one, Rect other)
    {
        float x = MathF.Max(0, MathF.Max(one.X - other.Right, other.X - one.Right)), y = MathF.Max(0, MathF.Max(one.Y - other.Top, other.Y - one.Top));
        return new Vector2(x, y).Length() + Vector2.Distance(one.Centre, other.Centre) * 0.1f;
    }
}
