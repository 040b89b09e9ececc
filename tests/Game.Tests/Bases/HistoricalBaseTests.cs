using static Zorvik.SideType;

namespace Zorvik.Tests;

[NonParallelizable]
public sealed class HistoricalBaseTests
{
    [TearDown]
    public void Leave() => ScenarioGame.Leave();

    /// <summary>
    /// The base and its map, the month, the computer's side (None for two players) and an option; then what stands on the
    /// field. The dice of the first group of counts and draws all show 1.
    /// </summary>
    [TestCase("Midway", MapType.Midway, "194206", US, "", ExpectedResult = "F2A 6, F4F 2, TBF 2, SB2U 4, SBD 5, B17 5, B26 1")]
    [TestCase("Midway", MapType.Midway, "194206", Both, "", ExpectedResult = "F2A 5, F4F 1, TBF 2, SB2U 3, SBD 5, B17 4, B26 1")]
    [TestCase("Midway", MapType.Midway, "194206", None, "", ExpectedResult = "F2A 5, F4F 1, TBF 2, SB2U 3, SBD 5, B17 4, B26 1, fuel 142")]
    [TestCase("Midway", MapType.Midway, "194207", Japanese, "Option_Midway_Yorktown", ExpectedResult = "fuel 162")]
    [TestCase("Midway-SandIsland", MapType.Midway, "194206", US, "", ExpectedResult = "PBY 8")]
    [TestCase("Midway-SandIsland", MapType.Midway, "194207", US, "", ExpectedResult = "inactive")]
    [TestCase("Colombo", MapType.IndianOcean, "194204", Japanese, "", ExpectedResult = "Fulmar 5, Hurricane 6")]
    [TestCase("Colombo", MapType.IndianOcean, "194207", Both, "Option_Ceylon_AirAssets", ExpectedResult = "Fulmar 6, Hurricane 6, Spitfire 8")]
    [TestCase("Sabang", MapType.IndianOcean, "194204", US, "", ExpectedResult = "G3M 4, G4M 2, A5M 3")]
    [TestCase("Sabang", MapType.IndianOcean, "194204", Japanese, "", ExpectedResult = "G3M 5, G4M 3, A5M 4")]
    [TestCase("Sabang", MapType.IndianOcean, "194207", US, "", ExpectedResult = "G3M 5, G4M 3, A5M 4")]
    public string BasesHoldWhatTheirMonthGives(string name, MapType map, string month, SideType computer, string option)
    {
        if (computer == None) GD.SetGameHeader(new GameHeader());
        var scenario = new EmptyScenario(map, month) { aiSide = computer };
        if (option != "") scenario.options[option] = Option.BuildOptionFromName(option)!;
        GD.NewGame(scenario);

        var airBase = GD.FixedAirBaseByName(name)!;
        DiceUtil.Use(new ScriptedDice { Afterwards = new AlwaysOne() });
        airBase.InitAirBaseWithHistoricalData();
        var contents = airBase.hangarBox.GetAll()
            .GroupBy(unit => unit.name + (unit.isDamaged ? " damaged" : ""))
            .Select(type => $"{type.Key} {type.Count()}");
        return string.Join(", ",
        [
            .. airBase.isActive ? [] : new[] { "inactive" },
            .. contents,
            .. airBase.isHavingFuelLimits ? [$"fuel {airBase.fuelPoints}"] : Array.Empty<string>(),
        ]);
    }

    sealed class AlwaysOne : Random
    {
        public override int Next(int first, int end) => first;
    }

    /// <summary>Rows of other months build nothing, so a slip of the pen shows only in its month.</summary>
    [Test]
    public void EveryBaseStandsInEveryMonth()
    {
        for (var month = new DateOnly(1941, 12, 1); month <= new DateOnly(1944, 2, 1); month = month.AddMonths(1))
        {
            foreach (var map in new[] { MapType.SwPacific, MapType.Midway, MapType.Marshall, MapType.Carolines, MapType.IndianOcean })
            {
                GD.NewGame(new EmptyScenario(map, month.ToString("yyyyMM")));
                Assert.That(FixedAirBase.InitAirBases, Throws.Nothing, $"{map} {month}");
            }
        }
    }
}
