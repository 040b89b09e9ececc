using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The Japanese carriers wait for the army to take Henderson Field, and the Americans come for them.</summary>
public class SantaCruzScenario : SolomonsScenario
{
    const string Fighters = "F4F";

    /// <summary>How near the carriers may come to Guadalcanal before the second day draws on.</summary>
    const int SafeDistance = 10;

    public SantaCruzScenario()
    {
        title = ScenarioTitle.SantaCruz;
        Texts = "SantaCruz";
        YYYYMM = "194210";
        SetTimePeriod(TimePeriod_OctDec42);
        (date, date_Phone1, date_Phone2) = ("October 11-27, 1942", "1942", "11-27 Oct.");
        imageName = "ScenImg_Santa_Cruz";
        loadingImageName = "ScenLoading_Santa_Cruz";
        numberOfTurns = 16;
        startTurn = 1;
        difficulty = 3;
        displayOrder = 30;
        carrierComplementRatio[US] = 78;
        aiSeekAirfieldShelter[US] = true;
        variants =
        [
            ScenarioOption_SantaCruz_Wasp, ScenarioOption_SantaCruz_Washington,
            ScenarioOption_SantaCruz_USCVRadar, ScenarioOption_SantaCruz_Hiyo,
        ];
    }

    static bool IsPlayedByJapanese => GD.SidePlayedByHumanPlayerOnThisDevice() == Japanese;

    public override void Reload()
    {
        GD.map.AddCoastWatcherHex(Japanese, 4051);
        if (GD.IsSidePlayedByComputer(Japanese))
            aIStrategicTransportMission[Japanese] = aILongRangeNavalInterdiction[Japanese] = aINavalBombardmentMission[Japanese] = true;
        if (GD.IsSidePlayedByComputer(US))
            aIStrategicTransportMission[US] = aILongRangeNavalInterdiction[US] = true;
        base.Reload();
    }

    public override string? SpecialRulesSummary() => IsPlayedByJapanese ? base.SpecialRulesSummary() : null;

    public override List<VictoryItem> VictoryItems() =>
    [
        .. base.VictoryItems(),
        new VictoryItem_GuadalcanalTassafaronga(), new VictoryItem_GuadalcanalLungaPoint(), new VictoryItem_Attrition(),
    ];

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        Commit(Japanese, carriers: 70, surface: 25, transports: 6);
        Commit(US, carriers: 0, surface: 0, transports: 0);
        fleetRetirementLimit[Japanese] = 130;
        fleetRetirementLimit[US] = IsOptionPlayed(ScenarioOption_SantaCruz_Wasp) ? 120 : 100;
    }

    // The American order of battle

    protected override void USSetUp()
    {
        bool isComputers = GD.IsSidePlayedByComputer(US);
        bool isWaspAfloat = IsOptionPlayed(ScenarioOption_SantaCruz_Wasp);

        var convoy = Sail(TG(62, 1), Objective_LungaPoint, Near(4538, 1), "Meredith", "Nicholas", "Bellatrix", "Alchiba", "Fuller");
        var washington = Sail(TG(17, 8), Objective_LungaPoint, At(EspirituSanto),
            "Washington", "Atlanta", "Benham", "Walke", "Aaron Ward", "Lardner", "Lansdowne");
        if (isWaspAfloat && !isComputers)
            Sail(TF(18), Objective_LungaPoint, At(EspirituSanto), "Wasp", "North Carolina", "O'Brien", "Chester");

        var hornet = Muster(TF(17), Objective_LungaPoint);
        string[] escorts = ["Northampton", "Pensacola", "Morris", "Anderson", "Mustin", "Russell", "Barton"];
        escorts.Shuffle();
        foreach (string escort in escorts) Join(isComputers ? DrawCharge(hornet, convoy, washington) : hornet, escort);
        Sail(hornet, At(EspirituSanto), "Hornet", "San Diego", "Juneau", When(ScenarioOption_SantaCruz_Wasp, "Wasp"));

        var enterprise = Sail(TF(16), Objective_LungaPoint, At(7037),
            "Porter", "Mahan", "Shaw", "Cushing", "Preston", "Smith", "Maury", "Conyngham");
        if (isComputers && (DiceUtil.D100() <= 50 || isWaspAfloat))
        {
            Sail(TG(16, 1), Objective_LungaPoint, With(enterprise), "South Dakota", "Portland",
                When(ScenarioOption_SantaCruz_Wasp, "North Carolina", "O'Brien", "Chester"), From(enterprise, 4));
        }
        Join(enterprise, "South Dakota", "Portland", "Enterprise", "San Juan");
        if (isComputers && !isWaspAfloat && enterprise.count + hornet.count <= Force_MaxShipsPerForce)
            enterprise.escortedForceNumber = hornet.number;

        Sail(TG(64, 2), Objective_LungaPoint, Near(4049, 1), "San Francisco", "Salt Lake City", "Boise", "Helena",
            "Farenholt", "Buchanan", "Laffey", "McCalla", "Duncan");
        Sail(TG(63, 8), Objective_LungaPoint, Near(4448, 2, openSea: true), "Copahee", "O'Bannon", "Fletcher");
        var transports = Sail(TF(62), Objective_LungaPoint, Near(4448, 2), "McCawley", "Zeilin",
            Loaded("McFarland", "Zane", "Trever", "Manley", "McKean", "Southard", "Hovey", "Hopkins"), DD(2));
        if (IsOptionPlayed(ScenarioOption_SantaCruz_Washington)) washington.hexNumber = transports.hexNumber;

        Patrol<SType>(3);
        Patrol<Perch>(1);
        Patrol<Salmon>(1);
        Patrol<Sargo>(2);
        Patrol<Tambor>(4);
        Patrol<Gato>(1);
        EndSetUp(US);
    }

    /// <summary>The more ships are with Hornet, the likelier the next one has another charge.</summary>
    static Force DrawCharge(Force hornet, Force convoy, Force washington)
    {
        int roll = DiceUtil.D100();
        if (roll >= 10 + 10 * hornet.count) return hornet;
        if (roll <= 50 && HasRoom(convoy)) return convoy;
        return HasRoom(washington) ? washington : hornet;
    }

    // The Japanese order of battle

    protected override void JapaneseSetUp()
    {
        var express = Sail(Objective_Guadalcanal, Near(3951, 1), Loaded("Nisshin", "Chitose"), "Yura", "Sendai",
            "Asagumo", "Akatsuki", "Ikazuchi", "Shirayuki", "Natsugumo", "Yamagumo", "Murakumo");
        Conceal(express);
        SteerForObjective(express);

        if (IsFleetDrawn)
        {
            RandomSetUp(Japanese);
            if (StrongestCarrierForce() is { } carriers) carriers.hexNumber = Near(2640, 2).Draw();
        }
        else
        {
            SailHistoricalFleet(express);
        }
        LoadTroops(express);
    }

    void SailHistoricalFleet(Force express)
    {
        Sail(TG(11, 1), Objective_SantaCruz, Near(2637, 2, openSea: true), "Zuikaku", "Shokaku", "Zuiho", "Kumano",
            "Maikaze", "Hamakaze", "Hatsukaze", "Amatsukaze", "Tokitsukaze", "Arashi", "Teruzuki", "Yukikaze");
        Sail(TG(11, 2), Objective_SantaCruz, Near(2637, 2), "Hiei", "Kirishima", "Tone", "Chikuma", "Suzuya", "Nagara",
            "Makigumo", "Agikumo", "Urakaze", "Kazagumo", "Yugumo", "Tanikaze");

        // The convoy, which sends a destroyer ahead
        var convoy = Muster(default, Objective_Guadalcanal, "Yudachi", "Samidare", "Murasame", "Shigure", "Shiratsuyu", "Ariake");
        Join(express, From(convoy, 1));
        Sail(convoy, At(Rabaul), "Azumasan M.", "Sasako Maru", "Nankai Maru", "Sado Maru", "Kyushu Maru", "Sakido Maru");

        Sail(Objective_Guadalcanal, Near(3951, 1), "Furutaka", "Fubuki", "Hatsuyuki", "Kinugasa", "Aoba");
        Sail(Objective_Guadalcanal, Near(2551, 2), "Junyo", When(ScenarioOption_SantaCruz_Hiyo, "Hiyo"),
            "Atago", "Takao", "Myoko", "Maya", "Isonami", "Inazuma", "Umikaze", "Isokaze", "Nowaki");
        Sail(Objective_Guadalcanal, Near(2551, 2), "Kongo", "Haruna", "Isuzu", "Makinami", "Naganami", "Takanami",
            "Hayashio", "Kagero", "Kuroshio", "Oyashio", "Kawakaze", "Suzukaze");
        Sail(TF_ST, Objective_SantaCruz, Near(3147, 2), Building("Kunikawa Maru"), DD(1), Steering(BaseNamed("Ndeni").hexNumber));

        Patrol<Kaichu>(1);
        Patrol<Junsen>(7);
        Patrol<KoGataA>(1);
        Patrol<OtsuGataB>(4);
        Patrol<HeiGataC>(2);
        Patrol<Kaidai6>(5);
        EndSetUpAtSea();
    }

    /// <summary>Of those with the most carriers, a die decides.</summary>
    static Force? StrongestCarrierForce()
    {
        Force? strongest = null;
        int most = 0;
        foreach (var force in Force.Forces(Japanese).With(force => force.IsCarrier()))
        {
            int carriers = force.NumberOf<CV>() + force.NumberOf<CVL>();
            if (carriers < most || carriers == most && DiceUtil.DX(2) != 1) continue;

            strongest = force;
            most = carriers;
        }
        return strongest;
    }

    /// <summary>The express is full of troops. The transports have much else to carry, and wait at Rabaul.</summary>
    static void LoadTroops(Force express)
    {
        const int CompaniesPerTransport = 4;

        foreach (var force in Force.Forces(Japanese))
        {
            foreach (var transport in force._Ships.OfType<TRS>())
                transport._CargoLoaded = Math.Min(transport._CargoLoaded, CompaniesPerTransport);
            if (force != express && force.nickName != TF_ST && force.IsTransport() && force.NumberOf<TRS>() > 0)
                force.hexNumber = Rabaul;
        }
        foreach (var ship in express._Ships) ship._CargoLoaded = ship.CargoCapacity();
    }

    public override void FirstTurnSetUpComplement(SideType side) => DismissTenders(side);

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? base.SubPatrolAreaDistribution(US)
        : new()
        {
            [SubPatrolArea.SWPacific_Guadalcanal] = 1,
            [SubPatrolArea.SWPacific_EspirituSanto] = 1,
            [SubPatrolArea.SWPacific_Efate] = 1,
            [SubPatrolArea.SWPacific_SantaCruz] = 1,
            [SubPatrolArea.SWPacific_Rennell] = 1,
        };

    public override void FinishAirBasesSetUp()
    {
        BaseNamed("Rabaul").searchBox.Sweep(2, DirectionType.E);
        BaseNamed("Buka").searchBox.Sweep(3, DirectionType.E);
        base.FinishAirBasesSetUp();
    }

    // What comes later

    public override void BeforePlayerSegment()
    {
        if (GD.GameSequence().day > 1 || reinforcementAirUnitGroups.ContainsKey(Fighters)) return;

        Announce(Fighters, Ferried(("F4F", IsComputerAgainstHuman(US) ? 4 : 3)), "Scenario_SantaCruz_ReinforcementLocationAir");
    }

    public override void CheckReinforcement()
    {
        var clock = GD.GameSequence();
        if (IsRestrictionInPlace()) GD.screen.DisplayStarHexes();
        if (clock is { day: 2, turn: 1 }) Arrive(Fighters, "Espiritu Santo");
        if (clock is { day: 2, turn: 4 } && GD.IsSidePlayedByComputer(Japanese)) Redirect(Japanese, Objective_SantaCruz, Objective_Guadalcanal);
    }

    // The carriers of Task Force 11 keep away from Henderson Field while they wait for the army to take it

    static bool IsRestrictionInPlace() => GD.GameSequence().day is 1 or 2;

    public static bool ForceIsRestricted(Force force) =>
        IsRestrictionInPlace() && !force.IsSubmarine() && force is { side: Japanese, taskForceName_Major: 11, taskForceName_Minor: >= 1 };

    /// <summary>In hexes around Lunga Point. The circle shrinks on the second day, and is gone when the radius is below 0.</summary>
    public static int RestrictedRadius() => GD.GameSequence() switch
    {
        { day: 1 } => SafeDistance,
        { day: 2, turn: var turn } => Math.Min(SafeDistance, 14 - turn),
        _ => -1,
    };

    public static List<int> RestrictedHexes() => RestrictedRadius() is >= 0 and var radius ? Near(4050, radius).Hexes : [];

    /// <summary>A force that stands in the circle already may not come nearer.</summary>
    public override HexCellGroup ForceMayMoveIntoHexes(Force force, HexCellGroup hexes)
    {
        if (!ForceIsRestricted(force)) return hexes;

        int airfield = BaseNamed("Guadalcanal").hexNumber;
        int distance = GD.map.AirDistance(force.hexNumber, airfield);
        bool isInside = distance <= RestrictedRadius();
        var restricted = RestrictedHexes();

        var allowed = new HexCellGroup();
        foreach (var cell in hexes)
        {
            if (!restricted.Contains(cell.hexNumber) || isInside && GD.map.AirDistance(cell.hexNumber, airfield) >= distance)
                allowed.Add(cell);
        }
        return allowed;
    }

    public override bool ForceMayAutopilotToHex(Force force, int hex) => !ForceIsRestricted(force) || !RestrictedHexes().Contains(hex);

    public override string? AutoPilotRestrictionForForce(Force force) =>
        ForceIsRestricted(force) ? L.Str("Scenario_SantaCruz_NavalMoveRestriction") : null;

    public override List<int> HexesToEmphasize() => IsPlayedByJapanese ? RestrictedHexes() : [];
}
