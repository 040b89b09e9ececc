using System.Reflection;

namespace Zorvik;

/// <summary>Finds the class of a page by the name of its type.</summary>
public static class RulePages
{
    static readonly Dictionary<string, Type> classes = Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => type.IsSubclassOf(typeof(RulePage)) && !type.IsAbstract).ToDictionary(type => type.Name);

    public static RulePage? Make(SceneType type) =>
        classes.TryGetValue($"{type}", out var page) ? (RulePage)Activator.CreateInstance(page)! : null;
}
