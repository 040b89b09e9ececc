namespace Zorvik.Tests;

public class HexCellTests
{
    [SetUp]
    public void StartGame()
    {
        GD.Clear();
        GD.shared.scenario = new EmptyScenario(MapType.IndianOcean) { aiSide = SideType.US };
    }

    [TearDown]
    public void LeaveTheGame() => GD.Clear();

    [TestCase(4436, 4437, false, SideType.Japanese, CellMoveStatusType.MoveOK)]
    [TestCase(4437, 4436, false, SideType.Japanese, CellMoveStatusType.MoveOK)]
    [TestCase(4437, 4436, true, SideType.Japanese, CellMoveStatusType.MoveError, Description = "carriers keep off coasts")]
    [TestCase(4437, 4436, false, SideType.US, CellMoveStatusType.MoveError, Description = "not the player's")]
    [TestCase(4036, 4035, false, SideType.Japanese, CellMoveStatusType.MoveErrorProhibited)]
    [TestCase(4859, 4959, false, SideType.Japanese, CellMoveStatusType.MoveErrorGround)]
    public void APlayerLearnsWhatAMoveWouldFind(int from, int to, bool isCarrier, SideType side, CellMoveStatusType expected)
    {
        var force = isCarrier ? Forces.OfCarriers(from) : Forces.OfDestroyers(from);
        force.side = side;

        Assert.That(GD.HexWithNumber(to)!.MayMove(GD.HexWithNumber(from)!, force), Is.EqualTo(expected));
    }

    [Test]
    public void MarksLieOnEachOtherAndSomeStick()
    {
        var cell = GD.HexWithNumber(4437)!;
        cell.PushSelectStatus(CellSelectStatusType.OK);
        cell.PushSelectStatus(CellSelectStatusType.Error);
        cell.PushSelectStatus(CellSelectStatusType.OK);
        Assert.That(cell.PopSelectStatus(), Is.EqualTo(CellSelectStatusType.Error));
        Assert.That(cell.PopSelectStatus(), Is.EqualTo(CellSelectStatusType.OK));
        Assert.That(cell.PopSelectStatus(), Is.EqualTo(CellSelectStatusType.None));

        cell.SetMoveStatus(CellMoveStatusType.NoMove);
        cell.SetMoveStatus(CellMoveStatusType.MoveOK);
        Assert.That(cell.moveStatus, Is.EqualTo(CellMoveStatusType.NoMove));

        var force = Forces.OfDestroyers(4440);
        force.autopilotHexNumber = cell.hexNumber;
        GD.SetNewForceInPlay(force);
        cell.AddStatus(CellStatusType.Autopilot);
        cell.RemoveStatus(CellStatusType.Autopilot);
        Assert.That(cell.HasStatus(CellStatusType.Autopilot), "a force still sails for it");

        force.autopilotHexNumber = 0;
        cell.RemoveStatus(CellStatusType.Autopilot);
        Assert.That(cell.HasStatus(CellStatusType.Autopilot), Is.False);
    }

    [Test]
    public void HexSidesAddUpWhateverTheirOrder()
    {
        HexDirectionGroup? none = null;
        HexDirectionGroup sameSides = [HexDirection.NE, HexDirection.E], otherSides = [HexDirection.NE, HexDirection.None];
        var sides = none + HexDirection.E;

        Assert.That(sides + HexDirection.NE + HexDirection.E, Is.SameAs(sides));
        Assert.That(sides == sameSides && sides != otherSides);
        Assert.That(sides.GetHashCode(), Is.EqualTo(sameSides.GetHashCode()));
        Assert.That(sides - sameSides, Is.Empty);
        Assert.That(none - HexDirection.E, Is.Null);
    }
}
