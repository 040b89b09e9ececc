namespace Zorvik;

/// <summary>A battle of the war, with the fleets and air bases of its month.</summary>
public abstract class HistoricalScenario : Scenario
{
    /// <summary>When it was fought: in full for the list of scenarios, and as two short lines for small screens.</summary>
    public string? date, date_Phone1, date_Phone2;

    protected HistoricalScenario() => numberOfDays = 3;
}
