/*
 * Plays online games against a server from several simulated devices in one process and checks
 * what survives losses, hand-overs and mere watching. The shared GD state belongs to the device
 * last chosen with Use, so a test calls Use, then Load, before it reads or changes the game.
 * HandOver then passes the turn on. Results are judged from the loaded game or, in the test of
 * watching, from the document that the server holds.
 */
using Zorvik.WholeGames;

namespace Zorvik.Tests;

public class TwoDevicesTests
{
    /// <summary>Two processes play Midway over a line that loses one request of three. They and the server are killed on the way.</summary>
    [Test]
    public void NoPhaseIsLostOrPlayedTwice()
    {
        var game = new OnlineMatch(new GameSetup(ScenarioTitle.Midway, Seed: 3), kills: 12) { MostPhases = 60 };
        game.Play();
        // An empty fault list proves little by itself, so the two lower bounds also fail a run
        // that stalls early or is hardly ever interrupted.
        Assert.That(game.Faults, Is.Empty);
        Assert.That(game.Phases, Is.AtLeast(60));
        Assert.That(game.Kills, Is.AtLeast(5));
    }

    /// <param name="order">Whether he acts first or second in each phase.</param>
    [TestCase(0)]
    [TestCase(1)]
    public void WhoLetsAnHourPassKnowsWhenHeActsAgain(int order)
    {
        using var server = new OpenServer();
        var host = server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway, order);
        var friend = server.Sit("Chester");
        server.Join(header);
        // Depending on the order, the friend may be the first to act. He then hands over, so that
        // the host is the one to act below.
        if (!GD.ReadOnlyMode()) server.HandOver();

        server.Use(host);
        server.Load(header);
        var side = GD.SidePlayedByHumanPlayerOnThisDevice();
        Assert.That(GD.GameSequence().HourOfNextAction(side), Is.Null);
        GD.GameSequence().skipActionPhases[side] = 3;
        server.HandOver();
        // Both hours are read before the loop, because each later Load replaces the state they
        // come from.
        string told = GD.GameSequence().HourOfNextAction(side)!, before = GD.GameSequence().Hour();
        // The friend passes his turns until the host may write again. After five rounds the test
        // fails instead of looping forever.
        for (int turns = 0; GD.ReadOnlyMode(); turns++)
        {
            Assert.That(turns, Is.LessThan(5));
            server.Use(friend);
            server.Load(header);
            server.HandOver();
            server.Use(host);
            server.Load(header);
        }
        // Unequal to the old hour as well, or a clock that never moved could pass.
        Assert.That(GD.GameSequence().Hour(), Is.EqualTo(told).And.Not.EqualTo(before));
    }

    /// <summary>It happens on his friend's device. His own program is killed before he goes on, and he takes another device.</summary>
    [Test]
    public void NewsWaitsUntilItsReaderHasGoneOn()
    {
        using var server = new OpenServer();
        var host = server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway);
        var friend = server.Sit("Chester");
        server.Join(header);
        server.Use(host);
        server.Load(header);
        var reader = GD.SidePlayedByHumanPlayerOnThisDevice();
        server.HandOver();

        server.Use(friend);
        server.Load(header);
        // The two entries are alike on purpose: a count of 2 shows that neither is merged or
        // dropped.
        for (int raid = 0; raid < 2; raid++) GD.AddLogEvent(new USWarningLogEvent { side = reader, hexNumber = 2347 });
        server.HandOver();

        server.Use(host);
        Assert.That(RaidsTold(), Is.EqualTo(2));
        // No hand-over comes between the two readings, so loading alone must not use up the news.
        var other = server.Sit();
        server.SignIn("Isoroku");
        Assert.That(RaidsTold(), Is.EqualTo(2), "at another device");
        server.HandOver();
        server.Use(friend);
        server.Load(header);
        server.HandOver();
        // The first device never handed over after it showed the news, so it must learn from the
        // server that the reader has gone on.
        foreach (var device in new[] { host, other })
        {
            server.Use(device);
            Assert.That(RaidsTold(), Is.Zero, "he has gone on");
        }

        // Counts on the device in use, so callers choose it first. The reader must also be the one
        // to act.
        int RaidsTold()
        {
            server.Load(header);
            Assert.That(GD.ReadOnlyMode(), Is.False);
            return GD.GetLogEvents().Count(entry => entry is USWarningLogEvent && entry.IsNewsFor(reader));
        }
    }

    /// <summary>He may look at the game in the opponent's turn, or at its end, as often as he likes.</summary>
    [Test]
    public void WhoWatchesChangesNothing()
    {
        using var server = new OpenServer();
        var creator = server.Sit("Isoroku");
        var header = server.OpenGame(ScenarioTitle.Midway);
        var joiner = server.Sit("Chester");
        server.Join(header);

        server.Use(creator);
        server.Load(header);
        GD.GameSequence().skipActionPhases[GD.SidePlayedByHumanPlayerOnThisDevice()] = 3;
        server.HandOver();
        string before = Document();
        for (int i = 0; i < 2; i++)
        {
            server.Use(creator);
            server.Load(header);
            GD.Save();
        }
        Assert.That((Document(), GD.ReadOnlyMode()), Is.EqualTo((before, true)), "in the opponent's turn");

        server.Use(joiner);
        server.Load(header);
        GE.GetOrCreate<MultiPlayerGameEvent>().EndOnlineGame(surrender: true);
        // Document asks the server, so the surrender has to be sent before the finished state is
        // taken.
        server.WaitFor(() => !GameDocuments.Of(header.gameName).HasDispatches);
        string finished = Document();
        server.Use(creator);
        server.Load(header);
        Assert.Multiple(() =>
        {
            Assert.That(GE.GetOrCreate<RuntimeGameEvent>().gameEnded, "the winner sees the end");
            Assert.That((GD.GameHeader()!.victoriusSide, GD.GameHeader()!.victoryLevel), Is.EqualTo((GD.SidePlayedByHumanPlayerOnThisDevice(), Constants.Victory_Surrender)));
            // Exactly one entry: loading the ended game must not log the surrender again.
            Assert.That(GD.GetLogEvents().OfType<MessageLogEvent>().Select(message => message.Message()), Has.One.Contains(L.Str("Log_Surrender", "")));
            Assert.That(Document(), Is.EqualTo(finished), "after the end");
        });

        // Fetches status, active side and data from the server instead of GD, so that a change
        // made only on the device doesn't count.
        string Document()
        {
            var (_, game) = server.Ask<(GameManagerReturnType, OnlineGame?)>(report => GM.GetCloudGame(header.gameName, (type, game) => report((type, game))));
            return $"{game!.header.status} {game.header.activeSide} {game.data}";
        }
    }
}
