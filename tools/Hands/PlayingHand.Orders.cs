using Zorvik.Engine;

namespace Zorvik.Hands;

// All other orders. It takes whatever a panel offers, and answers what that asks.
public partial class PlayingHand
{
    const int MostAnswers = 4;

    /// <summary>Without the seaplanes that the computer leads for the player.</summary>
    List<AirStrike> StrikesOnMap => [.. GD.GetAirStrikes(Player).Where(strike => strike.IsVisibleOnMap())];

    /// <summary>To a force, or to aircraft in the air.</summary>
    void GiveSomeOrder()
    {
        if (Dice.Next(3) == 0 && Pick(StrikesOnMap) is { } strike ? !Open(strike) : Pick(OwnForces) is not { } force || !Open(force)) return;

        var orders = Hud.Node.All<ContextMenuActionComponent>(inactive: false).Where(item => item.Node.Visible && item is not ContextMenuActionAutoPilot && item.Node.Get<PushButton>() is { Enabled: true }).ToList();
        if (Pick(orders) is not { } order || !Press(order)) return;

        Count(order.GetType().Name);
        Answer();
        ReturnToMap();
    }

    bool Open(AirStrike strike)
    {
        ReturnToMap();
        if (!PressHex(strike.hexNumber)) return false;

        if (Hud.Node.Find<HUDContextMenuMapIntermediate>(inactive: false) is not { } stack) return Hud.IsContextMenuVisible();
        if (stack.Node.All<MapPieceUIAirStrike>(inactive: false).FirstOrDefault(counter => counter.Get() == strike) is { } counter) return Press(counter);

        Report($"Strike {strike.number} isn't in the menu of its hex {strike.hexNumber}.");
        return false;
    }

    /// <summary>To the aircraft of a box: where they search, how they attack, whom they guard.</summary>
    void OrderMission()
    {
        var buttons = AirOps!.Node.All<AirOpMissionButton>(inactive: false)
            .Where(button => button is not AirOperationRaidTargetButton && button.Node.Find<Control>(inactive: false) is { Enabled: true } && IsReachable(button.Node)).ToList();
        if (Pick(buttons) is not { } order || !Press(order)) return;

        Count(order.GetType().Name);
        Answer();
    }

    void Answer()
    {
        if (GD.mapView!.mapSelector.running) ChooseFriend();
        if (Hud.CurrentWindow() is OrganizeTaskForceViewController regrouping) Regroup(regrouping);
        else if (Hud.CurrentSubWindow() is { } window) Fill(window);
    }

    /// <summary>For a patrol, or for aircraft that are to land elsewhere.</summary>
    void ChooseFriend()
    {
        var places = GD.AllActiveFixedAirbasesForSide(Player).Select(airBase => airBase.hexNumber).Concat(OwnForces.Select(force => force.hexNumber)).ToList();
        if (Pick(places) is var hex && hex > 0) PressHex(hex);
    }

    /// <summary>Chooses something, and confirms where that is possible.</summary>
    void Fill(SubWindowViewController window)
    {
        for (int i = Dice.Next(MostAnswers); i > 0 && Hud.CurrentSubWindow() == window; i--)
            if (Pick(window.Node.All<Control>(inactive: false).Where(control => IsReachable(control.Node) && control.Node.Find<UIButtonValidate>() == null && control.Node.Find<UIButtonCancel>() == null).ToList()) is { } answer) Press(answer);
        if (Hud.CurrentSubWindow() == window && window.Node.Find<UIButtonValidate>(inactive: false) is { } ok && IsReachable(ok.Node)) Press(ok);
    }

    /// <summary>Sends some ships to the other force. What the rules forbid can't be confirmed.</summary>
    void Regroup(OrganizeTaskForceViewController window)
    {
        foreach (var list in window.Node.All<OrganizeForceTaskForceList>(inactive: false).ToList())
            if (Pick(list.mpUIForces.ToList()) is { } force && IsReachable(force.Node)) Press(force);
        var ships = window.Node.All<OrganizeForceShipList>(inactive: false).First(list => list.ListType == OrganizeTaskForceListType.Left).Node.All<MapPieceUIShip>(inactive: false).ToList();
        foreach (var ship in ships.Where(_ => Dice.Next(2) == 0)) Press(ship);
        Press(window.Node.Find<OrganizeForceLeftToRightButton>()!);
        if (window.Node.Find<OrganizeForceValidate>()!.Node.Find<PushButton>()! is var ok && IsReachable(ok.Node) && Press(ok) && Hud.CurrentWindow() == null) Count("regrouped");
    }

    /// <summary>Lets quiet hours pass at once.</summary>
    void PassHours()
    {
        ReturnToMap();
        if (!Press(Hud.Node.Find<CommandPanelNextPhase>()!, button: 1)) return;

        if (Hud.CurrentSubWindow() is NextPhasePassWindow window && Pick(window.Node.All<NextPhasePassWindowButton>().Take(3).ToList()) is { } hours) Press(hours);
        else Report($"Nothing asks how many hours are to pass. {Front()}");
        Count("hours passed");
    }
}
