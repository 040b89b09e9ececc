/*
 * Gives the screens fixed strings for pages, modes and titles, so that the code that sets one and
 * the code that tests it agree on a spelling. Nothing here runs or holds state: the values are
 * const, so the compiler copies them into the calling code, and they can serve as switch labels.
 * Some families repeat the constant's own name as the value, others hold readable words, and
 * several rule titles differ by a single space. Equality on strings is exact, as in
 * Context.HasSubContext, so case and blanks count. The class is partial, so a new name must also
 * be free among the game's numeric constants.
 */
namespace Zorvik;

// The pages, modes and texts of the screens.
public static partial class Constants
{
    // Interface contexts
    public const string Context_AirStrikeTargetSelection = "StrikeTargetSelectionContext";
    public const string Context_MapViewing = "MapViewingContext";
    /// <summary>
    /// The value does not follow the constant's name: it reads MoveTaskForceContext. Text assembled
    /// from "NavalMove" would not match it, so refer to the constant itself.
    /// </summary>
    public const string Context_NavalMove = "MoveTaskForceContext";
    public const string Context_SearchCoverOverview = "AirSearchOverviewContext";
    /// <summary>
    /// The ending "Context" keeps this apart from SubContext_AirOp, whose value is plain "AirOp";
    /// Help has the same pair. Swapping the two kinds compiles, since both are strings, but the
    /// comparison then fails silently.
    /// </summary>
    public const string Context_AirOp = "AirOpContext";
    public const string Context_Battle = "BattleContext";
    public const string Context_EarlyWarning = "EarlyWarningContext";
    public const string Context_SetUp = "SetUpContext";
    public const string Context_Help = "HelpContext";

    // Sub-contexts of the interface
    public const string SubContext_Display = "Display";
    public const string SubContext_Help = "Help";
    public const string SubContext_AirView = "AirView";
    public const string SubContext_Inspect = "Inspect";
    /// <summary>
    /// A value of its own, not a refinement of Inspect: HasSubContext compares whole strings, so
    /// with "InspectLevel2" set, a test for SubContext_Inspect is false. Code that serves both
    /// levels has to test both.
    /// </summary>
    public const string SubContext_InspectLevel2 = "InspectLevel2";
    public const string SubContext_Select = "Select";
    public const string SubContext_AirOp = "AirOp";
    public const string SubContext_BattleDemo = "BattleDemo";
    public const string SubContext_BattleInit = "BattleInit";
    public const string SubContext_BattleDefense = "BattleDefense";
    public const string SubContext_BattleAttack = "BattleAttack";
    public const string SubContext_BattleBombing = "BattleBombing";
    public const string SubContext_BattleTorpedo = "BattleTorpedo";
    public const string SubContext_BattleFirstRound = "BattleFirstRound";
    public const string SubContext_BattleSecondRound = "BattleSecondRound";
    public const string SubContext_BattleUSOption = "BattleUSOption";
    public const string SubContext_TopUnit = "TopUnit";
    public const string SubContext_FleetOrganization = "FleetOrganization";
    public const string SubContext_AircraftSetUp = "AircraftSetUp";
    public const string SubContext_FleetSetUp = "FleetSetUp";

    // Context actions
    public const string Action_SeeForce = "SeeForce";
    public const string Action_SeeAirStrike = "SeeAirStrike";
    public const string Action_SeeStack = "SeeStack";

    // Log levels and log modes
    public const string Log_HIGH = "HIGH";
    /// <summary>
    /// The levels are words without a rank. Sorted as text, "HIGH" comes before "LOW", so a
    /// threshold needs an explicit test and not a string comparison.
    /// </summary>
    public const string Log_LOW = "LOW";
    public const string Log_Mode_Events = "Log_Mode_Events";
    public const string Log_Mode_CreateMessage = "Log_Mode_CreateMessage";
    public const string Log_Mode_EditMessage = "Log_Mode_EditMessage";

    // Player types
    public const string PlayerType_AI = "AI";
    public const string PlayerType_Human = "Human";

    // Compass words
    public const string EAST = "East";
    public const string WEST = "West";
    /// <summary>
    /// Contains the word "East", as SOUTH_EAST does, so a substring search for EAST finds the
    /// diagonals too; compare whole values. With East and West the four diagonals make six
    /// directions, as many as a hex has sides, which leaves no plain North or South.
    /// </summary>
    public const string NORTH_EAST = "North East";
    public const string NORTH_WEST = "North West";
    public const string SOUTH_EAST = "South East";
    public const string SOUTH_WEST = "South West";

    // Saved-game list modes
    public const string LoadSavedGames_Mode_1Player = "1P";
    public const string LoadSavedGames_Mode_2Players = "2P";

    // Online game screen modes, documents and states
    public const string OnlineGame_Mode_Profile = "OnlineGame_Mode_Profile";
    public const string OnlineGame_Mode_List = "OnlineGame_Mode_List";
    public const string OnlineGame_Mode_New = "OnlineGame_Mode_New";
    public const string OnlineGame_Mode_NetworkError = "OnlineGame_Mode_NetworkError";
    public const string OnlineGame_Mode_AppVersionError = "OnlineGame_Mode_AppVersionError";
    public const string OnlineGame_Mode_InAppMissing = "OnlineGame_Mode_InAppMissing";
    /// <summary>
    /// From here to the states the values drop the prefix that the modes above keep: this one is
    /// "UserPublicData", not the constant's name. If such a text has been stored, changing it here
    /// leaves the stored copy unmatched.
    /// </summary>
    public const string OnlineGame_DB_UserPublicData = "UserPublicData";
    public const string OnlineGame_DB_OnlineGame = "OnlineGame";
    public const string OnlineGame_DB_GameDataArchive = "GameDataArchive";
    public const string OnlineGame_DB_YourTurnToPlay = "YourTurnToPlay";
    public const string OnlineGame_DB_GameLog = "GameLog";
    public const string OnlineGame_DB_GameLogImages = "GameLogImages";
    public const string OnlineGame_DB_BattleMovies = "BattleMovies";
    public const string OnlineGame_Status_New = "New";
    public const string OnlineGame_Status_Ongoing = "Ongoing";
    public const string OnlineGame_Status_Finished = "Finished";

    // Online play
    public const string Online_MinimumAppVersionFor2PGame = "MinimumAppVersionFor2PGame";

    // New-feature screen modes
    public const string NewFeatures_Mode_MyRating = "NewFeatures_Mode_MyRating";
    public const string NewFeatures_Mode_AllRatings = "NewFeatures_Mode_AllRatings";
    public const string NewFeatures_Surveyv4 = "NewFeatures_Surveyv4";

    // Settings pages
    public const string Settings = "Settings";
    public const string Settings_AutoLanding = "Settings_AutoLanding";
    public const string Settings_FogOfWar = "Settings_FogOfWar";
    /// <summary>
    /// The doubled word is needed: plain "Settings" is already the value of the constant Settings,
    /// and the two must stay different to be told apart.
    /// </summary>
    public const string Settings_Settings = "Settings_Settings";
    public const string Settings_Options = "Settings_Options";

    // Scenario information pages
    public const string ScenarioInfo_Info = "Scenario Info";
    /// <summary>
    /// Unlike the settings keys, these values are words with spaces, so they can't be derived from
    /// the constant's name.
    /// </summary>
    public const string ScenarioInfo_History = "Scenario History";
    public const string ScenarioInfo_Reinforcement = "Scenario Reinforcement";
    public const string ScenarioInfo_SelectedFeatures = "Scenario Selected Features";

    // Help chapters
    public const string Help_Basics = "Basics";
    public const string Help_Scenarios = "Tutorial Scenarios";
    public const string Help_Advanced = "Advanced";
    public const string Help_DuringTheGame = "Essential Rules";

    // Rule-book chapter titles
    public const string Rule_Introduction = "Introduction";
    public const string Rule_Forces = "Forces";
    /// <summary>
    /// Also contains "Forces", the full title of Rule_Forces, so looking a chapter up by part of
    /// its title can find the wrong one.
    /// </summary>
    public const string Rule_Ships = "Ships and Forces";
    public const string Rule_AirUnits = "Air Units";
    /// <summary>
    /// The space at the end is the whole difference from Rule_AirUnits: 9 characters there, 10
    /// here. Trimming either text would merge the basic and the advanced chapter, and the same
    /// holds for the other advanced titles that end in a space.
    /// </summary>
    public const string Rule_AirUnitsAdvanced = "Air Units ";
    public const string Rule_Time = "Sequence of play";
    public const string Rule_TimeAdvanced = "Sequence of play ";
    public const string Rule_AirSearch = "Air Search";
    public const string Rule_AirSearchAdvanced = "Air Search ";
    public const string Rule_AirOp = "Air Operations";
    public const string Rule_AirOpAdvanced = "Air Operations ";
    public const string Rule_AirStrike = "Air Strike";
    /// <summary>
    /// Told apart from the basic title by "Adv" and not by a closing space, so adding a space to a
    /// basic title does not yield every advanced one.
    /// </summary>
    public const string Rule_AirStrikeAdvanced = "Air Strike Adv";
    public const string Rule_NavalMove = "Naval Move";
    public const string Rule_NavalMoveAdvanced = "Naval Move ";
    public const string Rule_AirAttacks = "Air Attacks";
    public const string Rule_AirAttacksAdvanced = "Air Attacks ";
    public const string Rule_AirCombat = "Air Combat";
    public const string Rule_Damage = "Damage";
    public const string Rule_DamageAdvanced = "Damage and Repair";
    public const string Rule_SurfaceBattles = "Surface Battles";
    public const string Rule_SurfaceBattlesAdvanced = "Surface Battles ";
    public const string Rule_Unload = "Unload and Bombardment";
    /// <summary>
    /// The comma is the same character as Separator3. Written into a list that is split on it, this
    /// title would come back as two entries, "Retirement" and " Commitment".
    /// </summary>
    public const string Rule_RetirementCommitment = "Retirement, Commitment";
    public const string Rule_Weather = "Weather";
    public const string Rule_MultiPlayer = "MultiPlayer";
    public const string Rule_SeaPlanes = "SeaPlanes";
    public const string Rule_AdvancedFogOfWar = "AdvancedFogOfWar";
    public const string Rule_Submarines = "Submarines";

    // Tips
    public const string Tip_Search = "Tip_Search";
    /// <summary>
    /// The tips' values equal their constants' names, but nothing ties the two: renaming a constant
    /// leaves its text as it was. Keep them equal when adding a tip.
    /// </summary>
    public const string Tip_CAP = "Tip_CAP";
    public const string Tip_Escort = "Tip_Escort";
    public const string Tip_Split = "Tip_Split";
    public const string Tip_AvoidSurfaceForces = "Tip_AvoidSurfaceForces";
    public const string Tip_IJNSurface = "Tip_IJNSurface";
    public const string Tip_Priority = "Tip_Priority";
    public const string Tip_IntelligenceAirStrike = "Tip_IntelligenceAirStrike";
    public const string Tip_LRCAP = "Tip_LRCAP";
    public const string Tip_MoveTFSearch = "Tip_MoveTFSearch";
    /// <summary>
    /// Begins with the whole of Tip_Search, so a prefix test for that tip would accept this one as
    /// well.
    /// </summary>
    public const string Tip_SearchAngle = "Tip_SearchAngle";
    public const string Tip_FighterBomber = "Tip_FighterBomber";
    public const string Tip_Options = "Tip_Options";
    public const string Tip_FastForward = "Tip_FastForward";
    public const string Tip_Autopilot = "Tip_Autopilot";
    public const string Tip_ShuttleBombing = "Tip_ShuttleBombing";
    public const string Tip_BombingSettings = "Tip_BombingSettings";
    public const string Tip_Weather = "Tip_Weather";
    public const string Tip_RepetitiveSearch = "Tip_RepetitiveSearch";
    public const string Tip_SurfaceEngagementSettings = "Tip_SurfaceEngagementSettings";
    public const string Tip_BombAndShellHits = "Tip_BombAndShellHits";
    public const string Tip_NavalBombardment = "Tip_NavalBombardment";
    public const string Tip_SpareFuel = "Tip_SpareFuel";

    // File name separator
    public const string SeparatorFile = "-";

    // Typographic character
    public const string UNICODE_FORWARD_SLASH = "∕";
}
