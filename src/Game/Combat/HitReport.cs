using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Log entries of hits on a ship: one for its own side, one for the other.</summary>
static class HitReport
{
    /// <summary>An entry for the side. Whoever sits at this device has just watched the battle.</summary>
    public static DamageAndRepairLogEvent NewEntry(SideType side)
    {
        var entry = new DamageAndRepairLogEvent { side = side };
        entry.ThisHasJustBeenReadByThisSide(GD.SidePlayedByHumanPlayerOnThisDevice());
        return entry;
    }

    /// <summary>Logs the entry with the hits before what has followed from them.</summary>
    public static void Add(DamageAndRepairLogEvent entry, Ship ship, int torpedoes, int bombs)
    {
        entry.ship = ship.CloneForLog();
        entry.effect = Summary(torpedoes, bombs) + Separator2 + entry.effect;
        GD.AddLogEvent(entry);
    }

    /// <summary>The hits as keys that the log translates one by one.</summary>
    public static string Summary(int torpedoes, int bombs)
    {
        var weapons = new List<string>();
        if (torpedoes > 0) weapons.Add(Counted(torpedoes, "Damage_Torpedo", "Damage_Torpedoes"));
        if (bombs > 0) weapons.Add(Counted(bombs, "Damage_Bomb", "Damage_Bombs"));
        return "Damage_HitBy" + Separator + string.Join(Separator + "Damage_And" + Separator, weapons);
    }

    public static string Counted(int hits, string one, string several) => hits + " " + Separator + (hits == 1 ? one : several);
}
