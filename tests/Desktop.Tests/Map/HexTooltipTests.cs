using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class HexTooltipTests
{
    /// <summary>A red aircraft looks like an enemy to who doesn't know the colours. What an enemy has found stays his secret.</summary>
    [Test]
    public void OnlyOwnStrikesTellWhatTheyHaveFound()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-1740");
        var strikes = GD.GetAirStrikes().Values.GroupBy(static strike => strike.hexNumber).ToList();
        foreach (var strike in strikes.SelectMany(static stack => stack)) strike.contactResult = Constants.ContactAttempt_Failed;

        var told = strikes.ToLookup(static stack => stack.Any(static strike => strike.side == SideType.US), stack => Tooltip(stack.Key));
        Assert.That(told[true], Is.Not.Empty.And.All.Contains(L.Str("AirStrike_Status_3")));
        Assert.That(told[false], Is.Not.Empty.And.None.Contains(L.Str("AirStrike_Status_3")));

        static string Tooltip(int hex)
        {
            var view = GD.HexWithNumber(hex)!.view!;
            view.ShowTooltip();
            return string.Join("\n", (view.Tooltip!.entries ?? []).Select(static entry => entry.text));
        }
    }
}
