namespace Zorvik.Tests;

public sealed class EventBusTests
{
    sealed class BellEvent : GameEvent
    {
        public HandlerList? onRing;

        public void Ring() => onRing?.Invoke();
    }

    readonly List<string> heard = [];

    void Bosun() => heard.Add("bosun");

    void Cook() => heard.Add("cook");

    [SetUp]
    public void SilentShip()
    {
        heard.Clear();
        GE.Remove<BellEvent>();
    }

    [Test]
    public void OneEventOfEachClassIsOnTheBus()
    {
        Assert.That(GE.TryGet<BellEvent>(out _), Is.False, "asking registers nothing");

        var bell = GE.GetOrCreate<BellEvent>();
        bell.onRing += Bosun;
        GE.Add(new BellEvent());
        GE.Reset();
        GE.Get<BellEvent>()!.Ring();
        Assert.That(heard, Is.EqualTo(new[] { "bosun" }), "neither a second event nor a reset loses a handler");

        var newBell = new BellEvent();
        GE.Replace(newBell);
        Assert.That(GE.Get<BellEvent>(), Is.SameAs(newBell));

        Assert.That(GE.Remove<BellEvent>(), Is.True);
        Assert.That(GE.Remove<BellEvent>(), Is.False);
        GE.GetOrCreate<BellEvent>().Ring();
        Assert.That(heard, Has.Count.EqualTo(1), "handlers stay with the event that they joined");
    }

    [Test]
    public void AHandlerThatLeavesDuringACallStillHearsThatOne()
    {
        var bell = new BellEvent();
        bell.onRing += CookGoesAshore;
        bell.onRing += Cook;
        bell.Ring();
        bell.Ring();
        Assert.That(heard, Is.EqualTo(new[] { "cook" }));

        void CookGoesAshore() => bell.onRing -= Cook;
    }
}
