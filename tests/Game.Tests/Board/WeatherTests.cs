namespace Zorvik.Tests;

public class WeatherTests
{
    const int Hex = 2050;

    readonly HexGrid map = HexGrid.BuildMap(MapType.Midway)!;

    [TearDown]
    public void LeaveTheGame() => GD.Clear();

    [TestCase(0, false, WeatherType.Clear, WeatherType.Clear)]
    [TestCase(0, true, WeatherType.Cloud, WeatherType.Clear)]
    [TestCase(1, false, WeatherType.Cloud, WeatherType.Clear)]
    [TestCase(3, false, WeatherType.Rain, WeatherType.Cloud)]
    [TestCase(3, true, WeatherType.Storm, WeatherType.Rain)]
    [TestCase(4, false, WeatherType.Storm, WeatherType.Rain)]
    public void CloudsMakeWeather(int clouds, bool isSurrounded, WeatherType weather, WeatherType byRadar)
    {
        int neighbors = isSurrounded ? 6 : 5;
        map.cloudHexes = [Hex, Hex, Hex, Hex, Hex]; // of a turn before
        map.cloudHexes =
        [
            .. Enumerable.Repeat(Hex, clouds), .. map.AdjacentHexes(Hex).GetHexNumbers().Take(neighbors),
        ];

        Assert.That(map.CloudHexeCountFor(Hex), Is.EqualTo(clouds));
        Assert.That(map.WeatherAtHex(Hex, false), Is.EqualTo(weather));
        Assert.That(map.WeatherAtHex(Hex, true), Is.EqualTo(byRadar));
    }

    [TestCase(MapType.SwPacific, "194206", 25)]
    [TestCase(MapType.SwPacific, "194211", 41)]
    [TestCase(MapType.Midway, "194206", 6)]
    [TestCase(MapType.Midway, "194302", 4)]
    [TestCase(MapType.Marshall, "194303", 26)]
    [TestCase(MapType.IndianOcean, "194207", 60)]
    [TestCase(MapType.IndianOcean, "194210", 50)]
    public void CloudsGatherByTheSeason(MapType type, string month, int clusters)
    {
        GD.shared.scenario = new EmptyScenario(type, month);
        DiceUtil.Seed(1942);

        // A cluster that would drop deep inland drops nothing.
        int mostClouds = 0;
        for (int game = 0; game < 30; game++)
        {
            GD.map.cloudHexes = null;
            GD.map.InitClouds();
            mostClouds = Math.Max(mostClouds, GD.map.cloudHexes!.Count);
        }
        Assert.That(mostClouds, Is.EqualTo(39 * clusters));
        Assert.That(GD.map.cloudHexes, Has.None.Matches<int>(GD.map.IsGroundHex));
    }

    [Test]
    public void StrikesFlyAroundStorms()
    {
        // A stormy hex is reached two steps late, and the way to the hex behind it leads around.
        map.cloudHexes = [.. Enumerable.Repeat(Hex + 1, 4)];
        var starts = new HexCellGroup([map.HexWithNumber(Hex + 1)!, map.HexWithNumber(Hex + 2)!]);

        Assert.That(map.AirDistance(starts, Hex, 9).Values, Is.EqualTo(new[] { 3, 3 }));
    }

    [Test]
    public void TroopsLandByWhoseShoreItIsAndNeverInAStorm()
    {
        GD.shared.scenario = new EmptyScenario(MapType.Midway);
        var midway = GD.map.GetObjective("Midway")!;
        midway.ResetUnloadCapacityPerTurn();

        Assert.That(midway.UnloadCapacityLeftThisTurnForSide(SideType.US), Is.EqualTo(12));
        Assert.That(midway.UnloadCapacityLeftThisTurnForSide(SideType.Japanese), Is.EqualTo(6));

        midway.UnloadTroopsForSide(8, SideType.Japanese);
        Assert.That(midway.UnloadCapacityLeftThisTurnForSide(SideType.Japanese), Is.Zero);
        Assert.That(midway.BeachHeadForSide(SideType.Japanese) && midway.EnemyBeachHead());
        Assert.That(midway.BeachHeadForSide(SideType.US), Is.False);

        GD.map.cloudHexes = [.. Enumerable.Repeat(midway.transportHexNumber, 4)];
        midway.ResetUnloadCapacityPerTurn();
        Assert.That(midway.maxCargoUnloadThisTurn.Values, Is.All.Zero);
    }
}
