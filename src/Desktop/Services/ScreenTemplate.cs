using Zorvik.Engine;

namespace Zorvik;

/// <summary>How an object that carries a screen's class is built, with all that the class needs on its node and below it.</summary>
/// <remarks>The object belongs to no scene while it is built: the callbacks of its components come when it is whole.</remarks>
public sealed record ScreenTemplate(Type Class, Func<Component> Build)
{
    /// <summary>
    /// Every class that screens make objects of. Names that come from outside, such as those in a tutorial's file, find
    /// nothing else. A class stands behind those that derive from it only if these are to be made in its place.
    /// </summary>
    public static readonly ScreenTemplate[] All =
    [
        .. MapScreens.Templates, .. HudScreens.Templates, .. AirOpsScreens.Templates, .. BattleScreens.Templates, .. MenuScreens.Templates,
        .. RuleBookScreens.Templates,
    ];

    /// <summary>The windows and sub-windows that the game's frame builds before its first picture.</summary>
    public static readonly ScreenTemplate[] Windows =
    [
        .. MapScreens.Windows, .. HudScreens.Windows, .. AirOpsScreens.Windows, .. BattleScreens.Windows, .. MenuScreens.Windows,
        .. RuleBookScreens.Windows,
    ];

    public static ScreenTemplate? Find(Predicate<Type> wanted) => Array.Find(All, template => wanted(template.Class));

    public static ScreenTemplate Of<T>(Action<T>? furnish = null) where T : Component, new() => new(typeof(T), () =>
    {
        var made = new Node(typeof(T).Name).Add<T>();
        furnish?.Invoke(made);
        return made;
    });
}
