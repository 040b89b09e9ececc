namespace Zorvik;

/// <summary>What a step teaches, and so which panel shows it. The order of a lesson is that of its list.</summary>
public enum TutorialStepType
{
    Search_Intro,
    Search_Intro_GoToAirOp,
    Search_AirOp_Hangar,
    Search_AirOp_TFAreas,
    Search_AirOp_Purpose,
    Search_AirOp_MoveToSearchBox,
    Search_AirOp_SelectPattern,
    Search_AirOp_PatternEXplanation,
    Search_AirOp_AirbaseChange,
    Search_AirOp_Timer,
    AirOp_MoveMode,
    TimeSequence,
    Search_AirOp_NextPhase,
    Search_Map_Color,
    Search_Map_AdvancePhase,
    Search_AirOp_Intelligence,
    Search_Map_GoToAirOp,
    Search_Map_NavalMove,
    Search_AirOp_ScoutInfoRadius,
    Search_AirOp_End,
    AirOp_Repetitive,
    AirOp_RepetitiveEffects,
    CAP_AirOp_Purpose,
    CAP_AirOp_MoveHangarToCAP,
    Counter_RightClick,
    Strike_Airbox_MoveToStrikeBox,
    Strike_Airbox_AttackTF,
    Strike_AirOp_OnDeck,
    Strike_Airbox_TargetTF,
    Strike_Airbox_Waves,
    Map_AirstrikesVisible,
    LRCAP_Purpose,
    LRCAP_Units,
    Check,
    Strike_Map,
    None,
}

/// <summary>One step of a guided tutorial, in the player's language.</summary>
public class TutorialStep(TutorialStepType stepID, string text, bool requiredAction)
{
    const string NewLine = "\n", EmptyLine = "\n\n";

    public readonly TutorialStepType stepID = stepID;
    public readonly string text = text;

    /// <summary>The player must do what is taught to go on.</summary>
    public readonly bool requiredAction = requiredAction;

    public static List<TutorialStep> GetStepsForSearchTutorial() =>
    [
        Explain(TutorialStepType.Search_Intro, "Tutorial_Start"),
        Ask(TutorialStepType.Search_Intro_GoToAirOp, "Tutorial_Search_GotoAirOp"),
        Explain(TutorialStepType.Search_AirOp_Hangar, "AirOp_Help_2b"),
        Explain(TutorialStepType.Search_AirOp_TFAreas, "AirOp_Help_2a"),
        Explain(TutorialStepType.Search_AirOp_Purpose, "AirSearch_1"),
        Explain(TutorialStepType.AirOp_MoveMode, "AirOp_Help_3a"),
        Ask(TutorialStepType.Search_AirOp_MoveToSearchBox, "AirSearch_1_Alert"),
        Ask(TutorialStepType.Search_AirOp_SelectPattern, "AirSearch_4b"),
        Ask(TutorialStepType.Search_AirOp_PatternEXplanation, "AirSearch_Pattern"),
        Ask(TutorialStepType.Search_AirOp_Timer, ["AirOp_Tooltip_Time", "AirOp_Tooltip_Time_Search"]),
        Explain(TutorialStepType.TimeSequence,
        [
            "Tutorial_TimeSequence_1", "Sequence_Scenario_7", "Sequence_Scenario_8", $"Sequence_Scenario_Reminder_{NightTurns}", "Tutorial_TimeSequence_2",
        ]),
        Ask(TutorialStepType.Search_AirOp_NextPhase, "Tutorial_Search_GoNext"),
        Explain(TutorialStepType.Search_Map_Color, "AirSearch_2a"),
        Ask(TutorialStepType.Search_Map_AdvancePhase, "AirSearch_2b"),
        Explain(TutorialStepType.Search_AirOp_Intelligence, "Force_Level_6"),
        Ask(TutorialStepType.Search_Map_NavalMove, "Tutorial_Map_NavalMoveSearch"),
        Ask(TutorialStepType.Search_Map_GoToAirOp, "Tutorial_Map_GotoAirOp"),
        Explain(TutorialStepType.Search_AirOp_ScoutInfoRadius, "Tutorial_Search_Radius"),
        Ask(TutorialStepType.AirOp_Repetitive, ["AirSearch_Repetitive_1", "AirSearch_Repetitive_2"], NewLine),
        Ask(TutorialStepType.Search_AirOp_AirbaseChange, "AirSearch_OtherAirbase"),
        Explain(TutorialStepType.Search_AirOp_End, "Tutorial_Search_End"),
    ];

    public static List<TutorialStep> GetStepsForStrikeTutorial() =>
    [
        Explain(TutorialStepType.Search_Intro, "Tutorial_Start"),
        Explain(TutorialStepType.Strike_Map, "Tutorial_Strike_Map"),
        Ask(TutorialStepType.Search_Intro_GoToAirOp, "Tutorial_Search_GotoAirOp"),
        Explain(TutorialStepType.CAP_AirOp_Purpose, "AirOp_Help_3b"),
        Explain(TutorialStepType.Strike_Airbox_AttackTF, "AirStrike_Video_5"),
        Explain(TutorialStepType.Strike_AirOp_OnDeck, "Tutorial_Strike_OnDeck"),
        Ask(TutorialStepType.Strike_Airbox_MoveToStrikeBox, "AirStrike_Video_1"),
        Ask(TutorialStepType.Strike_Airbox_TargetTF, ["Tutorial_Strike_Target", "AirStrike_Video_6"], NewLine),
        Ask(TutorialStepType.Strike_Airbox_Waves, "AirStrike_Video_7"),
        Ask(TutorialStepType.Search_AirOp_NextPhase, "AirStrike_1c"),
        Explain(TutorialStepType.Map_AirstrikesVisible, "AirStrike_Video_8"),
        Ask(TutorialStepType.Search_Map_AdvancePhase, "AirStrike_4"),
        Ask(TutorialStepType.Check, "Tutorial_Check"),
    ];

    /// <summary>As the briefing tells them.</summary>
    static int NightTurns => GD.shared.HasMap ? GD.map.NightTurns() : 7;

    static TutorialStep Explain(TutorialStepType step, string key) => Explain(step, [key]);
    static TutorialStep Explain(TutorialStepType step, string[] keys) => new(step, Text(keys, EmptyLine), requiredAction: false);

    static TutorialStep Ask(TutorialStepType step, string key) => Ask(step, [key]);

    static TutorialStep Ask(TutorialStepType step, string[] keys, string separator = EmptyLine) =>
        new(step, Text(keys, separator), requiredAction: true);

    static string Text(string[] keys, string separator) => string.Join(separator, keys.Select(key => L.Str(key)));
}
