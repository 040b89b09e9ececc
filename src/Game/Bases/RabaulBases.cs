/*
 * Sets up Rabaul and its sea plane base, and spreads Rabaul's aircraft over other Japanese bases.
 * The history fills Rabaul month by month, with August and December 1942 in methods of their own;
 * DispatchAirUnits then passes shares on through SendTo and SendSeaPlanesTo, which both end in
 * Send. Send checks the target's state at the moment of the call, so the other bases must be set
 * up before the dispatch. The shares are percentages that depend on the objective, the period and
 * the month.
 */
using static Zorvik.Constants;
using static Zorvik.DirectionType;
using static Zorvik.ScenarioTitle;
using static Zorvik.SideType;

namespace Zorvik;

public class Rabaul : LandAirBase
{
    public Rabaul() : base("R", Area_NewGuinea, Japanese)
    {
        runways = 4;
        mayBeAbandonned = false;
        linkedSeaPlaneBaseName = "Rabaul SeaPlane Base";
    }

    public override bool HasAirRadar() => !CampaignMonth.IsBefore("194301");
    /// <summary>
    /// Up to 194309 the value follows the runways: 4 * 4 = 16, and 4 * 5 = 20 from 194308. After
    /// that it is a flat 30, and further runways no longer count. The 4 from the constructor gives
    /// a usable result even before the history is applied.
    /// </summary>
    public override int LongRangeAA() => CampaignMonth.IsBefore("194310") ? 4 * runways : 30;
    public override int ShortRangeAA() => CampaignMonth.IsBefore("194310") ? 10 : 15;

    public override void InitSearchPattern()
    {
        searchBox.Sweep(4, E, 32);
        searchBox2.Sweep(6, NE, 32);
    }

    public override void InitAirBaseWithHistoricalData()
    {
        // Setting the count to 4 fixes the starting point for the additions, which lead to 5
        // runways from 194308 and 6 from 194310.
        Always(Open, Runways(4), For(LightBombers));
        From("194308", MoreRunways(1));
        From("194310", MoreRunways(1));

        In("194202", Units(("A5M", 4, 5), ("G4M", 5, 6), ("A6M", 2, 3), ("H6K", 2, 3)));
        In("194203", Squadrons(("A5M", 0.33), ("A6M", 0.66), ("G3M", 1.33), ("G4M", 0.33), ("Ki21", 0.5), ("H6K", 1)));
        In("194204", Squadrons(("A5M", 0.33), ("A6M", 0.66), ("G3M", 3.5), ("Ki21", 1), ("H6K", 1)));
        In("194205",
            Units(("A6M", 3, 4)), Damaged(("A6M", 2, 3)),
            Units(("A5M", 2, 3), ("G3M", 6, 7), ("G4M", 4, 5), ("H6K", 4), ("A6MN", 3, 4)));
        In("194206", Squadrons(("A5M", 1.75), ("A6M", 0.25), ("G3M", 2), ("G4M", 1), ("Ki21", 1), ("H6K", 1)));
        In("194207",
            At(OperationFS, Units(("H6K", 3), ("A6MN", 2, 3))),
            NotAt(OperationFS, Squadrons(("A5M", 1.5), ("A6M", 0.75), ("G3M", 1.75), ("G4M", 1.25), ("H6K", 1))));
        StationInAugust42();
        In("194209", Units(("A6M", 10), ("A6M3", 6), ("D3A", 3), ("G4M", 10, 13), ("H6K", 1), ("H8K", 2, 4), ("F1M2", 4, 6),
            ("A6MN", 2, 3), ("E13A", 4)));
        // In the Damaged pairs the second number can be the lower one, as in 1, 0, so a pair must
        // not be read as a lower and an upper bound.
        In("194210",
            Units(("A6M", 12, 14), ("A6M3", 9, 10), ("D3A", 4, 5), ("G4M", 16, 20), ("H6K", 2), ("H8K", 4), ("F1M2", 3, 4),
                ("A6MN", 1, 2), ("E13A", 3, 4)),
            Damaged(("F1M2", 1, 0), ("A6MN", 1, 0), ("E13A", 1, 0)));
        In("194211",
            Damaged(("A6M", 3, 5), ("A6M3", 5, 6)), Units(("A6M", 10, 11), ("A6M3", 4)),
            Units(("D3A", 8)), Damaged(("D3A", 1, 2)),
            Units(("G4M", 12, 13)), Damaged(("G4M", 2, 3)),
            Units(("H6K", 2), ("H8K", 4), ("F1M2", 2, 3), ("A6MN", 1), ("E13A", 2, 3)), Damaged(("F1M2", 1, 0), ("E13A", 1, 0)));
        StationInDecember42();
        // Normally and AgainstHuman deal with the same four aircraft, 1 F1M2, 2 A6MN and 1 E13A:
        // they come damaged in the first case and as plain units in the second.
        In("194301",
            Units(("Ki43", 21, 26), ("A6M3", 4, 5), ("A6M", 21, 26)), Damaged(("A6M", 5, 6)),
            Units(("G4M", 14, 17), ("G3M", 3, 4), ("Ki48", 3), ("D3A", 7, 8)),
            Units(("H8K", 3), ("H6K", 2), ("F1M2", 4), ("A6MN", 3), ("E13A", 3)),
            Normally(Damaged(("F1M2", 1), ("A6MN", 2), ("E13A", 1))),
            AgainstHuman(Units(("F1M2", 1), ("A6MN", 2), ("E13A", 1))),
            With(ScenarioOption_Ke_IGo, Units(("A6M", 12), ("D3A", 8), ("B5N", 2))));
        In("194302", Squadrons(("Ki43", 3), ("A6M", 3.5), ("G4M", 7.5), ("G3M", 1), ("Ki48", 2), ("D3A", 0.5), ("H8K", 1.5)));
        In("194303",
            Squadrons(("A6M", 3.5), ("G4M", 8), ("D3A", 0.5), ("H8K", 1)), Units(("A6M", 8)),
            AgainstHuman(Squadrons(("A6M", 2), ("G4M", 2)), Units(("H6K", 2))));
        In("194304",
            Squadrons(("Ki43", 3), ("Ki61", 1), ("A6M", 3.5), ("G4M", 7), ("Ki48", 1), ("D3A", 0.5), ("H8K", 0.5)),
            Units(("A6M", 24), ("D3A", 16), ("B5N", 4)));
        In("194305", Squadrons(("Ki43", 2.5), ("Ki61", 2), ("Ki45", 0.5), ("A6M", 4), ("G4M", 6), ("Ki49", 0.25), ("Ki21", 0.25),
            ("D3A", 0.5)));
        In("194306", Squadrons(("Ki43", 1.5), ("Ki61", 2), ("Ki45", 1), ("A6M", 4.25), ("G4M", 5), ("Ki49", 0.5), ("Ki21", 0.5),
            ("D3A", 0.25)));
        In("194307", Squadrons(("Ki43", 1), ("Ki61", 1), ("Ki45", 1.5), ("A6M", 3.5), ("G4M", 4.5), ("Ki49", 0.5), ("Ki21", 0.5),
            ("H8K", 0.5)));
        In("194308", Squadrons(("Ki43", 0.5), ("Ki45", 2), ("A6M", 3), ("G4M", 4.5), ("Ki49", 0.5), ("Ki21", 0.5), ("H8K", 1)));
        In("194309", Squadrons(("Ki43", 0.5), ("Ki45", 1), ("A6M", 2.5), ("G4M", 5), ("Ki49", 0.5), ("Ki21", 0.5), ("H8K", 1)));
        In("194310", Squadrons(("Ki43", 0.5), ("A6M", 2), ("G4M", 5.5), ("Ki49", 0.5), ("Ki21", 1.5), ("D4Y", 0.5), ("H8K", 1)));
        // D3A and D4Y stand twice in the first list, so a change to their strength has to look at
        // both entries. The two options add their groups independently of each other.
        In("194311",
            Units(("A6M3", 19, 22), ("D3A", 2), ("G4M", 9, 10), ("D4Y", 1), ("H8K", 2), ("A6M", 21), ("D3A", 11), ("B6N", 10),
                ("D4Y", 1)),
            With(ScenarioOption_Rabaul_Guinea, Units(("Ki43", 12, 14), ("Ki45", 4), ("Ki49", 4), ("Ki61", 8, 9), ("Ki21", 4),
                ("Ki48", 4), ("Ki51", 4))),
            With(ScenarioOption_Rabaul_HiyoJunyo, Units(("A6M", 15), ("D3A", 5), ("B6N", 5))),
            Units(("F1M2", 1), ("A6MN", 1), ("E13A", 1)));
        In("194312", Squadrons(("A6M", 2), ("G4M", 5.75), ("Ki49", 0.5), ("Ki21", 1), ("D4Y", 1), ("D3A", 0.5), ("H8K", 1)));
    }

    void StationInAugust42()
    {
        // One list serves two cases that exclude each other: the other scenarios, and Watchtower
        // with the airfield option. Without that option the A6M go down from 9, 10 to 6, 7 and the
        // D3A up from 2 to 4. The closing Units line comes on top at Watchtower, whatever the
        // option.
        var usual = Units(("A6M", 9, 10), ("A6M3", 4), ("D3A", 2), ("G4M", 10, 12), ("H6K", 1));
        In("194208",
            NotAt(Watchtower, usual),
            At(Watchtower,
                With(ScenarioOption_WatchTower_OperativeAirfield, usual),
                Without(ScenarioOption_WatchTower_OperativeAirfield,
                    Units(("A6M", 6, 7), ("A6M3", 4), ("D3A", 4), ("G4M", 8, 9), ("H6K", 1))),
                Units(("H6K", 2), ("A6MN", 2, 3))));
    }

    void StationInDecember42()
    {
        // Scales the whole month: the A6M have 4 * 0.8 = 3.2 squadrons, or 4 * 0.6 = 2.4 in a
        // multiplayer game.
        float strength = GD.IsMultiPlayerGame() ? 0.6f : 0.8f;
        In("194212", Squadrons(("Ki43", 0.5 * strength), ("A6M", 4 * strength), ("G4M", 6.5 * strength), ("G3M", 0.5 * strength),
            ("Ki21", strength), ("Ki48", 2 * strength), ("D3A", 0.5 * strength), ("H8K", 2 * strength)));
    }

    // The hub of the south. What flies from the other Japanese bases comes from here.

    public override void DispatchAirUnits()
    {
        // Null if the scenario has no primary objective; the comparisons below then fail, Lae is
        // sent nothing and AlongTheSolomons gives its flat 15.
        string? objective = GD.scenario.PrimaryObjective(Japanese)?.name;
        string period = GD.scenario.timePeriod.name;
        bool isMidWar = period is TimePeriod_Early43 or TimePeriod_43;
        // Called anew for each base, so Kahili and Buka have separate rolls. A DX(10) of 1 to 10
        // makes 26 to 35 percent.
        int AlongTheSolomons() => objective == Objective_Guadalcanal ? DiceUtil.DX(10) + 25 : 15;

        SendTo("Guadalcanal", () => DiceUtil.DX(20) + 40);
        if (objective == Objective_Port_Moresby) SendTo("Lae", () => 30);
        if (CampaignMonth.IsMonthWithin("194301", "194302")) SendTo("New Georgia", () => DiceUtil.DX(10) + 10);
        // The factor works on the finished sum: a roll of 5 gives 15 percent, and 30 in the
        // BismarckSea scenario.
        SendTo("Kavieng", () => (DiceUtil.DX(10) + 10) * (IsScenario(BismarckSea) ? 2 : 1), shortEndurance: false);
        // If there is no Kahili, the status is null and passes this test, but Send then stops the
        // transfer. In mid-war, with an objective other than Guadalcanal, the share is 15 + 20 =
        // 35 percent.
        if (period != TimePeriod_Late43 && GD.LandAirBaseByName("Kahili")?.status != AirBase_Status_Abandonned)
            SendTo("Kahili", () => AlongTheSolomons() + (isMidWar ? 20 : 0));
        SendTo("Buka", () => AlongTheSolomons() + (isMidWar && !CampaignMonth.IsMonth("194303") ? 10 : 0));

        // From 194310 on, a roll of 1, 2 or 3 makes 0, 10 or 20 percent.
        SendSeaPlanesTo("Tulagi", () => CampaignMonth.IsBefore("194310") ? 60 : DiceUtil.DX(3) * 10 - 10);
        SendSeaPlanesTo("Ndeni", () => 25);
        SendSeaPlanesTo("Rekata", () => 25);
        SendSeaPlanesTo("Shortland", () => 50);
        // The order is a priority: the first active Japanese base in the list gets the 100
        // percent, and the names after it are not tried. If none fits, FirstOrDefault returns null
        // and the pattern skips the step.
        string[] anchorages = ["Rabaul SeaPlane Base", "Tulagi", "Ndeni"];
        if (anchorages.FirstOrDefault(name => IsOurs(GD.SeaPlaneBaseByName(name))) is { } anchorage)
            SendSeaPlanesTo(anchorage, () => 100, shortEndurance: false);
    }

    /// <summary>
    /// The share arrives as a function and not as a number, so that Send can leave it uncalled; a
    /// plain number would have been rolled before the target is checked.
    /// </summary>
    void SendTo(string field, Func<int> percent, bool shortEndurance = true) =>
        Send(GD.LandAirBaseByName(field), percent, shortEndurance, seaPlanes: false);

    void SendSeaPlanesTo(string anchorage, Func<int> percent, bool shortEndurance = true) =>
        Send(GD.SeaPlaneBaseByName(anchorage), percent, shortEndurance, seaPlanes: true);

    /// <summary>Dice fall only for bases that can take aircraft in.</summary>
    void Send(FixedAirBase? airBase, Func<int> percent, bool shortEndurance, bool seaPlanes)
    {
        if (IsOurs(airBase))
            TransfertAirUnitsToAirBasePrivilegiateShortEnduranceSeaPlanes(percent(), airBase, shortEndurance, seaPlanes);
    }

    /// <summary>
    /// Null fails the pattern, so a name without a base counts as not ours. A field that has
    /// changed hands drops out as well, like Lae, which the US hold from 194310.
    /// </summary>
    static bool IsOurs(FixedAirBase? airBase) => airBase is { isActive: true, side: Japanese };
}

public class RabaulSeaPlaneBase : SeaPlaneBase
{
    public RabaulSeaPlaneBase() : base("Rsp", Area_NewGuinea, Japanese) { }

    public override void InitSearchPattern() => searchBox.Sweep(5, NE, 32);
    /// <summary>
    /// At OperationFS this step does nothing and the inherited state stays, although Rabaul itself
    /// is still given H6K and A6MN in that scenario's July 1942.
    /// </summary>
    public override void InitAirBaseWithHistoricalData() => From("194202", NotAt(OperationFS, Open));
}
