namespace Zorvik;

public class MidwayScenario : HistoricalScenario;
