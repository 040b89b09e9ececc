using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Eyes that miss a fault would let it through a hundred games.</summary>
public sealed class EyesTests
{
    static readonly Dictionary<string, Action<GameOnScreen>> faults = new()
    {
        ["CountersAreWhereTheirUnitsAre: a force that has sailed"] = _ => Own().hexNumber++,
        ["CountersAreWhereTheirUnitsAre: one too many"] = _ => Own().hasBeenRemovedFromPlay = true,
        ["BasesShowTheirRunways: an old number"] = _ => GD.ActiveLandAirBases().First(field => field.side == SideType.US).damage = 99,
        ["TextsAreTranslated: a key"] = game => Button(game).Text = "No_Such_Text",
        ["TextsAreTranslated: no key"] = game => Button(game).Text = "#MissingKey# ()",
        ["TextsAreWhole: more than fits"] = game => Button(game).Text = "A phase that never ends",
        ["TextsAreWhole: one beyond the window"] = game => Button(game).Node.LocalPosition = new(-60, 0, 0),
        ["TextsLieApart: one over another"] = game => new Node("Scrawl", Button(game).Node).Fill().Add(new TextLabel { Text = "Scrawl", Align = new(0.5f) }),
        ["PanelsTellOfTheLiving: a panel about a wreck"] = game =>
        {
            game.Click(Own().hexNumber);
            game.Hud.Node.Find<HUDContextMenuMapDetailsSea>()!.Show(true);
            game.Hud.Node.Find<HUDContextMenuMapDetailsSea>()!.Set(Own());
            Own().hasBeenRemovedFromPlay = true;
        },
    };

    static IEnumerable<string> Faults => faults.Keys;

    static Force Own() => GD.GetForces().First(force => force.side == SideType.US && !force.IsSubmarine());

    static TextLabel Button(GameOnScreen game) => game.Hud.Node.Find<CommandPanelNextPhase>()!.Node.Find<TextLabel>()!;

    [TestCaseSource(nameof(Faults))]
    public void EachFaultIsSeen(string fault)
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0900");
        game.Host.Run();
        var eyes = new Eyes(game);
        Assert.That(eyes.Look(), Is.Empty);

        faults[fault](game);
        Assert.That(eyes.Look().Select(seen => seen.Rule), Does.Contain(fault[..fault.IndexOf(':')]));
    }
}
