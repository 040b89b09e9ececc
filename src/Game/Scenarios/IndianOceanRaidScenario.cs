namespace Zorvik;

public class IndianOceanRaidScenario : HistoricalScenario;
