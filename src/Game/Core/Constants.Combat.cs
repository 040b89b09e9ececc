namespace Zorvik;

// Battles, hits and weapons.
public static partial class Constants
{
    // Surface tactics and engagement ratios
    public const string Tactic_BBCA = "BB/CA";
    public const string Tactic_CLDD = "CL/DD";
    public const string Tactic_Mix = "Mix";
    public const string Tactic_CVTRS = "CV/TRS";
    public const string Tactic_Escort = "Escort";
    public const string Tactic_EnemyAttack_SurfaceEngamentRatio_Always = "Always";
    public const string Tactic_EnemyAttack_SurfaceEngamentRatio_1_2 = "1:2";
    public const string Tactic_EnemyAttack_SurfaceEngamentRatio_1_1 = "1:1";
    public const string Tactic_EnemyAttack_SurfaceEngamentRatio_2_1 = "2:1";
    public const string Tactic_EnemyAttack_SurfaceEngamentRatio_Never = "Never";

    // Close-reaction results
    public const string CloseReaction_R = "Retreat";
    public const string CloseReaction_I = "Ignore";
    public const string CloseReaction_E = "Engage";
    public const string CloseReaction_E1 = "EngageIfParity";
    public const string CloseReaction_E2 = "EngageBelow2Against1";
    public const string CloseReaction_EV = "Evasion";
    public const string CloseReaction_D = "Dummy";

    // Cause of a retreat, a key of the log
    public const string TFRetreatCause_CoastalDefense = "Log_TFRetreat_CoastalDefense";

    // Battle view modes
    public const string BattleView_Mode_LogReview = "LogReview";
    public const string BattleView_Mode_RecentActionReport = "RecentActionReport";
    public const string BattleView_Mode_Live = "Live";
    public const string BattleView_Mode_Rules = "Rules";

    // Air-to-ground battle steps
    public const string A2G_Step_Start = "Start";
    public const string A2G_Step_Bombing = "Bombing";
    public const string A2G_Step_End = "End";

    // Air-to-sea battle steps
    public const string A2S_Step_Start = "Start";
    public const string A2S_Step_Bombing = "Bombing";
    public const string A2S_Step_End = "End";

    // Surface battle steps
    public const string Surface_Step_Start = "Start";
    public const string Surface_Step_Gun = "Gun";
    public const string Surface_Step_End = "End";

    // Weapons
    public const string Weapon_Bomb = "Weapon_Bomb";
    public const string Weapon_Shell = "Weapon_Shell";
    public const string Weapon_Torpedo = "Weapon_Torpedo";
    public const string Weapon_Fire = "Weapon_Fire";

    // Critical hits
    public const string CriticalHit_AirRadar = "CriticalHit_AirRadar";
    public const string CriticalHit_Sonar = "CriticalHit_Sonar";
    public const string CriticalHit_FireControl = "CriticalHit_FireControl";
    public const string CriticalHit_SurfaceRadar = "CriticalHit_SurfaceRadar";
    public const string CriticalHit_DestroyedFlightDeck = "CriticalHit_DestroyedFlightDeck";
    public const string CriticalHit_DamagedFlightDeck = "CriticalHit_DamagedFlightDeck";
    public const string CriticalHit_MinorFire = "CriticalHit_MinorFire";
    public const string CriticalHit_MajorFire = "CriticalHit_MajorFire";
    public const string CriticalHit_SeaPlaneCapability = "CriticalHit_SeaPlaneCapability";
    public const string CriticalHit_DamagedPropulsion = "CriticalHit_DamagedPropulsion";
    public const string CriticalHit_DestroyedPropulsion = "CriticalHit_DestroyedPropulsion";
    public const string CriticalHit_DestroyedTorpedoLauncher = "CriticalHit_DestroyedTorpedoLauncher";
    public const string CriticalHit_DestroyedElevator = "CriticalHit_DestroyedElevator";
    public const string CriticalHit_DeckServicing = "CriticalHit_DeckServicing";
    public const string CriticalHit_ReducedDamageControl = "CriticalHit_ReducedDamageControl";
    public const string CriticalHit_Turret = "CriticalHit_Turret";
    public const string CriticalHit_AmmunitionExplosion = "CriticalHit_AmmunitionExplosion";
    public const string CriticalHit_TorpedoesExplosion = "CriticalHit_TorpedoesExplosion";
    public const string CriticalHit_AvgasExplosion = "CriticalHit_AvgasExplosion";
    public const string CriticalHit_OilLeak = "CriticalHit_OilLeak";
    public const string CriticalHit_StructuralDamage = "CriticalHit_StructuralDamage";
    public const string CriticalHit_Scuttled_Fire = "CriticalHit_Scuttled_Fire";
    public const string CriticalHit_List = "CriticalHit_List";
    public const string CriticalHit_UncontroledFlooding = "CriticalHit_UncontroledFlooding";
    public const string CriticalHit_DestroyedCargo = "CriticalHit_DestroyedCargo";
    public const string CriticalHit_ReducedUnloadingCapacity = "CriticalHit_ReducedUnloadingCapacity";
}
