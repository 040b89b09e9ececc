namespace Zorvik;

public class EssexScenario : HistoricalScenario;
