namespace Zorvik;

public class WatchTowerScenario : HistoricalScenario;
