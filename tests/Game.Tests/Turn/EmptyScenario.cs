namespace Zorvik.Tests;

/// <summary>A game without forces and aircraft. Unless told otherwise, the computer plays both sides.</summary>
sealed class EmptyScenario : Scenario
{
    public EmptyScenario(MapType map = MapType.SwPacific, string month = "194211", int days = 1, int startTurn = 4, int turns = 13)
    {
        this.map = map;
        YYYYMM = month;
        numberOfDays = days;
        this.startTurn = startTurn;
        numberOfTurns = turns;
        aiSide = SideType.Both;
        SetTimePeriod("Oct-Dec 42");
    }

    public List<VictoryItem> victoryItems = [];

    public override void InitAirBases() { }

    public override List<VictoryItem> VictoryItems() => victoryItems;
    public override void SetUp(SideType side) { }
}
