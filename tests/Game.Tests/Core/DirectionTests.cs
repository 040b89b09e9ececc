using System.Numerics;
using static Zorvik.DirectionAlignmentType;
using static Zorvik.DirectionType;

namespace Zorvik.Tests;

public sealed class DirectionTests
{
    [TestCase(0, 15, ExpectedResult = None)]
    [TestCase(8.660254f, 15, ExpectedResult = NE)]
    [TestCase(17.320507f, 0, ExpectedResult = E)]
    [TestCase(8.660254f, -15, ExpectedResult = SE)]
    [TestCase(-8.660254f, -15, ExpectedResult = SW)]
    [TestCase(-17.320507f, 0, ExpectedResult = W)]
    [TestCase(-8.660254f, 15, ExpectedResult = NW)]
    [TestCase(0, 0, ExpectedResult = None)]
    public DirectionType DirectionToTheNextHex(float x, float y) =>
        MathUtil.DirectionFromTo(new Vector2(100, 50), new Vector2(100 + x, 50 + y));

    [TestCase(E, E, ExpectedResult = Same)]
    [TestCase(E, NE, ExpectedResult = Ortho)]
    [TestCase(E, SW, ExpectedResult = Meta)]
    [TestCase(E, W, ExpectedResult = Para)]
    [TestCase(Up, Down, ExpectedResult = Meta)]
    [TestCase(Up, E, ExpectedResult = Para)]
    [TestCase(E, None, ExpectedResult = Para)]
    [TestCase(None, E, ExpectedResult = Para)]
    [TestCase(DirectionType.Random, None, ExpectedResult = Ortho)]
    public DirectionAlignmentType Alignment(DirectionType course, DirectionType wind) => MathUtil.DirectionAlignment(course, wind);

    [TestCase(0, ExpectedResult = E)]
    [TestCase(30, ExpectedResult = None)]
    [TestCase(45, ExpectedResult = SE)]
    [TestCase(-45, ExpectedResult = NE)]
    [TestCase(-180, ExpectedResult = E)]
    [TestCase(-300, ExpectedResult = SE)]
    [TestCase(350, ExpectedResult = E)]
    [TestCase(-350, ExpectedResult = None)]
    public DirectionType AcrossTheSectorOf(int angle) => MathUtil.DegreesToPerpendicularDirection(angle);

    [TestCase(1234, 2, ExpectedResult = 1200)]
    [TestCase(165, 1, ExpectedResult = 100)]
    [TestCase(165, 3, ExpectedResult = 165)]
    [TestCase(42, 0, ExpectedResult = 42)]
    [TestCase(-165, 2, ExpectedResult = -100)]
    [TestCase(-165, 1, ExpectedResult = 0)]
    [TestCase(0, 1, ExpectedResult = 0)]
    public int FirstDigits(int value, int digits) => ConvertUtil.ArrSignificatifSignificatifs(value, digits);
}
