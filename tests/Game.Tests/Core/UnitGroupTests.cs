namespace Zorvik.Tests;

public sealed class UnitGroupTests
{
    readonly Force japanese = new() { side = SideType.Japanese, taskForceName = "Vanguard" };
    readonly Force american = new() { side = SideType.US, taskForceName = "TF 16" };
    readonly Force nameless = new() { side = SideType.US };

    [Test]
    public void AGroupSharesItsUnitsButNotItsPlaces()
    {
        List<Force> list = [japanese, american];
        ForceGroup group = list;
        list.Clear();
        List<Force> copy = group;
        copy.Clear();
        Assert.That(group, Is.EqualTo(new[] { japanese, american }));

        group.ToList().Add(nameless);
        Assert.That(group[2], Is.SameAs(nameless), "its own list is the exception");
        Assert.That((group[3], group[-1]), Is.EqualTo((default(Force), default(Force))));
    }

    [Test]
    public void FiltersGiveANewGroupAndRemovingChangesTheOldOne()
    {
        var group = new ForceGroup { japanese, american, nameless };
        Assert.That(group.Side(SideType.US), Is.EqualTo(new[] { american, nameless }));
        Assert.That(group.Side(SideType.Both), Is.EqualTo(group).And.Not.SameAs(group));

        Assert.That(group.Remove(force => force.side == SideType.US), Is.SameAs(group));
        Assert.That(group, Is.EqualTo(new[] { japanese }));
    }

    [Test]
    public void ForcesWithoutANameCanBeSorted()
    {
        var group = new ForceGroup { japanese, nameless, american };
        group.SortByName();
        Assert.That(group, Is.EqualTo(new[] { nameless, american, japanese }));
    }
}
