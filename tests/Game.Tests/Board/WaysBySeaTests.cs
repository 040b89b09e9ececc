namespace Zorvik.Tests;

public class WaysBySeaTests
{
    const int Rennell = 4650, LungaPoint = 4050, Rabaul = 2865, Gasmata = 3368, Cairns = 5777;

    [TearDown]
    public void LeaveTheGame() => GD.Clear();

    [Test]
    public void WaysBySeaFitTheForce()
    {
        GD.NewGame(new EmptyScenario(MapType.SwPacific) { aiSide = SideType.Japanese });
        var destroyer = At<Fletcher>(Rennell);
        var carrier = At<Yorktown>(Rennell);
        var submarine = At<Gato>(Rennell);
        var transport = At<USTRS>(Rennell);
        transport.surfaceBattleExhaust = 1;

        Assert.Multiple(() =>
        {
            Assert.That(Way(destroyer, Rennell, LungaPoint), Is.EqualTo(7));
            Assert.That(Way(carrier, Rennell, LungaPoint), Is.EqualTo(5), "to the open sea before the port");
            Assert.That(Way(carrier, Rennell, Rabaul), Is.EqualTo(24));
            Assert.That(Way(carrier, 4465, Rennell), Is.EqualTo(17), "out of the Jomard Passage");
            Assert.That(Way(carrier, Rennell, 4465), Is.EqualTo(16), "and only up to it");
            Assert.That(Way(destroyer, Rennell, Cairns), Is.Null, "behind the reef");
            Assert.That(Way(destroyer, Rennell, 9999), Is.Null, "off the map");
            Assert.That(Way(destroyer, 0, Rennell), Is.Null, "from nowhere");
        });

        Assert.That(Way(submarine, Gasmata - 1, Gasmata + 1), Is.EqualTo(2));
        var airfield = GD.LandAirBaseByName("Gasmata")!;
        (airfield.side, airfield.isActive) = (SideType.Japanese, true);
        Assert.That(Way(submarine, Gasmata - 1, Gasmata + 1), Is.GreaterThan(2), "around the enemy's airfield");
        Assert.That(Way(destroyer, Gasmata - 1, Gasmata + 1), Is.EqualTo(2));

        Assert.That(Way(transport, Rennell, Rennell - 2), Is.EqualTo(2));
        var enemy = Forces.With<Akizuki>(Rennell - 1);
        GD.SetNewForceInPlay(enemy);
        Assert.That(Way(transport, Rennell, Rennell - 2), Is.EqualTo(2), "nobody knows of him");
        (enemy.lastKnownHex, enemy.lastKnownHexAbsoluteTurnPhase) = (Rennell - 1, GD.GameSequence().AbsoluteTurnPhase());
        enemy.intelligence = enemy.displayedIntelligence = Constants.L4;
        Assert.That(Way(transport, Rennell, Rennell - 2), Is.EqualTo(3), "around the enemy");
        Assert.That(Way(destroyer, Rennell, Rennell - 2), Is.EqualTo(2), "through him");

        GD.NewGame(new EmptyScenario(MapType.Midway) { aiSide = SideType.Japanese });
        Assert.That(Way(At<Fletcher>(2341), 2341, 2347), Is.EqualTo(6), "on the next game's map");
    }

    static Force At<TShip>(int hex) where TShip : Ship, new()
    {
        var force = Forces.With<TShip>(hex, SideType.US);
        force.intelligence = Constants.L4;
        GD.SetNewForceInPlay(force);
        return force;
    }

    static int? Way(Force force, int from, int to) => GD.map.StepsBySea(force, from, to);
}
