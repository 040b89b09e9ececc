using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>A game under way, with all screens of the program.</summary>
public sealed partial class GameOnScreenTests
{
    /// <summary>Less than what anybody would see.</summary>
    const float Rounding = 1;

    /// <summary>All windows of the tables, each with its sample.</summary>
    [Test]
    public void EveryWindowOpensInAGame([Values("1024 768", "1280 720", "1600 900")] string size)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0900");
        float[] sides = [.. size.Split(' ').Select(float.Parse)];
        game.Host.Resize(sides[0], sides[1]);
        Assert.Multiple(() =>
        {
            foreach (var template in ScreenTemplate.Windows)
            {
                game.Hud.ShowSample(template);
                game.Host.Run(TimeSpan.FromSeconds(0.5));
                Assert.That(Mistakes(game), Is.Empty, template.Class.Name);
                game.Hud.HideAllSubWindows();
                game.Hud.HideAllWindows();
            }
        });
    }

    static IEnumerable<string> Mistakes(GameOnScreen game)
    {
        var window = new Rect(default, game.Host.Size).Inset(-Rounding, -Rounding, -Rounding, -Rounding);
        foreach (var label in game.Hud.Node.All<TextLabel>(inactive: false))
            if (Key().IsMatch(label.Text)) yield return $"{label.Text} has no text.";

        // What lies on a list may go on below its edge.
        foreach (var seen in game.Hud.Node.All<Component>(inactive: false).Where(component => component is TextLabel or Control or PictureView))
            if (seen.Node.FindUp<ScrollView>() == null && seen.Node.Bounds is var place && !(window.Contains(place.Corner) && window.Contains(new(place.Right, place.Top))))
                yield return $"{seen.Node} reaches beyond the window: {place}.";
    }

    [GeneratedRegex("^[A-Za-z0-9]+(_[A-Za-z0-9]+)+$")]
    private static partial Regex Key();
}
