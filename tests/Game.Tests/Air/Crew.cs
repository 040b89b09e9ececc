using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

enum Work { Service, Raise, Launch, Land, Lower }

/// <summary>
/// The crew of a field or deck. In each phase it moves whatever the limits let it move, in an order drawn by dice. Its
/// books are its own, so that the limits are not measured by themselves.
/// </summary>
sealed class Crew(AirBase airBase, Ship? ship = null)
{
    sealed record Route(Mission From, Mission To, params Work[] Counts);

    static readonly Route[] always =
    [
        new(Mission.LandingBox, Mission.UnreadyBox, Work.Land),
        new(Mission.UnreadyBox, Mission.HangarBox, Work.Lower),
    ];

    static readonly Route[] byDay =
    [
        .. always,
        new(Mission.UnreadyBox, Mission.ReadyBox, Work.Service),
        new(Mission.HangarBox, Mission.ServicingBox, Work.Service),
        new(Mission.ServicingBox, Mission.ReadyBox, Work.Raise),
        new(Mission.ReadyBox, Mission.CAPBox, Work.Launch),
        new(Mission.ReadyBox, Mission.StrikeBox, Work.Launch),
        new(Mission.ReadyBox, Mission.ASWBox, Work.Launch),
    ];

    static readonly Route[] atNight =
    [
        .. always,
        new(Mission.ReadyBox, Mission.HangarBox, Work.Lower),
        new(Mission.ReadyBox, Mission.ServicingBox, Work.Service, Work.Lower),
    ];

    static readonly Mission[] inTheAir =
    [
        Mission.CAPBox, Mission.StrikeBox, Mission.StrikeBox2, Mission.SearchBox, Mission.SearchBox2, Mission.ASWBox, Mission.LandingBox,
    ];

    static readonly Mission[] onTheGround = [Mission.HangarBox, Mission.ServicingBox, Mission.ReadyBox, Mission.UnreadyBox];

    readonly Dictionary<Work, int> thisPhase = [];

    public HashSet<Work> WorkDone { get; } = [];
    public List<AirUnit> Lost { get; } = [];

    public AirBaseBox Box(Mission mission) => AirBaseBox.AirBaseBoxByName(mission, airBase, ship)!;
    public int OnDeck => Box(Mission.ReadyBox).count + Box(Mission.UnreadyBox).count;
    public int OnTheGround => onTheGround.Sum(mission => Box(mission).count);
    public int Done(Work work) => thisPhase.GetValueOrDefault(work);
    public int PlacesOf(AirUnit unit) => inTheAir.Concat(onTheGround).Count(mission => Box(mission).Contains(unit));

    public void WorkOnePhase(int deckPlaces)
    {
        thisPhase.Clear();
        var routes = (GD.GameSequence().IsNight() ? atNight : byDay).ToList();
        foreach (var route in DiceUtil.RandomItemsFromCollection(routes.Count, routes))
        {
            // Nothing but the crew's own eyes keeps it from raising units onto a full deck.
            while ((route.To != Mission.ReadyBox || OnDeck < deckPlaces) && Move(route)) { }
        }
    }

    bool Move(Route route)
    {
        var (from, to) = (Box(route.From), Box(route.To));
        var unit = from.GetAll(unit => !unit.moved && from.NumberOfAirUnitsThatMayBeDragged(to, unit, ship) > 0).First();
        if (unit is null) return false;

        Assert.That(AirBaseBox.MoveAirUnit(unit, from, to, ship), Is.SameAs(unit));
        foreach (var work in route.Counts)
        {
            thisPhase[work] = Done(work) + 1;
            WorkDone.Add(work);
        }
        if (unit.isDestroyed && route.Counts.Contains(Work.Land)) Lost.Add(unit);
        return true;
    }

    /// <summary>Calls home whoever runs short of fuel or daylight, and turns the clock.</summary>
    public void EndPhase()
    {
        var clock = GD.GameSequence();
        foreach (var mission in new[] { Mission.CAPBox, Mission.StrikeBox, Mission.ASWBox })
        {
            foreach (var unit in Box(mission).GetAll(unit => unit.RemainingEndurance() < 4 || clock.WillBeNight(4)))
                AirBaseBox.MoveAirUnit(unit, Box(mission), Box(Mission.LandingBox), ship);
        }
        foreach (var unit in inTheAir.SelectMany(mission => Box(mission).GetAll()))
        {
            if (!unit.IncreaseTimeAloftandCheckForElimination()) continue;

            unit.ShootDown("Log_AircraftLossCause_Fuel", observed: false);
            Lost.Add(unit);
        }
        airBase.CleanDestroyedAirUnits();
        airBase.MarkAirUnitsAsUnmoved();
        airBase.CleanBoxLimits();

        if (clock.Phase() == 4) clock.RecordNewTurn();
        clock.segmentNumber += 100;
    }
}
