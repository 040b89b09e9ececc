using static Zorvik.RuleType;

namespace Zorvik;

/// <summary>A tab of the rule book, and the chapters behind it.</summary>
public enum RuleModeType
{
    Basics,
    Advanced,
    Tutorial,
    Global,
    PDF,
}

/// <summary>A chapter of the rule book. It counts as read once its name stands among the player's achievements.</summary>
/// <param name="name">None for a chapter that there isn't.</param>
/// <param name="title">A key.</param>
/// <param name="imgName">The sign that stands for it, with its folder if another room shows it, too; empty for none.</param>
/// <param name="scenes">Its pages in reading order.</param>
public class Rule(RuleType name, string title, string imgName, IReadOnlyList<SceneType> scenes)
{
    /// <summary>The page being read, from 0.</summary>
    public int currentPageNumber;

    Rule() : this(None, "", "", []) { }

    public RuleType name { get; } = name;
    public string imgName { get; } = imgName;
    public IReadOnlyList<SceneType> scenes { get; } = scenes;

    /// <summary>Whether it is announced while it is unread.</summary>
    public virtual bool allowNotification => false;

    /// <summary>The tab from which it is opened. Some chapters of the same title stand on two.</summary>
    public RuleModeType Tab =>
        Array.Exists(basics, chapter => chapter == name) ? RuleModeType.Basics
        : Array.Exists(advanced, chapter => chapter == name) ? RuleModeType.Advanced
        : RuleModeType.Tutorial;

    public string DisplayName() => title == "" ? "" : L.Str(title);

    /// <summary>1 for a chapter that waits to be read, else 0.</summary>
    public int NotificationValue() => allowNotification && !UD.AchievementDone($"{name}") ? 1 : 0;

    public static int NotificationValue(RuleModeType mode) =>
        mode is RuleModeType.Basics or RuleModeType.Advanced ? GetRules(mode).Sum(rule => rule.NotificationValue()) : 0;

    /// <summary>How many chapters of the whole book wait to be read.</summary>
    public static int GlobalNotificationValue() => NotificationValue(RuleModeType.Basics) + NotificationValue(RuleModeType.Advanced);

    /// <summary>The chapters of a tab, in its order.</summary>
    public static List<Rule> GetRules(RuleModeType mode) => [.. (mode switch
    {
        RuleModeType.Basics => basics,
        RuleModeType.Advanced or RuleModeType.Global => advanced,
        _ => [],
    }).Select(BuildRule)];

    static readonly RuleType[] basics =
    [
        Rule_AirUnits, Rule_Ships, Rule_Time, Rule_AirOp, Rule_NavalMove, Rule_AirAttacks, Rule_SurfaceBattles, Rule_Unload, Rule_Weather, Rule_Mobile,
    ];

    static readonly RuleType[] advanced =
    [
        Rule_AirSearchAdvanced, Rule_AirStrikeAdvanced, Rule_DamageAdvanced, Rule_AirAttacksAdvanced, Rule_AirCombat, Rule_NavalMoveAdvanced,
        Rule_SurfaceBattlesAdvanced, Rule_MultiPlayer, Rule_SeaPlanes, Rule_AdvancedFogOfWar, Rule_Submarines, Rule_Night, Rule_Wind,
    ];

    /// <summary>A new object for each reader; one without pages for a type that is no chapter.</summary>
    public static Rule BuildRule(RuleType name) => name switch
    {
        Rule_AirUnits => new AirUnitsRule(),
        Rule_Ships => new ShipsRule(),
        Rule_Time => new TimeRule(),
        Rule_AirOp => new AirOpRule(),
        Rule_NavalMove => new NavalMoveRule(),
        Rule_AirAttacks => new AirAttacksRule(),
        Rule_SurfaceBattles => new SurfaceBattlesRule(),
        Rule_Unload => new UnloadRule(),
        Rule_Weather => new WeatherRule(),
        Rule_Mobile => new MobileRule(),
        Rule_AirSearchAdvanced => new AirSearchAdvancedRule(),
        Rule_AirStrikeAdvanced => new AirStrikeRuleAdvanced(),
        Rule_DamageAdvanced => new DamageAdvancedRule(),
        Rule_AirAttacksAdvanced => new AirAttacksRuleAdvanced(),
        Rule_AirCombat => new AirCombatRule(),
        Rule_NavalMoveAdvanced => new NavalMoveAdvancedRule(),
        Rule_SurfaceBattlesAdvanced => new SurfaceBattleRuleAdvanced(),
        Rule_MultiPlayer => new MultiPlayerAdvancedRule(),
        Rule_SeaPlanes => new SeaPlanesRule(),
        Rule_AdvancedFogOfWar => new AdvancedfogOfWarRule(),
        Rule_Submarines => new SubmarinesRule(),
        Rule_Night => new NightRule(),
        Rule_Wind => new WindRule(),
        Rule_Introduction => new IntroductionRule(),
        Rule_AirSearch => new AirSearchRule(),
        Rule_AirOpAdvanced => new AirOpAdvancedRule(),
        Rule_AirStrike => new AirStrikeRule(),
        _ => new Rule(),
    };
}
