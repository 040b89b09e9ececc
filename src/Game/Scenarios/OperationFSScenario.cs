namespace Zorvik;

public class OperationFSScenario : HistoricalScenario;
