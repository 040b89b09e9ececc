namespace Zorvik;

public class OperationKeScenario : HistoricalScenario;
