using Mission = Zorvik.AirOpMissionType;

namespace Zorvik;

/// <summary>
/// The player drags aircraft of a base from one box to another. Who flies obeys at once. On the ground, units take the order
/// and stay where they are: the crews bring them there, phase by phase.
/// </summary>
/// <param name="carrier">Whose boxes on the ground take part; null at a fixed base.</param>
/// <param name="from">The box, or the mission whose units are still on their way.</param>
/// <param name="fromTransit">Whether they are. On their way to the hangar are those who wait to land.</param>
public sealed class AirUnitDrop(AirBase airBase, Ship? carrier, Mission from, Mission to, bool fromTransit = false)
{
    readonly AirBaseBox? origin = AirBaseBox.AirBaseBoxByName(
        !fromTransit ? from : from == Mission.HangarBox ? Mission.LandingBox : Mission.HangarBox, airBase, carrier);

    readonly AirBaseBox? destination = AirBaseBox.AirBaseBoxByName(to, airBase, carrier);

    readonly List<Dropped> dropped = [];
    OrdersOfStrike[] strikesBefore = [], strikesAfter = [];

    bool IsWaitingToLand => origin is LandingBox;

    bool IsFlying => origin is { isAirborne: true } && !IsWaitingToLand;

    /// <summary>Whether the crews arm the units for it. Who flies on keeps what he has.</summary>
    public bool IsPreparedByCrews => !IsObeyedAtOnce;

    bool IsObeyedAtOnce => IsWaitingToLand ? destination is StrikeBox : IsFlying && destination is { isAirborne: true };

    /// <summary>Why the units can't go there, in the player's language; null when they can. They are of one kind.</summary>
    public string? Refusal(AirUnitGroup units)
    {
        if (units.First() is not { } first || origin == null || destination == null) return null;

        if (origin is SearchBox) return L.Str("AirOp_Search_NoMove");
        if (!origin.isAirborne && destination is not HangarBox && airBase.ReasonNotToInitMissions(carrier, first) is { } reason) return reason;
        if (units.Has(unit => unit.isDamaged || unit.isAborted) && !(IsWaitingToLand && destination is StrikeBox)) return L.Str("AirOp_Warning_DamagedAborted");
        if (destination.AirUnitMayEnter(first) is { } refusal) return refusal;
        if (IsFlying && destination.isAirborne && units.Has(unit => unit.EnduranceLeftOn(to) < 1)) return L.Str("AirOp_Forbidden_FlownTooFar");

        // Their bombs have fallen. They can still fly on to another base.
        return IsWaitingToLand && destination is StrikeBox strike && !strike.IsTransfer() ? L.Str("AirOp_Forbidden_AttackBeforeLanding") : null;
    }

    /// <param name="payLoad">What they are to carry; with none, the crews choose.</param>
    public void CarryOut(AirUnitGroup units, PayLoadType payLoad = PayLoadType.None)
    {
        dropped.Clear();
        strikesBefore = StrikeOrders();
        foreach (var unit in units.ToList())
        {
            if (unit.isDestroyed || BoxOf(unit) is not { } box) continue;

            var before = unit.Orders;
            if (IsObeyedAtOnce) Redirect(unit, box);
            else Order(unit, box, payLoad);
            dropped.Add(new(unit, before, box, BoxOf(unit) ?? airBase.AirborneBoxContainingAirUnit(unit)));
        }
        if (!IsObeyedAtOnce) ForgetEmptyStrikes();
        strikesAfter = StrikeOrders();
    }

    /// <summary>All is as before, but for what the player has chosen since for a strike that still has aircraft.</summary>
    public void TakeBack()
    {
        var strikesNow = StrikeOrders();
        foreach (var (unit, orders, from, to) in dropped)
        {
            // Who is elsewhere by now has other orders.
            if (to?.Contains(unit) != true) continue;

            if (to != from) AirBaseBox.ExchangeAirUnit(unit, to, from);
            unit.Orders = orders;
        }

        for (int i = 0; i < strikesNow.Length; i++)
        {
            var strike = airBase.StrikeBoxes[i];
            if (strikesNow[i] == strikesAfter[i]) strike.Orders = strikesBefore[i];
            else strike.CleanTarget();
        }
        dropped.Clear();
    }

    void Redirect(AirUnit unit, AirBaseBox box)
    {
        if (destination!.AirUnitMayEnter(unit) != null || AirBaseBox.MoveAirUnit(unit, box, destination, carrier) is null) return;

        if (destination is StrikeBox) unit.ResetMissionNumber();
        if (IsWaitingToLand) unit.targetPayLoad = unit.payLoad; // Nobody loads what was planned for later.
        unit.missionType = to;
    }

    void Order(AirUnit unit, AirBaseBox box, PayLoadType payLoad)
    {
        // Whoever gets an order is the last of his box, and the others act before him.
        var loads = (unit.payLoad, unit.targetPayLoad);
        AirBaseBox.ExchangeAirUnit(unit, box, IsFlying ? airBase.landingBox : box);
        (unit.payLoad, unit.targetPayLoad) = loads;

        unit.missionType = to;
        if (!unit.MayRepeatItsMission()) unit.SetRepeatMission(false);
        else if (IsRepeated) unit.SetRepeatMission(airBase is not FixedAirBase { isHavingFuelLimits: true });
        unit.moved = false;
        if (payLoad != PayLoadType.None) unit.targetPayLoad = payLoad;
        else unit.ConfigurePayLoadOnAirBaseFromCurrentBox(airBase, origin!);
    }

    bool IsRepeated => to == Mission.CAPBox || to == Mission.ASWBox && from == Mission.HangarBox;

    AirBaseBox? BoxOf(AirUnit unit)
    {
        if (origin is { isAirborne: true }) return origin.Contains(unit) ? origin : null;

        foreach (var mission in (ReadOnlySpan<Mission>)[Mission.HangarBox, Mission.UnreadyBox, Mission.ReadyBox, Mission.ServicingBox])
            if (AirBaseBox.AirBaseBoxByName(mission, airBase, carrier) is { } box && box.Contains(unit)) return box;
        return null;
    }

    void ForgetEmptyStrikes()
    {
        foreach (var strike in airBase.StrikeBoxes) strike.CleanTarget();
    }

    OrdersOfStrike[] StrikeOrders() => Array.ConvertAll(airBase.StrikeBoxes, static strike => strike.Orders);

    readonly record struct Dropped(AirUnit Unit, OrdersOfUnit Orders, AirBaseBox From, AirBaseBox? To);
}
