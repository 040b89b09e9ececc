using static Zorvik.Constants;
using static Zorvik.DirectionType;

namespace Zorvik;

/// <summary>
/// Chooses the sectors in which one side searches. It looks at each enemy once, where he was last seen, and serves for
/// the bases of one phase.
/// </summary>
sealed class SearchPlanner
{
    const int FullCircle = 6;

    static readonly DirectionType[] directions = [W, NW, NE, E, SE, SW];

    readonly List<KnownEnemy> enemies = [];

    public SearchPlanner(SideType side)
    {
        var searching = GD.AllActiveAirBases().FindAll(airBase =>
            airBase.side == side && airBase.searchBox.count + airBase.searchBox2.count > 0);
        using (GD.SeenBy(side))
        {
            foreach (var force in GD.GetForces())
            {
                // Who was never seen isn't anywhere.
                if (force.side != side && force.lastKnownHex > 0) enemies.Add(new KnownEnemy(force, searching));
            }
        }
    }

    /// <summary>The sector with the most enemies for its width. Without any the last one tried stays.</summary>
    public void Plan(AirBase airBase)
    {
        var box = airBase.searchBox.isEmpty ? airBase.searchBox : airBase.searchBox2;
        if (!box.isEmpty) return;

        box.airBase = airBase;
        bool isUnmanned = airBase.CountOnTheGround(box.MissionType) == 0;
        bool seeksCarriers = box == airBase.searchBox2 && airBase is CarrierAirBase ships && ships.Carriers().Count > 0;
        var bearings = enemies.ConvertAll(enemy => new Bearing(enemy, airBase, box));

        var best = (value: 0, direction: W, arc: FullCircle);
        foreach (var direction in directions)
        {
            for (int arc = airBase is LandAirBase ? 2 : 3; arc <= (direction == W ? FullCircle : FullCircle - 1); arc++)
            {
                box.startDirection = direction;
                box.arc = arc;
                double sum = 0;
                foreach (var bearing in bearings)
                {
                    if (!box.IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(bearing.Angle)) continue;

                    var enemy = bearing.Enemy;
                    double weight = enemy.Weight(bearing.Distance);
                    if (enemy.IsCarrier && enemy.Cover == 0 && isUnmanned) box.immediateSearchRequired = true;
                    if (bearing.AreFlanksInside(box)) weight *= 2;
                    if (enemy.Cover < 0.5) weight *= 4;
                    else if (enemy.Cover > 2) weight /= enemy.Cover;
                    if (seeksCarriers && !enemy.IsCarrier) weight /= 2;
                    sum += weight;
                }
                int value = (int)(6 * sum / arc);
                if (value > best.value) best = (value, direction, arc);
            }
        }
        if (best.value == 0) return;

        var planned = Array.Find([airBase.searchBox, airBase.searchBox2], search => !search.AirUnits.Has(unit => unit.isOperative)) ?? box;
        planned.startDirection = best.direction;
        planned.arc = best.arc;
        planned.updatedAbsoluteTurnPhase = GD.GameSequence().AbsoluteTurnPhase();

        var log = DecisionLog.Of(airBase, "search");
        if (log == null) return;
        foreach (var bearing in bearings) log.Weigh($"{DecisionLog.NameOf(bearing.Enemy.Force)} at {bearing.Enemy.Force.lastKnownHex}");
        log.Decide($"{planned.ArcInDegrees()} degrees from {best.direction}, {best.value}");
    }

    /// <summary>An enemy as the side knows him.</summary>
    sealed class KnownEnemy
    {
        public readonly Force Force;
        public readonly bool IsCarrier;

        /// <summary>Search points that the searches already in the air bring to bear on him.</summary>
        public readonly double Cover;

        readonly bool isValuable, hasCargo, mayBeLarge, isLarge;

        public KnownEnemy(Force force, List<AirBase> searching)
        {
            Force = force;
            IsCarrier = force.DisplayedAsCarrier();
            hasCargo = force.CargoLoaded() > 0;
            isValuable = hasCargo && force.DisplayedAsTransport() || force.DisplayedAsUndefined();

            // Of some forces nobody can say for sure, so dice decide each time.
            mayBeLarge = force.DisplayedIntelligence_MainShips() is L2_MediumSurface or L3_MediumCA;
            isLarge = !IsCarrier && !isValuable && !mayBeLarge && force.DisplayedAsLargeSurface();
            Cover = searching.Sum(CoverFrom);
        }

        public int Weight(int distance)
        {
            if (IsCarrier) return 10;
            if (isValuable) return 3;
            if (isLarge || mayBeLarge && Force.DisplayedAsLargeSurface()) return distance <= 4 ? 4 : 2;
            return hasCargo ? 2 : 1;
        }

        /// <summary>What the searches of a base will find once their scouts have reached the enemy.</summary>
        double CoverFrom(AirBase airBase)
        {
            int distance = GD.map.AirDistance(airBase.hexNumber, Force.lastKnownHex);
            var scouts = airBase.searchBox.AirUnits.ToList();
            scouts.AddRange(airBase.searchBox2.AirUnits);
            var timesAloft = scouts.ConvertAll(scout => scout.timeAloft);
            try
            {
                foreach (var scout in scouts)
                {
                    int endurance = scout.RemainingEndurance();
                    if (endurance >= distance) scout.timeAloft = distance;
                    else if (endurance == distance - 1) scout.timeAloft = distance - 1;
                }
                return airBase.searchBox.SearchPointsAgainstForce(Force, true) + airBase.searchBox2.SearchPointsAgainstForce(Force, true);
            }
            finally
            {
                for (int i = 0; i < scouts.Count; i++) scouts[i].timeAloft = timesAloft[i];
            }
        }
    }

    /// <summary>Where an enemy and his flanks lie from a base. The farther off he is, the farther he may have moved.</summary>
    sealed class Bearing
    {
        public readonly KnownEnemy Enemy;
        public readonly int Distance;
        public readonly int Angle;

        // In each of the directions.
        readonly int[] flankAngles;

        public Bearing(KnownEnemy enemy, AirBase airBase, SearchBox box)
        {
            int hex = enemy.Force.lastKnownHex;
            Enemy = enemy;
            Distance = GD.map.AirDistance(airBase.hexNumber, hex);
            Angle = box.AngleToSearchedHex(hex);
            int spread = ConvertUtil.DivideUp(Distance, 4);
            flankAngles = Array.ConvertAll(directions, direction =>
                box.AngleToSearchedHex(GD.map.HexFromHexDirectionDistance(hex, direction, spread, mayGoOffMap: false)));
        }

        /// <summary>Also the hexes to both sides of the sector's first direction.</summary>
        public bool AreFlanksInside(SearchBox box)
        {
            int first = Array.IndexOf(directions, box.startDirection);
            return IsInside(first + 2) && IsInside(first + 4);

            bool IsInside(int direction) =>
                box.IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(flankAngles[direction % directions.Length]);
        }
    }
}
