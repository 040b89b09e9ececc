using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Changes enemy units in every way that the player can't know of.</summary>
static class HiddenState
{
    public static void Change(Force force)
    {
        (force.isRetiring, force.hasMoved, force.autopilotHexNumber, force.surfaceBattleExhaust) = (true, true, 2347, 2);
        (force.isHavingFuelLimits, force.fuelPoints, force.previousHexNumber) = (true, 1, force.hexNumber + 1);
        force.GetShips().ForEach(Change);
    }

    /// <summary>All but what is seen from afar: fires, lists and ships that lie still.</summary>
    public static void Change(Ship ship)
    {
        ship._CriticalDamage.AddRange([CriticalHit_AirRadar, CriticalHit_SurfaceRadar, CriticalHit_FireControl, CriticalHit_ReducedDamageControl, CriticalHit_DamagedPropulsion,
            CriticalHit_Sonar, CriticalHit_SeaPlaneCapability, CriticalHit_DamagedFlightDeck]);
        if (ship.HP() > 1) ship.GetDamage(1);
        ship._DestroyedTurrets++;
        ship.SetRatioAADestroyed(50);
        ship.ExpandTorpedoes(1);
        ship.ExpandOneDepthCharge();
        ship.hasBombarded = true;
        ship._CargoLoaded = 2;
    }

    public static void Change(AirUnit unit)
    {
        unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Transfer;
        unit.timeAloft = 5;
        if (GD.scenario.AdvancedFogOfWarInUse()) (unit._IsDamaged, unit.isOutOfA2AAmmunition) = (true, true);
    }

    public static void Change(AirStrike strike)
    {
        strike.targetAirBase = strike.returnAirBase = GD.GetForces().Side(strike.side)[0]!.airBase;
        (strike.targetLastKnownPosition, strike.isReturning, strike.contactResult, strike.isTransferMission) = (2347, true, ContactAttempt_Failed, true);
    }
}
