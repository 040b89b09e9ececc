using System.Diagnostics;
using Zorvik.Engine;
using Zorvik.Server;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>Two hands on two devices, and the project's server between them.</summary>
static class OnlineEvening
{
    /// <summary>Begins the arguments of a process that is one of the devices.</summary>
    public const string Device = "--play-online-for-parent";

    /// <summary>Plays the scenario to its verdict. False unless both devices see the same.</summary>
    public static bool Play(ScenarioTitle title, int seed)
    {
        string folder = GameFolder.Create();
        try
        {
            var settings = ServerSettings.Open(Path.Combine(folder, "Server"), "localhost", OnlineMatch.FreePort());
            using var server = GameServer.Build(settings);
            server.StartAsync().Wait();

            string[] names = ["Opener", "Joiner"], told = new string[2];
            Parallel.For(0, 2, i =>
            {
                using var device = PlayingProcess.Start(typeof(OnlineEvening).Assembly, Device, settings.AddressForPlayers, Path.Combine(folder, names[i]), names[i], $"{title}", $"{seed + i}");
                told[i] = device.StandardOutput.ReadToEnd();
                device.WaitForExit();
            });
            foreach (string text in told) Console.Write(text);
            return told.All(static text => text.StartsWith("Verdict")) && told.Select(static text => text.Split('\n')[0]).Distinct().Count() == 1;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <param name="order">The server's address, a folder, a name, the scenario and a seed. The number of phases may follow, else he plays all.</param>
    public static void PlayOnDevice(string[] order)
    {
        if (order is not [var address, var folder, var name, var title, var seed, .. var phases]) throw new ArgumentException($"These aren't orders: {string.Join(" ", order)}");

        PathUtil.SetMyDocuments(Directory.CreateDirectory(folder).FullName);
        UD.shared.Load();
        UD.shared.SetServer(address);
        var watch = Stopwatch.StartNew();
        var game = GameOnScreen.AtMenu(new HeadlessHost(1600, 900));
        var hand = new OnlineHand(game, int.Parse(seed), name);
        try
        {
            if (name == "Opener") hand.Open(Enum.Parse<ScenarioTitle>(title));
            else hand.Join();
            hand.PlayGame(phases is [var most] ? int.Parse(most) : int.MaxValue);
            Console.WriteLine($"{(Hand.IsOver ? "Verdict" : "The turn has come back")}: {GD.scenario.VictoriusSide()} {GD.scenario.Result()} {string.Join(" : ", GD.scenario.Sides().Select(side => GD.scenario.TotalVPForSide(side)))}");
            GM.SendBeforeEnd(TimeSpan.FromSeconds(10));
        }
        catch (Exception mistake)
        {
            hand.Faults.Add($"Press {hand.Presses}: {mistake}");
        }
        Console.WriteLine($"{name}: {watch.Elapsed.TotalSeconds:0} s, {hand.Presses} presses{string.Concat(hand.Deeds.Select(deed => $", {deed.Key} {deed.Value}"))}");
        Console.WriteLine(game.Budgets);
        hand.Faults.ForEach(fault => Console.WriteLine($"  {fault}"));
    }
}
