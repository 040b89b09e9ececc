/*
 * Checks the filters, operators, stacks and random losses of a group of air units. Most tests
 * start from Mixed, which builds nine units whose originCV spells out state and type, so that an
 * expected result can be read as text. What matters throughout is whether a call hands out the
 * group itself, the same units in a new group, or copies, because callers change what they are
 * given.
 */
namespace Zorvik.Tests;

public sealed class AirUnitGroupTests
{
    [SetUp]
    public void Begin() => AirGame.Begin();

    [TearDown]
    public void Leave() => GD.Clear();

    /// <summary>Two bombers of each state, and a fighter.</summary>
    static AirUnitGroup Mixed()
    {
        var group = new AirUnitGroup();
        foreach (string type in new[] { "F4F", "SBD", "B17" })
        {
            // The fighter comes only in good health, so the group has 1 + 4 + 4 = 9 units, two of
            // them lost.
            foreach (string state in type == "F4F" ? [""] : new[] { "", "aborted", "damaged", "lost" })
            {
                var unit = AirGame.Unit(type);
                unit.isAborted = state == "aborted";
                unit._IsDamaged = state == "damaged";
                unit.isDestroyed = state == "lost";
                // Serves as a label: "aborted SBD", or just "SBD" for a healthy one once the
                // leading space is trimmed.
                unit.originCV = $"{state} {type}".Trim();
                group.Add(unit);
            }
        }
        return group;
    }

    /// <summary>
    /// Kept lists the labels in the order expected, so sorting is tested along with selection. The
    /// endurance filters keep aborted units despite their names, and "would burn" asks only for the
    /// load, so even lost bombers pass.
    /// </summary>
    static readonly (string Name, Func<AirUnitGroup, AirUnitGroup> Filter, string Kept)[] filters =
    [
        ("operative", group => group.OperativeUnits(), "F4F, SBD, B17"),
        ("to be repaired or rested", group => group.NonOperativeUnits(), "aborted SBD, damaged SBD, aborted B17, damaged B17"),
        ("who can still land", group => group.OperativeUnitsOrderedByEnduranceLeft(), "F4F, SBD, aborted SBD, B17, aborted B17"),
        ("who can fly farthest", group => group.OperativeUnitsOrderedByEnduranceLeftDesc(), "B17, aborted B17, SBD, aborted SBD, F4F"),
        ("against ships, but strategic bombers", group => group.NonDestroyedNonAbortedA2SPlanesButStrategicBombers(), "SBD"),
        ("against land, but strategic bombers", group => group.NonDestroyedNonAbortedA2GPlanesButStrategicBombers(), "B17"),
        ("armed", group => group.OperativeUnitsWithBombOrTorpedo(), "SBD, B17"),
        ("would burn", group => group.GetAll(unit => unit.isOperativeWithBombOrTorpedo),
            "SBD, aborted SBD, damaged SBD, lost SBD, B17, aborted B17, damaged B17, lost B17"),
        ("as on the screen", group => group.All(),
            "lost SBD, lost B17, F4F, SBD, aborted SBD, damaged SBD, B17, aborted B17, damaged B17"),
    ];

    [Test]
    public void FiltersKeepWhatTheRulesMean() => Assert.Multiple(() =>
    {
        // Mixed is built anew for each filter, so none sees changes made by another.
        foreach (var (name, filter, kept) in filters)
            Assert.That(string.Join(", ", filter(Mixed()).Select(unit => unit.originCV)), Is.EqualTo(kept), name);
    });

    [Test]
    public void OperatorsChangeTheirLeftSide()
    {
        var group = AirUnit.BuildAirUnitQuantity("SBD", 3);
        var others = AirUnit.BuildAirUnitQuantity("F4F", 2);
        Assert.That(group + others, Is.SameAs(group).And.Count.EqualTo(5));
        Assert.That(group - others[0], Is.SameAs(group).And.Count.EqualTo(4));
        Assert.That(others, Has.Count.EqualTo(2));
        // A group can be its own right side: 4 units become 8, and taking it from itself leaves
        // none, though the list changes while it is being read.
        Assert.That(group + group, Has.Count.EqualTo(8));
        Assert.That(group - group, Is.Empty);

        var hangar = AirGame.Midway.hangarBox;
        // The sum is thrown away, yet the hangar grows, because GetAll without a filter returns
        // the box's own group.
        _ = hangar.GetAll() + others;
        Assert.That(hangar, Has.Count.EqualTo(2), "a box hands out its own group");
        _ = hangar.GetAll(_ => true) - others;
        Assert.That(hangar, Has.Count.EqualTo(2), "a filter's answer is a new one");
    }

    [Test]
    public void SomeStacksHoldTheUnitsAndOthersCopies()
    {
        var group = Mixed();
        Assert.That(group.AllStacks(), Has.Count.EqualTo(9));
        Assert.That(group.AllModels().Select(stack => $"{stack.count} {stack.First()!.name}"), Is.EquivalentTo(new[] { "1 F4F", "3 SBD", "3 B17", "1 SBD", "1 B17" }),
            "wrecks come first, so a type can make two runs");

        // These stacks hold copies: destroying them leaves the group with just the two wrecks it
        // began with. The stacks of AllStacks hold the units themselves, so all nine are lost
        // afterwards.
        group.AllModels().ForEach(stack => stack.DestroyAllUnits("Log_AircraftLossCause_AA"));
        Assert.That(group.DestroyedUnits(), Has.Count.EqualTo(2));
        group.AllStacks().ForEach(stack => stack.DestroyAllUnits("Log_AircraftLossCause_AA"));
        Assert.That(group.DestroyedUnits(), Has.Count.EqualTo(9));
    }

    [Test]
    public void LossesAreDrawnAmongTheLiving()
    {
        var group = Mixed();
        // Seven units live, so 7 is the highest first draw. Three more losses make five with the
        // two old wrecks; a draw that hit a wreck would give fewer.
        using (new ScriptedDice(7, 1, 1)) group.DestroyUnitsCause(3, "Log_AircraftLossCause_PushedOverboard");
        Assert.That(group.DestroyedUnits(), Has.Count.EqualTo(5));

        // Four are left and four must go, so nothing is drawn and the empty script is enough.
        using (new ScriptedDice()) group.DestroyUnitsCause(4, "Log_AircraftLossCause_PushedOverboard");
        Assert.That(group.NonDestroyedUnits(), Is.Empty);
    }
}
