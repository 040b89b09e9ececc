using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// The words in which the bases of the war tell their history. A row names its months, then what they bring:
/// <code>
/// From("194303", Open, Runways(2), For(Fighters));
/// In("194303", Squadrons(("P40", 1), ("P38", 0.5)), Fuel(Medium), AgainstHuman(Units(("P38", 1), ("P40", 1))));
/// In("194309", Units(("B24", 15, 18), ("F4F", Die(7) + 25)), Damaged(("F4F", 2)));
/// </code>
/// Every row whose months include that of the scenario applies, from the first row to the last. Of the others nothing is
/// built: air units are numbered as they are built, and some counts throw dice. In a list of units, a third value is the
/// number for a computer that plays against a human.
/// </summary>
public abstract partial class FixedAirBase
{
    protected const string Tiny = AirBaseFuelTanks_Tiny, Small = AirBaseFuelTanks_Small, Medium = AirBaseFuelTanks_Medium,
        Large = AirBaseFuelTanks_Large, Huge = AirBaseFuelTanks_Huge;

    protected FixedAirBase(string shortName, string area, SideType side) : this()
    {
        this.shortName = shortName;
        this.area = area;
        this.side = side;
    }

    // The months of a row

    protected static void In(string month, params Action[] entries) => Apply(CampaignMonth.IsMonth(month), entries);
    protected static void From(string month, params Action[] entries) => Apply(!CampaignMonth.IsBefore(month), entries);
    protected static void Before(string month, params Action[] entries) => Apply(CampaignMonth.IsBefore(month), entries);

    /// <summary>Both months included.</summary>
    protected static void Within(string first, string last, params Action[] entries) =>
        Apply(CampaignMonth.IsMonthWithin(first, last), entries);

    protected static void Always(params Action[] entries) => Apply(true, entries);

    static void Apply(bool holds, Action[] entries)
    {
        if (!holds) return;
        foreach (var entry in entries) entry();
    }

    // Who plays. The computer's side is the base's own.

    protected bool IsPlayedByComputer => GD.IsSidePlayedByComputer(side);

    /// <summary>Not true between two computers.</summary>
    protected bool IsComputerAgainstHuman => IsPlayedByComputer && GD.IsSidePlayedByHuman(Zorvik.Side.Opposite(side));

    protected Action AgainstHuman(params Action[] entries) => () => Apply(IsComputerAgainstHuman, entries);

    /// <summary>Whenever <see cref="AgainstHuman"/> doesn't hold.</summary>
    protected Action Normally(params Action[] entries) => () => Apply(!IsComputerAgainstHuman, entries);

    /// <summary>Between two computers, too.</summary>
    protected Action ByComputer(params Action[] entries) => () => Apply(IsPlayedByComputer, entries);

    /// <summary>In every two-player game, too.</summary>
    protected Action ByHuman(params Action[] entries) => () => Apply(GD.IsSidePlayedByHuman(side), entries);
    protected static Action InTwoPlayerGame(params Action[] entries) => () => Apply(GD.IsMultiPlayerGame(), entries);

    // What is played

    protected static bool IsPlayed(string option) => GD.scenario.IsOptionPlayed(option);
    protected static bool IsScenario(params ScenarioTitle[] titles) => GD.scenario != null && titles.Contains(GD.scenario.title);
    protected static Action With(string option, params Action[] entries) => () => Apply(IsPlayed(option), entries);
    protected static Action Without(string option, params Action[] entries) => () => Apply(!IsPlayed(option), entries);
    protected static Action At(ScenarioTitle title, params Action[] entries) => () => Apply(IsScenario(title), entries);
    protected static Action NotAt(ScenarioTitle title, params Action[] entries) => () => Apply(!IsScenario(title), entries);
    protected static Action On(MapType map, params Action[] entries) => () => Apply(GD.map.mapType == map, entries);
    protected static Action NotOn(MapType map, params Action[] entries) => () => Apply(GD.map.mapType != map, entries);

    // The base

    protected void Open() => isActive = true;
    protected void Close() => isActive = false;
    protected Action HeldBy(SideType holder) => () => side = holder;

    protected Action Guns(int guns, int caliber) => () =>
    {
        shoreDefenseGuns = initialShoreDefenseGuns = guns;
        shoredefenseCaliber = caliber;
    };

    /// <summary>A stock for a base of that size; a later one replaces it.</summary>
    protected Action Fuel(string size) => () => SetFuelPointsFromSize(size);

    // Its aircraft

    protected Action Squadrons(params (string Type, double Count)[] squadrons) => () =>
    {
        foreach (var (type, count) in squadrons) hangarBox.Add(AirUnit.BuildAirUnitsSquadrons(type, count));
    };

    protected Action Units(params Flight[] flights) => () => Station(flights, AirUnit.BuildAirUnitQuantity);

    protected Action Damaged(params Flight[] flights) => () => Station(flights, AirUnit.BuildAirUnitDamagedQuantity);

    void Station(Flight[] flights, Func<string, int, AirUnitGroup> build)
    {
        foreach (var flight in flights)
        {
            if (!AircraftTypes.TryGet(flight.Type, out _)) throw new InvalidOperationException($"\"{flight.Type}\" is no aircraft type.");
            hangarBox.Add(build(flight.Type, (IsComputerAgainstHuman ? flight.AgainstHuman : flight.Units).Roll()));
        }
    }

    /// <summary>So many units, each of a type drawn from the list. A type that stands there twice comes twice as often.</summary>
    protected Action Drawn(int units, params string[] types) => () =>
    {
        for (int i = 0; i < units; i++) hangarBox.Add(AirUnit.BuildAirUnitQuantity(types[DiceUtil.DX(types.Length) - 1], 1));
    };

    protected static Count Die(int faces) => new(0, faces);

    /// <summary>A number of units, a part of which may be left to a die.</summary>
    protected readonly record struct Count(int Fixed, int Faces)
    {
        public static implicit operator Count(int units) => new(units, 0);
        public static Count operator +(Count count, int units) => count with { Fixed = count.Fixed + units };
        public int Roll() => Fixed + DiceUtil.DX(Faces);
    }

    /// <summary>Air units of one type, as a row lists them.</summary>
    protected readonly record struct Flight(string Type, Count Units, Count AgainstHuman)
    {
        public static implicit operator Flight((string Type, int Units) flight) => new(flight.Type, flight.Units, flight.Units);
        public static implicit operator Flight((string Type, Count Units) flight) => new(flight.Type, flight.Units, flight.Units);
        public static implicit operator Flight((string Type, int Units, int AgainstHuman) flight) =>
            new(flight.Type, flight.Units, flight.AgainstHuman);
    }
}
