using static Zorvik.Constants;

namespace Zorvik;

/// <summary>One of the six periods of the war. It belongs to the scenario and does not follow from the date.</summary>
public class TimePeriod(string name)
{
    static readonly string[] chronological =
        [TimePeriod_JanJuly42, TimePeriod_AugSept42, TimePeriod_OctDec42, TimePeriod_Early43, TimePeriod_43, TimePeriod_Late43];

    public string name = name;

    /// <summary>0 for the first period; -1 for a name that is none of the six.</summary>
    public int ChronologicalOrder() => ChronologicalOrderByPeriodName(name);

    public static int ChronologicalOrderByPeriodName(string periodName) => Array.IndexOf(chronological, periodName);

    public bool IsPosteriorOrEqualToPeriodName(string periodName) =>
        ChronologicalOrder() >= ChronologicalOrderByPeriodName(periodName);

    public bool IsAnteriorToPeriodName(string periodName) =>
        ChronologicalOrder() < ChronologicalOrderByPeriodName(periodName);

    /// <summary>The months from which a standard set-up draws. They run a little ahead of the periods' names.</summary>
    public List<string>? MonthsForStandardScenarioSetUp() => name switch
    {
        TimePeriod_JanJuly42 => ["194204", "194205", "194206"],
        TimePeriod_AugSept42 => ["194207", "194208", "194209"],
        TimePeriod_OctDec42 => ["194210", "194211", "194212"],
        TimePeriod_Early43 => ["194301", "194302"],
        TimePeriod_43 => ["194303", "194304", "194305", "194306", "194307", "194308"],
        TimePeriod_Late43 => ["194309", "194310", "194311", "194312"],
        _ => null,
    };

    /// <summary>Any period; the first two most often.</summary>
    public static string PeriodNameAtRandom() => DiceUtil.DX(11) switch
    {
        <= 3 => TimePeriod_JanJuly42,
        <= 6 => TimePeriod_AugSept42,
        <= 8 => TimePeriod_OctDec42,
        9 => TimePeriod_Early43,
        10 => TimePeriod_43,
        _ => TimePeriod_Late43,
    };

    // What each period brought. The Americans learn from the autumn of 1942 on.

    bool IsFirst => name == TimePeriod_JanJuly42;
    bool IsFromOctober42 => ChronologicalOrder() >= 2;
    bool IsFrom1943 => ChronologicalOrder() >= 3;

    public int ContactModifier() => IsFirst ? -10 : IsFromOctober42 ? 10 : 0;

    public int SearchModifier() => IsFirst ? 10 : 0;

    public int JapananeseAAModifier() => IsFirst ? -1 : 0;

    public int USAAModifier() => IsFirst ? -1 : IsFromOctober42 ? 3 : 0;

    public float CoordinationBonus() => IsFirst ? 0.25f : 0.5f;

    public bool JapaneseVeteranPilots() => name is not (TimePeriod_43 or TimePeriod_Late43);

    public bool JapaneseAdvancedModels() => name == TimePeriod_Late43;

    public int USSurfaceFireModifier() => IsFrom1943 ? 1 : 0;

    /// <summary>3 for the hardest period, 1 for the easiest ones; 0 for none of the six.</summary>
    public int Difficulty() => ChronologicalOrder() switch
    {
        < 0 => 0,
        0 => 3,
        < 3 => 2,
        _ => 1,
    };

    public string ContactModifierLabel() => Label(IsFirst, IsFromOctober42);

    public string SearchModifierLabel() => Label(IsFirst);

    /// <summary>The American modifier, then the Japanese one.</summary>
    public string AAModifierLabel() => $"{Label(IsFirst, IsFromOctober42)} / {Label(IsFirst)}";

    static string Label(bool isMalus, bool isBonus = false) => L.Str(
        isMalus ? "ScenarioWizard_Period_Malus" : isBonus ? "ScenarioWizard_Period_Bonus" : "ScenarioWizard_Period_Normal");
}
