using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>The menu at a hex, as a player uses it.</summary>
sealed class HexMenu(GameOnScreen game)
{
    public HUDContextMenuMapDetailsSea SeaPanel => game.Hud.Node.Find<HUDContextMenuMapDetailsSea>()!;
    public HUDContextMenuMapDetailsAir AirPanel => game.Hud.Node.Find<HUDContextMenuMapDetailsAir>()!;

    /// <summary>All that can be seen in the open panels.</summary>
    public IEnumerable<ContextMenuActionComponent> Items => game.Hud.Node.All<ContextMenuActionComponent>(inactive: false);

    /// <summary>Clicks the hex of a unit and, among several, its counter.</summary>
    public void Open(GameEntity unit)
    {
        game.Hud.HideContextualMenu();
        game.Host.Run(TimeSpan.FromSeconds(0.5)); // Or it would be a double click after one on the same hex.
        game.Click(unit is Force force ? force.VisibleHexNumberForSide(GD.SidePlayedByHumanPlayerOnThisDevice()) : unit.hexNumber);
        if (game.Hud.Node.Find<HUDContextMenuMapIntermediate>(inactive: false) is not { } stack) return;

        Component? counter = stack.Node.All<MapPieceUIForce>().FirstOrDefault(view => view.Get() == unit);
        counter ??= stack.Node.All<MapPieceUIAirStrike>().FirstOrDefault(view => view.Get() == unit);
        if (counter != null) game.Click(counter);
    }

    public T? Find<T>() where T : ContextMenuActionComponent => Items.OfType<T>().FirstOrDefault();

    /// <summary>What an item shows, but for the word that names it.</summary>
    public static string ValueOf(Component item) =>
        string.Join(" ", item.Node.All<TextLabel>(inactive: false).Where(label => label.Node.Name != "Word").Select(label => label.Text.Replace('\n', ' ')));
}
