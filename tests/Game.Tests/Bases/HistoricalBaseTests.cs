/*
 * Checks what the historical set-up gives the bases month by month, and how Rabaul shares its
 * aircraft with a neighbour. A test puts all its choices into an EmptyScenario, starts it with
 * GD.NewGame, and only then changes bases and fixes the dice before it calls the set-up or the
 * dispatch. Games are reached through the static GD and dice through the static DiceUtil, so Leave
 * follows each case to reseed the dice and leave the game. The first two tests pin exact results
 * with loaded dice, while the last two look at whole maps for lost aircraft and for rows that
 * throw.
 */
using static Zorvik.SideType;

namespace Zorvik.Tests;

public sealed class HistoricalBaseTests
{
    /// <summary>
    /// Runs after a failed case too. Tests put loaded dice into DiceUtil and don't take them out
    /// themselves, so the dice are seeded anew here to give the next test a known sequence instead
    /// of ones.
    /// </summary>
    [TearDown]
    public void Leave()
    {
        DiceUtil.Seed(1942);
        ScenarioGame.Leave();
    }

    /// <summary>
    /// The base and its map, the month, the computer's side (None for two players), then the battle or options that are
    /// played. The answer tells what stands on the field, and what the month has changed. All dice show 1.
    /// </summary>
    [TestCase("Midway", MapType.Midway, "194206", US, ExpectedResult = "F2A 6, F4F 2, TBF 2, SB2U 4, SBD 5, B17 5, B26 1")]
    [TestCase("Midway", MapType.Midway, "194206", Both, ExpectedResult = "F2A 5, F4F 1, TBF 2, SB2U 3, SBD 5, B17 4, B26 1")]
    [TestCase("Midway", MapType.Midway, "194206", None, ExpectedResult = "F2A 5, F4F 1, TBF 2, SB2U 3, SBD 5, B17 4, B26 1, fuel 142")]
    [TestCase("Midway", MapType.Midway, "194207", Japanese, "Option_Midway_Yorktown", ExpectedResult = "fuel 162")]
    [TestCase("Midway-SandIsland", MapType.Midway, "194206", US, ExpectedResult = "PBY 8")]
    [TestCase("Midway-SandIsland", MapType.Midway, "194207", US, ExpectedResult = "inactive")]
    [TestCase("Colombo", MapType.IndianOcean, "194204", Japanese, ExpectedResult = "Fulmar 5, Hurricane 6")]
    [TestCase("Colombo", MapType.IndianOcean, "194207", Both, "Option_Ceylon_AirAssets", ExpectedResult = "Fulmar 6, Hurricane 6, Spitfire 8")]
    [TestCase("Sabang", MapType.IndianOcean, "194204", US, ExpectedResult = "G3M 4, G4M 2, A5M 3")]
    [TestCase("Sabang", MapType.IndianOcean, "194204", Japanese, ExpectedResult = "G3M 5, G4M 3, A5M 4")]
    [TestCase("Sabang", MapType.IndianOcean, "194207", US, ExpectedResult = "G3M 5, G4M 3, A5M 4")]
    [TestCase("Port Moresby", MapType.SwPacific, "194205", US, ExpectedResult = "B25 4, SBD 2, P39 8, P40 1, A29 1, fuel 213")]
    [TestCase("Port Moresby", MapType.SwPacific, "194205", Both, ExpectedResult = "B25 3, SBD 2, P39 6, P40 1, A29 1, fuel 213")]
    [TestCase("Port Moresby", MapType.SwPacific, "194206", None, ExpectedResult = "P39 2, A29 3")]
    [TestCase("Port Moresby", MapType.SwPacific, "194311", US, ExpectedResult = "")]
    [TestCase("Lae", MapType.SwPacific, "194309", None, ExpectedResult = "fuel 142")]
    [TestCase("Lae", MapType.SwPacific, "194310", None, ExpectedResult = "inactive, now US")]
    [TestCase("Milne Bay", MapType.SwPacific, "194301", US, ExpectedResult = "inactive")]
    [TestCase("Milne Bay", MapType.SwPacific, "194301", US, "Option_Ke_Intelligence",
        ExpectedResult = "P40 3, P39 3, P38 3, B17 2, Beaufort 3, fuel 213")]
    [TestCase("Goodenough", MapType.SwPacific, "194201", US, ExpectedResult = "inactive")]
    [TestCase("Goodenough", MapType.SwPacific, "194201", Japanese, ExpectedResult = "inactive, fuel 92")]
    [TestCase("Cairns", MapType.SwPacific, "194302", Japanese, ExpectedResult = "B17 4, P39 7, P40 7")]
    [TestCase("Bowen", MapType.SwPacific, "194206", US, ExpectedResult = "inactive, PBY 2")]
    [TestCase("Guadalcanal", MapType.SwPacific, "194208", Japanese, "Watchtower", ExpectedResult = "inactive, fuel 42")]
    [TestCase("Guadalcanal", MapType.SwPacific, "194208", Japanese, "Watchtower", "Option_WatchTower_OperativeAirfield",
        ExpectedResult = "now Japanese")]
    [TestCase("Guadalcanal", MapType.SwPacific, "194208", None, "Watchtower", "Option_WatchTower_OperativeAirfield",
        ExpectedResult = "fuel 142, now Japanese")]
    [TestCase("Guadalcanal", MapType.SwPacific, "194208", US, "Option_EasternSolomons_NoSavo", ExpectedResult = "fuel 213")]
    [TestCase("Guadalcanal", MapType.SwPacific, "194211", US, "Option_Guadalcanal_NoNavalBombardmentOnHendersonField",
        ExpectedResult = "F4F 17, F4F damaged 1, SBD 8, SBD damaged 2, TBF 2, P39 4, P39 damaged 2, fuel 273")]
    [TestCase("Guadalcanal", MapType.Marshall, "194309", Japanese, ExpectedResult = "P39 5, P40 5, B24 4")]
    [TestCase("Tulagi", MapType.SwPacific, "194207", US, "OperationFS", ExpectedResult = "")]
    [TestCase("Tulagi", MapType.SwPacific, "194207", US, "OperationFS", "Option_FS_SolomonBypassed", ExpectedResult = "PBY 2, now US")]
    [TestCase("Ndeni", MapType.SwPacific, "194207", US, "OperationFS", ExpectedResult = "PBY 3")]
    [TestCase("Ndeni", MapType.SwPacific, "194207", US, "OperationFS", "Option_FS_SantaCruz", ExpectedResult = "now Japanese")]
    [TestCase("Luganville", MapType.SwPacific, "194309", US, ExpectedResult = "inactive, PBY 2")]
    [TestCase("Efate", MapType.SwPacific, "194207", Japanese, ExpectedResult = "inactive")]
    [TestCase("Efate", MapType.SwPacific, "194207", Japanese, "OperationFS", "Option_FS_ObsoleteAircrafts",
        ExpectedResult = "B17 10, P40 5, F4F 7, F2A 5, SBD 5, SB2U 5, B26 4, A29 6, P39 5, fuel 182")]
    [TestCase("Rabaul", MapType.SwPacific, "194208", Japanese, "Watchtower",
        ExpectedResult = "A6M 7, A6M3 4, D3A 4, G4M 9, H6K 3, A6MN 3")]
    [TestCase("Rabaul", MapType.SwPacific, "194208", Both, "Watchtower", "Option_WatchTower_OperativeAirfield",
        ExpectedResult = "A6M 9, A6M3 4, D3A 2, G4M 10, H6K 3, A6MN 2")]
    [TestCase("Rabaul", MapType.SwPacific, "194212", None,
        ExpectedResult = "Ki43 2, A6M 12, G4M 8, G3M 1, Ki21 2, Ki48 4, D3A 1, H8K 2")]
    [TestCase("Wake", MapType.Marshall, "194112", Both, "Option_Wake_SB2U", ExpectedResult = "F4F 4, SB2U 5")]
    [TestCase("Wake", MapType.Marshall, "194112", None, ExpectedResult = "F4F 3, fuel 42")]
    [TestCase("Wake", MapType.Marshall, "194201", None, ExpectedResult = "now Japanese")]
    [TestCase("Baker", MapType.Marshall, "194309", US, ExpectedResult = "inactive")]
    [TestCase("Baker", MapType.Marshall, "194309", US, "Option_Essex_USAirBases", ExpectedResult = "B24 2")]
    [TestCase("Tarawa", MapType.Carolines, "194312", US, ExpectedResult = "")]
    [TestCase("Tarawa", MapType.Carolines, "194401", Japanese, ExpectedResult = "B25 6, B24 6, F6F 5, now US")]
    public string BasesHoldWhatTheirMonthGives(string name, MapType map, string month, SideType computer, params string[] played)
    {
        // A game for two players gets a header, and it must be there before NewGame runs. With a
        // computer side no header is set.
        if (computer == None) GD.SetGameHeader(new GameHeader());
        var scenario = new EmptyScenario(map, month) { aiSide = computer };
        foreach (string choice in played)
        {
            // The kind of each choice is told by its name: "Watchtower" parses as a ScenarioTitle
            // and sets the title, "Option_WatchTower_OperativeAirfield" doesn't and is built as an
            // option. A misspelt title is therefore not reported here but taken for the name of an
            // option.
            if (Enum.TryParse(choice, out ScenarioTitle title)) scenario.title = title;
            else scenario.options[choice] = Option.BuildOptionFromName(choice)!;
        }
        // Title, options and computer side are all in the scenario by now, so the game starts with
        // them.
        GD.NewGame(scenario);

        var airBase = GD.FixedAirBaseByName(name)!;
        // Kept before the set-up, since only a change of side is reported: Lae in 194310 ends with
        // "now US", while in 194309 its side stays as it was and isn't mentioned.
        var holder = airBase.side;
        // Loaded after NewGame, so that the ones are thrown by the set-up of this base alone.
        DiceUtil.Use(new LoadedDice(1));
        airBase.InitAirBaseWithHistoricalData();
        // Damaged units form a group of their own, so "F4F 17, F4F damaged 1" stands for 18
        // aircraft. GroupBy keeps the order in which names first appear, so the expected text also
        // fixes the order of the units in the hangar.
        var contents = airBase.hangarBox.GetAll()
            .GroupBy(unit => unit.name + (unit.isDamaged ? " damaged" : ""))
            .Select(type => $"{type.Key} {type.Count()}");
        // A part with nothing to tell adds no text, so an active base without aircraft, fuel
        // limits or a new side answers "", as Tarawa does in 194312. Being inactive doesn't hide
        // the rest: Bowen answers "inactive, PBY 2".
        return string.Join(", ",
        [
            .. airBase.isActive ? [] : new[] { "inactive" },
            .. contents,
            .. airBase.isHavingFuelLimits ? [$"fuel {airBase.fuelPoints}"] : Array.Empty<string>(),
            .. airBase.side == holder ? [] : new[] { $"now {airBase.side}" },
        ]);
    }

    /// <summary>Rabaul has 100 fighters and 100 flying boats, and one neighbour; all dice show 1.</summary>
    [TestCase("Guadalcanal", "194208", "Aug-Sept 42", ExpectedResult = 41)]
    [TestCase("Lae", "194205", "Jan-Jul 42", ExpectedResult = 0)]
    [TestCase("Lae", "194205", "Jan-Jul 42", "Port Moresby", ExpectedResult = 30)]
    [TestCase("New Georgia", "194302", "Early 43", ExpectedResult = 11)]
    [TestCase("New Georgia", "194303", "43", ExpectedResult = 0)]
    [TestCase("Kavieng", "194303", "43", ExpectedResult = 11)]
    [TestCase("Kavieng", "194303", "43", "", ScenarioTitle.BismarckSea, ExpectedResult = 22)]
    [TestCase("Kahili", "194211", "Oct-Dec 42", "Guadalcanal", ExpectedResult = 26)]
    [TestCase("Kahili", "194302", "Early 43", ExpectedResult = 35)]
    [TestCase("Kahili", "194311", "Late 43", ExpectedResult = 0)]
    [TestCase("Buka", "194303", "43", ExpectedResult = 15)]
    [TestCase("Buka", "194304", "43", ExpectedResult = 25)]
    [TestCase("Shortland", "194210", "Oct-Dec 42", ExpectedResult = 50)]
    [TestCase("Tulagi", "194207", "Aug-Sept 42", ExpectedResult = 100, Description = "those left over follow")]
    public int RabaulSendsAircraftTo(string name, string month, string period, string objective = "", ScenarioTitle title = default)
    {
        var scenario = new EmptyScenario(month: month) { title = title };
        // The period is set by hand and isn't left to follow from the month, and this happens
        // before the game starts.
        scenario.SetTimePeriod(period);
        GD.NewGame(scenario);
        // Find gives null when no objective bears the name, and then none is changed. A match
        // becomes an active Japanese objective of priority 1, which is what lifts Lae in 194205
        // from 0 to 30 aircraft once Port Moresby is named.
        if (GD.map.GetObjectives()!.Find(place => place.name == objective) is { } target)
            (target.isActive, target.side, target.priority) = (true, Japanese, 1);

        var rabaul = GD.LandAirBaseByName("Rabaul")!;
        // Fighters and flying boats go into the same hangar, and the answer counts both together,
        // so an expected 41 doesn't tell how many of each were sent.
        rabaul.hangarBox.Add(AirUnit.BuildAirUnitQuantity("A6M", 100));
        rabaul.hangarBox.Add(AirUnit.BuildAirUnitQuantity("H6K", 100));
        // Opened by hand after NewGame, so that the state the month gives this base can't decide
        // whether it may receive aircraft.
        var neighbour = GD.FixedAirBaseByName(name)!;
        (neighbour.isActive, neighbour.side) = (true, Japanese);
        DiceUtil.Use(new LoadedDice(1));
        rabaul.DispatchAirUnits();
        // Counted where the aircraft arrive and not by what Rabaul has lost, so units sent to
        // another base don't enter the result.
        return neighbour.hangarBox.count;
    }

    /// <summary>Aircraft drawn for an island that the map doesn't know would be lost.</summary>
    [TestCase(MapType.Marshall, "194309", ExpectedResult = 36 + 14)]
    [TestCase(MapType.Carolines, "194402", ExpectedResult = 30 + 7 + 75 + 10)]
    public int DrawnGarrisonsAllFindAPlace(MapType map, string month)
    {
        GD.NewGame(new EmptyScenario(map, month));
        // The dice are real here but seeded, so a failure can be repeated with the same draws.
        DiceUtil.Seed(1944);
        FixedAirBase.InitAirBases();
        // Land and seaplane bases are counted together, as a garrison may lie on either. The
        // Japanese ones must add up to 50 aircraft on the Marshall map and 122 on the Carolines; a
        // draw for an unknown island would leave the sum short.
        FixedAirBase[] bases = [.. GD.map.GetLandAirBases(), .. GD.map.GetSeaPlaneBases()];
        return bases.Where(airBase => airBase.IsJapanese()).Sum(airBase => airBase.hangarBox.count);
    }

    /// <summary>Rows of other months build nothing, so a slip of the pen shows only in its month.</summary>
    [Test]
    public void EveryBaseStandsInEveryMonth()
    {
        // Both ends are included, which makes 27 months and, with five maps, 135 games. A month
        // added to the historical rows beyond February 1944 is tested only when this end is moved.
        for (var month = new DateOnly(1941, 12, 1); month <= new DateOnly(1944, 2, 1); month = month.AddMonths(1))
        {
            foreach (var map in new[] { MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean })
            {
                // Each pair of map and month starts its own game, so no base carries units over
                // from the pair before.
                GD.NewGame(new EmptyScenario(map, month.ToString("yyyyMM")));
                // Only exceptions count here; what the bases hold isn't looked at. The message
                // names the map and month, because the first failure ends the whole loop.
                Assert.That(FixedAirBase.InitAirBases, Throws.Nothing, $"{map} {month}");
            }
        }
    }
}
