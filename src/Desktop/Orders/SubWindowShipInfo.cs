using static Zorvik.InfoText;

namespace Zorvik;

/// <summary>Explains what the counter of a ship shows, on one side or the other.</summary>
public sealed class SubWindowShipInfo : CounterInfoWindow<MapPieceUIShip, Ship>
{
    /// <param name="Ship">The ship as she is.</param>
    /// <param name="Seen">As her counter shows her: an enemy as the player knows her.</param>
    sealed record Subject(Ship Ship, Ship Seen)
    {
        public bool IsOwn { get; } = GD.IsFriendlyDisplay(Ship);
    }

    // First what has happened to her, then what she can do, then her back.
    static readonly InfoEntry<Subject>[] entries =
    [
        new(Description, typeof(MapPieceComponentClass)),
        new(FireAndSpeed, typeof(MapPieceComponentMajorFire), typeof(MapPieceComponentSpeed)),
        new(static subject => Lines(L.Str("Ships_NoAirOp"), subject.Ship.ReasonNotToInitMissionsOnThisShip()), typeof(MapPieceComponentNoAirOp)),
        new(static subject => L.Str("A2SBattle_Help_1e"), typeof(MapPieceComponentPlanesOnDeck)),
        new(LifePoints, typeof(MapPieceComponentLifePoints)),
        new(static subject => Estimate(subject, "Ships_1o"), typeof(MapPieceComponentDamageControl)),
        new(static subject => Estimate(subject, "Ships_1d"), typeof(MapPieceComponentAA)),
        new(Guns, typeof(MapPieceComponentHC_SC)),
        new(static subject => Lines(Estimate(subject, "Ships_1i"), subject.Seen is Carrier { armoredFlightDeck: true } ? L.Str("Ships_1i2") : ""), typeof(MapPieceComponentHangar)),
        new(Cargo, typeof(MapPieceComponentLoadedCargo)),
        new(Radar, typeof(MapPieceComponentAirSearchRadar), typeof(MapPieceComponentAirSurfaceSearchRadar), typeof(MapPieceComponentSurfaceSearchRadar)),
        new(static subject => Keys("Ships_1c2", "Ships_1c3"), typeof(MapPieceComponentSeaPlanes)),
        new(static subject => L.Str("Sub_LowDepth"), typeof(MapPieceComponentCoastal)),
        new(static subject => L.Str("Ships_MaxSpeed"), typeof(MapPieceComponentMaxSpeed)),
        new(static subject => Estimate(subject, "Ships_1l"), typeof(MapPieceComponentTorpedo)),
        new(static subject => Estimate(subject, "Ships_DepthCharges"), typeof(MapPieceComponentDepthCharge)),
        new(static subject => L.Str("Ships_DeckLength"), typeof(MapPieceComponentDeckLength)),
        new(static subject => L.Str("Ships_SunkDate"), typeof(MapPieceComponentSunkDate)),
    ];

    public Ship? Ship { get; private set; }

    public bool backSide { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        this.AddAction<MapPieceInfoActionFlipShip>();
    }

    public void Set(Ship ship, bool backSide)
    {
        (Ship, this.backSide) = (ship, backSide);
        UpdateView();
    }

    public void Flip()
    {
        backSide = !backSide;
        UpdateView();
    }

    public override void UpdateView()
    {
        if (Ship is not { } ship) return;

        Counter.Set(ship, null, backSide);
        var seen = GD.IsFriendlyDisplay(ship) ? ship : ship.SeenByEnemy();
        if (seen == null) Explain("", ship, []);
        else Explain(Heading(ship, seen), new Subject(ship, seen), entries);
    }

    static string Heading(Ship ship, Ship seen) => GD.IsFriendlyDisplay(ship) ? ship.DisplayName() : L.Str($"Ships_{(seen.IsSubmarine() ? "SS" : seen.Class())}");

    /// <summary>With a note that the player can't be sure about an enemy.</summary>
    static string Estimate(Subject subject, string key) => Lines(L.Str(key), subject.IsOwn ? "" : L.Str("AirUnit_Info_Enemy"));

    static string Description(Subject subject) => Lines(subject.Seen._Description,
        !subject.IsOwn ? L.Str("Ships_NoName") : subject.Ship.hasBombarded ? L.Str("Ships_Bombarded") : "");

    static string FireAndSpeed(Subject subject) => Lines(
        subject.Seen.IsBurning(!subject.IsOwn) ? L.Str("CriticalHit_MajorFire") : "", Force.SpeedInWords(MapPieceComponentSpeed.SpeedOf(subject.Seen)));

    static string LifePoints(Subject subject) => subject.IsOwn || !GD.scenario.AdvancedFogOfWarInUse()
        ? Estimate(subject, "Ships_1e")
        : Keys("Ships_1e", "Ships_DamageEnemy_FogOfWar");

    static string Guns(Subject subject) => Lines(
        L.Str("Ships_1j"), subject.Seen.HasAnOperationalFireControl() ? L.Str("Ships_1j2") : "", subject.IsOwn ? "" : L.Str("AirUnit_Info_Enemy"));

    static string Cargo(Subject subject) =>
        subject.Ship.CargoCapacity() > 0 ? L.Str("Ships_Cargo", subject.Ship._CargoLoaded, subject.Ship.CargoCapacity()) : L.Str("Ships_1p");

    static string Radar(Subject subject) => Lines(
        subject.Seen.HasAnOperationalAirRadar() ? L.Str("Ships_1c") : "", subject.Seen.HasAnOperationalSurfaceRadar() ? L.Str("Ships_1c1") : "",
        subject.IsOwn ? "" : L.Str("AirUnit_Info_Enemy"));
}
