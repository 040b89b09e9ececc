namespace Zorvik;

/// <summary>The dice of the game. Every rule that leaves something to chance rolls here and nowhere else.</summary>
public static class DiceUtil
{
    static Random random = new();

    /// <summary>Starts a series of rolls that can be repeated.</summary>
    public static void Seed(int seed) => Use(new Random(seed));

    /// <summary>Rolls with other dice from here on.</summary>
    public static void Use(Random dice) => random = dice;

    /// <summary>A uniform draw from <paramref name="first"/>, included, to <paramref name="end"/>, excluded.</summary>
    public static int Next(int first, int end) => random.Next(first, end);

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
