using System.Diagnostics;

namespace Zorvik;

// Two programs in one folder would take the same slots for their games.
partial class FileManager
{
    static Hold? hold;

    /// <summary>
    /// Keeps other programs away from the saved games until disposed, or until the system ends this one. Null when
    /// another program holds them. One that is ending is waited for.
    /// </summary>
    public static IDisposable? HoldGames(TimeSpan patience = default)
    {
        var clock = Stopwatch.StartNew();
        var held = TryHoldGames();
        while (held == null && clock.Elapsed < patience && Hold.IsEnding(PathOfHold))
        {
            Thread.Sleep(50);
            held = TryHoldGames();
        }
        return held;
    }

    /// <summary>This program only ends what it has begun. One that is started now is worth its wait.</summary>
    public static void AnnounceEnd()
    {
        try
        {
            hold?.AnnounceEnd();
        }
        catch (Exception e) when (IsRefusal(e))
        {
            LogUtil.LogMessage("Another program won't wait for the end of this one: " + e.Message);
        }
    }

    static string PathOfHold => PathUtil.Combine(GameFolder, "InUse");

    static IDisposable? TryHoldGames()
    {
        string path = PathOfHold;
        try
        {
            return hold = new Hold(path);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            // Where nobody can write, no game can harm another.
            return e is IOException && File.Exists(path) ? null : Stream.Null;
        }
    }

    /// <summary>A file that only one program can open.</summary>
    sealed class Hold : IDisposable
    {
        readonly string path;
        FileStream file;
        DateTime begin;

        public Hold(string path)
        {
            this.path = path;
            file = Open();
        }

        FileStream Open()
        {
            PathUtil.CreateDir(Path.GetDirectoryName(path)!);
            var opened = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            opened.SetLength(0);
            begin = File.GetLastWriteTimeUtc(path);
            return opened;
        }

        // Nobody else can read the file, but everybody sees how long it is.
        public void AnnounceEnd()
        {
            file.SetLength(1);
            begin = File.GetLastWriteTimeUtc(path);
        }

        public static bool IsEnding(string path) => new FileInfo(path) is { Exists: true, Length: > 0 };

        /// <summary>Takes hold again when somebody has deleted the folder, and the file with it.</summary>
        /// <exception cref="IOException">Another program has been faster.</exception>
        public void Keep()
        {
            if (File.GetLastWriteTimeUtc(path) == begin) return;

            file.Dispose();
            file = Open();
        }

        public void Dispose()
        {
            file.Dispose();
            if (hold == this) hold = null;
        }
    }
}
