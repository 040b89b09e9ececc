using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>One search mission: its scouts, and the sector of the compass in which they look.</summary>
public partial class SearchBox : AirBaseBox
{
    /// <summary>A search radius that only the scout's endurance limits.</summary>
    public const int UnlimitedRange = 99;

    const int FullCircle = 360;

    /// <summary>Hexes beyond its endurance that a unit without a base still tries to fly.</summary>
    const int LastDrops = 4;

    /// <summary>Width of the sector: 2 to 5 for 60 to 240 degrees, 6 for all around.</summary>
    public int arc = 6;

    /// <summary>Where the sector begins; it extends clockwise.</summary>
    public DirectionType startDirection = DirectionType.W;

    public int maxRange = 20;

    /// <summary>When the sector was last changed, as an absolute turn-phase.</summary>
    public double updatedAbsoluteTurnPhase;

    /// <summary>The computer wants this search flown at once.</summary>
    public bool immediateSearchRequired;

    public SearchBox() : base(AirOpMissionType.SearchBox) { }

    public SearchBox(AirBase airBase, AirOpMissionType overrideMissionType) : this()
    {
        this.airBase = airBase;
        if (overrideMissionType != AirOpMissionType.None) MissionType = overrideMissionType;
    }

    public override bool isAirborne => true;

    public override string? AirUnitMayEnter(AirUnit airUnit) =>
        base.AirUnitMayEnter(airUnit) ?? (airUnit.MayScout() ? null : L.Str("AirSearch_Range_4"));

    /// <summary>Looks from now on into that sector, and as far as before unless told otherwise.</summary>
    public void Sweep(int newArc, DirectionType newStart, int? newRange = null)
    {
        arc = newArc;
        startDirection = newStart;
        maxRange = newRange ?? maxRange;
    }

    public int ArcInDegrees() => arc is >= 2 and <= 5 ? (arc - 1) * 60 : FullCircle;
    public static int ArcFromDegrees(int degrees) => degrees is 60 or 120 or 180 or 240 ? degrees / 60 + 1 : 6;
    public float StartDirectionInDegrees() => MathUtil.DirectionToDegrees(startDirection);

    public bool IsDirectioncomprisedInSearchPattern(DirectionType direction) =>
        IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(MathUtil.DirectionToDegrees(direction));

    public bool IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(double testDirection) =>
        (testDirection - MathUtil.DirectionToDegrees(startDirection) + FullCircle) % FullCircle <= ArcInDegrees();

    /// <summary>Degrees from the base to the hex, clockwise from east. Due east on the base's own row is 360, not 0.</summary>
    public int AngleToSearchedHex(int hexNumber)
    {
        var from = GD.map.CenterPointFromHexNumber(airBase!.hexNumber);
        var to = GD.map.CenterPointFromHexNumber(hexNumber);
        if (from == to) return 0;

        double slope = (from.Y - to.Y) / (double)(to.X - from.X);
        int steepness = (int)Math.Round(Math.Abs(Math.Atan(slope) * 180 / Math.PI));
        bool isNorth = to.Y >= from.Y;
        bool isEast = to.X > from.X;
        return isNorth
            ? isEast ? FullCircle - steepness : 180 + steepness
            : isEast ? steepness : 180 - steepness;
    }

    /// <summary>Once scouts are out, their sector stands. Seaplanes that the player may not handle do not count.</summary>
    public bool MayEditSearchPattern()
    {
        foreach (var unit in AirUnits)
        {
            if (unit.isOperative && (!unit.isSeaPlane || GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes())) return false;
        }
        return true;
    }

    /// <summary>Those who search here or are about to; without any, all of the base that could.</summary>
    public IEnumerable<AirUnit> Scouts()
    {
        if (airBase == null) return AirUnits;

        var ordered = AirUnits.Concat(airBase.RemainingUnitsOnTheGroundWithMissionNumber(MissionType)).Where(IsOfInterest).ToList();
        return ordered.Count > 0 ? ordered : airBase.OperativeAirUnits().GetAll(unit => IsOfInterest(unit) && AirUnitMayEnter(unit) == null);

        static bool IsOfInterest(AirUnit unit) =>
            !unit.isDestroyed && (!unit.isSeaPlane || GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes());
    }

    /// <summary>The hexes that its sector can reach with these scouts; its range without any.</summary>
    public int RangeOfScouts() => Math.Min(maxRange, Scouts().Select(static unit => unit.LongestSearch()).DefaultIfEmpty(maxRange).Max());

    /// <summary>A new phase: the sector may have changed. Who was called home has no range left; who was hit needs it for the way back.</summary>
    public void CleanSearchUnits()
    {
        foreach (var unit in AirUnits)
        {
            bool isCalledHome = unit.missionType == AirOpMissionType.HangarBox && unit.timeAloftWhenMissionStopped == 0;
            if (!isCalledHome) unit.maxMissionRadius = maxRange;
        }
    }

    /// <summary>Where the scout may be now: the sector's hexes on the map at its present radius. Some may appear twice.</summary>
    public List<int> PotentialHexesForSearchingAirUnit(AirUnit unit)
    {
        int radius = unit.CurrentSearchRadius();
        var hexes = HexesAtDistance(radius);
        if (ArcInDegrees() != FullCircle) hexes.Add(HexAtDistance(radius, startDirection));
        return hexes.FindAll(GD.map.IsHexOnMap);
    }

    /// <summary>
    /// The hexes of the sector at that distance, without the first one in the start direction. The arc may leave the map
    /// and come back, so it is followed beyond the edge.
    /// </summary>
    List<int> HexesAtDistance(int distance)
    {
        var hexes = new List<int>();
        int sextants = ArcInDegrees() / 60;
        var direction = startDirection;
        for (int i = 0; i < sextants; i++)
        {
            // A side of the ring runs two directions further than the line that leads to its corner.
            var along = MathUtil.NextDirection(MathUtil.NextDirection(direction));
            hexes.AddRange(GD.map.HexesFromHexDirectionNumberOfHex(HexAtDistance(distance, direction), along, distance, mayGoOffMap: true));
            direction = MathUtil.NextDirection(direction);
        }
        return hexes;
    }

    int HexAtDistance(int distance, DirectionType direction) =>
        GD.map.HexFromHexDirectionDistance(airBase!.hexNumber, direction, distance, mayGoOffMap: true);

    /// <summary>The carriers are lost: scouts fly on to other bases that search where they are now.</summary>
    public void ReactionAfterSinkingOfCarrierairBase(bool takeSeaplanesIntoAccount)
    {
        foreach (var unit in GetAll(unit => !unit.isSeaPlane))
        {
            if (DrawHex(unit) is { } hex) SendToAnotherBase(unit, this, hex);
        }
    }

    /// <summary>The anchorage is lost: its seaplanes fly on to others, or to ships with room for them.</summary>
    public void ReactionAfterSinkingOfSeaPlaneBase()
    {
        foreach (var unit in GetAll(unit => unit.isNonDestroyedSeaplane))
        {
            if (DrawHex(unit) is not { } hex) continue;

            var refuges = new Refuges(unit);
            foreach (var refuge in GD.AllActiveAirBases())
            {
                if (refuge == airBase || refuge.side != airBase!.side || !refuge.HasRoomForSeaPlane() || !unit.MayOperateOnAirBase(refuge)) continue;

                int distance = GD.map.AirDistance(hex, refuge.hexNumber);
                refuges.Add(refuge.searchBox, distance);
                refuges.Add(refuge.searchBox2, distance);
            }
            refuges.MoveUnitFrom(this);
        }
    }

    int? DrawHex(AirUnit unit)
    {
        var hexes = PotentialHexesForSearchingAirUnit(unit);
        return hexes.Count == 0 ? null : DiceUtil.RandomItemFromCollection(hexes);
    }

    /// <summary>
    /// Brings a unit whose base is lost into a search of another base that covers the hex where it is. It prefers bases
    /// with room and within its reach. Without any it stays where it is.
    /// </summary>
    internal static void SendToAnotherBase(AirUnit unit, AirBaseBox box, int hex)
    {
        var refuges = new Refuges(unit);
        foreach (var refuge in GD.AllActiveLandAndCarrierAirbases())
        {
            if (refuge == box.airBase || refuge.side != box.airBase!.side || !unit.MayOperateOnAirBase(refuge)) continue;

            int distance = GD.map.AirDistance(hex, refuge.hexNumber);
            bool isFull = refuge.HasNoRoomForMoreAirUnits();
            foreach (var search in new[] { refuge.searchBox, refuge.searchBox2 })
            {
                if (search.maxRange >= distance
                    && search.IsDirectioncomprisedInSearchPatternWithDirectionInDegrees(refuge.searchBox.AngleToSearchedHex(hex)))
                    refuges.Add(search, distance, isFull);
            }
        }
        refuges.MoveUnitFrom(box);
    }

    /// <summary>The search boxes that could take a unit in.</summary>
    sealed class Refuges(AirUnit unit)
    {
        readonly List<SearchBox> firstChoice = [];
        readonly List<SearchBox> secondChoice = [];

        public void Add(SearchBox box, int distance, bool isFull = false)
        {
            int reach = unit.RemainingEndurance();
            if (distance <= reach && !isFull) firstChoice.Add(box);
            else if (distance <= reach + LastDrops) secondChoice.Add(box);
        }

        public void MoveUnitFrom(AirBaseBox box)
        {
            var choice = firstChoice.Count > 0 ? firstChoice : secondChoice;
            if (DiceUtil.RandomItemFromCollection(choice) is not { } refuge) return;

            refuge.Add(unit);
            box.Remove(unit);
        }
    }

    public static SearchBox? FindSearchBox(AirUnit? unit) =>
        unit is null ? null : GD.shared.AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits().Find(box => box.Contains(unit));

    public override SearchBox CloneWithoutUnits() => new()
    {
        MissionType = MissionType,
        arc = arc,
        startDirection = startDirection,
        maxRange = maxRange,
    };

    public override SearchBox CloneForPrediction() => WithCopiesOfUnits(CloneWithoutUnits());

    /// <summary>Written also when empty: the sector belongs to the base, not to the scouts.</summary>
    public override void WriteXML(StringBuilder xml)
    {
        xml.Append('<').Append(name).Append(' ')
            .Attribute("number", (int)MissionNumber())
            .Attribute(" " + nameof(arc), arc)
            .Attribute(" " + nameof(maxRange), maxRange)
            .Attribute(" " + nameof(startDirection), startDirection)
            .Flag(nameof(immediateSearchRequired), immediateSearchRequired);
        if (updatedAbsoluteTurnPhase > 0) xml.Attribute(nameof(updatedAbsoluteTurnPhase), updatedAbsoluteTurnPhase);
        WriteUnitsAndEnd(xml.Append(">\n"), name);
    }

    protected override void ReadXML(XmlNode element)
    {
        base.ReadXML(element);
        arc = element.Number(nameof(arc));
        maxRange = element.Number(nameof(maxRange));
        startDirection = element.Member(nameof(startDirection), DirectionType.None);
        immediateSearchRequired = element.Flag(nameof(immediateSearchRequired));
        updatedAbsoluteTurnPhase = element.Text(nameof(updatedAbsoluteTurnPhase)).ToDouble();

        if (!GD.shared.IsFromBefore("2.0.0")) return;

        // Older games don't tell how far each scout flies. Those on their way home search no more.
        foreach (var unit in AirUnits.GetAll(unit => unit.missionType != AirOpMissionType.HangarBox)) unit.maxMissionRadius = maxRange;
    }
}
