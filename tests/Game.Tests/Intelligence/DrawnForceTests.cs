using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>Fleets that nobody has built.</summary>
public sealed class DrawnForceTests
{
    static readonly string[] labels =
    [
        L0, L1_Carrier, L1_Surface, L1_Transport, L1_Large, L1_Medium, L1_Small,
        L2_1_2Carrier, L2_2_3Carrier, L2_3Carrier, L2_LargeSurface, L2_MediumSurface, L2_SmallSurface,
        L2_LargeTransport, L2_MediumTransport, L2_SmallTransport,
        L3_1CV, L3_1CVL, L3_2CV, L3_CVCVL, L3_2CVL, L3_3CVL, L3_2CVCVL, L3_2CV2CVL,
        L3_LargeBB, L3_MediumBB, L3_LargeCA, L3_MediumCA, L3_SmallCA, L3_MediumDD, L3_SmallDD,
        L3_TransportA, L3_TransportB, L3_TransportC, L3_TransportD,
    ];

    [TestCase("194206", TimePeriod_JanJuly42)]
    [TestCase("194208", TimePeriod_AugSept42)]
    [TestCase("194305", TimePeriod_43)]
    public void DrawnFleetsKeepTheirDivisions(string month, string period)
    {
        var failures = new List<string>();
        for (int seed = 1; seed <= 20; seed++)
        {
            AirGame.Begin(month, period);
            GD.scenario.enforceRandomSetUp = true;
            DiceUtil.Seed(seed);
            var sailing = new HashSet<string>();
            foreach (var side in GD.scenario.Sides())
            {
                foreach (string label in labels)
                {
                    var force = new Force { hexNumber = AirGame.OpenSea, side = side, intelligence = label };
                    force.IncreaseIntelligenceToLevel4();

                    string fleet = $"{month} {side} {seed} {label}: {string.Join(", ", force.GetShips().Select(ship => ship.name))}";
                    if (force.Level() != 4 || force.count > 12) failures.Add("incomplete or too large, " + fleet);
                    if (!force.GetShips().All(ship => sailing.Add(ship.name))) failures.Add("sails twice, " + fleet);
                    if (force.count < 12 && BrokenDivision(force) is { } broken) failures.Add($"without {broken}, {fleet}");
                }
            }
        }
        Assert.That(failures, Is.Empty, $"{failures.Count}\n" + string.Join("\n", failures.Take(30)));
    }

    [Test]
    public void AScreenSailsWithoutTheCarriersThatNobodyHas()
    {
        AirGame.Begin();
        GD.scenario.enforceRandomSetUp = true;
        foreach (var carrier in GD.GetShips().OfType<Carrier>()) carrier._HasBeenBroughtIntoPlay = true;

        var force = new Force { hexNumber = AirGame.OpenSea, intelligence = L2_3Carrier };
        force.IncreaseIntelligenceToLevel4();

        Assert.That((force.count, force.IsCarrier()), Is.EqualTo((force.screen!.count, false)));
        Assert.That(force.count, Is.GreaterThan(1));
    }

    // Heavy ships that historically sailed together do so, unless twelve ships were too many already.
    static string? BrokenDivision(Force force)
    {
        string[][] divisions =
            [["Yamato", "Mushashi"], ["Atago", "Takao", "Maya", "Chokai"], ["Tone", "Chikuma"], ["Shokaku", "Zuikaku"], ["Fuso", "Yamashiro"]];
        return divisions
            .Where(division => division.Any(name => force.GetShips().Exists(ship => ship.name == name)))
            .SelectMany(division => division)
            .FirstOrDefault(name => GD.GetShip(name) is { _HasBeenBroughtIntoPlay: false } ship && ship.IsAvailableForCurrentPeriod());
    }
}
