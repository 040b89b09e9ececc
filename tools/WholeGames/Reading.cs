namespace Zorvik.WholeGames;

/// <summary>Games written down to be read, played in this process one after the other.</summary>
static class Reading
{
    /// <summary>On average. Here a kill drops the memory of the game only, at moments that hang on the seed.</summary>
    const int SegmentsBetweenKills = 200;

    public static bool Play(Arguments arguments)
    {
        bool isSound = true;
        foreach (var setup in arguments.Games)
        {
            string folder = GameFolder.Create();
            DecisionLog.isOn = arguments.TellsDecisions;
            var log = new GameLog(Console.Out);
            var moments = new Random(setup.Seed);
            int kills = 0;
            var game = new PlayedGame(setup)
            {
                PhaseOver = arguments.WritesLog ? log.WritePhase : null,
                IsInterrupted = () => kills < arguments.KillsIn(setup) && moments.Next(SegmentsBetweenKills) == 0 && ++kills > 0,
                IsEnough = () => IsOver(arguments.Until),
            };
            var result = GameResult.Play(setup, folder, game);
            Console.WriteLine(result);
            foreach (string fault in result.Faults()) Console.WriteLine(fault);
            isSound &= result.BrokenRules.Count == 0;
            Directory.Delete(folder, recursive: true);
        }
        return isSound;
    }

    /// <summary>Whether the phase up to which a game is to be played lies behind it; false for none.</summary>
    public static bool IsOver(string? until) => until != null && Moment(PlayedGame.Clock()) > Moment(until);

    static int Moment(string clock) => clock.Replace("-", "").ToInt();
}
