using System.Text.Json;

namespace Zorvik.Tests;

/// <summary>The header of an online game, on its way to the server and back.</summary>
public class HeaderTests
{
    [Test]
    public void ADocumentTellsAllThatAHeaderHolds()
    {
        var header = new GameHeader
        {
            scenarioTitle = ScenarioTitle.Midway,
            activeSide = SideType.US,
            status = GameStatusType.Ongoing,
            day = 2,
            hour = "08:20",
            options = "Option_Wind? -- Option_Submarines",
            optionsAtRandom = true,
            victoriusSide = SideType.Japanese,
            victoryLevel = "Victory_Marginal",
            players =
            [
                ThisDevice.Plays(SideType.US),
                new Player { side = SideType.Japanese, archived = true, user = new User { name = "<b>\"Tora\" \\ \u00e9</b>", cloudID = "other", occurence = 2 } },
            ],
        };
        using var document = JsonDocument.Parse(header.REST_PATCH_FullPayLoad(withHeaders: true));
        var read = GameHeader.FromJSON(document.RootElement.GetProperty("fields"));
        Assert.Multiple(() =>
        {
            Assert.That(read.REST_PATCH_FullPayLoad(false), Is.EqualTo(header.REST_PATCH_FullPayLoad(false)));
            Assert.That(read.players[1].name, Is.EqualTo("<b>\"Tora\" \\ \u00e9</b>(2)"));
            Assert.That(document.RootElement.GetProperty("fields").GetProperty("playerIds").GetRawText(), Does.Contain("\"other*\""));
            Assert.That(read.GetOptionNames(), Is.EqualTo(new[] { "Option_Wind", "Option_Submarines" }));
        });
    }

    [TestCase("""{"status":{"stringValue":"Postponed"}}""", GameStatusType.Finished, ScenarioTitle.None)]
    [TestCase("""{"scenarioTitle":{"stringValue":"Watch Tower"}}""", GameStatusType.New, ScenarioTitle.Watchtower)]
    [TestCase("""{"scenarioTitle":{"stringValue":"Waterloo"}, "day":{"integerValue":"x"}}""", GameStatusType.New, ScenarioTitle.Help)]
    [TestCase("""{"players":{"stringValue":"<Players><Player"}}""", GameStatusType.New, ScenarioTitle.None)]
    public void WhatCannotBeReadHasADefault(string fields, GameStatusType status, ScenarioTitle title)
    {
        using var document = JsonDocument.Parse(fields);
        var header = GameHeader.FromJSON(document.RootElement);
        Assert.That((header.status, header.scenarioTitle, header.players.Count), Is.EqualTo((status, title, 0)));
    }

    [Test]
    public void WithoutAnAccountNobodySitsAtTheFreeSeat()
    {
        var header = new GameHeader { players = [ThisDevice.Plays(SideType.US), new Player { side = SideType.Japanese }] };
        UD.GetOnlineUser().cloudID = "";
        header.players[0].user = new User { cloudID = "creator" };
        Assert.That((header.SideOfThePlayerOnThisDevice(), header.MayDelete()), Is.EqualTo((SideType.None, false)));
        ThisDevice.Plays(SideType.US);
    }

    [TestCase(new int[0], ExpectedResult = 0)]
    [TestCase(new[] { 0, 1, 3 }, ExpectedResult = 2)]
    [TestCase(new[] { 0, 1, 2 }, ExpectedResult = 3)]
    [TestCase(new[] { 1, 2 }, ExpectedResult = 0)]
    public int ANamesakeGetsTheFirstFreeNumber(int[] taken) =>
        User.FreeOccurence([.. taken.Select(number => new User { name = "Raizo", occurence = number })]);
}
