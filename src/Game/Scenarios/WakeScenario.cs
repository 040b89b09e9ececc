namespace Zorvik;

public class WakeScenario : HistoricalScenario;
