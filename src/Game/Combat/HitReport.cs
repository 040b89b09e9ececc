using static Zorvik.Constants;

namespace Zorvik;

/// <summary>Log entries of hits on a ship: one for its own side, one for the other.</summary>
public static class HitReport
{
    static readonly string[] weapons = ["Damage_Torpedo", "Damage_Bomb", "Damage_Shell"];

    /// <summary>An entry for the side. Whoever sits at this device has just watched the battle; else it is news.</summary>
    public static DamageAndRepairLogEvent NewEntry(SideType side, bool isWatched = true)
    {
        var entry = new DamageAndRepairLogEvent { side = side, isMajor = !isWatched };
        if (isWatched) entry.ThisHasJustBeenReadByThisSide(GD.SidePlayedByHumanPlayerOnThisDevice());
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
        if (torpedoes > 0) weapons.Add(Counted(torpedoes, "Damage_Torpedo"));
        if (bombs > 0) weapons.Add(Counted(bombs, "Damage_Bomb"));
        return "Damage_HitBy" + Separator + string.Join(Separator + "Damage_And" + Separator, weapons);
    }

    public static string Counted(int hits, string weapon) => hits + " " + Separator + weapon;

    /// <summary>What players read of a summary; null for other keys of the log.</summary>
    public static string? Read(string summary)
    {
        string[] parts = summary.Split(Separator, StringSplitOptions.RemoveEmptyEntries);
        if (parts is not ["Damage_HitBy", ..]) return null;

        // Older games name several bombs by a key of their own.
        return Told([.. from i in Enumerable.Range(1, parts.Length - 1)
                        from weapon in weapons
                        where parts[i].StartsWith(weapon, StringComparison.Ordinal)
                        select (parts[i - 1].ToInt(), weapon)]);
    }

    /// <summary>"Hit by 2 bombs and 1 torpedo"; empty without a hit.</summary>
    public static string Told(params (int Hits, string Weapon)[] hits)
    {
        List<string> pieces = [.. from hit in hits where hit.Hits > 0 select L.Str(hit.Weapon, hit.Hits)];
        if (pieces.Count == 0) return "";

        return L.Str("Damage_HitBy", pieces.Count == 1 ? pieces[0] : L.Str("Damage_And", L.List(pieces[..^1]), pieces[^1]));
    }
}
