/*
 * Builds the step panels of the two lessons, search and strike, when an overlay is created. The
 * panels exist side by side from the start, hidden; when the tutorial moves on, the panel whose
 * _stepID equals the current step's ID shows itself and the others hide. So the tutorial's own
 * steps set the sequence, not the order of the calls here. A step without a panel here would show
 * nothing to lead on from it.
 */
using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;
using Step = Zorvik.TutorialStepType;

namespace Zorvik;

/// <summary>The panels of a lesson, over all windows.</summary>
public abstract class TutorialOverlay : Component
{
    /// <summary>
    /// The node fills the overlay because the card's place is worked out in window coordinates and
    /// set as its offset within this node.
    /// </summary>
    protected void Add<T>(T panel) where T : TutorialBaseComponent => new Node($"{panel._stepID}", Node).Fill().Add(panel);
}

/// <summary>In the order in which they are played.</summary>
public sealed class TutorialSearchOverlay : TutorialOverlay
{
    protected override void OnCreate()
    {
        // A plain panel waits for no deed, so its step must not require an action, or the button
        // that leads on stays hidden.
        Add(new TutorialBaseComponent { _stepID = Step.Search_Intro });
        Add(new TutorialSearchGotoAirOpComponent { _stepID = Step.Search_Intro_GoToAirOp });
        Add(new TutorialSearchAirOpHangarComponent { _stepID = Step.Search_AirOp_Hangar, Also = ["Tutorial_Rightclick"] });
        Add(new TutorialSearchAirOpTFAreasComponent { _stepID = Step.Search_AirOp_TFAreas });
        Add(new TutorialSearchAirOpPurposeComponent { _stepID = Step.Search_AirOp_Purpose });
        Add(new TutorialMoveModeComponent { _stepID = Step.AirOp_MoveMode });
        Add(new TutorialSearchAirOpMoveToSearchBoxComponent { _stepID = Step.Search_AirOp_MoveToSearchBox });
        Add(new TutorialSearchAirOpSelectPatternComponent { _stepID = Step.Search_AirOp_SelectPattern });
        Add(new TutorialSearchAirOpPatternExplanationComponent { _stepID = Step.Search_AirOp_PatternEXplanation, Also = ["Tutorial_Search_Where"] });
        Add(new TutorialSearchAirOpTimerComponent { _stepID = Step.Search_AirOp_Timer });
        Add(new TutorialBaseComponent { _stepID = Step.TimeSequence });
        Add(new TutorialSearchGotoNextPhase { _stepID = Step.Search_AirOp_NextPhase });
        Add(new TutorialBaseComponent { _stepID = Step.Search_Map_Color, Also = ["Tutorial_Map_Ring", "Tutorial_Map_Look"] });
        // On leaving, this panel has the search scenario make sure that an enemy is found, which
        // the next panel then shows.
        Add(new TutorialNextPhase { _stepID = Step.Search_Map_AdvancePhase });
        Add(new TutorialIntelligenceComponent { _stepID = Step.Search_AirOp_Intelligence });
        Add(new TutorialSearchNavalMoveComponent { _stepID = Step.Search_Map_NavalMove });
        Add(new TutorialSearchGotoAirOpComponent { _stepID = Step.Search_Map_GoToAirOp });
        // Only boxes holding aircraft are lit: with some in SearchBox2 alone, just that one. If
        // both are empty, both are lit.
        Add(new TutorialBaseComponent { _stepID = Step.Search_AirOp_ScoutInfoRadius, Boxes = [Mission.SearchBox, Mission.SearchBox2] });
        Add(new TutorialAirOpRepetitiveComponent { _stepID = Step.AirOp_Repetitive });
        Add(new TutorialSearchAirOpAirbaseChangeComponent { _stepID = Step.Search_AirOp_AirbaseChange });
        Add(new TutorialSearchEndComponent { _stepID = Step.Search_AirOp_End });
    }
}

/// <summary>In the order in which they are played.</summary>
public sealed class TutorialStrikeOverlay : TutorialOverlay
{
    protected override void OnCreate()
    {
        Add(new TutorialBaseComponent { _stepID = Step.Search_Intro });
        // Hides the open window, so that the next step has an opening of air operations to wait
        // for.
        Add(new TutorialFleetsComponent { _stepID = Step.Strike_Map, Also = ["Tutorial_Rightclick"] });
        Add(new TutorialSearchGotoAirOpComponent { _stepID = Step.Search_Intro_GoToAirOp });
        Add(new TutorialSearchAirOpCAPComponent { _stepID = Step.CAP_AirOp_Purpose, Also = ["Tutorial_Strike_Patrol"] });
        Add(new TutorialBaseComponent { _stepID = Step.Strike_Airbox_AttackTF, Boxes = [Mission.StrikeBox, Mission.StrikeBox2] });
        Add(new TutorialBaseComponent { _stepID = Step.Strike_AirOp_OnDeck, Boxes = [Mission.ReadyBox] });
        Add(new TutorialAirOpMoveToStrikeBoxComponent { _stepID = Step.Strike_Airbox_MoveToStrikeBox });
        Add(new TutorialStrikeAirOpSelectTargetComponent { _stepID = Step.Strike_Airbox_TargetTF });
        Add(new TutorialStrikeWavesComponent { _stepID = Step.Strike_Airbox_Waves });
        Add(new TutorialSearchGotoNextPhase { _stepID = Step.Search_AirOp_NextPhase });
        Add(new TutorialAirStrikeComponent { _stepID = Step.Map_AirstrikesVisible });
        Add(new TutorialNextPhase { _stepID = Step.Search_Map_AdvancePhase });
        // Goes on once the rules window is the current one.
        Add(new TutorialGotoRulespComponent { _stepID = Step.Check });
    }
}
