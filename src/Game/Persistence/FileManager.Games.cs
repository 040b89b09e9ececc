using System.Text;
using System.Text.RegularExpressions;
using static Zorvik.Constants;

namespace Zorvik;

// The saved games as the player sees them: listed, copied and deleted. Solo games lie in folders named 1 to 99.
partial class FileManager
{
    static IEnumerable<int> Slots => Enumerable.Range(1, File_MaxNumberOfSavedGames);

    static IEnumerable<int> UsedSlots => Slots.Where(slot => File.Exists(PathForSaveSlot(slot)));

    /// <summary>Whether there is a game against the computer to go on with.</summary>
    public static bool HasSoloGames => UsedSlots.Any();

    /// <summary>The newest first. An unreadable game is among them, with what could be read, but none that no program can play any more.</summary>
    public static List<SavedGameSummary> ListOfSavedGames(GameType type) =>
        [.. SavedGames(type).Select(ExtractSummary).Where(static game => !VersionManager.IsGameDataObsolete(game.appVersion)).OrderByDescending(static game => game.saveDate)];

    static IEnumerable<string> SavedGames(GameType type)
    {
        if (type == GameType.Solo) return UsedSlots.Select(PathForSaveSlot);

        var folders = new DirectoryInfo(PathForSaveDirectory(type));
        if (!folders.Exists) return [];
        return folders.EnumerateDirectories()
            .Select(folder => PathUtil.Combine(folder.FullName, SaveNameForMultiPlayerGame(folder.Name)))
            .Where(File.Exists);
    }

    public static SavedGameSummary ExtractSummary(string path)
    {
        string name = Path.GetFileName(path);
        var summary = new SavedGameSummary
        {
            fileName = name,
            slotNumber = ExtractSlotNumber(name),
            saveDate = File.GetLastWriteTime(path),
        };
        summary.ReadFile(path);
        return summary;
    }

    /// <summary>The slot for a new solo game. When all are taken, the game that was played longest ago makes room.</summary>
    public static int NextAvailableSoloGameSlotNumber() => FreeSlot(except: 0);

    /// <summary>The game that the next new one, or a copy, takes the place of; null while there is room.</summary>
    public static SavedGameSummary? GameThatMakesRoom(int except = 0)
    {
        if (UsedSlots.Count() < File_MaxNumberOfSavedGames) return null;

        int oldest = OldestSlot(except);
        return oldest == 0 ? null : ExtractSummary(PathForSaveSlot(oldest));
    }

    static int OldestSlot(int except) =>
        UsedSlots.Where(slot => slot != except).OrderBy(slot => File.GetLastWriteTimeUtc(PathForSaveSlot(slot))).FirstOrDefault();

    static int FreeSlot(int except)
    {
        var used = UsedSlots.ToHashSet();
        int free = Slots.FirstOrDefault(slot => !used.Contains(slot));
        return free > 0 ? free : DeleteTheOldiestSavedSoloGame(except);
    }

    /// <summary>Tells the slot that has become free.</summary>
    public static int DeleteTheOldiestSavedSoloGame(int except = 0)
    {
        int oldest = OldestSlot(except);
        if (oldest == 0) return 1;

        DeleteSavedSoloGame(oldest);
        return oldest;
    }

    public static void DeleteSavedSoloGame(int slot) => DeleteGame(GameType.Solo, slot.ToString());

    public static void DeleteSavedPBEM(string gameName) => DeleteGame(GameType.PBEM, gameName);

    public static void DeleteOnlineArchive(GameHeader header) => DeleteGame(header.gameType, header.gameName);

    static void DeleteGame(GameType type, string gameName)
    {
        if (IsFolderName(gameName)) PathUtil.DeleteDir(PathForSaveDirectory(type, gameName));
    }

    /// <summary>Copies a solo game, without its back-ups, into a slot of its own; null when there is none to copy.</summary>
    public static SavedGameSummary? DuplicateSavedSoloGame(int slot)
    {
        string source = PathForSaveSlot(slot);
        if (!File.Exists(source)) return null;

        int copy = FreeSlot(except: slot);
        Copy(source, PathForSaveSlot(copy));
        return ExtractSummary(source).Clone(copy);
    }

    public static void CopyOnlineGameDataLocally(string gameName, string text) =>
        Write(PathForOnlineRestoreFile(gameName), Encoding.UTF8.GetBytes(text));

    /// <summary>Changes nothing but the name, whatever else the file holds.</summary>
    public static void RenameSavedSoloGame(int slot, string nickName)
    {
        string path = PathForSaveSlot(slot);

        // Byte for byte: a damaged file may hold what is no text.
        string game = Encoding.Latin1.GetString(File.ReadAllBytes(path));
        string name = Encoding.Latin1.GetString(Encoding.UTF8.GetBytes(XmlExtensions.Written(xml => xml.Attribute("nickName", nickName))));
        var root = RootTag().Match(game);
        if (!root.Success) return;

        string tag = NickName().Replace(root.Value, "").Insert("<GameData ".Length, name);

        // A new name is no new phase: the game keeps its place among the others.
        var played = File.GetLastWriteTime(path);
        Write(path, Encoding.Latin1.GetBytes(game.Remove(root.Index, root.Length).Insert(root.Index, tag)));
        File.SetLastWriteTime(path, played);
    }

    [GeneratedRegex("<GameData [^>]*>")]
    private static partial Regex RootTag();

    [GeneratedRegex("nickName=\"[^\"]*\" ?")]
    private static partial Regex NickName();

    /// <summary>
    /// Solo games once lay side by side in the program's folder. Each moves into its slot with its back-ups, unless that is taken.
    /// </summary>
    public static void MigrateFromOldtoNewFileSystem()
    {
        foreach (int slot in Slots)
        {
            string old = PathUtil.Combine(GameFolder, SaveNameForSlot(slot));
            if (!File.Exists(old) || !TryCopy(old, PathForSaveSlot(slot))) continue;

            string folder = PathForSaveDirectory(GameType.Solo, slot.ToString());
            foreach (string file in Directory.GetFiles(GameFolder, PrefixSaveNameForSlot(slot) + "*.xml"))
                File.Move(file, PathUtil.Combine(folder, Path.GetFileName(file)), overwrite: true);
        }
    }
}
