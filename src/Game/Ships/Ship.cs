using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// One ship: what its class gives it, the damage it has taken, and what the enemy has seen of it. The values of the
/// class are in its <see cref="ShipSpec"/>.
/// </summary>
/// <remarks>
/// Many questions take a flag <c>observed</c>. It asks for what the enemy believes, and counts only under advanced fog
/// of war and for a ship that is not friendly on this device.
/// </remarks>
public abstract partial class Ship : GameEntity
{
    /// <summary>Six letters joined by "-", one for each period: "A" when the ship can be drawn in it, else "N".</summary>
    public string _Availability = "N-N-N-N-N-N";

    /// <summary>The ship belongs, or belonged, to a force. Only such ships are saved.</summary>
    public bool _HasBeenBroughtIntoPlay;

    public string _ImageName = "";
    public int _Length;
    public int _Cost;

    public int _Hp;
    public int _DamageControl;
    public int _Elevators;
    protected int _HangarCapacity;
    protected int _MaxSpeed;
    public int _TorpedoAmmo;
    public int _Turrets;
    public int _CargoCapacity;
    public int _CargoLoaded;

    // The nation that built the ship. Seen as a mere unit, a ship has only its side.
    protected new NationType _NationType;

    public bool _IsUsingFullSpeed;

    /// <summary>The ship never makes more than speed 1.</summary>
    public bool _IsVerySlow;

    public int _TorpedoAmmoSpent;
    protected int depthChargesSpent;
    protected bool _HasBombarded;
    public ForceMissionType mission;

    /// <summary>The name under which the enemy has identified the ship; empty when it hasn't.</summary>
    public string observedName = "";

    protected Ship()
    {
        _Name = "";
        SetDefaultValues();
    }

    protected abstract ShipSpec Spec { get; }

    /// <summary>Ships of one class may differ, so a new name brings the values with which that ship was built.</summary>
    public override string name
    {
        get => _Name;
        set
        {
            _Name = value;
            SetDefaultValues();
        }
    }

    /// <summary>Gives the ship the values with which its class was built.</summary>
    public virtual void SetDefaultValues()
    {
        var spec = Spec;
        side = spec.Side;
        _NationType = spec.Nation;
        _ImageName = Answer(spec.ImageName);
        _Length = spec.Length;
        _Cost = spec.Cost;
        _Hp = spec.Hp;
        _DamageControl = spec.DamageControl;
        _Elevators = spec.Elevators;
        _HangarCapacity = spec.HangarCapacity;
        _MaxSpeed = Answer(spec.MaxSpeed);
        _TorpedoAmmo = Answer(spec.TorpedoAmmo);
        _Turrets = Answer(spec.Turrets);
        _CargoCapacity = spec.CargoCapacity;
        _CargoLoaded = spec.CargoLoaded;
    }

    public void SetImageName(string value) => _ImageName = value;

    public void SetHP(int value) => _Hp = value;

    public void SetDamageControl(int amount) => _DamageControl = amount;

    /// <summary>What the class's table says of this ship in the scenario's month.</summary>
    protected T Answer<T>(Dated<T> dated) => dated.For(_Name, CampaignMonth.Now);

    // Identity

    public new NationType nationType => ShipNationType();

    public new Nation nation => Nation();

    public new Nation Nation() => _NationType != NationType.Undefined ? GD.GetNation(_NationType) : Side.MainNation(side);

    /// <summary>The flag under which the ship sails, which a few ships don't share with their class.</summary>
    public NationType ShipNationType() => Spec.ShipNation is { } flags ? Answer(flags) : _NationType;

    public bool IsUS() => side == SideType.US;

    public bool IsJapanese() => side == SideType.Japanese;

    public bool IsSurfaceShip() => this is SurfaceShip;

    public bool IsSubmarine() => this is Submarine;

    public bool IsShortShip() => _Length < 2;

    public bool IsLargeShip() => _Length > 2;

    public virtual string Class() => this switch
    {
        CV => "CV",
        CVL => "CVL",
        CVE => "CVE",
        BB => "BB",
        CA => "CA",
        CL => "CL",
        DD => "DD",
        TRS => "TRS",
        Submarine => "SUB",
        _ => "",
    };

    /// <summary>The force to which the ship belongs; null for a ship that is in none.</summary>
    public Force? Force()
    {
        foreach (var force in GD.GetForces())
        {
            // Forces know their ships by name, also copies of them, but submarines have none.
            if (_Name == "" ? force._Ships.Contains(this) : force.Contains(this)) return force;
        }
        return null;
    }

    // Display

    /// <summary>The description of the ship's class.</summary>
    public string _Description => L.Str(Spec.Description);

    /// <summary>The name in the player's language.</summary>
    public string DisplayName() => L.Name(EnglishName());

    /// <summary>The key of the name that players read. Games keep <see cref="name"/>, by which no two ships are called.</summary>
    public virtual string EnglishName() => Answer(Spec.DisplayName) is { Length: > 0 } shown ? shown : _Name.Trim();

    /// <summary>The month "MMYY" in which the ship was historically sunk; empty when it survived.</summary>
    public string SunkDate() => Answer(Spec.SunkDate);

    public string DisplayedSunkDate()
    {
        string date = SunkDate();
        return date == "" ? "" : GameSequence.DisplayedMonth(date[..2], date[2..]);
    }

    /// <summary>The name of the ship's picture.</summary>
    public string Silouhette() => this is not Submarine && IsObservedAsSunk() ? _ImageName + "Sunk" : _ImageName;

    // What the enemy knows

    protected static bool IsAdvancedFogOfWar => GD.scenario?.AdvancedFogOfWarInUse() == true;

    protected bool IsSeenThroughFog() => IsAdvancedFogOfWar && !GD.IsFriendlyDisplay(this);

    /// <summary>Whether the ship is of a class, as the player on this device has identified it.</summary>
    public bool DisplayedAsClass<T>() where T : Ship => AsIdentified() is T;

    /// <summary>The ship for which the player on this device takes this one.</summary>
    internal Ship AsIdentified() => side != GD.SidePlayedByHumanPlayerOnThisDevice() ? AsIdentifiedByEnemy() : this;

    Ship AsIdentifiedByEnemy() => observedName != "" && IsAdvancedFogOfWar ? Model(observedName) ?? this : this;

    /// <summary>Whether whoever attacks the ship sees one of that class, on this device or another.</summary>
    public bool IsTakenFor<T>() where T : Ship => AsIdentifiedByEnemy() is T;

    /// <summary>The ship as the player on this device sees it; null when it is taken for one that doesn't exist.</summary>
    public Ship? ObservedClone()
    {
        if (GD.IsFriendlyDisplay(this)) return this;

        var seen = BuildShipFromName(observedName != "" && IsAdvancedFogOfWar ? observedName : _Name);
        if (seen == null) return null;

        CopyObservedDamageTo(seen);
        seen.planesOnDeck = planesOnDeck;
        return seen;
    }

    /// <summary>The ship for which the enemy takes this one, with no other damage than he has seen; null when there is no such ship.</summary>
    public Ship? SeenByEnemy()
    {
        bool isDisguised = observedName != "" && IsAdvancedFogOfWar && !IsSubmarine();
        var seen = isDisguised ? BuildShipFromName(observedName) : BuildShipFromShip(this);
        if (seen == null) return null;

        CopyObservedDamageTo(seen);
        seen._CriticalDamage = seen._ObservedCriticalDamage = VisibleCriticalDamageObservableByside(Constants.Opposite(side));
        seen._IsUsingFullSpeed = _IsUsingFullSpeed;
        seen.planesOnDeck = PlanesOnDeck();
        return seen;
    }

    void CopyObservedDamageTo(Ship seen)
    {
        seen._CriticalDamage = _CriticalDamage;
        seen._ObservedCriticalDamage = _ObservedCriticalDamage;
        seen.observedDamage = observedDamage;
        seen.observedBombHitsReceived = observedBombHitsReceived;
        seen.observedTorpedoHitsReceived = observedTorpedoHitsReceived;
        seen._BombHitsReceived = _BombHitsReceived;
        seen._ShellHitsReceived = _ShellHitsReceived;
        seen._TorpedoHitsReceived = _TorpedoHitsReceived;

        // Without fog of war, everybody sees a ship go down.
        if (!IsAdvancedFogOfWar && (IsSunk() || IsGoingtoSink())) seen.Sink();
    }

    // Speed, in hexes per move

    public int MaxSpeed() => Spec.MaxSpeedNow is { } now ? Answer(now) : _MaxSpeed;

    public int Speed(bool observed)
    {
        if (this is Submarine submarine && GD.GameSequence().IsDay()) return submarine.underwaterSpeed;

        observed &= IsSeenThroughFog();
        int maximum = MaxSpeed();
        if (IsCrippled(observed)) return 0;
        if (MayUseFullSpeed(observed)) return maximum;
        if (!observed && _CriticalDamage.Contains(CriticalHit_DamagedPropulsion))
            return maximum switch { <= 1 => 0, <= 3 => 1, _ => 2 };

        return _IsVerySlow ? 1 : Math.Min(maximum, CruisingSpeed);
    }

    const int CruisingSpeed = 3;

    public bool MayUseFullSpeed(bool observed) =>
        _IsUsingFullSpeed && !IsCrippled(observed) && !_CriticalDamage.Contains(CriticalHit_DamagedPropulsion);

    public virtual bool MayMove(HexCell hexCell) => !IsSunk();

    // Guns against aircraft and ashore

    const int MaximumRatioAADestroyed = 90;

    /// <summary>The part of the guns against aircraft that is lost, in percent.</summary>
    public int _RatioAADestroyed;

    public int RatioAADestroyed() => Math.Min(_RatioAADestroyed, MaximumRatioAADestroyed);

    public void SetRatioAADestroyed(int value) => _RatioAADestroyed = Math.Min(value, MaximumRatioAADestroyed);

    public int HeavyAA() => Answer(Spec.HeavyAA);

    public int LightAA() => Answer(Spec.LightAA);

    public int LongRangeAA() => IsSunk() ? 0 : AfterLosses(HeavyAA());

    /// <summary>At least 1 while the ship is afloat: there is always somebody with a rifle.</summary>
    public int ShortRangeAA() => IsSunk() ? 0 : Math.Max(1, AfterLosses(LightAA()));

    int AfterLosses(int factors) => (int)Math.Round(factors * (100 - _RatioAADestroyed) / 100m);

    public virtual int InitialSurfaceFactors() => 0;

    public virtual int SurfaceFactors() => 0;

    public virtual int ShoreBombardment() => SurfaceFactors();

    public bool hasBombarded
    {
        get => _HasBombarded;
        set => _HasBombarded = value;
    }

    public int InitialNumberOfTurrets() => _Turrets;

    public int OperativeTurrets() => Math.Max(0, _Turrets - _DestroyedTurrets);

    // Sensors

    public virtual bool HasAirRadar() => Spec.HasAirRadar is { } dated && Answer(dated);

    public bool HasSurfaceRadar() => Answer(Spec.HasSurfaceRadar);

    public bool HasFireControl() => Answer(Spec.HasFireControl);

    public bool HasAnOperationalAirRadar() => HasAirRadar() && !_CriticalDamage.Contains(CriticalHit_AirRadar);

    public bool HasAnOperationalSurfaceRadar() => HasSurfaceRadar() && !_CriticalDamage.Contains(CriticalHit_SurfaceRadar);

    public bool HasAnOperationalFireControl() => HasFireControl() && !_CriticalDamage.Contains(CriticalHit_FireControl);

    // Torpedoes, in salvoes

    public int TorpedoAmmo() => Spec.TorpedoAmmoNow is { } now ? Answer(now) : _TorpedoAmmo;

    public int TorpedoAmmoLeft() => TorpedoAmmo() - _TorpedoAmmoSpent;

    public bool HasTorpedoes() => Spec.HasTorpedoes is { } dated ? Answer(dated) : TorpedoAmmoLeft() > 0;

    public bool HasOperativeTorpedoes()
    {
        if (TorpedoAmmoLeft() < 1 || _CriticalDamage.Contains(CriticalHit_DestroyedTorpedoLauncher)) return false;
        return !_CriticalDamage.Contains(CriticalHit_TorpedoesExplosion) && (this is Carrier || HasTorpedoes());
    }

    public void ExpandTorpedoes(int number) => _TorpedoAmmoSpent = Math.Min(_TorpedoAmmoSpent + number, TorpedoAmmo());

    // Depth charges, in attacks

    public int InitialDepthCharges() => Answer(Spec.InitialDepthCharges);

    public int DepthChargesSpent() => depthChargesSpent;

    public void SetDepthChargesSpent(int ammoSpent) => depthChargesSpent = ammoSpent;

    public int RemainingDepthCharges() => InitialDepthCharges() - depthChargesSpent;

    public bool HasDepthCharges() =>
        RemainingDepthCharges() > 0 && IsOperative(false) && !_CriticalDamage.Contains(CriticalHit_Sonar);

    public void RefillDepthCharges() => depthChargesSpent = 0;

    public void ExpandAllDepthCharges() => depthChargesSpent = InitialDepthCharges();

    public void ExpandOneDepthCharge()
    {
        if (HasDepthCharges()) depthChargesSpent++;
    }

    // Cargo, in companies

    public int CargoCapacity() => Spec.CargoCapacityNow is { } now ? Answer(now) : _CargoCapacity;

    public int MaxUnloadCapacityPerTurn() => 2;

    // Copies

    /// <summary>A copy for a battle's record, a prediction or the log.</summary>
    public virtual Ship Clone()
    {
        var copy = CloneForBattleAndAirOperations();
        copy.propulsionDamage = propulsionDamage;
        copy._ObservedCriticalDamage = [.. _ObservedCriticalDamage];
        copy.mission = mission;
        copy.depthChargesSpent = depthChargesSpent;
        copy.planesOnDeck = planesOnDeck;
        return copy;
    }

    /// <summary>A copy without aircraft for the log, which also remembers under which name the enemy knows the ship.</summary>
    public Ship CloneForLog()
    {
        var copy = CloneHull();
        copy.observedName = observedName;
        copy.propulsionDamage = propulsionDamage;
        copy._ObservedCriticalDamage = [.. _ObservedCriticalDamage];

        // Shells and torpedoes are reported before their damage counts, and a saved log has no pending one.
        copy._Damage += copy._TempDamage;
        copy._TempDamage = 0;
        return copy;
    }

    protected Ship CloneForBattleAndAirOperations()
    {
        var copy = CloneHull();
        copy._TempShellHitsReceivedDuringBattleRound = _TempShellHitsReceivedDuringBattleRound;
        copy._TempNavalTorpedoHitsReceivedDuringBattleRound = _TempNavalTorpedoHitsReceivedDuringBattleRound;
        copy._HitDuringCurrentSurfaceBattle = _HitDuringCurrentSurfaceBattle;
        copy._IsUnderDetectedAirAttack = _IsUnderDetectedAirAttack;
        copy.attackedByAirUnitGroup = attackedByAirUnitGroup.Clone();

        // Shared on purpose: the step of a battle that is being recorded goes on filling them.
        copy._TargetedByShips = _TargetedByShips;
        copy._TargetedMissedByShips = _TargetedMissedByShips;

        copy.hangarBox = hangarBox.CloneForPrediction();
        copy.servicingBox = servicingBox.CloneForPrediction();
        copy.readyBox = readyBox.CloneForPrediction();
        copy.unreadyBox = unreadyBox.CloneForPrediction();
        return copy;
    }

    Ship CloneHull()
    {
        var copy = BuildAnew();
        copy._HasBeenBroughtIntoPlay = _HasBeenBroughtIntoPlay;
        copy._IsUsingFullSpeed = _IsUsingFullSpeed;
        copy._IsVerySlow = _IsVerySlow;
        copy._CargoLoaded = _CargoLoaded;
        copy._HasBombarded = _HasBombarded;

        copy._Damage = _Damage;
        copy._TempDamage = _TempDamage;
        copy.observedDamage = observedDamage;
        copy._RatioAADestroyed = _RatioAADestroyed;
        copy._BombHitsReceived = _BombHitsReceived;
        copy._ShellHitsReceived = _ShellHitsReceived;
        copy._TorpedoHitsReceived = _TorpedoHitsReceived;
        copy.observedBombHitsReceived = observedBombHitsReceived;
        copy.observedShellHitsReceived = observedShellHitsReceived;
        copy.observedTorpedoHitsReceived = observedTorpedoHitsReceived;
        copy._DestroyedTurrets = _DestroyedTurrets;
        copy._CriticalDamage = [.. _CriticalDamage];

        copy._Elevators = _Elevators;
        copy.destroyedElevators = destroyedElevators;
        return copy;
    }
}
