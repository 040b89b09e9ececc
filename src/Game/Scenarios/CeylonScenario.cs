namespace Zorvik;

public class CeylonScenario : HistoricalScenario;
