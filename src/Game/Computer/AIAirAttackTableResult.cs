namespace Zorvik;

/// <summary>What kinds of target a base looks for, in the order that the dice gave, and how far it goes for each.</summary>
public class AIAirAttackTableResult
{
    const int AnyRange = 99;

    public TargetType priority, alternate, secondAlternate;

    /// <summary>What the dice gave them, for the log of decisions.</summary>
    internal int prioritySum, alternateSum;

    /// <summary>Only the first wave flies.</summary>
    public bool priorityPartialAttack, alternatePartialAttack, secondAlternatePartialAttack;
    public int priorityMaxRange = AnyRange, alternateMaxRange = AnyRange, secondAlternateMaxRange = AnyRange;

    public TargetType Priority(int order) => Pick(order, priority, alternate, secondAlternate);

    internal int Sum(int order) => Pick(order, prioritySum, alternateSum, 0);

    public bool Partial(int order) => Pick(order, priorityPartialAttack, alternatePartialAttack, secondAlternatePartialAttack);

    public int MaxRange(int order) => Pick(order, priorityMaxRange, alternateMaxRange, secondAlternateMaxRange);

    static T Pick<T>(int order, T first, T second, T other) => order switch { 1 => first, 2 => second, _ => other };
}
