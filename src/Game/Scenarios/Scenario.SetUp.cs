using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A scenario by its title, and what the set-ups of all scenarios share.</summary>
partial class Scenario
{
    /// <summary>A new scenario with its default options; a plain one of the first period for a title without one.</summary>
    public static Scenario BuildScenario(ScenarioTitle title) => title switch
    {
        ScenarioTitle.Help => new HelpScenario(),
        ScenarioTitle.Wake => new WakeScenario(),
        ScenarioTitle.RevengeRaids => new RevengeRaidsScenario(),
        ScenarioTitle.IndianOcean => new IndianOceanRaidScenario(),
        ScenarioTitle.CoralSea => new CoralSeaScenario(),
        ScenarioTitle.Midway => new MidwayScenario(),
        ScenarioTitle.Ceylon => new CeylonScenario(),
        ScenarioTitle.OperationFS => new OperationFSScenario(),
        ScenarioTitle.Watchtower => new WatchTowerScenario(),
        ScenarioTitle.EasternSolomons => new EasternSalomonsScenario(),
        ScenarioTitle.TorpedoAlley => new TorpedoAlleyScenario(),
        ScenarioTitle.SantaCruz => new SantaCruzScenario(),
        ScenarioTitle.Guadalcanal => new GuadalcanalScenario(),
        ScenarioTitle.OperationKe => new OperationKeScenario(),
        ScenarioTitle.BismarckSea => new BattleOfTheBismarckSeaScenario(),
        ScenarioTitle.Essex => new EssexScenario(),
        ScenarioTitle.BombingOfRabaul => new BombingOfRabaulScenario(),
        ScenarioTitle.Hailstone => new HailstoneScenario(),
        ScenarioTitle.Tutorial_Search => new AirSearchOfficerScenario(),
        ScenarioTitle.Tutorial_CarrierBattle => new TheFirstCarrierBattleScenario(),
        _ => new Scenario(),
    };

    /// <summary>The historical scenarios in the order in which they are offered; each joins when it stands.</summary>
    public static List<Scenario> ListOfScenariosAvailabaleToThePlayer() =>
    [
        .. from title in Enum.GetValues<ScenarioTitle>()
           where title is >= ScenarioTitle.Wake and <= ScenarioTitle.Hailstone
           let scenario = BuildScenario(title)
           where scenario.title == title
           select scenario,
    ];

    /// <summary>Gives every force its true label. What the set-up has let the enemy see stays seen.</summary>
    public void PostSetUp()
    {
        foreach (var force in GD.GetForces())
        {
            int shownLevel = force.IsLocated() ? force.DisplayedLevel() : 0;
            force.SetIntelligenceForSetUp(L4, true);
            Intelligence.ReconstituteIntelligenceHistoryForForce(force);
            force.displayedIntelligence = L0;
            Intelligence.ShowAtLeast(force, shownLevel);
            if (automaticDetection)
            {
                force.displayedIntelligence = L4;
                force.Locate();
            }
            if (this is not HelpScenario) force.LocateForSetUp();
            if (force.IsCarrier() || force.IsTransport())
                force.surfaceEngamentRationInCaseOfEnemyAttack = Tactic_EnemyAttack_SurfaceEngamentRatio_Never;
        }
        foreach (var airBase in GD.shared.ActiveCarrierAndLandAirBases()) airBase.InitSearchPattern();
    }

    // Submarines in reserve

    public void InitReserveSubmarines()
    {
        if (!SubmarinesInUse()) return;

        foreach (var side in Sides()) reserveSubmarines[side] = NumberOfReserveSubmarines(side);
    }

    public bool SideHasReserveSubmarines(SideType side) => reserveSubmarines.GetValueOrDefault(side) > 0;

    public void ExpandOneReserveSubmarine(SideType side)
    {
        if (SideHasReserveSubmarines(side)) reserveSubmarines[side]--;
    }

    public void RecordSubmarineLoss(SideType side, bool real)
    {
        var losses = real ? sunkSubmarines : observedSunkSubmarines;
        if (losses.TryGetValue(side, out int lost)) losses[side] = lost + 1;
    }

    /// <summary>Opens a seaplane base that the enemy has yet to find.</summary>
    public void ActivateSeaPlaneBase(SeaPlaneBase spb)
    {
        spb.isActive = true;
        spb.isConcealed = true;
        spb.status = AirBase_Status_New;
    }
    /// <summary>Names the forces of a side that were drawn. Where a list ends, forces keep their own numbers.</summary>
    public void RenameTF(SideType side)
    {
        var carriers = new Queue<int>([16, 17, 18, 11, 14, 12, 38, 50, 8]);
        var surface = new Queue<int>([64, 67, 31, 39, 44, 59, 74]);
        var transports = new Queue<int>([62, 65, 51, 52, 53, 54, 55]);
        var fleets = new Queue<string>(
            [TF_Covering, TF_Mobile, TF_Support, TF_Vanguard, TF_Attack, TF_Advanced, TF_Escort, TF_Guard, TF_Striking, TF_MainBody]);
        bool isCombinedFleetNamed = false;

        var forces = GD.GetNonSubmarineForces();
        forces.Shuffle();
        foreach (var force in forces.Side(side))
        {
            if (force.IsUS())
            {
                var numbers = force.IsCarrier() ? carriers : force.IsTransport() ? transports : surface;
                if (numbers.TryDequeue(out int number)) force.SetTaskForce(number);
            }
            else if (!isCombinedFleetNamed && force.NumberOfOperativeCV() > 1)
            {
                force.nickName = TF_Combined;
                isCombinedFleetNamed = true;
            }
            else if (!force.IsTransport() && fleets.TryDequeue(out string? name))
            {
                force.nickName = name;
            }
        }
    }

    /// <summary>A single day is too short to wait for landing craft: the computer's convoys that have arrived are ashore at its end.</summary>
    public virtual void LastTurnCleanUp()
    {
        if (numberOfDays == 1)
        {
            foreach (var force in GD.GetForces())
            {
                if (!GD.IsSidePlayedByComputer(force.side) || fleetRetires[force.side] || !force.IsTransport()) continue;
                if (force.objective is { } objective && objective.transportHexNumber == force.hexNumber) UnloadAll(force, objective);
            }
        }
        lastTurnCleanUpDone = true;
    }

    static void UnloadAll(Force force, Objective objective)
    {
        const int CompaniesPerStep = 100;

        for (int cargo = force.CargoLoaded(); cargo > 0; cargo -= CompaniesPerStep)
        {
            force.UnloadCargoWithAMaximumOfAtObjective(CompaniesPerStep, objective);
            GD.screen.Synchronize(force, refreshWholeUI: false);
        }
    }
}
