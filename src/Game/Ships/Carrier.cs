using static Zorvik.CampaignMonth;
using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A ship with a flight deck and an air group.</summary>
public abstract class Carrier : Ship
{
    protected static readonly ShipSpec AnyCarrier = new() { Elevators = 3, DeckLength = 8, ServicingLimit = 8 };

    public bool armoredFlightDeck;
    public bool shouldOperateTorpedoBombers;
    public bool shouldOperateDiveBombers;

    /// <summary>How the carrier stood before the battle or repair under way, to tell whether it was lost in it.</summary>
    public bool wasInoperativeForTheReminderOfTheScenario;

    public override void SetDefaultValues()
    {
        base.SetDefaultValues();
        armoredFlightDeck = Spec.ArmoredFlightDeck;
        shouldOperateTorpedoBombers = Spec.OperatesTorpedoBombers;
        shouldOperateDiveBombers = Spec.OperatesDiveBombers;
    }

    public override Ship Clone()
    {
        // An air base copies its carriers for every prediction, which needs no more than this.
        var copy = (Carrier)CloneForBattleAndAirOperations();
        copy.wasInoperativeForTheReminderOfTheScenario = wasInoperativeForTheReminderOfTheScenario;
        return copy;
    }

    public override bool HasAirRadar() => Spec.HasAirRadar is { } dated ? Answer(dated) : !nation.HasWeakRadar();

    public override bool MayMove(HexCell hexCell) => Speed(false) > 0 && base.MayMove(hexCell);

    public void SetInitialHp(int value) => _Hp = value;

    // The deck's limits: air units in one phase.

    public int DeckLength() => Answer(Spec.DeckLength);

    public override int ServicingLimit() => Spec.ServicingLimit;

    public override int LaunchLimit() => DeckLength();

    public override int LandingLimit() => DeckLength();

    public override int LaunchDeckLimit() => DeckLength();

    public override int LandingDeckLimit() => LandingDeckLimit(DeckLength());

    public int LandingDeckLimit(int modifiedDeckLength) =>
        nation.UseCrashBarriers() ? HalfAsMuchAgain(modifiedDeckLength) : modifiedDeckLength;

    public override int LaunchAndRaiseLowerLimit() => HasSideElevator() ? HalfAsMuchAgain(DeckLength()) : DeckLength();

    public override int LandingAndRaiseLowerLimit() => LandingDeckLimit(DeckLength());

    static int HalfAsMuchAgain(int limit) => (int)Math.Round(limit * 1.5);

    // Damage.

    public override bool IsOperative(bool observed)
    {
        if (!base.IsOperative(observed) || IsInoperativeForTheRemainderOfTheScenario(observed)) return false;
        if (!observed && _CriticalDamage.Contains(CriticalHit_DamagedFlightDeck)) return false;
        return !(observed ? _ObservedCriticalDamage : _CriticalDamage).Contains(CriticalHit_List);
    }

    public bool IsInoperativeForTheRemainderOfTheScenario(bool observed)
    {
        if (IsSunk()) return true;
        if (observed && IsSeenThroughFog()) return _ObservedCriticalDamage.Contains(CriticalHit_DestroyedPropulsion);

        return _CriticalDamage.Contains(CriticalHit_DestroyedFlightDeck)
            || _CriticalDamage.Contains(CriticalHit_DestroyedPropulsion)
            || OperativeElevators() == 0;
    }

    public override int ApplyTempDamage()
    {
        int applied = base.ApplyTempDamage();
        if (this is CV && side == SideType.Japanese && GD.IsSidePlayedByComputer(side) && GD.scenario.strategicSurprise
            && (IsInoperativeForTheRemainderOfTheScenario(false) || IsHeavyDamaged(false)))
        {
            GD.scenario.EndStrategicSurprise();
        }
        return applied;
    }

    public bool HasIntactFlightDeck() =>
        !_CriticalDamage.Contains(CriticalHit_DamagedFlightDeck) && !_CriticalDamage.Contains(CriticalHit_DestroyedFlightDeck);

    /// <summary>The critical hit that the deck takes; null when nothing is left of it to damage.</summary>
    public string? DamageFlightDeck()
    {
        if (_CriticalDamage.Contains(CriticalHit_DestroyedFlightDeck)) return null;

        int chanceOfDestruction = side == SideType.Japanese ? 10 : 1;
        if (DiceUtil.D100() > chanceOfDestruction)
        {
            _CriticalDamage.Add(CriticalHit_DamagedFlightDeck);
            return CriticalHit_DamagedFlightDeck;
        }

        _CriticalDamage.Add(CriticalHit_DestroyedFlightDeck);
        _CriticalDamage.Remove(CriticalHit_DamagedFlightDeck);
        return CriticalHit_DestroyedFlightDeck;
    }

    /// <summary>Water on one side makes a carrier list, and then nothing takes off or lands.</summary>
    public void MayListAfterTorpedoHit()
    {
        const int ChanceOfList = 75;

        if (DiceUtil.D100() > ChanceOfList) return;
        if (!_CriticalDamage.Contains(CriticalHit_List)) _CriticalDamage.Add(CriticalHit_List);
        if (IsAdvancedFogOfWar && !_ObservedCriticalDamage.Contains(CriticalHit_List)) _ObservedCriticalDamage.Add(CriticalHit_List);
    }

    /// <summary>A hit among the aircraft on board, the worst that can happen to a carrier with a full deck.</summary>
    public void AircraftHitOnCarrier(string cause)
    {
        var hit = BoxHit(cause);
        var friendlyLog = new DamageAndRepairLogEvent { side = side };

        if (hit is ReadyBox or ServicingBox && Living(hit) >= 2) ExplodeAircraft(hit, friendlyLog);
        else hit.DestroyUnitsCause(2, AircraftLossCause_HitOnCarrier);

        if (friendlyLog.effect == "") return;
        friendlyLog.ship = CloneForLog();
        GD.AddLogEvent(friendlyLog);
    }

    AirBaseBox BoxHit(string cause)
    {
        int ready = Living(readyBox), unready = Living(unreadyBox), hangar = Living(hangarBox);

        // One spot more for each box: an empty one can be hit as well.
        int spots = ready + unready + hangar + Living(servicingBox) + 4;
        int roll = DiceUtil.DX(spots);
        if (armoredFlightDeck && cause is Weapon_Bomb or Weapon_Shell) roll = Math.Min(roll, DiceUtil.DX(spots));

        if (roll <= ready + 1) return readyBox;
        if (roll <= ready + unready + 1) return unreadyBox;
        if (roll <= ready + unready + hangar + 1) return hangarBox;
        return servicingBox;
    }

    void ExplodeAircraft(AirBaseBox hit, DamageAndRepairLogEvent friendlyLog)
    {
        BurnAfterExplosion();
        if (IsAdvancedFogOfWar && !_ObservedCriticalDamage.Contains(CriticalHit_MajorFire))
            _ObservedCriticalDamage.Add(CriticalHit_MajorFire);

        int armed = Armed(readyBox) + Armed(servicingBox);

        // The aircraft burn while the explosions go on: each of these may set off the same full deck once more.
        for (int check = 0; check < (armed + 1) / 2; check++)
            CheckCriticalHitAgainstShipCauseFriendlyLogEnemyLog(this, Weapon_Bomb, friendlyLog, new DamageAndRepairLogEvent());
        hit.DestroyAllUnits(AircraftLossCause_HitOnCarrier);
    }

    static int Living(AirBaseBox box) => box.GetAll(unit => !unit.isDestroyed).count;

    static int Armed(AirBaseBox box) => box.GetAll(unit => !unit.isDestroyed && unit.isOperativeWithBombOrTorpedo).count;

    // Air operations cost a force its speed when it plays with wind.

    public void ResetAirOperationPts() => airOpPts = 0;

    public void IncreaseAirOperationPts()
    {
        int landed = unreadyBox.nbAirUnitsLanded;
        int moves = readyBox.nbAirUnitsLaunched + landed;
        if (moves < 2 || (landed == 2 && moves == 2)) return;

        airOpPts += DiceUtil.DX(DeckLength()) + AirOperationModifier(moves) < moves ? 2 : 1;
    }

    int AirOperationModifier(int moves)
    {
        int modifier = 0;
        if (Force() is { } force)
        {
            var weather = GD.map.WeatherAtHex(force.hexNumber, false);
            if (weather == WeatherType.Storm) modifier--;
            if (force.ContainsAShipWhichCannotReachSpped5()) modifier -= weather == WeatherType.Clear ? 2 : 1;
        }
        if (moves == DeckLength()) modifier--;
        if (readyBox.nbTorpedoBombersLaunched > 1) modifier--;
        if (GD.GameSequence().IsNight()) modifier--;
        if (GD.IsSidePlayedByComputer(side)) modifier++;
        return modifier;
    }

    // Fighters that the computer keeps on board.

    bool OperatesAllBombers => shouldOperateDiveBombers && shouldOperateTorpedoBombers;

    public override int FightersKeptInReserveForCAP()
    {
        var scenario = GD.scenario;
        if (scenario.AINightAttack(side) && GD.GameSequence().IsDay() && !GD.GameSequence().IsSunset())
            return Math.Max(4, PercentOfHangar(50));

        int fighters = side switch
        {
            SideType.US => Math.Max(2, PercentOfHangar(15)),
            SideType.Japanese => Math.Max(1, PercentOfHangar(10)),
            _ => 1,
        };
        if (!OperatesAllBombers) fighters++;
        if (side == SideType.Japanese && scenario.strategicSurprise) fighters--;
        return Math.Max(0, fighters);
    }

    int PercentOfHangar(int percent) => ConvertUtil.DivideUp(_HangarCapacity * percent, 100);

    public override int FightersKeptForLongRangeCAP()
    {
        bool isEscort = this is CVE || (this is CVL && nation.UseCVLAsEscort());
        return (isEscort ? 1 : 0) + (OperatesAllBombers ? 0 : 1);
    }

    // The air group with which the carrier enters a scenario.

    public void InitCarrierComplement() => TakeAboard(CarrierComplement());

    /// <summary>The carrier's historical group, or one drawn to fit its hangar and the period.</summary>
    public virtual AirUnitGroup CarrierComplement() => IsUS() ? DrawUSComplement() : DrawJapaneseComplement();

    AirUnitGroup DrawUSComplement()
    {
        string period = GD.scenario.timePeriod.name;
        decimal size = ShareOfHangar(SideType.US) * (_DepletedComplement ? 0.6m : 1);

        int fighterPercent = 30 + DiceUtil.DX(6);
        if (!IsBefore("194301")) fighterPercent += DiceUtil.DX(6);
        if (!IsBefore("194310")) fighterPercent += DiceUtil.DX(6);
        int fighters = (int)Math.Round(size * fighterPercent / 100);
        int torpedoBombers = DiceUtil.DX(2) + 2;
        int diveBombers = (int)Math.Round(size) - fighters - torpedoBombers;
        int helldivers = period == "Late 43" && diveBombers >= 2 ? DiceUtil.DX(diveBombers) - 1 : 0;

        return AirGroup(
            (period == "Late 43" ? "F6F" : "F4F", fighters),
            (period == "Jan-Jul 42" ? "TBD" : "TBF", torpedoBombers),
            ("SB2C", helldivers),
            ("SBD", diveBombers - helldivers));
    }

    AirUnitGroup DrawJapaneseComplement()
    {
        var period = GD.scenario.timePeriod;
        decimal size = ShareOfHangar(SideType.Japanese) * (_DepletedComplement ? 0.6m : 1);

        int fighterPercent = IsBefore("194207") ? 25 : 25 + DiceUtil.DX(6) + DiceUtil.DX(6);
        if (!OperatesAllBombers) fighterPercent += 25;
        else if (this is CVL) fighterPercent += 10;
        int fighters = (int)Math.Ceiling(size * fighterPercent / 100);
        int bombers = (int)Math.Round(size) - fighters;
        int diveBombers = shouldOperateDiveBombers == shouldOperateTorpedoBombers ? bombers - bombers / 2
            : shouldOperateDiveBombers ? bombers : 0;

        // The die is rolled for every carrier, though only escort carriers may draw the old fighter.
        var group = IsUpTo("194207")
            ? DrawOneByOne(fighters, () => DiceUtil.D10() <= 5 && this is CVE ? "A5M" : "A6M")
            : AirGroup(("A6M", fighters));
        group.Add(period.JapaneseAdvancedModels()
            ? DrawOneByOne(diveBombers, () => DiceUtil.D10() <= 5 ? "D3A" : "D4Y")
            : AirGroup(("D3A", diveBombers)));
        group.Add(DrawJapaneseTorpedoBombers(bombers - diveBombers));

        if (this is CV && !IsBefore("194206") && !period.JapaneseAdvancedModels() && group.count < _HangarCapacity
            && DiceUtil.D100() <= 25)
        {
            group.Add(AirGroup(("D4Y", 1)));
        }
        return group;
    }

    AirUnitGroup DrawJapaneseTorpedoBombers(int quantity)
    {
        var period = GD.scenario.timePeriod;
        if (period.JapaneseAdvancedModels()) return DrawOneByOne(quantity, () => DiceUtil.D10() <= 5 ? "B5N" : "B6N");

        bool isObsolete = this is CVE && DiceUtil.D10() <= 5 && period.IsAnteriorToPeriodName("Early 43");
        return AirGroup((isObsolete ? "B4Y" : "B5N", quantity));
    }

    static AirUnitGroup DrawOneByOne(int quantity, Func<string> drawType)
    {
        var group = new AirUnitGroup();
        for (int i = 0; i < quantity; i++) group.Add(AirUnit.BuildAirUnit(drawType())!);
        return group;
    }

    /// <summary>The air units that the scenario lets the side's carriers of this size bring, not rounded.</summary>
    protected decimal ShareOfHangar(SideType side) => _HangarCapacity * GD.scenario.carrierComplementRatio[side] / 100m;

    // The words in which the classes write their historical groups.

    /// <summary>One type or the other, as a coin falls.</summary>
    protected static string OneOf(string type, string other) => DiceUtil.DX(2) == 1 ? type : other;

    protected static (string Type, int Quantity)[] TBFsOrObsoleteTBDs(int quantity)
    {
        int obsolete = GD.scenario.IsOptionPlayed("Option_FS_ObsoleteAircrafts") ? DiceUtil.DX(quantity - 1) + 1 : 0;
        return [("TBD", obsolete), ("TBF", quantity - obsolete)];
    }

    protected static bool ComputerPlays(SideType side) => GD.IsSidePlayedByComputer(side);

    protected static bool IsComputerAgainstUSPlayer => ComputerPlays(SideType.Japanese) && GD.IsSidePlayedByHuman(SideType.US);

    protected static bool IsOperationFSAgainstComputer =>
        GD.scenario.title == ScenarioTitle.OperationFS && IsComputerAgainstUSPlayer;

    protected static bool IsWatchtower => GD.scenario.title == ScenarioTitle.Watchtower;
}
