using static Zorvik.Constants;

namespace Zorvik;

/// <summary>How many units may still move from one box to another this phase.</summary>
public partial class AirBaseBox
{
    const int NoLimit = 99999;

    /// <summary>Units like this one that the player may still bring from here to the other box this phase.</summary>
    public int NumberOfAirUnitsThatMayBeDragged(AirBaseBox destinationBox, AirUnit withAirUnit, Ship? cv)
    {
        if (destinationBox.AirUnitMayEnter(withAirUnit) != null) return 0;
        if (cv != null && destinationBox.isAirborne && OnlyTendersSeaPlanes(cv)) return 0;
        if (IsLaunchingToBox(destinationBox) && GD.GameSequence().IsNight() && !withAirUnit.MayFlightAtNight()) return 0;
        if (destinationBox.airBase is CarrierAirBase && IsLandingToBox(destinationBox) && !withAirUnit.canOperateOnCV) return 0;

        return LimitsBetweenAndeOnCVContext(this, destinationBox, cv);
    }

    /// <summary>The ship lifts its seaplanes out of sheltered water only.</summary>
    static bool OnlyTendersSeaPlanes(Ship ship) =>
        ship is not Carrier && !ship.MayOperateSeaPlanesAtSea(false) && ship.MayOperateSeaPlanes(false);

    /// <summary>
    /// Units that may still make this move this phase. <paramref name="ship"/> is the carrier whose boxes take part,
    /// null at a fixed base. A move that is of no kind, as between two airborne boxes, has no limit.
    /// </summary>
    public static int LimitsBetweenAndeOnCVContext(AirBaseBox originBox, AirBaseBox destinationBox, Ship? ship)
    {
        if (IsForbidden(originBox, destinationBox)) return 0;

        var move = new Move(originBox, destinationBox, ship);
        int limit = destinationBox.airBase switch
        {
            FixedAirBase fixedBase => move.LimitOn(fixedBase),
            CarrierAirBase carrierBase => move.LimitOn(carrierBase),
            _ => NoLimit,
        };
        return Math.Clamp(limit, 0, Math.Max(NoLimit - destinationBox.count, 0));
    }

    static bool IsForbidden(AirBaseBox origin, AirBaseBox destination)
    {
        if (destination is SearchBox && GD.scenario?.skipAirSearch == true) return true;
        if (destination is ReadyBox && origin.isAirborne) return true;
        if (origin is not LandingBox) return false;

        // Units that have come home take off again only to fly on to another base of their own.
        return destination is StrikeBox strike ? !strike.IsTransfer() : destination is not UnreadyBox;
    }

    /// <summary>A move of one unit, with all that the phase has seen on that deck or field so far.</summary>
    readonly struct Move
    {
        readonly AirBaseBox origin;
        readonly AirBaseBox destination;
        readonly Ship? ship;
        readonly bool isLaunch;
        readonly bool isLanding;
        readonly bool isRaising;
        readonly bool isLowering;
        readonly bool isServicing;
        readonly int launched;
        readonly int raised;
        readonly int landed;
        readonly int lowered;
        readonly int onDeck;

        public Move(AirBaseBox origin, AirBaseBox destination, Ship? ship)
        {
            this.origin = origin;
            this.destination = destination;
            this.ship = ship;
            isLaunch = origin.IsLaunchingToBox(destination);
            isLanding = origin.IsLandingToBox(destination);
            isRaising = origin.IsRaisingToBox(destination);
            isLowering = origin.IsLoweringToBox(destination);
            isServicing = origin.IsServicingToBox(destination);

            // A task force asked without a ship has no deck, so nothing has happened there.
            if (ReadyBoxOf((origin is ReadyBox ? origin : destination).airBase, ship) is { } readyBox)
            {
                launched = readyBox.nbAirUnitsLaunched;
                raised = readyBox.nbAirUnitsRaised;
                onDeck = readyBox.count;
            }
            if (UnreadyBoxOf((destination is UnreadyBox ? destination : origin).airBase, ship) is { } unreadyBox)
            {
                landed = unreadyBox.nbAirUnitsLanded;
                lowered = unreadyBox.nbAirUnitsLowered;
                onDeck += unreadyBox.count;
            }
        }

        public int LimitOn(FixedAirBase airBase)
        {
            int limit = NoLimit;
            if (isLaunch) limit = LaunchLimitOn(airBase);
            if (isLanding) limit = airBase.UseEmergencyLanding() ? EmergencyLandingLimitOn(airBase) : LandingLimitOn(airBase);
            if (isRaising) limit = Math.Min(limit, airBase.RaiseLimit() - raised);
            if (isLowering) limit = Math.Min(limit, airBase.LowerLimit() - lowered);
            if (isServicing) limit = Math.Min(limit, airBase.ServicingLimit() - airBase.servicingBox.nbAirServiced);
            return limit;
        }

        int LaunchLimitOn(FixedAirBase airBase)
        {
            if (onDeck > airBase.LaunchAndLandingDeckLimit()) return 0;

            int limit = airBase.LaunchAndLandingLimit() - launched - landed;
            return airBase.isHavingFuelLimits ? Math.Min(limit, airBase.fuelPoints) : limit;
        }

        int LandingLimitOn(FixedAirBase airBase) => Math.Min(
            airBase.LaunchAndLandingLimit() - launched - landed,
            airBase.LaunchAndLandingDeckLimit() - onDeck);

        // Whoever has to come down on a wrecked field does: the units already landed take no place away.
        int EmergencyLandingLimitOn(FixedAirBase airBase) => Math.Min(
            airBase.EmergencyLandingLimit(),
            airBase.EmergencyLaunchAndLandingDeckLimit() - onDeck);

        public int LimitOn(CarrierAirBase airBase)
        {
            if (ship == null) return LimitWithoutDeck();
            if (!(origin.isAirborne && destination.isAirborne) && IsBurningOrListing(ship)) return 0;
            if ((isLaunch || isLanding) && !ship.IsOperative(false)) return 0;

            int limit = NoLimit;
            if (isLaunch) limit = LaunchLimitOn(airBase, ship);
            if (isLanding) limit = LandingLimitOn(airBase, ship);
            if (isRaising) limit = Math.Min(limit, ElevatorLimitOn(ship, alreadyMoved: raised));
            if (isLowering) limit = Math.Min(limit, ElevatorLimitOn(ship, alreadyMoved: lowered));
            if (isServicing) limit = Math.Min(limit, ServicingLimitOn(ship));
            return limit;
        }

        static bool IsBurningOrListing(Ship ship) =>
            ship._CriticalDamage.Contains(CriticalHit_MajorFire) || ship._CriticalDamage.Contains(CriticalHit_List);

        int LimitWithoutDeck() => isLaunch ? 1 : isLanding ? 0 : NoLimit;

        // A carrier turns into the wind either to launch or to land, never for both in one phase.
        int LaunchLimitOn(CarrierAirBase airBase, Ship deck)
        {
            if (landed > 0 || onDeck > deck.LaunchDeckLimit()) return 0;

            return Math.Min(
                airBase.LaunchLimitOf(deck) - launched,
                deck.LaunchAndRaiseLowerLimit() - launched - Math.Max(raised, lowered));
        }

        int LandingLimitOn(CarrierAirBase airBase, Ship deck)
        {
            if (launched > 0) return 0;

            int limit = airBase.LandingLimitOf(deck) - landed;
            limit = Math.Min(limit, deck.LandingDeckLimit() - onDeck);
            limit = Math.Min(limit, deck.LandingAndRaiseLowerLimit() - landed - Math.Max(raised, lowered));
            return Math.Min(limit, deck.HangarCapacity() - deck.NbAirUnitsOnCV());
        }

        int ElevatorLimitOn(Ship deck, int alreadyMoved) => Math.Min(
            deck.ElevatorLimit() - launched - alreadyMoved,
            deck.LandingAndRaiseLowerLimit() - landed - Math.Max(raised, lowered));

        int ServicingLimitOn(Ship deck) =>
            origin.IsServicingOnDeck(destination) && !deck.MayServiceOnDeck()
                ? 0
                : deck.ServicingLimit() - deck.servicingBox.nbAirServiced;
    }
}
