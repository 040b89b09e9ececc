namespace Zorvik;

// Two programs in one folder would take the same slots for their games.
partial class FileManager
{
    static Hold? hold;

    /// <summary>
    /// Keeps other programs away from the saved games until disposed, or until the system ends this one. Null when
    /// another program holds them.
    /// </summary>
    public static IDisposable? HoldGames()
    {
        string path = PathUtil.Combine(GameFolder, "InUse");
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
            begin = File.GetLastWriteTimeUtc(path);
            return opened;
        }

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
