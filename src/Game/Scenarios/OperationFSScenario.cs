using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>Japan reaches for the islands on the way from America to Australia. Nobody knows which fleets will meet there.</summary>
public class OperationFSScenario : HistoricalScenario
{
    public OperationFSScenario()
    {
        title = ScenarioTitle.OperationFS;
        Texts = "OperationFS";
        map = MapType.SwPacific;
        YYYYMM = "194207";
        SetTimePeriod(TimePeriod_AugSept42);
        (date, date_Phone1, date_Phone2) = ("July 5-8, 1942", "1942", "July");
        imageName = "ScenImg_Operation_FS";
        loadingImageName = "ScenLoading_Operation_FS";
        difficulty = 2;
        enforceRandomSetUp = true;
        variants =
        [
            ScenarioOption_OperationFS_AtlanticFleet, ScenarioOption_OperationFS_Diversion, ScenarioOption_OperationFS_Midway,
            ScenarioOption_OperationFS_NoCoralSea, ScenarioOption_OperationFS_ObsoleteAircrafts,
            ScenarioOption_OperationFS_SantaCruz, ScenarioOption_OperationFS_SolomonBypassed, ScenarioOption_OperationFS_Yamato,
        ];
    }

    bool IsPincer => GD.IsSidePlayedByComputer(US) && aiStrategy == ScenarioStrategy_OperationFS_Pincer;

    public override void Reload()
    {
        base.Reload();
        if (GD.IsSidePlayedByComputer(US)) aILongRangeNavalInterdiction[US] = true;
        if (GD.IsSidePlayedByComputer(Japanese)) aIStrategicTransportMission[Japanese] = true;
    }

    /// <summary>It never took place.</summary>
    public override string DisplayGeneralNotes() => "";

    public override string? SpecialRulesSummary() => L.Str("Victory_OperationFS_JapaneseControl");

    public override List<VictoryItem> VictoryItems() =>
        [.. base.VictoryItems(), new VictoryItem_EspirituSanto(), new VictoryItem_Efate(), new VictoryItem_Attrition()];

    public override void DetermineObjectives()
    {
        isInterdictionMission[US] = true;
        Contest(Objective_EspirituSanto, by: Japanese, priority: 1, combatForces: 12);
        Contest(Objective_Efate, by: Japanese, priority: 2, combatForces: 12);
        if (GD.IsSidePlayedByComputer(US))
            aiStrategy = DiceUtil.D100() > 50 ? ScenarioStrategy_OperationFS_Stronghold : ScenarioStrategy_OperationFS_Pincer;
    }

    // The ships from which the fleets are drawn

    public override void DetermineInitialForces()
    {
        ResetCommitmentIndexes();
        Commit(Japanese, carriers: 0, surface: 20, transports: 12);
        Commit(US, carriers: 0, surface: 20, transports: 0);
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 200;

        Offer("Zuikaku", "Zuiho", "Mogami", "Mikuma", "Saratoga", "Wasp", "Hammann");
        CloseToDraws("Mackinac", "Ballard");

        if (IsOptionPlayed(ScenarioOption_OperationFS_NoCoralSea)) Offer("Shokaku", "Shoho", "Lexington", "Sims");
        else CloseToDraws("Shokaku");

        CloseToDraws("Hiryu", "Soryu", "Kaga", "Akagi", "Yorktown", "Hornet", "Enterprise");
        if (IsOptionPlayed(ScenarioOption_OperationFS_Midway))
        {
            Offer([.. DiceUtil.RandomItemsFromCollection(DiceUtil.DX(2) + 1, ["Hiryu", "Soryu", "Kaga", "Akagi"])]);
            if (DiceUtil.DX(2) == 2) Offer("Yorktown");
        }

        if (IsOptionPlayed(ScenarioOption_OperationFS_Yamato))
        {
            Offer("Yamato", "Mutsu");
            surfaceCommitmentLimit[Japanese] += 5;
        }
        if (IsOptionPlayed(ScenarioOption_OperationFS_SantaCruz)) CloseToDraws("Kunikawa Maru");

        string[] northernFleet =
        [
            "Nachi", "Ryujo", "Junyo", "Takao", "Maya", "Inazuma", "Ikazuchi", "Akebono", "Ushio", "Sazanami",
            "Abukima", "Nenohi", "Kiso", "Tama", "Kitakami", "Oi", "Asagiri", "Yugiri", "Shirakumo", "Amagiri",
            "Umikaze", "Kawakaze", "Ariake", "Yugure", "Shigure", "Shiratsuyu",
        ];
        if (IsOptionPlayed(ScenarioOption_OperationFS_Diversion))
        {
            CloseToDraws(northernFleet);
        }
        else
        {
            Offer(northernFleet);
            surfaceCommitmentLimit[Japanese] += 10;
            transportCommitmentLimit[Japanese] += 4;
        }

        if (IsOptionPlayed(ScenarioOption_OperationFS_AtlanticFleet))
        {
            Offer("Ranger", "Massachusetts", "Augusta", "Tuscaloosa", "Brooklyn", "Philadelphia", "Savannah", "Nashville", "Phoenix");
            surfaceCommitmentLimit[US] += 7;
        }
    }

    /// <summary>Carriers that may be drawn are also meant to be committed.</summary>
    void Offer(params string[] ships)
    {
        OpenToDraws(ships);
        foreach (var carrier in ships.Select(ShipNamed).OfType<Carrier>()) carrierCommitmentLimit[carrier.side] += carrier.HangarCapacity();
    }

    protected override void JapaneseSetUp()
    {
        RandomSetUp(Japanese);
        RenameTF(Japanese);
        if (IsOptionPlayed(ScenarioOption_OperationFS_Yamato) && !IsAtSea("Yamato")) SendYamatoAlong();

        Patrol<Junsen>(6);
        Patrol<KoGataA>(1);
        Patrol<OtsuGataB>(2);
        Patrol<HeiGataC>(2);
        Patrol<Kaidai6>(3);
    }

    void SendYamatoAlong()
    {
        var hosts = Force.Forces(Japanese).With(force => force.IsSurface() && force.count < Force_MaxShipsPerForce);
        if (hosts.RandomItem() is not { } host) return;

        Join(host, "Yamato");
        Intelligence.ReconstituteIntelligenceHistoryForForce(host);
    }

    protected override void USSetUp()
    {
        RandomSetUp(US);
        RenameTF(US);

        Patrol<SType>(4);
        Patrol<Salmon>(1);
        Patrol<Sargo>(2);
        Patrol<Gato>(1);
    }

    // Where they are set up

    public override List<int> ForceSetUpHexes(Force force)
    {
        if (force.IsSubmarine()) return base.ForceSetUpHexes(force);

        bool openSea = force.IsCarrier();
        if (force.IsJapanese()) return (Near(4046, 3, openSea) + Near(4951, 3, openSea) + Near(3628, 4, openSea)).Hexes;

        // To come from two sides, more forces have to start in the south and the east.
        var flanks = Near(6739, 4, openSea) + Near(5720, 3, openSea);
        return (Near(5635, 4, openSea) + (IsPincer ? flanks + flanks : flanks)).Hexes;
    }

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => new()
    {
        [SubPatrolArea.SWPacific_EspirituSanto] = 3,
        [SubPatrolArea.SWPacific_Efate] = side == US ? 4 : 3,
        [SubPatrolArea.SWPacific_SantaCruz] = side == US ? 2 : 1,
        [SubPatrolArea.SWPacific_NoumeaWest] = 1,
    };

    public override void InitAirBases()
    {
        base.InitAirBases();
        foreach (var airfield in GD.ActiveLandAirBases())
            if (airfield.area == Area_NewGuinea)
                airfield.isActive = false;
        BaseNamed("Rekata").isActive = false;
    }

    public override void FirstTurnSetUpComplement(SideType side)
    {
        if (side == US && GD.IsSidePlayedByComputer(US))
        {
            foreach (var force in Force.Forces(US)) force.objective = ObjectiveNamed(FirstObjective(force));
        }

        bool isNdeniJapanese = IsOptionPlayed(ScenarioOption_OperationFS_SantaCruz);
        if (side != (isNdeniJapanese ? Japanese : US) || !LeadsItsSeaPlanesHere(side)) return;

        if (!isNdeniJapanese) OpenNdeni("Mackinac", Supporting("Ballard"));
        else OpenNdeni("Kunikawa Maru", DD(1));
    }

    /// <summary>A tender and its escort lie at anchor there, and its aircraft fly from the anchorage.</summary>
    void OpenNdeni(string tender, ForceEntry escort)
    {
        if (IsAtSea(tender)) return;

        var force = Sail(Objective_SantaCruz, At("Ndeni"), Supporting(tender), escort);
        Conceal(force);
        force.airBase.InitCarrierComplement();

        var aboard = ShipNamed(tender).hangarBox;
        BaseNamed("Ndeni").hangarBox.Add(aboard.GetAll());
        aboard.Empty();
    }

    // How the computer defends the islands

    string FirstObjective(Force force)
    {
        if (!IsPincer) return DiceUtil.D100() <= 60 ? Objective_EspirituSanto : Objective_Efate;

        int fromNoumea = DistanceTo("Plaine des Gaiacs");
        int fromFiji = DistanceTo("Fiji");
        int fromTheCentre = DistanceTo("Espiritu Santo") + DistanceTo("Efate") / 2;
        if (fromFiji < fromNoumea && fromFiji < fromTheCentre) return Objective_SantaCruz;
        return fromNoumea < fromTheCentre && fromNoumea < fromFiji ? Objective_Guadalcanal : Objective_EspirituSanto;

        int DistanceTo(string airBase) => GD.map.AirDistance(force.hexNumber, BaseNamed(airBase).hexNumber);
    }

    /// <summary>On the second day the pincer closes.</summary>
    public override void CheckReinforcement()
    {
        if (!IsPincer) return;

        int closing = DiceUtil.D10();
        if (GD.GameSequence() is { day: 2, turn: var turn } && turn >= closing) Redirect(US, Objective_Guadalcanal, Objective_SantaCruz);
    }
}
