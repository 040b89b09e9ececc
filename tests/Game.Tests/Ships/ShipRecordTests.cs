/*
 * Checks the XML that a ship writes about itself: the saved record, the battle and log forms, and
 * the bare attribute text. The tests start with no game loaded, build ships directly and set their
 * state by hand. They compare the result as exact text, or read it back through Parse to look at
 * attributes and child elements.
 */
using System.Xml;

namespace Zorvik.Tests;

public class ShipRecordTests
{
    [SetUp]
    public void StartWithoutAGame() => GD.Clear();

    internal static XmlElement Parse(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document.DocumentElement!;
    }

    [Test]
    public void EveryRecordFormParses()
    {
        const string ObservedName = "\"Big <E>\" & 'Co'";

        var ship = Ship.BuildShipFromName("Enterprise")!;
        Assert.That(ship.ToXML(), Is.Empty, "not in play");
        Assert.That(ship.ToXMLForLog(), Is.EqualTo("<S n=\"Enterprise\" ></S>\n"));

        ship._HasBeenBroughtIntoPlay = true;
        ship.observedName = ObservedName;
        ship.GetDamage(1);
        ship.SetRatioAADestroyed(20);
        ship._CriticalDamage.AddRange(["CriticalHit_List", "CriticalHit_MajorFire"]);
        ship._TargetedByShips.AddRange(["Haruna", "Kongo"]);
        ship.hasBombarded = ship._IsUsingFullSpeed = true;
        ship.mission = ForceMissionType.Support;
        ship.readyBox.Add(AirUnit.BuildAirUnitQuantity("SBD", 2));
        ship.attackedByAirUnitGroup.Add(AirUnit.BuildAirUnit("D3A")!);

        // Spacing counts here: the cd list ends without a separator, while atBySh keeps one after
        // its last name.
        const string State = "d=\"1\" raad=\"20\"  hb=\"YES\"  fs=\"YES\" cd=\"CriticalHit_List ; CriticalHit_MajorFire\" "
            + "atBySh=\"Haruna ; Kongo ; \" mission=\"Support\" ";
        Assert.That(ship.ToXMLWithoutHeaders(), Is.EqualTo(State));

        // LoadXml throws on malformed text, so the quotes, angle brackets and ampersand of
        // ObservedName must be escaped in all three forms.
        XmlElement saved = Parse(ship.ToXML()), battle = Parse(ship.ToXMLForBattle()), log = Parse(ship.ToXMLForLog());
        foreach (var record in new[] { saved, battle, log }) Assert.That(record.GetAttribute("on"), Is.EqualTo(ObservedName));
        Assert.That(saved.SelectNodes("ReadyBox/AU"), Has.Count.EqualTo(2));
        Assert.That(battle.SelectNodes("AtByAir/AU"), Has.Count.EqualTo(1));
        Assert.That(battle.GetAttribute("pod"), Is.EqualTo("YES"));
        Assert.That((saved.ChildNodes.Count, battle.ChildNodes.Count, log.ChildNodes.Count), Is.EqualTo((1, 1, 0)));
    }

    [Test]
    public void TransportsSayThatTheyAreEmptyAndSubmarinesWhatTheyAre()
    {
        var transport = new JapaneseTRS("Aiyo Maru") { _CargoLoaded = 0 };

        // A cargo of 0 is still written out, whereas the Enterprise above has no cargo attribute
        // at all.
        Assert.That(transport.ToXMLForLog(), Is.EqualTo("<S n=\"Aiyo Maru\" cargo=\"0\" ></S>\n"));
        Assert.That(new Gato().ToXMLForLog(), Is.EqualTo("<S cn=\"Gato\" ></S>\n"));
    }
}
