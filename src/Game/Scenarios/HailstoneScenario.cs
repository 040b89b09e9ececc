namespace Zorvik;

public class HailstoneScenario : HistoricalScenario;
