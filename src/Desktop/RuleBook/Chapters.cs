using static Zorvik.RuleType;
using Page = Zorvik.SceneType;

namespace Zorvik;

// The chapters of the book: their pages in reading order. Those that tell of an option are announced until somebody has read them.

public sealed class AirUnitsRule() : Rule(Rule_AirUnits, "Rule_AirUnits", "AirButton",
[
    Page.RuleAirUnitsDescriptionPage, Page.RuleAirUnitsPayLoadPage, Page.RuleAirUnitsInventoryPage, Page.RuleAirUnitsEnduranceAndAmmoPage,
    Page.RulesAirUnitsAirFieldsPage,
]);

public sealed class ShipsRule() : Rule(Rule_Ships, "Rule_Ships", "CommandPanelFilterForce",
[
    Page.RuleShipsAndForcesShipsFeaturesPage, Page.RuleShipsCounterBack, Page.RulesShipsAndForcesTaskFroces, Page.RuleForceCounterPage,
    Page.RulesShipsAndForcesTFAndIntelligence, Page.RulesShipsAndForcesDetach, Page.RulesShipsAndForcesMerge,
]);

public sealed class TimeRule() : Rule(Rule_Time, "Rule_Time", "Event/TimeRule",
[
    Page.RuleTimePage, Page.RuleTimeActionPhasePage,
]);

public sealed class AirOpRule() : Rule(Rule_AirOp, "Rule_AirOp", "CarrierOp",
[
    Page.RuleAirOp, Page.RuleAirOpAutomation, Page.RuleTransfer, Page.RuleDistantCAP, Page.RuleRepeatMissionPage, Page.RuleAirOpLimitsPage,
    Page.RuleAirOpTrafficPage, Page.RuleAirOpReadyOnDeckPage,
]);

public sealed class NavalMoveRule() : Rule(Rule_NavalMove, "Rule_NavalMove", "NavalMoveRule",
[
    Page.RulesNavalMove, Page.RulesNavalRestriction, Page.RulesNavalMoveSpeed, Page.RulesNavalMoveStatus, Page.RulesNavalMoveEngagement,
    Page.RulesNavalMoveCancel, Page.RulesNavalMoveAutopilot,
]);

public sealed class AirAttacksRule() : Rule(Rule_AirAttacks, "Rule_AirAttacks", "BattleRule",
[
    Page.RuleAirAttackA2SPage, Page.RuleAirAttackA2GPage,
]);

public sealed class SurfaceBattlesRule() : Rule(Rule_SurfaceBattles, "Rule_SurfaceBattles", "Event/SurfaceBattlesRule",
[
    Page.RuleSurfaceBattleOutcome, Page.RuleSurfaceDisorderPage,
]);

public sealed class UnloadRule() : Rule(Rule_Unload, "Rule_Unload", "Event/UnloadRule",
[
    Page.RuleUnloadPage, Page.RuleNavalBombardment, Page.RuleNavalBombardmentAdvanced, Page.RuleCostalDefensePage,
]);

public sealed class WeatherRule() : Rule(Rule_Weather, "Rule_Weather", "Weather",
[
    Page.RuleWeatherPage, Page.RuleWeatherDetectionPage, Page.RuleWeatherAirStrikePage, Page.RuleWeatherShipsPage, Page.RuleWeatherAirUnitsPage,
]);

public sealed class MobileRule() : Rule(Rule_Mobile, "MobileGestures_Title", "MobileRule",
[
    Page.RuleMobileGesturesPage,
]);

public sealed class AirSearchAdvancedRule() : Rule(Rule_AirSearchAdvanced, "Rule_Search", "Event/AirSearchRule",
[
    Page.RuleSearchSourcesPage, Page.RuleAirSearchTablePage, Page.RuleAirSearchRadiusPage, Page.RuleAirSearchScoutDetectionPage,
    Page.RuleSearchScoutInterception, Page.RuleAirSearchIntelligenceUpdatePage, Page.RuleAirSearchForceDetectionPage,
]);

public sealed class AirStrikeRuleAdvanced() : Rule(Rule_AirStrikeAdvanced, "Rule_AirStrike", "AirStrikeRule",
[
    Page.RuleAirStrikeStatusPage, Page.RuleAirStrikeRadioPage, Page.RuleAirStrikeOptionPage, Page.RuleAirStrikeDetectionPage,
    Page.RuleAirStrikeContactPage, Page.RuleAirStrikeContactTargetPage, Page.RuleAirStrikeRadarPage, Page.RuleAirStrikeIntelligencePage,
]);

public sealed class DamageAdvancedRule() : Rule(Rule_DamageAdvanced, "Rule_Damage", "Event/DamageRule",
[
    Page.RuleDamgeOnAirUnitsPage, Page.RuleDamageOnShipsPage, Page.RuleHeavyDamagePage, Page.RuleGettingDamagedPage,
    Page.RuleDamageCriticalHitsPage, Page.RuleRepairPage, Page.RuleDamageArmoredFlightDeckPage,
]);

public sealed class AirAttacksRuleAdvanced() : Rule(Rule_AirAttacksAdvanced, "Rule_AirAttacks", "BattleRule",
[
    Page.RuleAirAttackAAFire, Page.RuleAirAttackAirToSea, Page.RuleAirAttackAirToGround,
]);

public sealed class AirCombatRule() : Rule(Rule_AirCombat, "Rule_AirCombat", "Event/AircraftLoss",
[
    Page.RuleAiirCombatProcedurePage, Page.RuleAirCombatTablePage, Page.RuleAirCombatAmmoPage, Page.RuleAirCombatImprovisedCAPPage,
    Page.RuleAirCombatCAPVectoringPage,
]);

public sealed class NavalMoveAdvancedRule() : Rule(Rule_NavalMoveAdvanced, "Rule_NavalMove", "NavalMoveRule",
[
    Page.RulesNavalMoveEngagementRatioPage, Page.RulesNavalMoveEscape, Page.RulesFuelAndPortsPage,
]);

public sealed class SurfaceBattleRuleAdvanced() : Rule(Rule_SurfaceBattlesAdvanced, "Rule_SurfaceBattles", "Event/SurfaceBattlesRule",
[
    Page.RuleSurfaceBattleSurprisePage, Page.RuleSurfaceBattleTorpedoPage, Page.RuleSurfaceBattleGunPage, Page.RuleSurfaceBattleTargetPage,
    Page.RuleSurfaceDisorderAdvancedPage,
]);

public sealed class MultiPlayerAdvancedRule() : Rule(Rule_MultiPlayer, "Rule_MultiPlayer", "Players",
[
    Page.Rule2POnline, Page.Rule2PJoin, Page.Rule2PCreate, Page.Rule2PSequencePage,
]);

public sealed class SeaPlanesRule() : Rule(Rule_SeaPlanes, "Rule_SeaPlanes", "E13A",
[
    Page.RuleSeaPlanesPage, Page.RuleSeaPlanesMCPage, Page.RuleSeaPlanesAirUnitsPage, Page.RuleSeaPlanesTempPage,
]);

public sealed class AdvancedfogOfWarRule() : Rule(Rule_AdvancedFogOfWar, "Rule_AdvancedFogOfWar", "FogOfWarRule",
[
    Page.RuleAdvancedFogOfWarPage, Page.RuleAdvancedFogOfWarAccuracyPage,
]);

public sealed class SubmarinesRule() : Rule(Rule_Submarines, "Rule_Submarines", "Event/Sub",
[
    Page.RuleSubmarinesCounterPage, Page.RuleSubmarinesPatrolPage, Page.RuleSubmarinesASWPage, Page.RuleSubmarinesEncounterPage,
    Page.RuleSubmarinesSurprisePage, Page.RuleSubmarinesSurpriseSpentPage, Page.RuleSubmarinesTorpedoPage, Page.RuleSubmarinesDepthChargePage,
    Page.RuleSubmarinesContactPage, Page.RuleSubmarinesReportPage,
])
{
    public override bool allowNotification => true;
}

public sealed class NightRule() : Rule(Rule_Night, "Rule_Night", "AirOperationDayTimeInfo_Daytime",
[
    Page.RuleNightAirOpPage,
])
{
    public override bool allowNotification => true;
}

public sealed class WindRule() : Rule(Rule_Wind, "Weather_Wind", "WindRule",
[
    Page.RuleWindIntroPage, Page.RuleWindAirOpPtsPage, Page.RuleWindAirOpEffectOnNavalMovePage, Page.RulesNavalMoveSpeed,
    Page.RuleWindNavalMoveEffectOnAirOpPage,
])
{
    public override bool allowNotification => true;
}

public sealed class IntroductionRule() : Rule(Rule_Introduction, "Rule_Introduction", "Next",
[
    Page.IntroductionPearlHarbor, Page.IntroductionRabaul, Page.IntroductionLearning,
]);

public sealed class AirSearchRule() : Rule(Rule_AirSearch, "Rule_AirSearch", "Event/AirSearchRule",
[
    Page.RuleAirSearchPage, Page.RuleAirSearchRadiusPage,
]);

public sealed class AirOpAdvancedRule() : Rule(Rule_AirOpAdvanced, "Rule_AirOp", "CarrierOp",
[
    Page.RuleTransfer, Page.RuleDistantCAP, Page.RuleRepeatMissionPage, Page.RuleAirOpLimitsPage, Page.RuleAirOpTrafficPage,
    Page.RuleAirOpReadyOnDeckPage,
]);

public sealed class AirStrikeRule() : Rule(Rule_AirStrike, "Rule_AirStrike", "AirStrikeRule",
[
    Page.RuleAirStrikePage, Page.RuleAirStrikeContactPage,
]);
