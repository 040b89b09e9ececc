using System.Globalization;

namespace Zorvik;

/// <summary>The dice of the game. Every rule that leaves something to chance rolls here and nowhere else.</summary>
public static class DiceUtil
{
    static readonly Dice game = new(Random.Shared.NextInt64());

    // The game's dice, or those of the question that is being asked.
    static Dice dice = game;

    /// <summary>Starts a series of rolls that can be repeated.</summary>
    public static void Seed(int seed) => game.Restart(seed);

    /// <summary>The game rolls these dice from here on. Their state can't be told.</summary>
    public static void Use(Random replacement) => game.replacement = replacement;

    /// <summary>
    /// How the game's own dice lie: put back, they roll the same again. Null for dice that can't tell, and a text that
    /// none have told changes nothing.
    /// </summary>
    public static string? State
    {
        get => game.replacement == null ? game.state.ToString("x16", CultureInfo.InvariantCulture) : null;
        set
        {
            if (value is { Length: 16 } && ulong.TryParse(value, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ulong state))
                game.Restart((long)state);
        }
    }

    /// <summary>
    /// Rolls other dice until disposed, so that a mere question leaves the game's own dice as they lie.
    /// </summary>
    public static IDisposable OtherDice(int seed) => new OtherDiceScope(seed);

    sealed class OtherDiceScope : IDisposable
    {
        readonly Dice before = dice;

        public OtherDiceScope(int seed) => dice = new Dice(seed);

        public void Dispose() => dice = before;
    }

    sealed class Dice(long seed)
    {
        public ulong state = (ulong)seed;
        public Random? replacement;

        public void Restart(long newState)
        {
            state = (ulong)newState;
            replacement = null;
        }

        public int Next(int first, int end) =>
            replacement?.Next(first, end) ?? first + (int)Math.BigMul(NextBits(), (ulong)((long)end - first), out _);

        // SplitMix64: one number is all the state there is, and any number will do.
        ulong NextBits()
        {
            ulong bits = state += 0x9E3779B97F4A7C15;
            bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
            bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
            return bits ^ bits >> 31;
        }
    }

    /// <summary>A uniform draw from <paramref name="first"/>, included, to <paramref name="end"/>, excluded.</summary>
    public static int Next(int first, int end) => dice.Next(first, end);

    /// <summary>1 to <paramref name="x"/>; 0 without a roll when there is no such die.</summary>
    public static int DX(int x) => x < 1 ? 0 : Next(1, x + 1);

    public static int D10() => DX(10);

    public static int D100() => DX(100);

    /// <summary>The sum of several dice with <paramref name="face"/> faces each.</summary>
    public static int SumDX(int face, int dice)
    {
        int sum = 0;
        for (int i = 0; i < dice; i++) sum += DX(face);
        return sum;
    }

    /// <summary>How many of the dice roll at most <paramref name="maximum"/>.</summary>
    public static int DieRollTest(int faces, int dice, int maximum)
    {
        int successes = 0;
        for (int i = 0; i < dice; i++)
            if (DX(faces) <= maximum)
                successes++;
        return successes;
    }

    /// <summary>Different results of one die, in the order rolled; at most as many as the die has faces.</summary>
    public static List<int> DrawDifferentResultsFromDX(int results, int x)
    {
        var drawn = new List<int>();
        while (drawn.Count < Math.Min(results, x))
        {
            int roll = DX(x);
            if (!drawn.Contains(roll)) drawn.Add(roll);
        }
        return drawn;
    }

    /// <summary>Items picked at different positions of the collection, in the order drawn.</summary>
    public static List<T> RandomItemsFromCollection<T>(int items, List<T> collection)
    {
        var pool = new List<T>(collection);
        var picked = new List<T>();
        while (picked.Count < items && pool.Count > 0)
        {
            int position = DX(pool.Count) - 1;
            picked.Add(pool[position]);
            pool.RemoveAt(position);
        }
        return picked;
    }

    /// <summary>The default, null for a unit, when there is nothing to pick from.</summary>
    public static T? RandomItemFromCollection<T>(List<T>? collection) =>
        collection is { Count: > 0 } ? collection[DX(collection.Count) - 1] : default;
}
