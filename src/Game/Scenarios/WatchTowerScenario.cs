using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The Marines land on Guadalcanal, and Japan gathers all it has to throw them back.</summary>
public class WatchTowerScenario : SolomonsScenario
{
    const string Bombers = "G4M", FlyingBoats = "PBY";

    public WatchTowerScenario()
    {
        title = ScenarioTitle.Watchtower;
        Texts = "WatchTower";
        YYYYMM = "194208";
        SetTimePeriod(TimePeriod_AugSept42);
        (date, date_Phone1, date_Phone2) = ("August 5-8, 1942", "1942", "5-8 Aug.");
        imageName = "ScenImg_Watchtower";
        loadingImageName = "ScenLoading_Watchtower";
        difficulty = 1;
        displayOrder = 18;
        carrierComplementRatio[US] = 85;
        variants = [ScenarioOption_EasternSolomons_Hiryu, ScenarioOption_WatchTower_OperativeAirfield, ScenarioOption_WatchTower_Hornet];
    }

    public override void Reload()
    {
        GD.map.AddCoastWatcherHex(Japanese, 4050);
        if (GD.IsSidePlayedByComputer(Japanese)) aILongRangeNavalInterdiction[Japanese] = true;
        if (GD.IsSidePlayedByComputer(US)) aIStrategicTransportMission[US] = true;
        base.Reload();
    }

    public override string? SpecialRulesSummary() => null;

    public override List<VictoryItem> VictoryItems() =>
        [.. base.VictoryItems(), new VictoryItem_Guadalcanal_WatchTower(), new VictoryItem_Attrition()];

    // What both sides want and commit

    public override void DetermineObjectives()
    {
        isInterdictionMission[Japanese] = true;
        Contest(Objective_WatchTower_Guadalcanal, by: US, priority: 1, combatForces: 20);
    }

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        Commit(Japanese, carriers: 45, surface: 20, transports: 0);
        Commit(US, carriers: 0, surface: 0, transports: 0);
        fleetRetirementLimit[Japanese] = 85;
        fleetRetirementLimit[US] = 90;

        OpenToDraws("Kako");
        if (IsOptionPlayed(ScenarioOption_WatchTower_OperativeAirfield)) fleetRetirementLimit[Japanese] += 30;
        if (IsOptionPlayed(ScenarioOption_EasternSolomons_Hiryu))
        {
            OpenToDraws("Hiryu");
            carrierCommitmentLimit[Japanese] += ShipNamed("Hiryu").HangarCapacity();
        }
        if (IsOptionPlayed(ScenarioOption_WatchTower_Hornet))
        {
            fleetRetirementLimit[US] += 20;
            carrierCommitmentLimit[US] += ShipNamed("Hornet").HangarCapacity();
        }
    }

    // Orders of battle

    protected override void USSetUp()
    {
        var southeastOfGuadalcanal = Near(5037, 3, openSea: true);

        Sail(TF(11), Objective_WatchTower_Guadalcanal, southeastOfGuadalcanal,
            "Saratoga", "Phelps", "Macdonough", "Farragut", "Worden", "Dale");
        Sail(TF(16), Objective_WatchTower_Guadalcanal, southeastOfGuadalcanal,
            "Enterprise", "North Carolina", "Portland", "Atlanta", "Balch", "Benham", "Maury", "Grayson", "Gwin",
            When(ScenarioOption_WatchTower_Hornet, "Hornet"));
        Sail(TF(18), Objective_WatchTower_Guadalcanal, southeastOfGuadalcanal,
            "Wasp", "San Francisco", "Salt Lake City", "Farenholt", "Aaron Ward", "Sterett", "Stack", "Lang", "Laffey");

        if (GD.IsSidePlayedByComputer(US))
        {
            SailComputersLandingForce(southeastOfGuadalcanal);
        }
        else
        {
            SailPlayersLandingForce(southeastOfGuadalcanal);
            Patrol<SType>(4);
        }
        EndSetUp(US);
    }

    /// <summary>Cruisers and transports sail apart.</summary>
    void SailComputersLandingForce(Place waters)
    {
        Sail(TG(62, 2), Objective_WatchTower_Guadalcanal, waters,
            "Australia", "Canberra", "Chicago", "Hobart", "Patterson", "Bagley", "Blue", "Helm", "Ralph Talbot");
        Sail(TG(62, 3), Objective_WatchTower_Guadalcanal, waters,
            "Vincennes", "Astoria", "Quincy", "Dewey", "Wilson", "Ellet", "Hull");
        Sail(TG(62, 6), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Hunter Liggett", "Formalhaut", "Alchiba", "Beltegeuse", "Alhena", "Pdt. Adams", "Pdt. Hayes", "Crescent City"),
            "Southard", "Trever", "Mugford", "Henley");
        Sail(TG(62, 8), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Fuller", "Amer. Legion", "Bellatrix", "McCawley", "Barnett", "Libra", "George Clymer"),
            "Hovey", "Hopkins", "Selfridge", "Jarvis");
        Sail(TG(62, 4), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Heywood", "Zeilin", "Pdt. Jackson", "Neville"), "San Juan", "Monssen", "Buchanan");
        Sail(TG(62, 5), Objective_WatchTower_Guadalcanal, waters, Loaded("Little", "McKean", "Gregory", "Colhoun"), "Zane");
    }

    void SailPlayersLandingForce(Place waters)
    {
        Sail(TG(62, 6), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Alhena", "Formalhaut", "Fuller", "Pdt. Jackson", "Hunter Liggett"), "Selfridge", "Henley", "Hovey");
        Sail(TG(62, 8), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Heywood", "Zeilin", "McCawley", "Barnett", "Amer. Legion", "Pdt. Adams"), "Jarvis", "Ellet", "Hull");
        Sail(TG(62, 3), Objective_WatchTower_Guadalcanal, waters,
            "Vincennes", "Astoria", "Quincy", Loaded("Beltegeuse"), "Dewey", "Mugford", "Helm", "Wilson");
        Sail(TG(62, 4), Objective_WatchTower_Guadalcanal, waters, "San Juan", "Hobart", Loaded("Neville"), "Monssen", "Buchanan");
        Sail(TG(62, 2), Objective_WatchTower_Guadalcanal, waters,
            "Australia", "Canberra", "Chicago", "Patterson", "Bagley", "Blue");
        Sail(TG(62, 5), Objective_WatchTower_Guadalcanal, waters, Loaded("Little", "McKean", "Gregory", "Colhoun"), "Zane");
        Sail(TG(62, 7), Objective_WatchTower_Guadalcanal, waters,
            Loaded("Crescent City", "Bellatrix", "Libra", "George Clymer", "Pdt. Hayes", "Alchiba"), "Trever", "Hopkins", "Southard");
    }

    /// <summary>Where the forces stand is for the end of the set-up to say.</summary>
    protected override void JapaneseSetUp()
    {
        // Against another player, the ships of Rabaul stay out of it.
        var fromRabaul = Muster(default, Objective_None);
        if (!GD.IsMultiPlayerGame())
        {
            Join(fromRabaul, "Jintsu", "Suzukaze", "Kawakaze", "Umikaze", "Kagero", "Isokaze", "Mutsuki", "Yayoi", "Shigure", "Uzuki",
                "Chokai", "Kinugasa", "Aoba", "Furutaka", "Kako");
        }

        Sail(Objective_Guadalcanal, At(Rabaul), "Ryujo", "Tone", "Amatsukaze", "Tokitsukaze",
            When(ScenarioOption_EasternSolomons_Hiryu, "Hiryu"), From(fromRabaul, 6));
        Sail(Objective_Guadalcanal, At(Rabaul), "Hiei", "Kirishima", "Chikuma", "Nagara", "Nowaki", "Maikaze", "Tanikaze",
            From(fromRabaul, 3));
        Sail(Objective_Guadalcanal, At(Rabaul), "Zuikaku", "Shokaku", "Yugumo", "Kazagumo", "Makigumo", "Agikumo", "Hatsukaze", "Akizuki",
            From(fromRabaul, 2));
        Sail(Objective_Guadalcanal, At(Rabaul), "Mutsu", "Harusame", "Samidare", "Murasame", From(fromRabaul, 4));
        Sail(Objective_Guadalcanal, At(Rabaul), "Atago", "Maya", "Takao", "Myoko", "Haguro", "Yura",
            "Kuroshio", "Oyashio", "Hayashio", "Minegumo", "Natsugumo", "Asagumo");
        EndSetUp(Japanese);
    }

    public override void FirstTurnSetUpComplement(SideType side)
    {
        if (ExpectsTenders(side)) SendTendersTo("Malaita", Objective_WatchTower_Guadalcanal, TF(99));
    }

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? base.SubPatrolAreaDistribution(US)
        : new()
        {
            [SubPatrolArea.SWPacific_Guadalcanal] = 1,
            [SubPatrolArea.SWPacific_EspirituSanto] = 1,
            [SubPatrolArea.SWPacific_SantaCruz] = 1,
            [SubPatrolArea.SWPacific_Rennell] = 1,
        };

    public override void FinishAirBasesSetUp()
    {
        BaseNamed("Rabaul").searchBox.Sweep(2, DirectionType.E);
        if (IsOptionPlayed(ScenarioOption_WatchTower_OperativeAirfield))
            BaseNamed("Guadalcanal").searchBox.Sweep(4, DirectionType.NE, 20);
        base.FinishAirBasesSetUp();
    }

    // Aircraft on their way

    public override void BeforePlayerSegment()
    {
        if (GD.GameSequence().day > 1) return;

        int more = IsComputerAgainstHuman(Japanese) ? 1 : 0;
        if (!reinforcementAirUnitGroups.ContainsKey(Bombers))
            Announce(Bombers, Ferried(("G4M", 4 + more), ("A6M", 3 + more)), "Scenario_WatchTower_ReinforcementLocationAirJap");
        if (!reinforcementAirUnitGroups.ContainsKey(FlyingBoats))
            Announce(FlyingBoats, Ferried(("PBY", 2)), "Scenario_WatchTower_ReinforcementLocationAirUS");
    }

    public override void CheckReinforcement()
    {
        if (GD.GameSequence() is not { day: 2, turn: 1 }) return;

        Arrive(Bombers, "Rabaul");
        Arrive(FlyingBoats, BaseNamed("Malaita").isActive ? "Malaita" : "Luganville");
    }
}
