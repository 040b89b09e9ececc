namespace Zorvik;

/// <summary>How a force hunts submarines.</summary>
public enum ASWTFBehaviorType
{
    DDx1,
    DDx2,
    All,
    None,
}

public enum SubmarineDepthLevel
{
    Surface,
    Periscope,
    Max,
}

public enum ForceMissionType
{
    None,
    Support,
    Build,
    Reco,
    Attack,
}

/// <summary>What a submarine seeks.</summary>
public enum TargetType
{
    CV,
    Airfield,
    TRS,
    LargeSurface,
    BlockingSurface,
    NonCV,
    Closest,
    None,
}

/// <summary>Where the submarines of a map patrol.</summary>
public enum SubPatrolArea
{
    SWPacific_CoralSea,
    SWPacific_Guadalcanal,
    SWPacific_EspirituSanto,
    SWPacific_Efate,
    SWPacific_Lae,
    SWPacific_Rabaul,
    SWPacific_Rennell,
    SWPacific_SolomonSea,
    SWPacific_SantaCruz,
    SWPacific_IronBottomSound,
    SWPacific_NoumeaWest,
    Midway_Midway,
    Midway_Center,
    Midway_East,
    Midway_West,
    Marshall_Wake,
    Marshall_Eniwetok,
    Marshall_Kwajalein,
    Marshall_Tarawa,
    Marshall_Truk,
    IndianOcean_ArabianSea,
    IndianOcean_Ceylon,
    IndianOcean_Maldives,
    All,
    None,
}
