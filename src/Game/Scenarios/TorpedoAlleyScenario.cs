namespace Zorvik;

public class TorpedoAlleyScenario : HistoricalScenario;
