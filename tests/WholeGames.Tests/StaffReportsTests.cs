/*
 * Feeds StaffReports with counts of right and wrong reports and asks whether it finds a fault.
 * Each case expects true where the staff may still be trusted.
 */
using Zorvik.WholeGames;

namespace Zorvik.Tests;

/// <summary>When whole games fail for what the staff has told, or kept to itself.</summary>
public sealed class StaffReportsTests
{
    /// <summary>
    /// The share alone does not decide: 30 wrong of 200 and 3 of 20 are both 15 percent, yet only
    /// the first fails. The kind and the outcome matter too, since 150 of 200 passes where nobody
    /// could know.
    /// </summary>
    [TestCase("Tip_NoPatrol", 200, 4, "false, others took off", ExpectedResult = true)]
    [TestCase("Tip_NoPatrol", 200, 30, "false, others took off", ExpectedResult = false)]
    [TestCase("Tip_NoPatrol", 20, 3, "false, others took off", ExpectedResult = true, Description = "bad luck")]
    [TestCase("Tip_NoPatrol", 20, 4, "false, others took off", ExpectedResult = false)]
    [TestCase("News: enemy carriers", 200, 30, "no carriers", ExpectedResult = false)]
    [TestCase("Clock: StrikeBox", 200, 30, "late", ExpectedResult = false)]
    [TestCase("Clock: StrikeBox", 200, 30, "early, told as late", ExpectedResult = false)]
    [TestCase("Happens: enemy carriers come into sight", 200, 30, "not told, but time stops", ExpectedResult = false)]
    [TestCase("Happens: an unseen enemy force reaches a base", 200, 150, "not told", ExpectedResult = true, Description = "nobody could know")]
    [TestCase("Happens: a raid meets a patrol", 200, 30, "not told", ExpectedResult = false)]
    [TestCase("Happens: a raid meets a patrol", 200, 30, "nobody has seen it", ExpectedResult = true)]
    [TestCase("Window: Dusk", 200, 150, "a risk, all went well", ExpectedResult = true)]
    public bool TheStaffIsTrusted(string kind, int said, int wrong, string outcome)
    {
        var reports = new StaffReports();
        // said is the total, so 200 with 4 wrong becomes 196 true and 4 of the other outcome.
        reports.Count(kind, "true", said - wrong);
        reports.Count(kind, outcome, wrong);
        return !reports.Faults().Any();
    }
}
