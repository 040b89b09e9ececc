namespace Zorvik.WholeGames;

/// <summary>
/// What a player has told his forces, bases and aircraft. Each order stands as he gave it until he gives another one, or until it is
/// over: the force has arrived, the strike has left, the night has come.
/// </summary>
public sealed class OrderBook
{
    sealed record Order(object Whose, string What, object? Given, Func<object?> Now, Func<bool> IsOver);

    readonly List<Order> orders = [];

    /// <summary>A loaded game has other objects for the same units.</summary>
    public void Forget() => orders.Clear();

    /// <summary>The orders that have changed by themselves, each told once.</summary>
    public List<string> Changed()
    {
        CloseOrders();
        var changed = orders.FindAll(static order => !Equals(order.Now(), order.Given));
        orders.RemoveAll(changed.Contains);
        return changed.ConvertAll(static order => $"{order.What} was ordered as {order.Given}, and is {order.Now()} now.");
    }

    /// <summary>Asked as soon as forces are regrouped, too: warships that have let their carriers go may guard others in the same phase.</summary>
    public void CloseOrders() => orders.RemoveAll(static order => order.IsOver());

    void Write(object whose, string what, Func<object?> now, Func<bool> isOver)
    {
        orders.RemoveAll(order => ReferenceEquals(order.Whose, whose) && order.What == what);
        orders.Add(new(whose, what, now(), now, isOver));
    }

    // Forces

    /// <summary>Whom it fights, and how it hunts submarines. Warships that no longer guard others take other risks.</summary>
    public void WriteConduct(Force force)
    {
        bool isSurface = force.IsSurface();
        Write(force, $"The engagement ratio of force {force.number}", () => force.surfaceEngamentRationInCaseOfEnemyAttack, () => IsGone(force) || force.IsSurface() != isSurface);
        Write(force, $"The submarine hunt of force {force.number}", () => force.aswOrder, () => IsGone(force));
    }

    public void WriteCourse(Force force)
    {
        int goal = force.autopilotHexNumber;
        bool hadJustBeenThere = force.previousHexNumber == goal;
        Write(force, $"The course of force {force.number}", () => force.autopilotHexNumber, () =>
            IsGone(force) || force.IsRetiring() || !GD.scenario.ForceMayAutopilotToHex(force, goal) || goal > 0 && GD.map.StepsBySea(force, force.hexNumber, goal) is 0 or null || HasEndedUnseen());

        // Within one segment, it may arrive and be driven off again, by ships or by coastal guns, or be sent home and leave its damaged ships there.
        bool HasEndedUnseen() => force.autopilotHexNumber == 0
            && (force.previousHexNumber == goal && (!hadJustBeenThere || force.surfaceBattleExhaust > 0) || force.hexNumber == GD.map.japananeseRetireHex);
    }

    public void WriteMission(Force submarine) =>
        Write(submarine, $"The mission of submarine {submarine.number}", () => (submarine.submarineMission, submarine.submarineTarget), () => IsGone(submarine));

    // Bases

    public void WriteSector(SearchBox box) =>
        Write(box, $"The search sector of {box.airBase!.name}", () => (box.arc, box.startDirection, box.maxRange), () => IsGone(box.airBase!));

    public void WritePriority(AirBase airBase)
    {
        var strike = new[] { airBase.strikeBox, airBase.strikeBox2 }.FirstOrDefault(box => box.MissionType == airBase.priorityMissionNumber);
        Write(airBase, $"The priority of {airBase.name}", () => airBase.priorityMissionNumber, () => IsGone(airBase) || strike?.CountAirUnitsInPreparation() == 0);
    }

    // Aircraft

    /// <summary>A transfer leaves without those who can't land there. They wait for another target.</summary>
    public void WriteStrike(StrikeBox box)
    {
        bool hadTarget = HasTarget();
        Write(box, $"The strike that {box.airBase!.name} prepares", () => (box.alertWhenLanded, box.distribution, box.minimumPercentCoreTarget),
            () => IsGone(box.airBase!) || box.CountAirUnitsInPreparation() == 0 || hadTarget && !HasTarget());

        bool HasTarget() => !string.IsNullOrEmpty(box.targetAirBaseName);
    }

    public void WriteStrike(AirStrike strike) =>
        Write(strike, $"Strike {strike.number}", () => (strike.alertWhenLanded, strike.distribution, strike.minimumPercentCoreTarget), () => !GD.GetAirStrikes().ContainsValue(strike));

    /// <summary>Patrols go on until they are hit, lose their base or are called home by the night.</summary>
    public void WritePatrol(AirUnit unit, AirBase airBase)
    {
        // It may have been the last one of a strike. The next strike begins anew.
        CloseOrders();
        orders.RemoveAll(order => ReferenceEquals(order.Whose, unit));
        if (unit.repeatMission)
            Write(unit, $"The patrol of {unit.name} {unit.number}", () => unit.repeatMission, () =>
                !unit.isOperative || IsNightNear || IsClosed(airBase) || !unit.repeatMission && (HasLeft(airBase, unit) || IsMovingHouse(unit)));
    }

    // What ends an order

    static bool IsNightNear => GD.GameSequence().IsNight() || GD.GameSequence().PhasesLeftTillTheNightIncludingThisOne() <= 2;

    static bool IsGone(Force force) => force.hasBeenRemovedFromPlay || force.count == 0;

    static bool IsGone(AirBase airBase) => airBase is CarrierAirBase ships ? ships.Force() is not { } force || IsGone(force) : !GD.AllActiveAirBases().Contains(airBase);

    static bool IsClosed(AirBase airBase) => airBase is CarrierAirBase ships ? ships.Carriers().Exists(static carrier => !carrier.IsOperative(false)) : airBase.IsInoperative();

    static bool HasLeft(AirBase airBase, AirUnit unit) => !airBase.AirborneUnits().Contains(unit) && !airBase.GroundedAirUnits().Contains(unit);

    /// <summary>Seaplanes for which their ships have no room any more look for another base.</summary>
    static bool IsMovingHouse(AirUnit unit) => GD.GetAirStrikes(unit.side).Exists(strike => strike.isTransferMission && strike.Contains(unit));
}
