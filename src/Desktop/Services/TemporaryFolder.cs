namespace Zorvik;

/// <summary>Keeps all files of one run, and goes with it.</summary>
public static class TemporaryFolder
{
    public static void Use()
    {
        string path = Directory.CreateTempSubdirectory("Quorvane").FullName;
        PathUtil.SetMyDocuments(path);
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            LogUtil.InitLogs();
            PathUtil.DeleteDir(path);
        };
    }
}
