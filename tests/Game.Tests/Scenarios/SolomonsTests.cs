using static Zorvik.SideType;
using static Zorvik.Tests.ScenarioGame;

namespace Zorvik.Tests;

/// <summary>The special rules of the battles for Guadalcanal.</summary>
public sealed class SolomonsTests
{
    [SetUp]
    public void Roll() => DiceUtil.Seed(1942);

    [TearDown]
    public void Leave() => ScenarioGame.Leave();

    // Santa Cruz

    [TestCase(1, 1, ExpectedResult = 10)]
    [TestCase(2, 4, ExpectedResult = 10)]
    [TestCase(2, 5, ExpectedResult = 9)]
    [TestCase(2, 14, ExpectedResult = 0)]
    [TestCase(2, 15, ExpectedResult = -1)]
    [TestCase(3, 1, ExpectedResult = -1)]
    public int TaskForce11KeepsItsDistance(int day, int turn)
    {
        var scenario = ScenarioGame.Begin(ScenarioTitle.SantaCruz, US);
        SetClock(day, turn);
        int airfield = GD.LandAirBaseByName("Guadalcanal")!.hexNumber;
        var carriers = ForceOf("Zuikaku");
        var sea = GD.map.NavalHexesWithinRangeFrom(0, 15, airfield);

        // From outside, the nearest hex that is open tells the radius.
        carriers.hexNumber = 2637;
        int nearest = Open(carriers).Min(Distance);
        Assert.That(nearest, Is.EqualTo(SantaCruzScenario.RestrictedRadius() + 1));
        Assert.That(sea.Where(hex => scenario.ForceMayAutopilotToHex(carriers, hex)).Min(Distance), Is.EqualTo(nearest));
        Assert.That(scenario.HexesToEmphasize().Distinct().Count(), Is.EqualTo(sea.Distinct().Count(hex => Distance(hex) < nearest)));

        // Inside, the way out is open.
        carriers.hexNumber = sea.First(hex => Distance(hex) == 8);
        Assert.That(Open(carriers).Min(Distance), Is.EqualTo(nearest > 8 ? 8 : nearest));

        foreach (string free in new[] { "Junyo", "Enterprise" })
            Assert.That(Open(ForceOf(free)), Is.EquivalentTo(sea.Distinct()), free);
        return nearest - 1;

        int Distance(int hex) => GD.map.AirDistance(hex, airfield);

        List<int> Open(Force force)
        {
            var hexes = new HexCellGroup();
            hexes.Add(sea);
            return scenario.ForceMayMoveIntoHexes(force, hexes).GetHexNumbers();
        }
    }

    [Test]
    public void TheJapaneseCarriersTurnToGuadalcanalWhenTheComputerLeadsThem()
    {
        ScenarioGame.Begin(ScenarioTitle.SantaCruz, Japanese);
        SetClock(2, 3);
        GD.scenario.CheckReinforcement();
        Assert.That(ForceOf("Zuikaku").objective!.name, Is.EqualTo("Santa Cruz"));

        SetClock(2, 4);
        GD.scenario.CheckReinforcement();
        Assert.That(ForceOf("Zuikaku").objective!.name, Is.EqualTo("Guadalcanal"));
    }

    // Seaplane tenders

    [TestCase(ScenarioTitle.Watchtower, ExpectedResult = "at Luganville, 3 aboard, 0 ashore")]
    [TestCase(ScenarioTitle.Guadalcanal, ExpectedResult = "at Luganville, 3 aboard, 0 ashore")]
    [TestCase(ScenarioTitle.EasternSolomons, ExpectedResult = "at Ndeni, 0 aboard, 3 ashore")]
    [TestCase(ScenarioTitle.TorpedoAlley, ExpectedResult = "at Ndeni, 0 aboard, 3 ashore")]
    public string AmericanTendersJoinOnce(ScenarioTitle title)
    {
        ScenarioGame.Begin(title, US);
        var ndeni = GD.FixedAirBaseByName("Ndeni")!;
        int ashore = ndeni.hangarBox.count;
        GD.scenario.FirstTurnSetUpComplement(Japanese);
        Assert.That(GD.GetForces().Has(force => force.ShipWithName("Mackinac") != null), Is.False);

        GD.scenario.FirstTurnSetUpComplement(US);
        GD.scenario.FirstTurnSetUpComplement(US);
        var tenders = ForceOf("Mackinac");
        Assert.That(tenders.count, Is.EqualTo(2));
        Assert.That(tenders.CargoLoaded(), Is.Zero);
        string anchorage = tenders.hexNumber == ndeni.hexNumber ? "Ndeni" : "Luganville";
        Assert.That(tenders.hexNumber, Is.EqualTo(GD.FixedAirBaseByName(anchorage)!.hexNumber));
        return $"at {anchorage}, {tenders.airBase.GroundedAirUnits().count} aboard, {ndeni.hangarBox.count - ashore} ashore";
    }

    [TestCase(ScenarioTitle.SantaCruz, true, ExpectedResult = false)]
    [TestCase(ScenarioTitle.TorpedoAlley, true, ExpectedResult = false)]
    [TestCase(ScenarioTitle.TorpedoAlley, false, ExpectedResult = true)]
    public bool JapaneseTendersSailForAPlayerWhoSteersThem(ScenarioTitle title, bool automatic)
    {
        ScenarioGame.Begin(title, US);
        bool before = UD.shared.automaticSeaPlanes;
        try
        {
            UD.shared.automaticSeaPlanes = automatic;
            GD.scenario.FirstTurnSetUpComplement(Japanese);
        }
        finally
        {
            UD.shared.automaticSeaPlanes = before;
        }
        return GD.GetForces().Has(force => force.nickName == "ST" && !force.hasBeenRemovedFromPlay);
    }

    [Test]
    public void ChitoseTakesTheSeatOfAShipOfTheAdvancedForce()
    {
        ScenarioGame.Begin(ScenarioTitle.EasternSolomons, Japanese);
        GD.scenario.FirstTurnSetUpComplement(Japanese);
        GD.scenario.FirstTurnSetUpComplement(Japanese);
        Assert.That(ForceOf("Chitose").nickName, Is.EqualTo("Advanced"));
        Assert.That(GD.GetForceByNickName("Advanced")!.count, Is.EqualTo(12));
        Assert.That(GD.GetForceByNickName("Vanguard")!.count, Is.EqualTo(10));
    }

    // Aircraft on their way

    [TestCase(ScenarioTitle.Watchtower, Japanese, "Rabaul", ExpectedResult = 9)]
    [TestCase(ScenarioTitle.Watchtower, US, "Rabaul", ExpectedResult = 7)]
    [TestCase(ScenarioTitle.Watchtower, Japanese, "Luganville", ExpectedResult = 2, Description = "Malaita is shut")]
    [TestCase(ScenarioTitle.SantaCruz, US, "Espiritu Santo", ExpectedResult = 4)]
    [TestCase(ScenarioTitle.SantaCruz, Both, "Espiritu Santo", ExpectedResult = 3)]
    [TestCase(ScenarioTitle.Guadalcanal, US, "Espiritu Santo", ExpectedResult = 14 + 2)]
    [TestCase(ScenarioTitle.Guadalcanal, null, "Espiritu Santo", ExpectedResult = 11 + 1)]
    public int AircraftAreAnnouncedAndArriveOnce(ScenarioTitle title, SideType? computer, string airBase)
    {
        var scenario = ScenarioGame.Begin(title, computer);
        var hangar = GD.FixedAirBaseByName(airBase)!.hangarBox;
        int before = hangar.count;
        for (int day = 1; day <= 3; day++)
        {
            SetClock(day, 1);
            scenario.CheckReinforcement();
            scenario.BeforePlayerSegment();
            scenario.BeforePlayerSegment();
        }
        Assert.That(scenario.reinforcementAirUnitGroups, Is.Empty);
        Assert.That(scenario.reinforcementLocations, Is.Empty);
        Assert.That(GD.FixedAirBaseByName(airBase)!.isActive);
        return hangar.count - before;
    }

    // Torpedo Alley

    [TestCase("Guadalcanal", 5, false, ExpectedResult = "5, 5 points")]
    [TestCase("Guadalcanal", 5, true, ExpectedResult = "2, 2 points")]
    [TestCase("Guadalcanal", 30, false, ExpectedResult = "30, 20 points")]
    [TestCase("Tulagi", 5, false, ExpectedResult = "none, 0 points")]
    public string HitsOnHendersonFieldCount(string airBase, int hits, bool byShips)
    {
        var scenario = ScenarioGame.Begin(ScenarioTitle.TorpedoAlley, Japanese);
        scenario.FixedAirBaseHit(GD.FixedAirBaseByName(airBase)!, hits, byShips);
        string count = scenario.events.GetValueOrDefault("ScenarioEvent_TorpedoAlley_GuadalcanalHits", "none");
        return $"{count}, {new VictoryItem_TorpedoAlley_Guadalcanal().Score(Japanese)} points";
    }

    [TestCase(null, ExpectedResult = 2, Description = "no die falls")]
    [TestCase(0, 1, 1, ExpectedResult = 0)]
    [TestCase(7, 7, 8, ExpectedResult = 1)]
    public int HendersonFieldDrawsTheJapanese(int? hits, params int[] dice)
    {
        var scenario = ScenarioGame.Begin(ScenarioTitle.TorpedoAlley, Japanese);
        if (hits != null) scenario.FixedAirBaseHit(GD.LandAirBaseByName("Guadalcanal")!, hits.Value, false);

        using (new ScriptedDice(dice)) return scenario.ExtraDiceWhenDeterminingATargetForTargetType(TargetType.Airfield, Japanese);
    }

    [Test]
    public void FleetsArePlacedAndTroopsKeepTheirWay()
    {
        var scenario = ScenarioGame.Begin(ScenarioTitle.TorpedoAlley, Both, "Option_TorpedoAlley_LandReinforcement", "Option_Submarines");
        string[] onTheirWay = ["Shikinami", "Nisshin", "Kunikawa Maru"];
        foreach (var force in GD.GetForces())
        {
            bool isOnItsWay = onTheirWay.Any(ship => force.ShipWithName(ship) != null);
            Assert.That(scenario.ForceSetUpHexes(force).Count, isOnItsWay ? Is.Zero : Is.Positive, force.TaskForceName());
        }
    }

    // Guadalcanal

    [TestCase(US, ExpectedResult = "TF 64 6, TF 16 5, escorts TG 67.3")]
    [TestCase(Both, ExpectedResult = "TF 64 4, TF 16 7, escorts nobody")]
    public string TheBattleshipsGuardTheConvoyAgainstAPlayer(SideType computer)
    {
        ScenarioGame.Begin(ScenarioTitle.Guadalcanal, computer);
        Force battleships = ForceOf("Washington"), cruisers = ForceOf("San Diego");
        return $"TF 64 {battleships.count}, TF 16 {cruisers.count}, escorts {battleships.EscortedForce()?.TaskForceName() ?? "nobody"}";
    }
}
