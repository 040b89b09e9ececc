namespace Zorvik;

public class EasternSalomonsScenario : HistoricalScenario;
