namespace Zorvik;

/// <summary>One of the six periods of the war. It belongs to the scenario and does not follow from the date.</summary>
public class TimePeriod(string name)
{
    static readonly string[] chronological = ["Jan-Jul 42", "Aug-Sept 42", "Oct-Dec 42", "Early 43", "43", "Late 43"];

    public string name = name;

    /// <summary>0 for the first period; -1 for a name that is none of the six.</summary>
    public int ChronologicalOrder() => ChronologicalOrderByPeriodName(name);

    public static int ChronologicalOrderByPeriodName(string periodName) => Array.IndexOf(chronological, periodName);

    public bool IsPosteriorOrEqualToPeriodName(string periodName) =>
        ChronologicalOrder() >= ChronologicalOrderByPeriodName(periodName);

    public bool IsAnteriorToPeriodName(string periodName) =>
        ChronologicalOrder() < ChronologicalOrderByPeriodName(periodName);

    public bool JapaneseAdvancedModels() => name == "Late 43";
}
