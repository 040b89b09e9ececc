namespace Zorvik.Tests;

public class HexMetricsTests
{
    [TestCase(30, ExpectedResult = "NE")]
    [TestCase(90, ExpectedResult = "E")]
    [TestCase(390, ExpectedResult = "NE")]
    [TestCase(-30, ExpectedResult = "NW")]
    [TestCase(0, ExpectedResult = "NW NE")]
    [TestCase(60, ExpectedResult = "NE E")]
    [TestCase(300, ExpectedResult = "W NW")]
    [TestCase(0.5f, ExpectedResult = "NW NE")]
    [TestCase(1.5f, ExpectedResult = "NE")]
    [TestCase(359.4f, ExpectedResult = "NW")]
    [TestCase(359.5f, ExpectedResult = "NW")]
    public string ABearingFacesOneSideOrTheCornerBetweenTwo(float bearing) =>
        string.Join(' ', HexMetrics.HexDirections4Angle(bearing));

    [Test]
    public void HexesWithTheSameClosedSidesShareTheirOutline()
    {
        HexMesh plain = Mesh(HexDirection.None), closed = Mesh(HexDirection.E), same = Mesh(HexDirection.E);
        Assert.That(closed.Shape, Is.SameAs(same.Shape).And.Not.SameAs(plain.Shape));
        Assert.That(closed.Shape!.OuterColours[1], Is.EqualTo(Constants.hexProhibitedColor));
        Assert.That(closed.Shape.Vertices[8].X, Is.EqualTo(7.794228f).Within(1e-5), "its ring is five times as wide");
        Assert.That(plain.Shape!.OuterColours, Is.All.EqualTo(Constants.hexBorderColor));

        static HexMesh Mesh(HexDirection side)
        {
            var mesh = new HexMesh();
            mesh.SetDirections([side]);
            mesh.Triangulate();
            return mesh;
        }
    }
}
