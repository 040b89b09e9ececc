namespace Zorvik;

public class CoralSeaScenario : HistoricalScenario;
