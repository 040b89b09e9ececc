using System.Text;

namespace Zorvik.WholeGames;

/// <summary>A saved game that gets damaged, and then loaded from slot 1 of the folder in use.</summary>
public sealed class DamagedSave
{
    const string Begin = "<GameData ";

    readonly string name;
    readonly Dictionary<string, int> units;
    readonly byte[] game, gameOfOlderProgram;

    public DamagedSave(string name, string text)
    {
        this.name = name;
        units = UnitCount.Of(text);
        text = SavedDigest.Remove(text);
        gameOfOlderProgram = Encoding.UTF8.GetBytes(text);

        int place = text.IndexOf(Begin, StringComparison.Ordinal) + Begin.Length;
        var xml = new StringBuilder(text[..place]);
        int start = SavedDigest.Reserve(xml);
        SavedDigest.Enter(xml.Append(text, place, text.Length - place), start);
        game = Encoding.UTF8.GetBytes(xml.ToString());
    }

    /// <summary>False when the damaged game is refused.</summary>
    /// <param name="hasDigest">False for a game that an older program has saved.</param>
    public bool Load(Damage damage, Random dice, bool hasDigest)
    {
        FileManager.Write(FileManager.PathForSaveSlot(1), damage.Do(hasDigest ? game : gameOfOlderProgram, dice));
        return GD.LoadGame(1);
    }

    /// <summary>The units that the loaded game lacks; empty for none.</summary>
    public string Missing() => UnitCount.Missing(units, UnitCount.Of(GD.shared.ToXML(updateAppVersion: true)));

    public override string ToString() => name;
}
