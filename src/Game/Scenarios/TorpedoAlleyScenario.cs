using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>A convoy has to get to Guadalcanal, through waters where submarines lie in wait.</summary>
public class TorpedoAlleyScenario : SolomonsScenario
{
    const int Kavieng = 2567;

    public TorpedoAlleyScenario()
    {
        title = ScenarioTitle.TorpedoAlley;
        Texts = "TorpedoAlley";
        YYYYMM = "194209";
        SetTimePeriod(TimePeriod_AugSept42);
        (date, date_Phone1, date_Phone2) = ("September 12-15, 1942", "1942", "12-15 Sept.");
        imageName = "ScenImg_Torpedo_Alley";
        loadingImageName = "ScenLoading_Torpedo_Alley";
        startTurn = 5;
        carrierComplementRatio[Japanese] = carrierComplementRatio[US] = 75;
        aiSeekAirfieldShelter[US] = true;
        variants =
        [
            ScenarioOption_EasternSolomons_BellyTank, ScenarioOption_TorpedoAlley_Saratoga,
            ScenarioOption_TorpedoAlley_LandReinforcement, ScenarioOption_TorpedoAlley_Junyo,
        ];
    }

    public override void Reload()
    {
        GD.map.AddCoastWatcherHex(Japanese, 4051);
        if (GD.IsSidePlayedByComputer(Japanese)) aILongRangeNavalInterdiction[Japanese] = true;
        if (GD.IsSidePlayedByComputer(US)) aIStrategicTransportMission[US] = true;
        base.Reload();
    }

    public override string? SpecialRulesSummary() => null;

    public override List<VictoryItem> VictoryItems() =>
    [
        .. base.VictoryItems(),
        new VictoryItem_GuadalcanalTassafaronga(), new VictoryItem_GuadalcanalLungaPoint(),
        new VictoryItem_TorpedoAlley_Guadalcanal(), new VictoryItem_Attrition(),
    ];

    // What both sides want and commit

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 70;
        if (IsOptionPlayed(ScenarioOption_TorpedoAlley_Saratoga))
        {
            fleetRetirementLimit[US] += 20;
            carrierCommitmentLimit[US] += 40;
        }
        if (IsOptionPlayed(ScenarioOption_TorpedoAlley_Junyo))
        {
            fleetRetirementLimit[Japanese] += 10;
            carrierCommitmentLimit[Japanese] += 20;
        }
    }

    // Orders of battle

    protected override void USSetUp()
    {
        // The convoy, in two groups
        var first = Muster(TF(62), Objective_LungaPoint,
            Loaded("McFarland", "Zane", "Trever", "McKean", "Southard", "Hovey", "Hopkins"),
            "Bagley", "Patterson", "Morris", "Monssen", "Macdonough");
        var second = Muster(TF(65), Objective_LungaPoint, From(first, 6));
        var cruisers = Muster(default, Objective_None, "Boise", "Atlanta", "Minneapolis");
        Sail(first, Near(EspirituSanto, 1), "Heywood", "McCawley", From(cruisers, 2));
        Sail(second, With(first), "Bellatrix", "Fuller", From(cruisers, 1));

        var wasp = Sail(TF(18), Objective_LungaPoint, At(EspirituSanto), "Wasp", "North Carolina", "San Francisco", "Helena", "Juneau",
            "Laffey", "Aaron Ward", "Lansdowne", "Lardner", "Farenholt", "O'Brien");
        var hornet = Sail(TF(17), Objective_LungaPoint, At(EspirituSanto), "Hornet", "Pensacola", "Northampton", "Salt Lake City",
            "San Diego", "Anderson", "Mustin", "Russell", "Duncan");
        if (IsOptionPlayed(ScenarioOption_TorpedoAlley_Saratoga)) Join(DiceUtil.DX(2) == 1 ? hornet : wasp, "Saratoga");

        Patrol<SType>(4);
        Patrol<Salmon>(1);
        Patrol<Sargo>(2);
        Patrol<Gato>(1);
        EndSetUp(US);
    }

    protected override void JapaneseSetUp()
    {
        // Troops for Guadalcanal
        Sail(Objective_Guadalcanal, At(3458), Loaded("Shikinami", "Sazanami", "Umikaze", "Suzukaze", "Ushio", "Yudachi"));
        if (IsOptionPlayed(ScenarioOption_TorpedoAlley_LandReinforcement))
        {
            Sail(TF_Support, Objective_Guadalcanal, At(Kavieng),
                Loaded("Nisshin", "Chitose", "Yura", "Sendai", "Akatsuki", "Ikazuchi", "Shirayuki", "Yamagumo", "Murakumo"));
        }

        // The fleet, which shares its destroyers out
        var destroyers = Muster(default, Objective_None, "Makigumo", "Tokitsukaze", "Tanikaze", "Agikumo", "Yukikaze", "Hatsukaze",
            "Amatsukaze", "Hayashio", "Nowaki", "Oyashio", "Makinami", "Naganami", "Natsugumo", "Minegumo", "Asagumo");
        var vanguard = Sail(TF_Vanguard, Objective_Guadalcanal, Near(2637, 2, openSea: true),
            "Kongo", "Haruna", "Nagara", "Atago", "Maya", "Takao", "Haguro", "Myoko");
        var carriers = Sail(TF_3rdFleet, Objective_Guadalcanal, Near(2637, 2, openSea: true), "Zuikaku", "Shokaku", "Zuiho");
        var battleships = Sail(TF_2ndFleet, Objective_Guadalcanal, Near(2637, 2), "Hiei", "Kirishima");
        Sail(TF_ST, Objective_SantaCruz, At(3458), Steering(BaseNamed("Ndeni").hexNumber),
            Building("Kunikawa Maru"), "Murasame", "Samidare", "Harusame", "Ariake");

        Join(battleships, From(vanguard, DiceUtil.DX(3) - 1));
        Join(carriers, From(vanguard, DiceUtil.DX(3) - 1));
        if (IsOptionPlayed(ScenarioOption_TorpedoAlley_Junyo))
        {
            var junyo = Sail(TF_Advanced, Objective_Guadalcanal, Near(2637, 2), "Junyo", "Isonami", "Inazuma", DD(1));
            Join(junyo, From(vanguard, DiceUtil.DX(2) - 1));
        }
        Join(battleships, From(destroyers, 3));
        Join(carriers, From(destroyers, 3));
        Join(vanguard, From(destroyers, 3));
        while (destroyers.count > 0) Join(NextToBeScreened(carriers, vanguard, battleships), From(destroyers, 1));

        Patrol<Junsen>(6);
        Patrol<KoGataA>(1);
        Patrol<OtsuGataB>(2);
        Patrol<HeiGataC>(2);
        Patrol<Kaidai6>(3);
        EndSetUpAtSea();
    }

    static Force NextToBeScreened(Force carriers, Force vanguard, Force battleships)
    {
        while (true)
        {
            if (DiceUtil.D10() >= 9 && HasRoom(carriers)) return carriers;
            if (DiceUtil.D10() <= 4 && HasRoom(vanguard)) return vanguard;
            if (HasRoom(battleships)) return battleships;
        }
    }

    public override void FirstTurnSetUpComplement(SideType side)
    {
        DismissTenders(side);
        if (ExpectsTenders(side)) OpenNdeni();
    }

    /// <summary>The fleets are placed before the first turn. Japanese troops and tenders are on their way already.</summary>
    public override List<int> ForceSetUpHexes(Force force)
    {
        if (force.IsSubmarine()) return base.ForceSetUpHexes(force);
        if (force.IsUS())
        {
            return
            [
                .. GD.map.ParallepipedRectangle(5638, DirectionType.E, DirectionType.NE, 2, 4),
                .. GD.map.ParallepipedRectangle(6146, DirectionType.E, DirectionType.NE, 6, 2),
            ];
        }
        if (force.IsTransport() || FleetOf(force) is TF_ST or TF_Support) return [];

        return [.. GD.map.ParallepipedRectangle(2646, DirectionType.E, DirectionType.NW, 8, 4), .. Near(2761, 2).Hexes];
    }

    public override int ForceSetUpPrecision(Force force) => force.IsTransport() ? 1 : 2;

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? base.SubPatrolAreaDistribution(US)
        : new()
        {
            [SubPatrolArea.SWPacific_Guadalcanal] = 1,
            [SubPatrolArea.SWPacific_EspirituSanto] = 2,
            [SubPatrolArea.SWPacific_SantaCruz] = 1,
            [SubPatrolArea.SWPacific_Rennell] = 1,
            [SubPatrolArea.SWPacific_NoumeaWest] = 1,
        };

    public override void FinishAirBasesSetUp()
    {
        BaseNamed("Rabaul").searchBox.Sweep(2, DirectionType.E);
        BaseNamed("Buka").searchBox.Sweep(3, DirectionType.E);
        base.FinishAirBasesSetUp();
    }

    // Henderson Field

    /// <summary>Shells count half.</summary>
    public override void FixedAirBaseHit(FixedAirBase airbase, int hitPoints, bool byNavalBomardment)
    {
        if (airbase is Guadalcanal)
            RaiseEventCount(ScenarioEvent_TorpedoAlley_GuadalcanalHits, byNavalBomardment ? hitPoints / 2 : hitPoints);
    }

    /// <summary>The Japanese are keen on the airfield until it is hit, and again the more it has been.</summary>
    public override int ExtraDiceWhenDeterminingATargetForTargetType(TargetType targetType, SideType side)
    {
        if (targetType != TargetType.Airfield || side != Japanese)
            return base.ExtraDiceWhenDeterminingATargetForTargetType(targetType, side);

        return events.ContainsKey(ScenarioEvent_TorpedoAlley_GuadalcanalHits)
            ? DiceUtil.DieRollTest(faces: 20, dice: 2, maximum: EventCount(ScenarioEvent_TorpedoAlley_GuadalcanalHits))
            : 2;
    }
}
