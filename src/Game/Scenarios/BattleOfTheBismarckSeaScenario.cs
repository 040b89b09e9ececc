namespace Zorvik;

public class BattleOfTheBismarckSeaScenario : HistoricalScenario;
