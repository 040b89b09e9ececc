using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Hands;

/// <summary>Scouts from a carrier and an airfield find a fleet.</summary>
sealed class SearchFilm(GameOnScreen game, FilmReel reel) : FilmingHand(game, reel, new RuleAirSearchPage())
{
    static Force? Found => GD.GetForces().FirstOrDefault(static force => force.side != Player && force.IsLocated());

    public override void PlayPhase()
    {
        ClearChart();
        LookAt(4464, height: 140);
        Wait("AirSearch_AirOpShortcut", 2);
        Click(Command<CommandPanelAirOp>());

        Wait("AirSearch_1", 1);
        Point(Box(Mission.SearchBox));
        Wait("AirSearch_1", 4);
        Point(Box(Mission.SearchBox2));

        Wait("AirSearch_1_Tooltip", 1);
        Point(In<AirOperationSearchButton>(Mission.SearchBox));
        Wait("AirSearch_1_Alert", 1.5f);
        Drag(Stack<DiveBomber>(Mission.HangarBox), Box(Mission.SearchBox));

        Wait("AirSearch_4b", 6);
        Click(In<AirOperationSearchButton>(Mission.SearchBox));
        var sector = Hud.CurrentSubWindow()!;
        Wait("AirSearch_Pattern", 1);
        Click(Toggle(L.Str("Direction_NW")));
        Wait("AirSearch_Pattern", 3);
        Click(Toggle("60°"));
        Wait("AirSearch_Pattern", 5);
        Click(sector.Node.Find<ValueSlider>()!.Node.Bounds.At(new(0.85f, 0.5f)));
        Wait("AirSearch_Pattern", 8.5f);
        Click(Confirm);

        Wait("AirSearch_OtherAirbase", 3);
        Click(AirOps.airBasePanel.Node.Find<MapPieceUIFixedAirBase>(inactive: false)!);
        Wait("AirSearch_OtherAirbase", 6);
        Drag(Stack<AirUnit>(Mission.HangarBox), Box(Mission.SearchBox));
        Wait("AirSearch_OtherAirbase", 11.5f);
        Click(AirOps.airBasePanel.Node.Find<MapPieceUIShip>(inactive: false)!);

        Wait("AirOp_Tooltip_Time_Search", 1);
        Point(In<AirOperationTransitButton>(Mission.SearchBox));
        Wait("AirOp_Tooltip_Time_Search", 5);
        Click(In<AirOperationTransitButton>(Mission.SearchBox));

        // The first of them have to be on their way before anything is coloured.
        Wait("AirOp_Tooltip_Time_Search", 10);
        for (int phase = 0; phase < 5; phase++) PassPhase();

        Wait("AirSearch_2a", 5);
        Point(4262);
        Wait("AirSearch_2a", 8);
        Point(4170);

        Require(Found == null, "The scouts have found somebody too soon.");
        Wait("AirSearch_2b", 1);
        while (Found == null) PassPhase();

        var force = Found;
        Wait("Force_Level_6", -0.5f);
        LookAt(force.lastKnownHex, height: 60);
        Wait("Force_Level_6", 1);
        Point(force.lastKnownHex);
        Wait("Force_Level_6", 2.5f);
        for (int phase = 0; phase < 2; phase++)
        {
            string known = force.DisplayedIntelligence_MainShips();
            PassPhase();
            Require(force.DisplayedIntelligence_MainShips() != known, "Nothing more is learned of the force.");
            Rest(1);
        }

        Wait("Force_Level_6", 9);
        ReturnToMap();
        Click(Command<CommandPanelAirOp>());
        Wait("Counter_Rightclick", 1);
        Click(Stack<DiveBomber>(Mission.SearchBox), button: 1);
        Wait("AirSearch_Radius", 1);
        var explained = Explanation("AirUnit_AlliedPlanes_10");
        Point(explained);
        Wait("AirSearch_GoodScout", 1);
        Point(explained.Node.Parent!.Child("Counter")!, new(0.85f, 0.7f));

        ToggleButton Toggle(string text) => sector.Node.All<ToggleButton>(inactive: false).First(toggle => WordsOf(toggle) == text);
    }

    TextLabel Explanation(string key) => Hud.CurrentSubWindow()!.Node.All<TextLabel>(inactive: false).First(label => label.Text.Contains(L.Str(key)));
}
