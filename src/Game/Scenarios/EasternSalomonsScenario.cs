using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>Japan sends the first troops back to Guadalcanal, and its carriers with them.</summary>
public class EasternSalomonsScenario : SolomonsScenario
{
    public EasternSalomonsScenario()
    {
        title = ScenarioTitle.EasternSolomons;
        Texts = "EasternSolomons";
        YYYYMM = "194208";
        SetTimePeriod(TimePeriod_AugSept42);
        (date, date_Phone1, date_Phone2) = ("August 20-26, 1942", "1942", "20-26 Aug.");
        imageName = "ScenImg_Eastern_Solomons";
        loadingImageName = "ScenLoading_Eastern_Solomons";
        displayOrder = 20;
        carrierComplementRatio[US] = 80;
        variants =
        [
            ScenarioOption_EasternSolomons_Hiryu, ScenarioOption_EasternSolomons_NoSavo,
            ScenarioOption_RandomSetUp, ScenarioOption_EasternSolomons_BellyTank,
        ];
    }

    public override void Reload()
    {
        GD.map.AddCoastWatcherHex(Japanese, 4051);
        base.Reload();
    }

    public override List<VictoryItem> VictoryItems() =>
    [
        .. base.VictoryItems(),
        new VictoryItem_GuadalcanalTassafaronga(), new VictoryItem_GuadalcanalLungaPoint(), new VictoryItem_Attrition(),
    ];

    // What both sides want and commit

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        Commit(Japanese, carriers: 45, surface: 20, transports: 5);
        Commit(US, carriers: 0, surface: 0, transports: 0);
        fleetRetirementLimit[Japanese] = 85;
        fleetRetirementLimit[US] = 60;

        if (IsOptionPlayed(ScenarioOption_EasternSolomons_Hiryu))
        {
            OpenToDraws("Hiryu");
            carrierCommitmentLimit[Japanese] += ShipNamed("Hiryu").HangarCapacity();
        }
        if (IsOptionPlayed(ScenarioOption_EasternSolomons_NoSavo))
        {
            OpenToDraws("Kako");
            surfaceCommitmentLimit[Japanese] += 1;
            fleetRetirementLimit[US] += 10;
            surfaceCommitmentLimit[US] += 4;
        }
    }

    // Orders of battle

    protected override void USSetUp()
    {
        var southeastOfMalaita = Near(5242, 2, openSea: true);

        Sail(TF(11), Objective_LungaPoint, southeastOfMalaita, "Saratoga", "Minneapolis", "New Orleans", "Australia", "Hobart",
            "Phelps", "Farragut", "Worden", "Macdonough", "Dewey");
        Sail(TF(16), Objective_LungaPoint, southeastOfMalaita, "Enterprise", "North Carolina", "Portland", "Atlanta",
            "Balch", "Benham", "Maury", "Ellet", "Grayson", "Monssen");
        ShipNamed("Wasp").GetDamageToPropulsion();
        Sail(TF(18), Objective_LungaPoint, Near(5933, 1, 2, openSea: true), "Wasp", "San Francisco", "Salt Lake City", "San Juan",
            "Farenholt", "Aaron Ward", "Buchanan", "Lang", "Sterett", "Stack", "Selfridge");
        Sail(TG(2, 6), Objective_LungaPoint, Near(4446, 2, openSea: true), "Long Island", "Helena", "Dale", "Aylwin");

        // The way to Guadalcanal
        Sail(TG(62, 7), Objective_LungaPoint, Near(4148, 2), Loaded("McKean", "Little", "Gregory", "Colhoun", "Manley", "Stringham"));
        Sail(TG(62, 8), Objective_LungaPoint, At(EspirituSanto), Loaded("Alhena", "Formalhaut"), "Helm", "Blue", "Henley",
            When(ScenarioOption_EasternSolomons_NoSavo, "Quincy", "Astoria", "Canberra", "Vincennes", "Patterson", "Ralph Talbot"));

        Patrol<SType>(4);
        EndSetUp(US);
    }

    protected override void JapaneseSetUp()
    {
        if (IsFleetDrawn) RandomSetUp(Japanese);
        else SailHistoricalFleet();

        Patrol<Kaichu>(1);
        Patrol<OtsuGataB>(7);
        Patrol<KoGataA>(2);
        Patrol<Kaidai6>(2);
        Sail(Objective_Guadalcanal, At(Rabaul), DD(4 + DiceUtil.DX(4), loaded: true));
        EndSetUpAtSea();
    }

    void SailHistoricalFleet()
    {
        var northOfTheSolomons = Near(2250, 2, openSea: true);

        Sail(TF_Support, Objective_Guadalcanal, Near(2460, 2), "Mutsu", "Harusame", "Samidare", "Murasame");
        Sail(TF_Mobile, Objective_Guadalcanal, northOfTheSolomons, "Ryujo", When(ScenarioOption_EasternSolomons_Hiryu, "Hiryu"),
            "Tone", "Amatsukaze", "Tokitsukaze");
        Sail(TF_3rdFleet, Objective_Guadalcanal, northOfTheSolomons, "Zuikaku", "Shokaku",
            "Yugumo", "Kazagumo", "Makigumo", "Agikumo", "Hatsukaze", "Akizuki");
        Sail(TF_Advanced, Objective_Guadalcanal, northOfTheSolomons, "Atago", "Maya", "Takao", "Myoko", "Haguro", "Yura",
            "Kuroshio", "Oyashio", "Hayashio", "Minegumo", "Natsugumo", "Asagumo");
        Sail(TF_Vanguard, Objective_Guadalcanal, Near(2550, 1), "Hiei", "Kirishima", "Chikuma", "Suzuya", "Kumano", "Nagara",
            "Nowaki", "Maikaze", "Tanikaze");

        // The convoy of Rabaul and its cover
        var convoy = Muster(TF_8thFleet, Objective_Guadalcanal, "Jintsu",
            "Suzukaze", "Kawakaze", "Umikaze", "Kagero", "Isokaze", "Mutsuki", "Yayoi", "Shigure", "Uzuki");
        Sail(TF_Covering, Objective_Guadalcanal, At(3458), "Chokai", "Kinugasa", "Aoba", "Furutaka", From(convoy, 2));
        Sail(convoy, At(Rabaul), "Boston Maru", "Daifuku Maru", "Kinryu Maru");
    }

    /// <summary>Seaplane tenders join, unless the player leaves the seaplanes to themselves.</summary>
    public override void FirstTurnSetUpComplement(SideType side)
    {
        if (ExpectsTenders(side)) OpenNdeni();
        if (side != Japanese || IsOptionPlayed(ScenarioOption_RandomSetUp) || !LeadsItsSeaPlanesHere(Japanese)) return;

        var chitose = ShipNamed("Chitose");
        if (chitose._HasBeenBroughtIntoPlay) return;

        var advanced = GD.GetForceByNickName(TF_Advanced)!;
        TransferXShipFromTo(1, advanced, GD.GetForceByNickName(TF_Vanguard)!);
        Join(advanced, chitose.name);
        chitose.InitSeaPlaneComplement();
    }

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? new()
        {
            [SubPatrolArea.SWPacific_IronBottomSound] = 2,
            [SubPatrolArea.SWPacific_Rabaul] = 1,
            [SubPatrolArea.SWPacific_Guadalcanal] = 2,
        }
        : new()
        {
            [SubPatrolArea.SWPacific_Guadalcanal] = 1,
            [SubPatrolArea.SWPacific_EspirituSanto] = 2,
        };

    public override void FinishAirBasesSetUp()
    {
        BaseNamed("Rabaul").searchBox.Sweep(3, DirectionType.E);
        base.FinishAirBasesSetUp();
    }
}
