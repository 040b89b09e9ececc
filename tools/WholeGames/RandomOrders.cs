using static Zorvik.Constants;

namespace Zorvik.WholeGames;

/// <summary>
/// A player who gives random orders, but none that the screens would refuse: before each he asks what they ask. His dice
/// are his own, and new for every order, so that a game that goes on from a save gets the same orders.
/// </summary>
public sealed partial class RandomOrders(GameSetup setup)
{
    const int MostOrders = 12, MostPhasesSkipped = 6, MostRegrouped = 4;

    Random dice = new(0);

    SideType Side => setup.Human;

    /// <summary>What he has ordered, and expects to find.</summary>
    public OrderBook Book { get; } = new();

    /// <summary>Asked before aircraft in flight get another target or base. Without it, he sends them wherever the screen lets him.</summary>
    Func<StrikeForecast, bool>? isAgreeable;

    /// <summary>Gives the next order of the phase. False when the phase may end.</summary>
    public bool GiveNext(Func<StrikeForecast, bool>? reader = null)
    {
        isAgreeable = reader;
        var clock = GD.GameSequence();
        int phase = setup.Seed % 20_000 * 100_003 + clock.AbsoluteTurn() * 601 + clock.segmentNumber; // It only grows, also with a seed of six figures.
        dice = new Random(phase);
        if (!clock.SetUpDone())
        {
            // Once only, also where the game goes on from a save.
            if (CountOrder(phase) == 1)
            {
                Detach();
                Merge();
                return true;
            }

            foreach (var force in OwnForces()) SetUp(force);
            for (int regrouped = dice.Next(MostRegrouped); regrouped > 0; regrouped--) Pick<Action>([Detach, Merge])!();
            foreach (var force in OwnForces()) SetUp(force);
            foreach (var submarine in GD.GetSubmarineForces().Where(force => force.side == Side))
            {
                (submarine.submarineMission, submarine.submarineTarget) = (Pick(submarineMissions), Pick(Enum.GetValues<TargetType>()));
                Book.WriteMission(submarine);
            }
            return false;
        }

        int orders = dice.Next(MostOrders), order = CountOrder(phase);
        dice = new Random(phase + order * 1_000_003);
        if (order <= orders) GiveOrder();
        else if (dice.Next(10) == 0) clock.skipActionPhases[Side] = dice.Next(MostPhasesSkipped);
        return order <= orders;
    }

    /// <summary>
    /// He counts his orders in the name of the game. That is saved along with what they have brought about.
    /// </summary>
    static int CountOrder(int phase)
    {
        string begin = phase + Between;
        string name = GD.shared.nickName ?? "";
        int order = name.StartsWith(begin, StringComparison.Ordinal) ? name[begin.Length..].ToInt() + 1 : 1;
        GD.shared.nickName = begin + order;
        return order;
    }

    const string Between = ", order ";

    /// <summary>The last order that a game with this name knows of; null for none.</summary>
    public static (int Phase, int Number)? Read(string name) => name.Split(Between) is [var phase, var number] ? (phase.ToInt(), number.ToInt()) : null;

    void GiveOrder()
    {
        Action[] kinds =
        [
            Sail, Sail, TakeBack, SteerByAutopilot, Detach, Merge, ChangeConduct, BuildSeaPlaneBase,
            OrderMission, OrderMission, OrderMission, OrderMission, TellWhatComesNext, TellWhatComesNext, AimStrike, AimStrike, SpreadStrike, SendPatrol, Recall, Redirect, PlanSearch, ChangeBase, PushOverboard,
        ];
        Pick(kinds)!();
    }

    T? Pick<T>(IReadOnlyList<T> items) => items.Count == 0 ? default : items[dice.Next(items.Count)];

    /// <summary>Some questions roll dice, and a player may ask as often as he likes.</summary>
    static T Ask<T>(Func<T> question)
    {
        using var otherDice = DiceUtil.OtherDice(1);
        return question();
    }

    List<Force> OwnForces() => GD.GetForces().With(force => force.side == Side).ToList();

    Force? PickForce(Predicate<Force> may) => Pick(OwnForces().FindAll(force => Ask(() => may(force))));

    // Ships

    void SetUp(Force force)
    {
        var hexes = Ask(() => GD.scenario.ForceSetUpHexes(force));
        if (hexes.Count > 0 && force.MayBeMovedByPlayer()) MoveManager.SetUpMove(force, Pick(hexes));
    }

    void Sail()
    {
        var clock = GD.GameSequence();
        if (clock.nbMovableForcesThisPhase[Side] - clock.nbMovedForcesThisPhase[Side] < 1) return;
        if (PickForce(force => force.MayBeMovedByPlayer() && !force.IsSubmarine()) is not { } force) return;

        var reach = Ask(() => MoveManager.ReachableHexesByNavalMovement(force));
        var open = reach.Where(hex => IsOKMoveStatus(hex.Value)).Select(hex => hex.Key).Order().ToList();
        int hex = Pick(open), goal = force.autopilotHexNumber;
        if (hex > 0) MoveManager.MoveOnMapByPlayer(force, hex);
        if (hex == goal) Book.WriteCourse(force); // It has arrived, even if a battle has driven it away again.
    }

    void TakeBack()
    {
        if (PickForce(force => force.mayUndoMove && !force.IsRetiring()) is not { } force) return;

        MoveManager.UndoMove(force);
        Book.WriteCourse(force);
    }

    void SteerByAutopilot()
    {
        if (PickForce(force => !force.IsRetiring() && !force.IsSubmarine()) is not { } force) return;

        if (force.autopilotHexNumber > 0) force.StopAutopilot();
        int hex = Pick(GD.map.NavalHexesWithinRangeFrom(0, 12, force.hexNumber));
        if (hex > 0 && Ask(() => force.ReasonNotToSteerFor(hex)) == null) force.autopilotHexNumber = hex;
        Book.WriteCourse(force);
    }

    /// <summary>Both forces must hold up before the screen lets them go.</summary>
    void Detach()
    {
        if (PickForce(force => force.MayDetach()) is not { } force) return;

        var detached = new Force { side = Side, surfaceEngamentRationInCaseOfEnemyAttack = force.surfaceEngamentRationInCaseOfEnemyAttack };
        force.NameDetachedTaskForce(detached);
        detached.SetIntelligenceForSetUp(L4, true);
        var ships = force.GetShips();
        var leaving = ships.FindAll(_ => dice.Next(2) == 0);
        Give(leaving, force, detached);
        if (leaving.Count > 0 && MaySail(force) && MaySail(detached)) force.DetachTaskForces(new ForceGroup { force, detached });
        else Give(leaving, detached, force);
        Book.CloseOrders();
    }

    void Merge()
    {
        if (PickForce(force => force.MayMerge()) is not { } force) return;

        var others = OwnForces().FindAll(other => other.hexNumber == force.hexNumber && Ask(other.MayMerge));
        if (Pick(others.FindAll(other => other != force)) is not { } partner) return;

        var joining = dice.Next(2) == 0 ? partner.GetShips() : partner.GetShips().FindAll(_ => dice.Next(2) == 0);
        Give(joining, partner, force);
        if (joining.Count > 0 && others.TrueForAll(MaySail)) Force.MergeTaskForcesCleanUp(new ForceGroup { force, partner });
        else Give(joining, force, partner);
        Book.CloseOrders();
    }

    static void Give(List<Ship> ships, Force from, Force to)
    {
        from.RemoveShips(ships);
        to.AddShips(ships);
    }

    static bool MaySail(Force force) => Array.TrueForAll(Enum.GetValues<OrganizeTFRulesType>(), force.Obeys);

    void ChangeConduct()
    {
        if (PickForce(force => !force.IsSubmarine()) is not { } force) return;

        force.surfaceEngamentRationInCaseOfEnemyAttack = Pick(engagementRatios)!;
        if (GD.scenario.SubmarinesInUse() && force.ASWShips().Count > 0) force.SetASWBehavior((ASWTFBehaviorType)dice.Next(4));
        Book.WriteConduct(force);
    }

    static readonly ForceMissionType[] submarineMissions = [ForceMissionType.Support, ForceMissionType.Reco, ForceMissionType.Attack];

    static readonly string[] engagementRatios = ["Never", "1:2", "1:1", "2:1", "Always"];

    void BuildSeaPlaneBase()
    {
        if (PickForce(force => force.readyToCreateSeaPlaneBase) is { } force) force.CreateSeaPlaneBase();
    }
}
