namespace Zorvik;

public class SantaCruzScenario : HistoricalScenario;
