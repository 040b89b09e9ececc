namespace Zorvik;

/// <summary>Keeps all files of one run, and goes with it.</summary>
sealed class TemporaryFolder : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory("Quorvane").FullName;

    public TemporaryFolder() => PathUtil.SetMyDocuments(path);

    public void Dispose()
    {
        LogUtil.InitLogs();
        PathUtil.DeleteDir(path);
    }
}
