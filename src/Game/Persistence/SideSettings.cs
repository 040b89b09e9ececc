using System.Text;
using System.Xml;

namespace Zorvik;

/// <summary>
/// What a player's side does by itself. It is saved with the game: another one may have changed the player's settings since, and of a
/// two-player game a part of each phase runs on the other player's device.
/// </summary>
/// <param name="AutomaticSeaPlanes">The seaplanes fly without orders.</param>
/// <param name="Distribution">How a new strike spreads over its targets.</param>
/// <param name="MinimumPercentCoreTarget">The part of it that aims at the core target.</param>
public readonly record struct SideSettings(bool AutomaticSeaPlanes, TacticAirStrikeDistributionType Distribution, int MinimumPercentCoreTarget)
{
    public static SideSettings OfThisDevice =>
        new(UD.shared.automaticSeaPlanes, UD.shared.autoTargeting_A2S_distribution, UD.shared.autoTargeting_A2S_minimumPercentCoreTarget) { IsKnown = true };

    /// <summary>Until the opponent has saved the game for the first time.</summary>
    public static readonly SideSettings Unknown = new(false, TacticAirStrikeDistributionType.Compact, 90);

    /// <summary>Whether they are the player's own, and no guess of his opponent's device.</summary>
    public bool IsKnown { get; init; }

    public SideSettings(XmlNode element) : this(
        element.Flag("automaticSeaPlanes"),
        element.Member("distribution", Unknown.Distribution),
        Math.Clamp(element.Number("minimumPercentCoreTarget"), 10, 90)) => IsKnown = element.Flag("isKnown");

    public void WriteXML(StringBuilder xml, SideType side) => xml.Append("<SideSettings ")
        .Attribute("side", side)
        .Flag("isKnown", IsKnown)
        .Flag("automaticSeaPlanes", AutomaticSeaPlanes)
        .Attribute("distribution", Distribution)
        .Attribute("minimumPercentCoreTarget", MinimumPercentCoreTarget)
        .Append("/>\n");
}
