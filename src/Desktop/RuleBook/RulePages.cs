namespace Zorvik;

/// <summary>Finds the class of a page by the name of its type.</summary>
public static class RulePages
{
    public static RulePage? Make(SceneType type) =>
        typeof(RulePage).Assembly.GetType($"{nameof(Zorvik)}.{type}") is { IsAbstract: false } page && page.IsSubclassOf(typeof(RulePage))
            ? (RulePage)Activator.CreateInstance(page)!
            : null;
}
