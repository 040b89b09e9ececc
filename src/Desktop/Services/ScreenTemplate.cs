using Zorvik.Engine;

namespace Zorvik;

/// <summary>How an object that carries a screen's class is built, with all that the class needs on its node and below it.</summary>
/// <remarks>The object belongs to no scene while it is built: the callbacks of its components come when it is whole.</remarks>
public sealed record ScreenTemplate(Type Class, Func<Component> Build)
{
    /// <summary>Fills a window with something of the running game, as its opener would. Null for one that finds all by itself.</summary>
    public Action<Component>? Sample { get; init; }

    /// <summary>
    /// Every class that screens make objects of. Names that come from outside, such as those in a tutorial's file, find
    /// nothing else. A class stands behind those that derive from it only if these are to be made in its place.
    /// </summary>
    public static readonly ScreenTemplate[] All =
    [
        .. CounterScreens.Templates, .. HudScreens.Templates, .. MapScreens.Templates, .. OrderScreens.Templates, .. AirOpsScreens.Templates,
        .. BattleScreens.Templates, .. CommandScreens.Templates, .. MenuScreens.Templates, .. RuleBookScreens.Templates,
    ];

    /// <summary>The windows and sub-windows that the game's frame builds before its first picture.</summary>
    public static readonly ScreenTemplate[] Windows =
    [
        .. HudScreens.Windows, .. MapScreens.Windows, .. OrderScreens.Windows, .. AirOpsScreens.Windows, .. BattleScreens.Windows,
        .. CommandScreens.Windows, .. MenuScreens.Windows, .. RuleBookScreens.Windows,
    ];

    public static ScreenTemplate? Find(Predicate<Type> wanted) => Array.Find(All, template => wanted(template.Class));

    /// <param name="furnish">Builds what other objects rely on before this one is seen.</param>
    /// <param name="sample">See <see cref="Sample"/>.</param>
    public static ScreenTemplate Of<T>(Action<T>? furnish = null, Action<T>? sample = null) where T : Component, new() => new(typeof(T), () =>
    {
        var made = new Node(typeof(T).Name).Add<T>();
        furnish?.Invoke(made);
        return made;
    })
    {
        Sample = sample == null ? null : made => sample((T)made),
    };
}
