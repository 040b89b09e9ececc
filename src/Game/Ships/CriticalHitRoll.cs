/*
 * Rolls a twenty-sided die until a hit yields a critical effect, changing the ship on the way.
 * Draw picks a table by ship type, then HitAnyShip when d is above 10; the table methods answer
 * through the shared fields d, effect and isSpent, not return values. Turrets, cargo and elevators
 * are reduced during the roll, so Draw is no mere query. Use one instance per hit: once effect is
 * set, a second Draw returns it without rolling.
 */
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// What one hit does beyond its damage points. A table for the kind of ship is read first, then one for all ships; the
/// second may replace what the first has chosen, but "nothing" there never takes it back.
/// </summary>
sealed class CriticalHitRoll(Ship ship, string cause)
{
    /// <summary>
    /// A draw can find nothing left to damage and leave effect null. This cap ends the rolling,
    /// with null as the result, when a ship has little left to lose.
    /// </summary>
    const int MaximumDraws = 100;

    /// <summary>
    /// Null unless the ship is a Carrier. The methods reached through HitCarrier rely on it being
    /// set; HitAnyShip must test it.
    /// </summary>
    readonly Carrier? carrier = ship as Carrier;
    readonly List<string> criticalDamage = ship._CriticalDamage;

    int d;
    string? effect;

    /// <summary>The hit has done its harm and is no critical hit after all.</summary>
    bool isSpent;

    bool IsTorpedo => cause == Weapon_Torpedo;

    bool IsBomb => cause == Weapon_Bomb;

    bool IsFireOrTorpedo => cause is Weapon_Fire or Weapon_Torpedo;

    bool IsBombOrShell => cause is Weapon_Bomb or Weapon_Shell;

    /// <summary>The key of the effect; null when there is none.</summary>
    public string? Draw()
    {
        for (int draws = 0; draws < MaximumDraws && effect == null; draws++)
        {
            d = DiceUtil.DX(20);
            switch (ship)
            {
                case Carrier: HitCarrier(); break;
                case SurfaceShip: HitSurfaceShip(); break;
                case TRS: HitTransport(); break;
            }
            // A spent hit leaves effect null, so without this return the loop would roll again and
            // harm the ship a second time.
            if (isSpent) return null;
            if (d > 10) HitAnyShip();
        }
        return effect;
    }

    // A torpedo that finds nothing above the waterline goes on to what lies below it.
    void StrikeBelowWaterline() => d = DiceUtil.DX(15) + 4;

    /// <summary>
    /// Cases are tried from the top. A 5 from a bomb or shell on a carrier already under major fire
    /// fits neither guard and lands in the case for 7 and below. A 10 from fire or a torpedo
    /// matches nothing, so Draw rolls again.
    /// </summary>
    void HitCarrier()
    {
        switch (d)
        {
            case <= 3:
                HitAircraftOnBoard();
                break;
            case 4:
                if (IsTorpedo) HitAircraftOnBoard();
                else if (ship.side == SideType.US && !Has(CriticalHit_DeckServicing)) effect = CriticalHit_DeckServicing;
                else HitFlightDeck();
                break;
            case 5 when IsFireOrTorpedo:
                effect = CriticalHit_AmmunitionExplosion;
                break;
            case 5 when !Has(CriticalHit_MajorFire):
                effect = ship.SetFire(true);
                break;
            case <= 7:
                if (IsBomb) effect = ship.SetFire(false);
                else if (IsTorpedo) StrikeBelowWaterline();
                else HitFlightDeck();
                break;
            case 8:
                if (IsTorpedo) StrikeBelowWaterline();
                else if (ship.nation.HasWeakDamageControl()) HitFlightDeck();
                break;
            case 9 when IsFireOrTorpedo:
                effect = CriticalHit_AvgasExplosion;
                break;
            case <= 10 when IsBombOrShell:
                HitElevator();
                break;
        }
    }

    void HitAircraftOnBoard()
    {
        carrier!.AircraftHitOnCarrier(cause);
        isSpent = true;
    }

    void HitFlightDeck()
    {
        if (carrier!.HasIntactFlightDeck()) effect = carrier.DamageFlightDeck();
    }

    void HitElevator()
    {
        if (ship.OperativeElevators() < 1) return;

        // The deck may suffer too, on a D100 of 75 or less. The key it returns is dropped, because
        // the hit reports the elevator.
        if (carrier!.HasIntactFlightDeck() && DiceUtil.D100() <= 75) carrier.DamageFlightDeck();
        ship.destroyedElevators++;
        effect = CriticalHit_DestroyedElevator;
    }

    void HitSurfaceShip()
    {
        switch (d)
        {
            case <= 2:
            case <= 6 when !IsTorpedo:
                HitTurret();
                break;
            case <= 6:
                // With a die counting from 1, d becomes 5 to 19: 11 to 19 go on to HitAnyShip in
                // the same draw, while 5 to 10 yield nothing and Draw rolls again.
                StrikeBelowWaterline();
                break;
            // Without operative torpedoes a 7 falls to the fire control case below.
            case 7 when ship.HasOperativeTorpedoes():
                effect = ship.nation.HasWeakDamageControl() ? CriticalHit_TorpedoesExplosion : CriticalHit_DestroyedTorpedoLauncher;
                break;
            case 10 when !IsTorpedo:
                effect = CriticalHit_AmmunitionExplosion;
                break;
            case <= 10:
                HitFireControl();
                break;
        }
    }

    void HitTurret()
    {
        // Destroyers have open mounts: what hits them kills the crews of the light guns.
        if ((ship is DD && ship.InitialSurfaceFactors() > 4) || ship.OperativeTurrets() == 0)
        {
            ship.SetRatioAADestroyed(ship.RatioAADestroyed() + 20);
            isSpent = true;
            return;
        }
        ship._DestroyedTurrets++;
        effect = CriticalHit_Turret;
    }

    void HitFireControl()
    {
        if (ship.HasAnOperationalFireControl()) effect = CriticalHit_FireControl;
    }

    /// <summary>
    /// Example with 4 cargo and no major fire: chanceOfFire is 6 / 2 = 3, so a bomb calls
    /// SetFire(true) on 1 to 3 and SetFire(false) on 4 or 5, destroys cargo on 6 to 9, and from 10
    /// up reduces unloading unless that is already done.
    /// </summary>
    void HitTransport()
    {
        // The fuller the holds, the more there is to burn.
        int chanceOfFire = (ship._CargoLoaded + 2) / 2;
        bool isBurning = Has(CriticalHit_MajorFire);

        if (d <= chanceOfFire && !isBurning) effect = ship.SetFire(true);
        else if (d <= 5 && IsBomb && !isBurning) effect = ship.SetFire(false);
        else if (d <= 9 && ship._CargoLoaded >= 1) DestroyCargo();
        else if (!Has(CriticalHit_ReducedUnloadingCapacity)) effect = CriticalHit_ReducedUnloadingCapacity;
    }

    void DestroyCargo()
    {
        ship._CargoLoaded--;
        effect = CriticalHit_DestroyedCargo;
    }

    /// <summary>
    /// Needs d above 10: the case for 19 and below means 17 to 19 only because 11 to 16 are taken
    /// before it.
    /// </summary>
    void HitAnyShip()
    {
        switch (d)
        {
            case 11:
                if (ship.HasOperativeTorpedoes() && (cause == Weapon_Fire || ship.nation.HasWeakDamageControl()))
                    effect = CriticalHit_TorpedoesExplosion;
                else SetMinorFire();
                break;
            case 12:
                if (!Has(CriticalHit_ReducedDamageControl) && ship.DamageControl() > 1) effect = CriticalHit_ReducedDamageControl;
                else if (ship._CargoLoaded >= 1) DestroyCargo();
                break;
            case 14 when IsTorpedo:
                ship.GetTempDamage(ship.HP());
                effect = CriticalHit_UncontroledFlooding;
                break;
            case 13 or 14:
                ship.GetTempDamage(1);
                effect = CriticalHit_StructuralDamage;
                break;
            case 15:
                if (!Has(CriticalHit_DestroyedPropulsion))
                    effect = ship.GetDamageToPropulsion() ? CriticalHit_DestroyedPropulsion : CriticalHit_DamagedPropulsion;
                break;
            case 16:
                if (!Has(CriticalHit_OilLeak)) effect = CriticalHit_OilLeak;
                break;
            case <= 19:
                HitSensor();
                break;
            default:
                if (carrier != null && !Has(CriticalHit_List)) effect = CriticalHit_List;
                else if (ship.HasAnOperationalFireControl()) effect = CriticalHit_FireControl;
                else SetMinorFire();
                break;
        }
    }

    void SetMinorFire()
    {
        if (!Has(CriticalHit_MajorFire)) effect = ship.SetFire(false);
    }

    void HitSensor()
    {
        // When the ship lacks the sensor rolled, the last arm keeps effect as it was, so a
        // transport's key from the first table survives.
        effect = DiceUtil.DX(4) switch
        {
            1 when ship.MayOperateSeaPlanes(false) => CriticalHit_SeaPlaneCapability,
            2 when ship.HasAnOperationalAirRadar() => CriticalHit_AirRadar,
            3 when ship.HasAnOperationalSurfaceRadar() => CriticalHit_SurfaceRadar,
            4 when ship.HasDepthCharges() => CriticalHit_Sonar,
            _ => effect,
        };
    }

    bool Has(string criticalHit) => criticalDamage.Contains(criticalHit);
}
