namespace Zorvik;

// Aircraft, their boxes, missions and losses.
public static partial class Constants
{
    // Aircraft type names and air-unit values
    public const string AirUnit_P38 = "P38";
    public const string AirUnit_P39 = "P39";
    public const string AirUnit_P40 = "P40";
    public const string AirUnit_P47 = "P47";
    public const string AirUnit_P82 = "P82";
    public const string AirUnit_Beaufighter = "Beaufighter";
    public const string AirUnit_CA12 = "CA12";
    public const string AirUnit_Spitfire = "Spitfire";
    public const string AirUnit_A20 = "A20";
    public const string AirUnit_A29 = "A29";
    public const string AirUnit_Anson = "Anson";
    public const string AirUnit_B26 = "B26";
    public const string AirUnit_B25 = "B25";
    public const string AirUnit_B24 = "B24";
    public const string AirUnit_B17 = "B17";
    public const string AirUnit_Beaufort = "Beaufort";
    public const string AirUnit_G4M = "G4M";
    public const string AirUnit_G3M = "G3M";
    public const string AirUnit_F2A = "F2A";
    public const string AirUnit_F4F = "F4F";
    public const string AirUnit_F6F = "F6F";
    public const string AirUnit_F4U = "F4U";
    public const string AirUnit_F4UCV = "F4UCV";
    public const string AirUnit_A6M = "A6M";
    public const string AirUnit_A6M3 = "A6M3";
    public const string AirUnit_A6MN = "A6MN";
    public const string AirUnit_A5M = "A5M";
    public const string AirUnit_Ki43 = "Ki43";
    public const string AirUnit_Ki45 = "Ki45";
    public const string AirUnit_Ki61 = "Ki61";
    public const string AirUnit_Ki84 = "Ki84";
    public const string AirUnit_N1K = "N1K";
    public const string AirUnit_TBF = "TBF";
    public const string AirUnit_TBD = "TBD";
    public const string AirUnit_B4Y = "B4Y";
    public const string AirUnit_B5N = "B5N";
    public const string AirUnit_B6N = "B6N";
    public const string AirUnit_SB2U = "SB2U";
    public const string AirUnit_SBD = "SBD";
    public const string AirUnit_SB2C = "SB2C";
    public const string AirUnit_D3A = "D3A";
    public const string AirUnit_D4Y = "D4Y";
    public const string AirUnit_Ki51 = "Ki51";
    public const string AirUnit_Ki49 = "Ki49";
    public const string AirUnit_Ki21 = "Ki21";
    public const string AirUnit_Ki48 = "Ki48";
    public const string AirUnit_E13A = "E13A";
    public const string AirUnit_F1M2 = "F1M2";
    public const string AirUnit_SOC = "SOC";
    public const string AirUnit_Walrus = "Walrus";
    public const string AirUnit_H6K = "H6K";
    public const string AirUnit_H8K = "H8K";
    public const string AirUnit_B34 = "B34";
    public const string AirUnit_PBY = "PBY";
    public const string AirUnit_PB4Y = "PB4Y";
    public const string AirUnit_Albacore = "Albacore";
    public const string AirUnit_Blenheim = "Blenheim";
    public const string AirUnit_Fulmar = "Fulmar";
    public const string AirUnit_Hurricane = "Hurricane";
    public const string AirUnit_Martlet = "Martlet";
    public const string AirUnit_SeaHurricane = "SeaHurricane";
    public const string AirUnit_Swordfish = "Swordfish";
    public const string AirUnit_Dummy = "DummyAirUnit";
    public const string AirUnit_FuelPolicy_Safe = "AirUnit_FuelPolicy_Safe";
    public const string AirUnit_FuelPolicy_Normal = "AirUnit_FuelPolicy_Normal";
    public const string AirUnit_FuelPolicy_Risk = "AirUnit_FuelPolicy_Risk";

    // Air-operations box names
    public const string Box_HangarBox = "HangarBox";
    public const string Box_ReadyBox = "ReadyBox";
    public const string Box_ServicingBox = "ServicingBox";
    public const string Box_UnreadyBox = "UnreadyBox";
    public const string Box_CAPBox = "CAPBox";
    public const string Box_LandingBox = "LandingBox";
    public const string Box_ASWBox = "ASWBox";
    public const string Box_StrikeBox = "StrikeBox";
    public const string Box_StrikeBox2 = "StrikeBox2";
    public const string Box_SearchBox = "SearchBox";
    public const string Box_SearchBox2 = "SearchBox2";
    public const string Box_TransitBox = "TransitBox";
    public const string Box_WaypointBox = "WaypointBox";

    // Air mission types
    public const string MissionType_LandStrike = "MissionType_LandStrike";
    public const string MissionType_NavalStrike = "MissionType_NavalStrike";
    public const string MissionType_Transfer = "MissionType_Transfer";
    public const string MissionType_Return = "MissionType_Return";
    public const string MissionType_LongRangeCAP = "MissionType_LongRangeCAP";

    // Air strike sizes
    public const string AirStrikeSize_Small = "Small";
    public const string AirStrikeSize_Medium = "Medium";
    public const string AirStrikeSize_Large = "Large";

    // Air battle result keys
    public const string AirBattleResult_B = "AirBattleResult_B";
    public const string AirBattleResult_F = "AirBattleResult_F";
    public const string AirBattleResult_2 = "AirBattleResult_2";
    public const string AirBattleResult_C = "AirBattleResult_C";
    public const string AirBattleResult_NE = "AirBattleResult_NE";

    // Causes of aircraft losses, keys of the log
    public const string AircraftLossCause_AA = "Log_AircraftLossCause_AA";
    public const string AircraftLossCause_Fighters = "Log_AircraftLossCause_Fighters";
    public const string AircraftLossCause_Bombers = "Log_AircraftLossCause_Bombers";
    public const string AircraftLossCause_FightersDuringAirSearch = "Log_AircraftLossCause_FightersDuringAirSearch";
    public const string AircraftLossCause_Fuel = "Log_AircraftLossCause_Fuel";
    public const string AircraftLossCause_NoWhereToRebase = "Log_AircraftLossCause_NoWhereToRebase";
    public const string AircraftLossCause_Landing = "Log_AircraftLossCause_Landing";
    public const string AircraftLossCause_LandingFuel = "Log_AircraftLossCause_LandingFuel";
    public const string AircraftLossCause_LandingNight = "Log_AircraftLossCause_LandingNight";
    public const string AircraftLossCause_LandingRunway = "Log_AircraftLossCause_LandingRunway";
    public const string AircraftLossCause_Bombardment = "Log_AircraftLossCause_Bombardment";
    public const string AircraftLossCause_AirAttackAirbase = "Log_AircraftLossCause_AirAttackAirbase";
    public const string AircraftLossCause_HitOnCarrier = "Log_AircraftLossCause_HitOnCarrier";
    public const string AircraftLossCause_CarrierSunk = "Log_AircraftLossCause_CarrierSunk";
    public const string AircraftLossCause_AirfieldNautralized = "Log_AirfieldNeutralized";
    public const string AircraftLossCause_PushedOverboard = "Log_AircraftLossCause_PushedOverboard";

    // Drag-and-drop modes
    public const string DragDropMode_N = "DragDropModeN";
    public const string DragDropMode_1toN = "DragDropMode1toN";
    public const string DragDropMode_1 = "DragDropMode1";
}
