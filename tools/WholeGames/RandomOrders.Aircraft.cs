using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.WholeGames;

/// <summary>Orders for aircraft, as a drop on the air-operations display gives them.</summary>
partial class RandomOrders
{
    static readonly Mission[] origins =
    [
        Mission.HangarBox, Mission.HangarBox, Mission.HangarBox, Mission.ReadyBox, Mission.CAPBox, Mission.ASWBox, Mission.StrikeBox, Mission.StrikeBox2,
    ];

    static readonly Mission[] destinations =
    [
        Mission.StrikeBox, Mission.StrikeBox, Mission.StrikeBox2, Mission.CAPBox, Mission.SearchBox, Mission.SearchBox2, Mission.ASWBox, Mission.ReadyBox,
        Mission.HangarBox,
    ];

    List<AirBase> OwnBases() => GD.AllActiveAirBases().FindAll(airBase => airBase.side == Side);

    AirBase? PickBase() => Pick(OwnBases().FindAll(airBase => airBase.GroundedAirUnits().count + airBase.AirborneUnits().count > 0));

    Ship? PickShip(AirBase airBase) =>
        airBase is CarrierAirBase ships ? Pick(ships.Force()!.GetShips().FindAll(ship => ship.HangarCapacity() > 0 && !ship.IsSunk())) : null;

    /// <summary>Drags a counter, or part of it, from one box to another.</summary>
    void OrderMission()
    {
        if (PickBase() is { } airBase) OrderMission(airBase, Pick(origins));
    }

    /// <summary>Aircraft wait to land, and are dragged to their next mission.</summary>
    void TellWhatComesNext()
    {
        if (Pick(OwnBases().FindAll(airBase => !airBase.landingBox.isEmpty)) is { } airBase) OrderMission(airBase, Mission.LandingBox);
    }

    void OrderMission(AirBase airBase, Mission from)
    {
        var ship = PickShip(airBase);
        if (airBase is CarrierAirBase && ship == null) return;

        var to = Pick(destinations);
        if (from == to || from == Mission.LandingBox && to == Mission.HangarBox || AirBaseBox.AirBaseBoxByName(from, airBase, ship) is not { } origin || AirBaseBox.AirBaseBoxByName(to, airBase, ship) == null) return;
        if (to == Mission.ASWBox && !(GD.scenario.SubmarinesInUse() && airBase is CarrierAirBase)) return;

        var shown = UnitsShownIn(from, origin, airBase, ship).GetAll(MayBeCommanded);
        if (Pick(shown.AllStacks()) is not { count: > 0 } stack) return;

        var dragged = new AirUnitGroup(stack.ToList().GetRange(0, 1 + dice.Next(stack.count)));
        bool isWaitingToLand = from == Mission.LandingBox;
        var drop = new AirUnitDrop(airBase, ship, isWaitingToLand ? Mission.HangarBox : from, to, fromTransit: isWaitingToLand);
        if (Ask(() => drop.Refusal(dragged)) != null) return;

        drop.CarryOut(dragged, PickPayLoad(dragged.First()!, to));
        foreach (var unit in dragged) Book.WritePatrol(unit, airBase);
        LookAhead(airBase);
    }

    /// <summary>The deck asks for it, and a strike for that of its fighters.</summary>
    PayLoadType PickPayLoad(AirUnit unit, Mission mission)
    {
        var payLoads = unit.AvailablePayLoads();
        if (mission == Mission.ReadyBox) return Pick(payLoads);

        bool isArmedWithBombs = mission is Mission.StrikeBox or Mission.StrikeBox2 && unit is Fighter && dice.Next(2) == 0;
        return isArmedWithBombs && payLoads.Contains(PayLoadType.AirUnitPayload_Bombs) ? PayLoadType.AirUnitPayload_Bombs : PayLoadType.None;
    }

    static bool MayBeCommanded(AirUnit unit) => !unit.isSeaPlane || GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes();

    static AirUnitGroup UnitsShownIn(Mission panel, AirBaseBox box, AirBase airBase, Ship? ship)
    {
        if (panel == Mission.ReadyBox) return box.GetAll(unit => !unit.isDestroyed && unit.missionType == Mission.Wait);
        if (panel != Mission.HangarBox) return box.GetAll(unit => !unit.isDestroyed);

        var idle = UnitsOnTheGround(Mission.HangarBox);
        idle.Add(UnitsOnTheGround(Mission.None));
        return idle;

        AirUnitGroup UnitsOnTheGround(Mission mission) =>
            ship?.RemainingUnitsOnTheGroundWithMissionNumber(mission) ?? airBase.RemainingUnitsOnTheGroundWithMissionNumber(mission);
    }

    /// <summary>Gives a strike that is being prepared its target, or a transfer its new base.</summary>
    void AimStrike()
    {
        var waiting = OwnBases().SelectMany(airBase => new[] { airBase.strikeBox, airBase.strikeBox2 }).Where(box => box.CountAirUnitsInPreparation() > 0).ToList();
        if (Pick(waiting) is not { airBase: { } start } box) return;

        var targets = BasesWhere(force => force.MayBeStrikedByHumanPlayer(box, null), airBase => airBase.MayBeStrikedByHumanPlayer(box, null));
        var refuges = BasesWhere(force => force.MayRebaseOnByHumanPlayer(box, null), airBase => airBase.MayRebaseOnByHumanPlayer(box, null));
        refuges.Remove(start);
        if (Pick(dice.Next(4) > 0 ? targets : refuges) is not { } target) return;

        box.Order(target, (AirStrikeLaunchModeType)(1 + dice.Next(2)));
        box.alertWhenLanded = dice.Next(2) == 0;
        Book.WriteStrike(box);
        LookAhead(start);
    }

    /// <summary>How a strike, or one that is being prepared, spreads over the ships of its target.</summary>
    void SpreadStrike()
    {
        var distribution = (TacticAirStrikeDistributionType)(1 + dice.Next(3));
        int percent = 10 * (1 + dice.Next(9));
        if (PickStrike(strike => strike.IsSeaStrike()) is { } strike)
        {
            (strike.distribution, strike.minimumPercentCoreTarget) = (distribution, percent);
            Book.WriteStrike(strike);
        }
        else if (PickBase() is { } airBase && Pick([airBase.strikeBox, airBase.strikeBox2]) is { } box)
        {
            (box.distribution, box.minimumPercentCoreTarget) = (distribution, percent);
            Book.WriteStrike(box);
        }
    }

    /// <summary>Fixed bases and the bases of task forces that the screen offers as targets.</summary>
    static List<AirBase> BasesWhere(Predicate<Force> isForceOffered, Predicate<FixedAirBase> isOffered) => Ask<List<AirBase>>(() =>
    [
        .. GD.GetForces().Where(force => isForceOffered(force)).Select(force => force.airBase),
        .. GD.ActiveFixedAirBases().Where(airBase => !airBase.isConcealed && isOffered(airBase)),
    ]);

    /// <summary>The display tells after each order when all will be ready, and warns of what speaks against it.</summary>
    static void LookAhead(AirBase airBase)
    {
        airBase.AveragePredictionsForMissionsOnThisBaseUsingCarrier(null);
        foreach (var strike in GD.shared.fakeAirStrikesForPrediction.Values.SelectMany(launches => launches))
            Ask(() => strike.WarningsWhenLaunchingFromStrikeBox().Count + strike.SafeReturnProbabilityString().Length);
    }

    /// <summary>Seaplanes that are left to themselves choose where they look.</summary>
    void PlanSearch()
    {
        if (PickBase() is not { IsCommandedByPlayer: true } airBase || Pick([airBase.searchBox, airBase.searchBox2]) is not { } box || !Ask(box.MayEditSearchPattern)) return;
        box.Sweep(2 + dice.Next(5), (DirectionType)dice.Next(6), 4 + dice.Next(29));
        Book.WriteSector(box);
    }

    void SendPatrol()
    {
        if (Pick(OwnBases().FindAll(airBase => airBase.capBox.count > 0)) is not { } airBase) return;
        if (Pick(OwnBases().FindAll(other => other != airBase)) is not { } target || !Agrees(() => StrikeForecast.Of(airBase.capBox, target))) return;

        var patrol = AirStrike.LaunchStrikeFromToLongRangeCAPNumberOfUnits(airBase.capBox, target, true, false, 1 + dice.Next(airBase.capBox.count));
        if (patrol != null)
        {
            patrol.alertWhenLanded = dice.Next(2) == 0;
            Book.WriteStrike(patrol);
        }
        if (airBase is CarrierAirBase ships) ships.Force()!.mayUndoMove = false;
    }

    AirStrike? PickStrike(Predicate<AirStrike> may) => Pick(GD.GetAirStrikes(Side).FindAll(may));

    void Recall() => PickStrike(strike => strike.MayBeRecalled())?.Recall();

    void Redirect()
    {
        if (PickStrike(strike => strike.MayChangeOfTarget()) is not { } strike) return;

        bool isBoundForFriends = strike.isReturning || strike.isTransferMission;
        var targets = strike.isLongRangeCAPMission && !strike.isReturning
            ? OwnBases()
            : isBoundForFriends
                ? BasesWhere(force => force.MayRebaseOnByHumanPlayer(null, strike), airBase => airBase.MayRebaseOnByHumanPlayer(null, strike))
                : BasesWhere(force => force.MayBeStrikedByHumanPlayer(null, strike), airBase => airBase.MayBeStrikedByHumanPlayer(null, strike));
        if (Pick(targets) is { } target && Agrees(() => StrikeForecast.Of(strike, target))) strike.ChooseNewTargetAirBase(target);
    }

    bool Agrees(Func<StrikeForecast> window) => isAgreeable == null || Ask(() => isAgreeable(window()));

    void ChangeBase()
    {
        if (PickBase() is not { } airBase) return;

        airBase.priorityMissionNumber = Pick([Mission.HangarBox, Mission.CAPBox, Mission.StrikeBox, Mission.SearchBox]);
        airBase.skipLandingForThisPhase = dice.Next(5) == 0;
        Book.WritePriority(airBase);
    }

    void PushOverboard()
    {
        if (dice.Next(20) > 0 || PickBase() is not CarrierAirBase airBase || PickShip(airBase) is not { } ship) return;
        ship.hangarBox.DestroyUnitsCause(1, "Log_AircraftLossCause_PushedOverboard");
    }
}
