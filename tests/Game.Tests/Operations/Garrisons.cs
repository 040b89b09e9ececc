namespace Zorvik.Tests;

/// <summary>
/// Both sides face each other at anchor in the Solomons, each with carriers, an airfield and an anchorage. Nobody sails:
/// the turn plays the air operations alone.
/// </summary>
static class Garrisons
{
    sealed class AtAnchor : Scenario
    {
        public AtAnchor(SideType aiSide, int startTurn)
        {
            YYYYMM = "194306";
            numberOfDays = 4;
            this.startTurn = startTurn;
            this.aiSide = aiSide;
            SetTimePeriod("Jan-Jun 43");
        }

        public override void InitAirBases() { }
        public override bool ForceMayMove(Force force) => false;
        public override void AfterPlayerSegment() => BeforePhaseEnds?.Invoke();
        public override bool WindInUse() => AskForWind?.Invoke() == true;
    }

    public static readonly AirOpMissionType[] Missions =
    [
        AirOpMissionType.CAPBox, AirOpMissionType.SearchBox, AirOpMissionType.SearchBox2, AirOpMissionType.ASWBox,
        AirOpMissionType.StrikeBox, AirOpMissionType.StrikeBox2,
    ];

    /// <summary>Looks at the phase while the moves made in it still count.</summary>
    public static Action? BeforePhaseEnds { get; set; }

    /// <summary>Whether the scenario plays with wind. Every launch asks.</summary>
    public static Func<bool>? AskForWind { get; set; }

    static GameSequence Clock => GD.GameSequence();

    public static void Begin(SideType aiSide = SideType.Japanese, int seed = 1943, int startTurn = 1)
    {
        BeforePhaseEnds = null;
        AskForWind = null;
        DiceUtil.Seed(seed);
        GD.NewGame(new AtAnchor(aiSide, startTurn));
        GD.map.cloudHexes = null;
        Open("Kahili", SideType.Japanese, ("A6M", 8), ("D3A", 4), ("G4M", 8));
        Open("Shortland", SideType.Japanese, ("H6K", 2), ("E13A", 2));
        Open("Guadalcanal", SideType.US, ("F4F", 8), ("SBD", 8), ("B17", 4));
        Open("Tulagi", SideType.US, ("PBY", 3));
        Embark(AirGame.Sail(3260, "Zuikaku", "Shokaku", "Tone"), ("A6M", 6), ("D3A", 4), ("B5N", 4));
        Embark(AirGame.Sail(4052, "Enterprise", "Saratoga"), ("F4F", 6), ("SBD", 6), ("TBF", 4));
    }

    static void Open(string name, SideType side, params (string Type, int Quantity)[] units)
    {
        var airBase = (FixedAirBase)GD.AirBaseByName(name)!;
        airBase.isActive = true;
        airBase.side = side;
        if (airBase is LandAirBase field)
        {
            field.runways = 2;
            field.type = Constants.AirBaseType_HeavyBomber;
        }
        Fill(airBase.hangarBox, units);
    }

    static void Embark(Force force, params (string Type, int Quantity)[] units)
    {
        foreach (var ship in force.GetShips())
        {
            if (ship is Carrier) Fill(ship.hangarBox, units);
            else ship.InitSeaPlaneComplement();
        }
    }

    static void Fill(HangarBox hangar, (string Type, int Quantity)[] units)
    {
        foreach (var (type, quantity) in units) hangar.Add(AirUnit.BuildAirUnitQuantity(type, quantity));
    }

    /// <summary>A player who leaves few of his units idle while it is light.</summary>
    public static void GiveOrders()
    {
        if (!Clock.IsDawn() && Clock.PhasesLeftTillTheNightIncludingThisOne() < 12) return;

        foreach (var airBase in GD.AllActiveAirBases().FindAll(airBase => GD.IsSidePlayedByHuman(airBase.side)))
        {
            string field = airBase.IsUS() ? "Guadalcanal" : "Kahili", enemy = airBase.IsUS() ? "Kahili" : "Guadalcanal";
            var refuge = airBase is CarrierAirBase ? GD.AirBaseByName(field)! : GD.GetForces().First(force => force.side == airBase.side).airBase;
            foreach (var unit in airBase.RemainingUnitsOntheGroundWithoutAnyMissionNumber().OperativeUnits())
            {
                var box = AirBaseBox.AirBaseBoxByName(Missions[DiceUtil.DX(Missions.Length) - 1], airBase)!;
                if (DiceUtil.DX(6) != 1 || box.AirUnitMayEnter(unit) != null) continue;

                if (box == airBase.strikeBox) airBase.strikeBox.targetAirBaseName = enemy;
                if (box == airBase.strikeBox2)
                {
                    if (!unit.MayOperateOnAirBase(refuge)) continue;
                    airBase.strikeBox2.targetAirBaseName = refuge.name;
                }
                unit.missionType = box.MissionType;
                unit.SetRepeatMission(DiceUtil.DX(2) == 1);
            }
        }
    }

    /// <summary>Plays on until both sides have acted once more, and all has followed from it. Nothing is saved.</summary>
    public static void PlayPhase(Action? orders = null)
    {
        if (Clock.scheduledSegmentsCount == 0) Clock.Run();
        while (true)
        {
            var next = Clock.scheduledSegments[0];
            if (next is SideActionSegment or BeforeSideActionRestartPointSegment)
            {
                if (next is SideActionSegment && GD.IsSidePlayedByHuman(next.side)) orders?.Invoke();
                Clock.UnScheduleSegment(next);
                Clock.Run();
                continue;
            }
            SegmentScheduler.Step();
            if (next is PostActionSegment && Clock.scheduledSegments[0] != next) return;
        }
    }
}
