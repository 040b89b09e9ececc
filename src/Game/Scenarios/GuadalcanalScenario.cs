using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>Both sides bring their last reserves to the island, and battleships fight for the way.</summary>
public class GuadalcanalScenario : SolomonsScenario
{
    const string Squadrons = "Air2", Scouts = "Air3";

    /// <summary>Companies aboard a Japanese transport: the rest of its holds is full of stores.</summary>
    const int CompaniesPerTransport = 4;

    public GuadalcanalScenario()
    {
        title = ScenarioTitle.Guadalcanal;
        Texts = "Guadalcanal";
        YYYYMM = "194211";
        SetTimePeriod(TimePeriod_OctDec42);
        (date, date_Phone1, date_Phone2) = ("November 3-15, 1942", "1942", "3-15 Nov.");
        imageName = "ScenImg_Guadalcanal";
        loadingImageName = "ScenLoading_Guadalcanal";
        displayOrder = 40;
        carrierComplementRatio[US] = 79;
        aiSeekAirfieldShelter[US] = true;
        variants =
        [
            ScenarioOption_Guadalcanal_NoNavalBombardmentOnHendersonField,
            ScenarioOption_Guadalcanal_JapanHasEnoughFuel, ScenarioOption_RandomSetUp,
        ];
    }

    public override void Reload()
    {
        CloseToDraws("Duncan", "Fubuki", "Furutaka", "Shokaku");
        GD.map.AddCoastWatcherHex(Japanese, 4051);
        BaseNamed("Kahili").mayBeAbandonned = false;
        if (GD.IsSidePlayedByComputer(Japanese))
        {
            aINavalBombardmentMission[Japanese] = aIStrategicTransportMission[Japanese] = true;
            aiRebaseRate = 0;
        }
        if (GD.IsSidePlayedByComputer(US))
            aILongRangeNavalInterdiction[US] = aIStrategicTransportMission[US] = aINavalBombardmentMission[US] = true;
        base.Reload();
    }

    public override string? SpecialRulesSummary() =>
        base.SpecialRulesSummary() + "\n" + L.Str("Scenario_Guadalcanal_SpecialRules2");

    public override List<VictoryItem> VictoryItems() =>
    [
        .. base.VictoryItems(),
        new VictoryItem_GuadalcanalTassafaronga(), new VictoryItem_GuadalcanalLungaPoint(), new VictoryItem_Attrition(),
    ];

    // What both sides want and commit

    public override void DetermineObjectives()
    {
        isInterdictionMission[Japanese] = isInterdictionMission[US] = true;
        base.DetermineObjectives();
    }

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        Commit(Japanese, carriers: 13, surface: 20, transports: 11);
        Commit(US, carriers: 0, surface: 0, transports: 0);
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 100;

        if (IsOptionPlayed(ScenarioOption_Guadalcanal_JapanHasEnoughFuel))
        {
            OpenToDraws("Mutsu", "Nagato", "Yamato");
            surfaceCommitmentLimit[Japanese] += 10;
        }
        CloseToDraws("Hiyo", "Shokaku", "Zuiho", "Chikuma");
    }

    // Orders of battle

    protected override void USSetUp()
    {
        bool isAgainstHuman = IsComputerAgainstHuman(US);

        var battleships = Sail(TF(64), Objective_LungaPoint, At(EspirituSanto), "Washington", "South Dakota", "Benham", "Walke");
        ShipNamed("Enterprise").destroyedElevators = 1;
        var enterprise = Muster(TF(16), Objective_LungaPoint, "Northampton", "Russell", "Hughes", "Mustin", "Anderson", "Enterprise");
        if (isAgainstHuman) Join(battleships, From(enterprise, 2));
        Sail(enterprise, At(EspirituSanto), "San Diego");

        var cruisers = Sail(TG(67, 3), Objective_LungaPoint, Near(4050, 2), "Portland", "Juneau", "O'Bannon");
        if (isAgainstHuman) battleships.escortedForceNumber = cruisers.number;

        // The convoy and its cover
        var eastOfGuadalcanal = Near(4347, 1);
        Sail(TG(67, 4), Objective_LungaPoint, eastOfGuadalcanal, "San Francisco", "Helena", "Pensacola",
            "Buchanan", "Laffey", "Sterett", "Gwin", "Shaw", "Cushing", "Preston");
        var convoy = Muster(TG(67, 1), Objective_LungaPoint,
            "Atlanta", "Aaron Ward", "Lardner", "McCalla", "Maury", "Fletcher", "Monssen", "Barton");
        Join(cruisers, From(convoy, 3));
        Sail(convoy, eastOfGuadalcanal,
            "Crescent City", "McCawley", "Pdt. Adams", "Pdt. Jackson", "Libra", "Beltegeuse", "Zeilin");

        Patrol<Perch>(1);
        Patrol<Tambor>(4);
        Patrol<Gato>(1);
        EndSetUp(US);
    }

    protected override void JapaneseSetUp()
    {
        if (IsFleetDrawn)
        {
            DrawJapaneseFleet();
        }
        else
        {
            SailHistoricalFleet();
            EndSetUp(Japanese);
        }

        Patrol<Kaichu>(1);
        Patrol<Junsen>(3);
        Patrol<OtsuGataB>(2);
        Patrol<KoGataA>(1);
        Patrol<HeiGataC>(1);
        Patrol<Kaidai6>(1);
        HoldBackLargestForces();
    }

    /// <summary>Where the forces stand is for the end of the set-up to say.</summary>
    void SailHistoricalFleet()
    {
        Sail(Objective_Guadalcanal, At(Rabaul), "Junyo", "Kongo", "Haruna", "Atago", "Takao", "Sendai",
            "Hatsuyuki", "Shirayuki", "Ayanami", "Uranami", "Shikinami");
        Sail(Objective_Guadalcanal, At(Rabaul), "Kinugasa", "Chokai", "Suzuya", "Maya", "Isuzu", "Tenryu",
            "Ashashio", "Michishio", "Yugumo", "Kazagumo", "Makigumo");

        // The convoy, in two groups
        Sail(Objective_Guadalcanal, At(Rabaul), "Hayashio", "Oyashio", "Kawakaze", "Suzukaze",
            "Brisbane Maru", "Nako Maru", "Canberra Maru", "Nagara Maru", "Sado Maru", "Arizona Maru");
        Sail(Objective_Guadalcanal, At(Rabaul), "Umikaze", "Kagero", "Makinami", "Takanami", "Mochizuki",
            "Yamazuki Maru", "Kinugasa Maru", "Hirokawa Maru", "Yamaura Maru", "Shinano Maru");

        // The bombardment force, and its rearguard
        var bombardment = Muster(default, Objective_Guadalcanal, "Hiei", "Kirishima", "Tone", "Chikuma", "Nagara",
            "Akatsuki", "Inazuma", "Ikazuchi", "Teruzuki", "Asagumo", "Harusame", "Murasame", "Yudachi", "Samidare");
        Sail(Objective_Guadalcanal, At(Rabaul), "Shigure", "Yugure", "Shiratsuyu", "Amagiri",
            When(ScenarioOption_Guadalcanal_JapanHasEnoughFuel, "Mutsu", "Nagato", "Yamato"), From(bombardment, 2));
        Sail(bombardment, At(Rabaul));
    }

    /// <summary>The largest convoy is still in port, and one of the strongest surface forces far behind.</summary>
    static void HoldBackLargestForces()
    {
        var forces = GD.GetNonSubmarineForces().Side(Japanese);
        var convoys = forces.With(force => force.IsTransport()).ToList();
        foreach (var transport in convoys.SelectMany(convoy => convoy._Ships.OfType<TRS>()))
            transport._CargoLoaded = CompaniesPerTransport;

        var warships = forces.With(force => force.IsSurface() && !force.hasBeenRemovedFromPlay).ToList();
        var strongest = warships.GroupBy(force => force.IsLargeSurface() ? 3 : force.IsMediumSurface() ? 2 : 1).MaxBy(size => size.Key);
        if (strongest != null) DiceUtil.RandomItemFromCollection(strongest.ToList())!.hexNumber = Near(2469, 2).Draw();
        if (convoys.MaxBy(convoy => convoy.NumberOf<TRS>()) is { } largest) largest.hexNumber = Rabaul;
    }

    public override void FirstTurnSetUpComplement(SideType side)
    {
        if (ExpectsTenders(side)) SendTendersTo("Vanikoro", Objective_SantaCruz);
    }

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? base.SubPatrolAreaDistribution(US)
        : new()
        {
            [SubPatrolArea.SWPacific_Guadalcanal] = 2,
            [SubPatrolArea.SWPacific_EspirituSanto] = 1,
            [SubPatrolArea.SWPacific_SantaCruz] = 1,
            [SubPatrolArea.SWPacific_Rennell] = 1,
        };

    public override void FinishAirBasesSetUp()
    {
        BaseNamed("Rabaul").searchBox.Sweep(2, DirectionType.E);
        BaseNamed("Buka").searchBox.Sweep(2, DirectionType.E);
        BaseNamed("Kahili").searchBox.Sweep(3, DirectionType.E);
        base.FinishAirBasesSetUp();
    }

    // Aircraft on their way to Espiritu Santo

    public override void BeforePlayerSegment()
    {
        const string Location = "Scenario_Guadalcanal_ReinforcementLocationAir2";
        int day = GD.GameSequence().day;
        bool isAgainstHuman = IsComputerAgainstHuman(US);

        if (day == 1 && !reinforcementAirUnitGroups.ContainsKey(Squadrons))
        {
            Announce(Squadrons, isAgainstHuman
                ? Ferried(("F4F", 6), ("TBF", 2), ("SBD", 4), ("P38", 2))
                : Ferried(("F4F", 4), ("TBF", 1), ("SBD", 3), ("P38", 2), (DiceUtil.DX(2) == 1 ? "TBF" : "F4F", 1)), Location);
        }
        if (day <= 2 && !reinforcementAirUnitGroups.ContainsKey(Scouts))
            Announce(Scouts, Ferried(("A29", isAgainstHuman ? 2 : 1)), Location);
    }

    public override void CheckReinforcement()
    {
        if (GD.GameSequence() is { day: 2, turn: 1 }) Arrive(Squadrons, "Espiritu Santo");
        if (GD.GameSequence() is { day: 3, turn: 1 }) Arrive(Scouts, "Espiritu Santo");
    }
}
