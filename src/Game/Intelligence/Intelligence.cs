using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// How a side comes to know its enemy. The labels of a task force lead from "L0" (something is there) to "L4" (every
/// ship); a strike has one label for its size and one for its aircraft.
/// </summary>
/// <remarks>
/// A force whose ships are fixed has a history of ever better labels, and its enemy climbs along it. A force that is
/// still to be drawn rolls for its next label at each step, and draws its ships at the last.
/// </remarks>
public static partial class Intelligence
{
    const int HighestLevel = 4;

    /// <summary>
    /// Raises what the enemy is shown of the force to a level. Where its history ends earlier, the true label is shown.
    /// </summary>
    public static void ShowAtLeast(Force force, int level)
    {
        while (force.DisplayedLevel() < level && force.displayedIntelligence != DUMMY)
        {
            string shown = force.displayedIntelligence;
            IntelligenceIncreaseByOneLevel(force);

            // Either the history holds no more, or the force was shown as it is and has become more definite itself.
            if (force.displayedIntelligence == shown) force.displayedIntelligence = force.intelligence;
            if (force.displayedIntelligence == shown) return;
        }
    }

    /// <summary>
    /// The enemy is shown the next label of the force's history. If it already sees all there is, the force itself
    /// becomes more definite; who generates forces copies the new label into the display.
    /// </summary>
    public static void IntelligenceIncreaseByOneLevel(Force force)
    {
        if (!force.isScreen && force.displayedIntelligence != force.intelligence)
        {
            // Without a history there is nothing between what is shown and the truth.
            string next = NextHistoryIntelligenceCurrentIntelligence(force, force.displayedIntelligence);
            force.displayedIntelligence = next != "" ? next : force.intelligence;
            return;
        }

        switch (force.Level())
        {
            case 0:
                force.SetIntelligence(DrawIntelligenceChitForForce(false, force));
                break;
            case 1:
                BecomeIfKnown(force, Level1ToLevel2(force));
                break;
            case 2:
                BecomeIfKnown(force, CheckIfPotentialCarrier(force) ? Level2ToLevel3forCarriers(force) : Level2ToLevel3NonCarriers(force));
                break;
            case 3:
                DrawShips(force);
                break;
        }
    }

    // The tables know nothing of a label from elsewhere. Such a force keeps it.
    static void BecomeIfKnown(Force force, string label)
    {
        if (label != "") force.SetIntelligence(label);
    }

    static void DrawShips(Force force)
    {
        force.DrawShipsAtLevel4(ShipsClassForLevel4(force));
        force.SetIntelligenceForSetUp(L4, true);

        while (force.count > Force_MaxShipsPerForce && force.GetAllShips(ship => ship is SurfaceShip).RandomItem() is { } ship)
        {
            ship._HasBeenBroughtIntoPlay = false;
            force.RemoveShip(ship);
            force.initialSurfaceShipsNumber--;
        }
    }

    static List<string> ShipsClassForLevel4(Force force)
    {
        if (CheckIfPotentialCarrier(force)) return ShipsClassForLevel4Carrier(force);
        if (force.IsSurface()) return ShipsClassForLevel4Surface(force);
        return force.IsSubmarine() ? [] : ShipsClassForLevel4Transport(force);
    }

    public static bool CheckIfPotentialCarrier(Force force) => force.IsCarrier();

    public static void SetAsDummy(Force force) => force.SetIntelligence(DUMMY);

    /// <summary>
    /// The label that follows the one shown; a label that isn't in the history is followed by that after the first of
    /// its level. Empty without a history.
    /// </summary>
    public static string NextHistoryIntelligenceCurrentIntelligence(Force? force, string currentDisplayedIntelligence)
    {
        if (force == null || force.intelligenceHistory.IsNullOrEmpty()) return "";

        var history = force.GetIntelligenceHistory();
        int position = history.IndexOf(currentDisplayedIntelligence);
        if (position >= 0 && position < history.Count - 1) return history[position + 1];

        int level = ForceLabel.Level(currentDisplayedIntelligence);
        position = currentDisplayedIntelligence == L0 ? 0 : history.FindIndex(label => ForceLabel.Level(label) == level);
        return position >= 0 && position < history.Count - 1 ? history[position + 1] : currentDisplayedIntelligence;
    }

    /// <summary>
    /// Whether a look at the force tells its enemy more, from the air or from another force. If asked, the enemy is
    /// shown one level more.
    /// </summary>
    public static bool CheckIntelligenceIncreaseOnDetectingAirUnitDetectingForce(
        Force force, AirUnit? detectingAirUnit, Force? detectingForce, bool increaseLevelAutomatically)
    {
        int level = force.DisplayedLevel();
        if (level > 0)
        {
            if (level == HighestLevel || force.IsNotLocated()) return false;
            if (LowestOfD10(level + 1) + ConditionsToIdentify(force, detectingAirUnit, detectingForce) < 6) return false;
        }
        if (increaseLevelAutomatically) IntelligenceIncreaseByOneLevel(force);
        return true;
    }

    static int ConditionsToIdentify(Force force, AirUnit? detectingAirUnit, Force? detectingForce)
    {
        var weather = GD.map.WeatherAtHex(force.hexNumber, detectingAirUnit?.HasSurfaceSearchRadar() == true);
        int modifier = weather switch { WeatherType.Storm => -2, WeatherType.Rain => -1, _ => 0 };
        if (GD.GameSequence().IsNight()) modifier -= 2;

        if (detectingAirUnit is not null)
        {
            if (weather == WeatherType.Clear) modifier++;
            if (detectingAirUnit.shadowedTFNumber == force.number) modifier += 2;
        }
        else if (detectingForce != null) modifier += detectingForce.HasSurfaceRadar() ? -1 : -2;
        else modifier -= 3;

        if (GD.scenario.strategicSurprise && force.IsUS()) modifier--;
        return modifier;
    }

    static int LowestOfD10(int dice)
    {
        int lowest = 10;
        for (int i = 0; i < dice; i++) lowest = Math.Min(lowest, DiceUtil.D10());
        return lowest;
    }
}
