using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What a press on a counter in a window means.</summary>
public sealed class CounterPointerTests
{
    static readonly TimeSpan longEnough = TimeSpan.FromSeconds(0.7);
    static readonly Vector2 place = new(800, 450), elsewhere = new(1100, 450);

    readonly List<string> told = [];
    GameOnScreen game = null!;
    AirUnit unit = null!;
    MapPieceUIAirUnit view = null!;

    [SetUp]
    public void ShowAnOwnFighter()
    {
        game = new(ScenarioTitle.Midway, until: "2-0840");
        unit = AirUnit.BuildAirUnit("F4F")!;
        unit.missionType = AirOpMissionType.CAPBox;
        view = PM.Get<MapPieceUIAirUnit>(game.Host.Scene.Interface)!;
        view.Set(unit);
        view.onPointerUp = _ => told.Add("click");
        view.onRightClickCallback = _ => told.Add("question");
        view.onBeginDragCallback = _ => told.Add("drag");
        view.onEndDragCallback = _ => told.Add("end");
        game.Host.Run();
        told.Clear();
    }

    [TearDown]
    public void Leave() => game.Dispose();

    /// <summary>What the counter tells its holder, and whether its unit now repeats its mission.</summary>
    [Test]
    public void EachPressMeansOneThing()
    {
        Assert.Multiple(() =>
        {
            Assert.That(Press(), Is.EqualTo("click, repeats"), "A click");
            Assert.That(Press(), Is.EqualTo("click"), "A second click");
            Assert.That(Press(button: 1), Is.EqualTo("question"), "A right click");
            Assert.That(Press(() => game.Host.Run(longEnough)), Is.EqualTo("question"), "A long press");
            Assert.That(Press(() => MoveTo(elsewhere)), Is.EqualTo("drag, end"), "A drag");
            Assert.That(Press(() =>
            {
                MoveTo(elsewhere);
                game.Host.Scene.Input.CancelDrags();
                MoveTo(place);
            }), Is.EqualTo("drag, end"), "A drag that is broken off over the counter");

            GD.GameSequence().isPlayerActing = false;
            Assert.That(Press(), Is.EqualTo("click"), "A click while the opponent acts");
            GD.GameSequence().isPlayerActing = true;
            view.SetInteractable(false);
            Assert.That(Press(() => game.Host.Run(longEnough)), Is.Empty, "A press on a pale counter");
            view.SetInteractable(true);
            view.Set(EnemyFighter());
            Assert.That(Press(), Is.EqualTo("click"), "A click on an enemy");
        });
    }

    [Test]
    public void AClickMayChooseATarget()
    {
        var selector = GD.mapView!.mapSelector;
        Node? chosen = null;
        selector.onSelect = () => chosen = selector.lastSelected;
        selector.Start("Which one?");
        Press();
        Assert.That(chosen, Is.SameAs(view.Node));
        selector.Stop();
    }

    AirUnit EnemyFighter()
    {
        unit = AirUnit.BuildAirUnit("A6M")!;
        unit.missionType = AirOpMissionType.CAPBox;
        return unit;
    }

    /// <param name="meanwhile">What happens before the button goes up again.</param>
    /// <param name="button">Which one.</param>
    string Press(Action? meanwhile = null, int button = 0)
    {
        told.Clear();
        MoveTo(place);
        game.Host.PointerDown(button);
        game.Host.Run();
        meanwhile?.Invoke();
        game.Host.PointerUp(button);
        game.Host.Run();
        return string.Join(", ", unit.repeatMission ? [.. told, "repeats"] : told);
    }

    void MoveTo(Vector2 point)
    {
        game.Host.PointerMoved(point);
        game.Host.Run();
    }
}
