using Zorvik.Engine;
using Reach = Zorvik.StrikeForecast.Reach;

namespace Zorvik;

// Which targets aircraft can reach, marked while the player chooses one of them.
public sealed partial class HexGridView
{
    const float Dimmed = 0.5f;

    Dictionary<int, Reach> targets = [];

    /// <summary>Marks all targets at once, with the forecast that the player reads of each when he picks it.</summary>
    /// <param name="side">His own.</param>
    /// <param name="start">The hex from which the aircraft fly.</param>
    internal void ShowTargets(SideType side, int start, IEnumerable<AirBase> open, Func<AirBase, StrikeForecast> forecast)
    {
        List<AirBase> seen = [.. open.Where(target => target.VisibleHexNumberForSide(side) > 0)];
        Mark(seen.GroupBy(target => target.VisibleHexNumberForSide(side)).ToDictionary(static place => place.Key, place => place.Max(target => forecast(target).ReachOfTarget)));

        // The player has to see whom he may choose: enemies in reach, if any are known, and ships before bases, which stay where they are.
        var first = seen.OrderBy(target => target.side == side).ThenBy(target => targets[target.VisibleHexNumberForSide(side)] == Reach.None)
            .ThenBy(static target => target is FixedAirBase).ThenBy(target => GD.map.AirDistance(start, target.VisibleHexNumberForSide(side))).FirstOrDefault();
        if (first != null) BringIntoSight(start, first.VisibleHexNumberForSide(side));
        CM.main?.ClearBar(targets.Where(static place => place.Value != Reach.None).Select(place => ViewOf(place.Key)).OfType<HexCellView>().Select(static view => view.position));
    }

    static void BringIntoSight(int start, int target)
    {
        if (CM.main is not { } camera || GD.HexWithNumber(start)?.view is not { } here || GD.HexWithNumber(target)?.view is not { } there) return;

        if (!camera.Shows(here.position) || !camera.Shows(there.position)) camera.CenterOnBoth(here.position, there.position);
    }

    internal void ForgetTargets()
    {
        if (targets.Count > 0) Mark([]);
    }

    void Mark(Dictionary<int, Reach> now)
    {
        ShowCountersOutOfReach(1);
        targets = now;
        ShowCountersOutOfReach(Dimmed);
        UpdateSearchLayer();
        colours.Redraw();
    }

    /// <summary>From high above, counters hide their hexes.</summary>
    void ShowCountersOutOfReach(float alpha)
    {
        foreach (var (hex, reach) in targets)
            if (reach == Reach.None) ViewOf(hex)?.stack?.Node.Alpha = alpha;
    }

    /// <summary>In the colours of the hexes to which a force may sail. What is out of reach lies in the dark.</summary>
    void PaintTargets(Painter painter)
    {
        const float Edge = 0.65f;
        foreach (var (hex, reach) in targets)
        {
            if (ViewOf(hex) is not { } view) continue;

            var ink = ScenarioDisplayManager.CellInnerColor(ColourOf(reach)).ToVector();
            view.PaintHex(painter, ink);
            if (reach != Reach.None) view.PaintFrame(painter, ink with { W = Edge });
        }
    }

    static CellSelectStatusType ColourOf(Reach reach) => reach switch
    {
        Reach.Full => CellSelectStatusType.LightOK,
        Reach.Short => CellSelectStatusType.LightWarning,
        _ => CellSelectStatusType.Error,
    };
}
