namespace Zorvik;

public class BombingOfRabaulScenario : HistoricalScenario;
