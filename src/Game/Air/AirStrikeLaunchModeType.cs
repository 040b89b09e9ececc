namespace Zorvik;

public enum AirStrikeLaunchModeType
{
    None = 0,
    AirStrike_LaunchMode_SingleWave = 1,
    AirStrike_LaunchMode_TwoWaves = 2,
    AirStrike_LaunchMode_Manual = 3,
}
