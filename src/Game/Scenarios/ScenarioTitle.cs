namespace Zorvik;

public enum ScenarioTitle
{
    None = 0,
    Help = 1,
    Wake = 2,
    RevengeRaids = 3,
    IndianOcean = 4,
    CoralSea = 5,
    Midway = 6,
    Ceylon = 7,
    OperationFS = 8,
    Watchtower = 9,
    EasternSolomons = 10,
    TorpedoAlley = 11,
    SantaCruz = 12,
    Guadalcanal = 13,
    OperationKe = 14,
    BismarckSea = 15,
    Essex = 16,
    BombingOfRabaul = 17,
    Hailstone = 18,
    Tutorial_Search = 19,
    Tutorial_CarrierBattle = 20,
}
