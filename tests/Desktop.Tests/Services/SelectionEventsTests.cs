/*
 * Selects air bases, ships to transfer and map cells through three game event objects, then checks
 * what stays selected and which notifications were sent. The nested classes supply the least an
 * event needs: a view that remembers its mark, two kinds of air base and a map cell with a
 * settable counter. Changed and Begun write into the shared list heard, so a test can check both
 * the number and the order of notifications.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class SelectionEventsTests
{
    sealed class View<T>(T entity) : ICounterView<T> where T : class
    {
        public T Entity => entity;
        public bool IsSelected { get; private set; }

        public void SetSelected(bool selected) => IsSelected = selected;
    }

    sealed class Airfield : LandAirBase
    {
        /// <summary>
        /// An airfield answers with an empty outlook for null and throws for a carrier. Asking it
        /// while still passing the carrier chosen before would therefore fail the test.
        /// </summary>
        public override Dictionary<AirOpMissionType, AirOpPrediction> AveragePredictionsForMissionsOnThisBaseUsingCarrier(Ship? carrier) =>
            carrier == null ? [] : throw new ArgumentException("An airfield has no carriers.");
    }

    sealed class Deck : CarrierAirBase
    {
        public override Dictionary<AirOpMissionType, AirOpPrediction> AveragePredictionsForMissionsOnThisBaseUsingCarrier(Ship? carrier) => [];
    }

    sealed class Hex : Component, IHexView
    {
        public Component? top;

        public Component? GetTop() => top;

        public IEnumerable<Force> GetForces() => [];
    }

    sealed class Stamp : Component;

    readonly List<string> heard = [];

    /// <summary>
    /// NUnit by default runs all tests of a fixture on one instance, so entries left in heard would
    /// spoil the next test's counts.
    /// </summary>
    [SetUp]
    public void Silence() => heard.Clear();

    void Changed() => heard.Add("changed");

    void Begun() => heard.Add("begun");

    [Test]
    public void OneAirBaseIsSelectedAtATime()
    {
        var window = new AirOperationGameEvent();
        window.onAirBaseChanged += Changed;
        var force = new Force { airBase = new Deck() };
        var carrier = new View<Ship>(new Akagi());
        var airfield = new View<FixedAirBase>(new Airfield());

        window.SetAirBase(force, carrier);
        Assert.That((window.selectedAirBase, window.selectedCarrier), Is.EqualTo((force.airBase, carrier.Entity)));

        window.SetAirBase(airfield);
        Assert.That((window.selectedAirBase, window.selectedCarrier), Is.EqualTo((airfield.Entity, default(Ship))));
        Assert.That((carrier.IsSelected, airfield.IsSelected), Is.EqualTo((false, true)));

        // The instance is kept so that SameAs can tell an untouched outlook from a new one with
        // equal contents.
        var predictions = window.predictions;
        window.ResetSelection();
        window.UpdatePrediction();
        Assert.That(window.predictions, Is.Not.Null.And.SameAs(predictions), "with nothing selected the last outlook stays");
        Assert.That(heard, Has.Count.EqualTo(3));

        window.SetAirBase(force, carrier);
        // A release by a force that does not own the selection must leave it alone; the next
        // release, by the owner, clears it.
        window.ReleaseSelection(new Force());
        Assert.That(window.selectedCarrier, Is.Not.Null);
        window.ReleaseSelection(force);
        Assert.That(window.selectedCarrier, Is.Null, "the carrier may be sunk");
    }

    [Test]
    public void AShipIsMarkedForTransferOnce()
    {
        var screen = new OrganizeForceGameEvent();
        screen.onShipFromLeftValueChanged += Changed;
        screen.onNewSelectionLeft += Begun;
        Ship akagi = new Akagi(), kaga = new Kaga();

        // The first ship gives "changed" and then "begun", its repetition gives nothing, and the
        // second ship gives only "changed", because the selection has already begun.
        screen.AddTransferShipFromLeft(akagi);
        screen.AddTransferShipFromLeft(akagi);
        screen.AddTransferShipFromLeft(kaga);
        Assert.That(heard, Is.EqualTo(new[] { "changed", "begun", "changed" }));

        var force = new View<Force>(new Force());
        screen.SetLeftForce(force);
        Assert.That(screen.selectedShipsFromLeft, Is.Empty, "another force's ships are another choice");

        screen.AddTransferShipFromLeft(kaga);
        // Setting the same force again is no change of force, so kaga stays marked.
        screen.SetLeftForce(force);
        Assert.That(screen.selectedShipsFromLeft, Is.EqualTo(new[] { kaga }));
    }

    [Test]
    public void ASelectedCounterThatIsGoneCountsAsNone()
    {
        var map = new Node("map", new HeadlessHost().Scene.World);
        var counter = new Node("counter", map).Add<Stamp>();
        var hex = new Node("hex", map).Add(new Hex { top = counter });

        var selection = new SelectedMapPieceGameEvent();
        selection.onValueChangedOnMap += Changed;
        // Of these three calls the repeated one is silent. The counter found on the cell can still
        // be fetched after the cell has been set to null.
        selection.SetCurrentCell(hex);
        selection.SetCurrentCell(hex);
        selection.SetCurrentCell(null);
        Assert.That(heard, Has.Count.EqualTo(2));
        Assert.That(selection.GetSelectedOnMapAs<Stamp>(), Is.SameAs(counter));

        // Destroying the map node takes the cell and the counter beneath it along, and neither may
        // be handed out afterwards.
        map.Destroy();
        Assert.That((selection.selectedCell, selection.previousSelectedOnMap), Is.EqualTo((default(IHexView), default(Component))));
    }
}
