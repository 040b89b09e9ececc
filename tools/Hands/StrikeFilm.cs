using System.Numerics;
using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Hands;

/// <summary>Dive bombers attack a light carrier, and come home.</summary>
/// <param name="coloured">A picture of the chart with what scouts search: here, nobody does.</param>
sealed class StrikeFilm(GameOnScreen game, FilmReel reel, string coloured) : FilmingHand(game, reel, new RuleAirStrikePage())
{
    /// <summary>At the right end of a line.</summary>
    static readonly Vector2 atHour = new(0.9f, 0.3f);

    public override void PlayPhase()
    {
        ClearChart();
        Press(Command<CommandPanelAirOp>());
        LookAt(4361, height: 110);
        Wait("AirStrike_Video_1", 1);
        Drag(Stack<DiveBomber>(Mission.HangarBox), Box(Mission.StrikeBox));

        Wait("AirStrike_Video_2", 1);
        var torpedoBombers = Stack<TorpedoBomber>(Mission.HangarBox);
        Point<MapPieceComponentA2SSearchRadius>(torpedoBombers);
        Wait("AirStrike_Video_2", 6);
        Drag(torpedoBombers, Box(Mission.StrikeBox));

        Wait("AirStrike_Video_3", 1);
        Drag(Stack<Fighter>(Mission.HangarBox), Box(Mission.StrikeBox));
        Wait("AirStrike_Video_3", 8);
        Point(Stack<Fighter>(Mission.CAPBox));

        Wait("AirStrike_Video_4", 0.5f);
        Click(In<AirOperationTransitButton>(Mission.StrikeBox));
        Wait("AirStrike_Video_4", 3);
        var transit = AirOps.Node.Find<AirOperationTransitPanel>(inactive: false)!;
        foreach (var stack in transit.scrollRect.Get<MapPieceUI<AirUnitGroup>>().Where(static stack => stack.Node.Active).ToList())
        {
            Point<MapPieceComponentEndurance>(stack);
            Rest(1.5f);
        }
        Wait("AirStrike_Video_4", 11.5f);
        Click(transit.Node.Child("Close")!.Find<PushButton>()!);

        Wait("AirStrike_Video_5", 2);
        Point(Box(Mission.StrikeBox));
        Wait("AirStrike_Video_5", 5);
        Point(Box(Mission.StrikeBox2));

        Wait("AirStrike_Video_6", 1);
        Click(In<AirOperationRaidTargetButton>(Mission.StrikeBox));
        Wait("AirStrike_Video_6", 5);
        Click(Shoho.Force()!.lastKnownHex);
        Wait("AirStrike_Video_7", 1);
        Point(Hud.CurrentSubWindow()!.Node.Find<AirOperationRaidTargetWindowWaveTargetReached>()!.Node, atHour);
        Wait("AirStrike_Video_7", 3);
        Point(Hud.CurrentSubWindow()!.Node.Find<AirOperationRaidTargetWindowWaveLanding>()!.Node, atHour);
        Wait("AirStrike_Video_7", 5.5f);
        Click(Confirm);

        Wait("AirOp_Tooltip_Time_Strike", 2);
        Point(In<AirOperationTransitButton>(Mission.StrikeBox));
        Wait("AirOp_Tooltip_Time_Strike", 14);
        PassPhase();
        PassPhase();

        Wait("AirSearch_2a", 0);
        Show(coloured);
        Wait("AirSearch_2a", 16.2f);
        Look();

        PassPhase();
        Wait("AirStrike_Video_8", 3);
        Point(Strike.hexNumber);
        Wait("AirStrike_Video_8", 10);
        while (!Strike.followTFMove) FlyOn();
        Require(Strike.hexNumber == Shoho.Force()!.hexNumber, "The target sails on while the strike is over it.");
        Wait("AirStrike_Video_9", 1);
        Point(Strike.hexNumber);
        Wait("AirStrike_Video_9", 5.5f);
        PassPhase();
        Require(Hud.CurrentWindow() is BattleViewController, "The strike doesn't attack in time.");

        Wait("AirStrike_Video_10", 3);
        while (Hud.CurrentWindow() is BattleViewController battle)
        {
            ClickAndWait(battle.Node.Find<BattleViewNextButton>()!);
            Rest(5);
        }

        Require(IsHit(Shoho), "No bomb hits.");

        Wait("AirStrike_Video_11", 2);
        Point(Strike.hexNumber);
        Wait("AirStrike_Video_11", 5);
        while (!AreHome) FlyOn();
        Click(Command<CommandPanelAirOp>());
        Wait("AirStrike_Video_12", 4);
        Point(Stack<DiveBomber>(Mission.HangarBox));
        Require(GD.GetShips().TrueForAll(static ship => ship is not Carrier || ship.side != Player || !IsHit(ship)), "The enemy hits a carrier, which would take another film.");
    }

    /// <summary>The way is longer in one game than in another, as both fleets move.</summary>
    void FlyOn()
    {
        PassPhase();
        Require(IsActing, "Another battle comes first.");
        Rest(1.5f);
    }

    static bool AreHome => ((Carrier)GD.GetShip("Enterprise")!).hangarBox.AirUnits.Has(static unit => unit is DiveBomber);

    static bool IsHit(Ship ship) => ship._BombHitsReceived + ship._TorpedoHitsReceived > 0;

    static Ship Shoho => GD.GetShip("Shoho")!;

    static AirStrike Strike => GD.GetAirStrikes(Player).Find(static strike => strike.IsVisibleOnMap()) ?? throw new FaultException("The strike isn't on the map.");
}
