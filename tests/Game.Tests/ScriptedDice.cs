namespace Zorvik.Tests;

/// <summary>Dice that fall as the test says. A roll too many, too few or beyond the die's faces fails it.</summary>
sealed class ScriptedDice : Random, IDisposable
{
    readonly Queue<int> rolls;

    /// <summary>What falls when the test has no more to say; null when that was all.</summary>
    public Random? Afterwards { get; init; }

    public ScriptedDice(params int[] rolls)
    {
        this.rolls = new Queue<int>(rolls);
        DiceUtil.Use(this);
    }

    public override int Next(int first, int end)
    {
        if (rolls.Count == 0 && Afterwards != null) return Afterwards.Next(first, end);

        Assert.That(rolls, Is.Not.Empty, $"nobody expected a roll from {first} to {end - 1}");
        Assert.That(rolls.Peek(), Is.InRange(first, end - 1), $"with {rolls.Count} rolls left");
        return rolls.Dequeue();
    }

    public void Dispose()
    {
        DiceUtil.Seed(1942);
        Assert.That(rolls, Is.Empty, "rolls that nobody made");
    }
}
