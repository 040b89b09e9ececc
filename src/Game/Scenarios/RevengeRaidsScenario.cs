namespace Zorvik;

public class RevengeRaidsScenario : HistoricalScenario;
