namespace Zorvik;

public class GuadalcanalScenario : HistoricalScenario;
