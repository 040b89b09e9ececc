namespace Zorvik.Tests;

public class DiceTests
{
    [SetUp]
    public void TakeTheGamesOwnDice() => DiceUtil.Seed(1942);

    [Test]
    public void OtherDiceLeaveTheGameAlone()
    {
        int[] expected = Rolls();

        DiceUtil.Seed(1942);
        using (DiceUtil.OtherDice(7))
        {
            int[] first = Rolls();
            using (DiceUtil.OtherDice(7)) Assert.That(Rolls(), Is.EqualTo(first));
            Assert.That(Rolls(), Is.Not.EqualTo(first), "the outer dice roll on");
            Assert.That(first, Is.Not.EqualTo(expected));
        }
        Assert.That(() => ThrowWhileRolling(), Throws.InvalidOperationException);
        Assert.That(Rolls(), Is.EqualTo(expected));
    }

    static int[] Rolls() => [.. Enumerable.Range(0, 20).Select(_ => DiceUtil.D100())];

    static void ThrowWhileRolling()
    {
        using (DiceUtil.OtherDice(9)) throw new InvalidOperationException($"rolled {DiceUtil.D10()}");
    }

    [Test]
    public void AGameCanBeRepeatedFromItsLog()
    {
        LogUtil.InitLogs();
        GD.NewGame(new EmptyScenario(MapType.Midway));
        string clouds = Clouds();
        string log = LogUtil.Instance.ToString();
        GD.NewGame(new EmptyScenario(MapType.Midway));
        Assert.That(Clouds(), Is.Not.EqualTo(clouds));

        DiceUtil.State = log[(log.LastIndexOf("dice ", StringComparison.Ordinal) + 5)..][..16];
        GD.NewGame(new EmptyScenario(MapType.Midway));
        Assert.That(Clouds(), Is.EqualTo(clouds));
    }

    static string Clouds() => string.Join(' ', GD.map.cloudHexes!);

    [TestCase("")]
    [TestCase("12")]
    [TestCase("not from any dice")]
    [TestCase("-00000000000000F")]
    [TestCase(null)]
    public void DiceIgnoreAStateThatNoneHaveTold(string? state)
    {
        string? before = DiceUtil.State;
        DiceUtil.State = state;
        Assert.That(DiceUtil.State, Is.EqualTo(before).And.Not.Null);
    }

    [Test]
    public void EveryFaceOfADieComesUpEquallyOften()
    {
        DiceUtil.Seed(1);
        var faces = new int[7];
        for (int roll = 0; roll < 60_000; roll++) faces[DiceUtil.DX(6)]++;
        Assert.That(faces[1..], Is.All.InRange(9_700, 10_300));
    }
}
