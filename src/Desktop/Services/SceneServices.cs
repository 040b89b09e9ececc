using Zorvik.Engine;

namespace Zorvik;

/// <summary>What runs beside every screen from the first frame to the last.</summary>
public static class SceneServices
{
    public static void Start(Scene scene)
    {
        EngineLog.Written += LogOfEngine;
        LogUtil.Start();
        Open(scene);
    }

    public static void Open(Scene scene)
    {
        Stage.Open(scene);
        SystemUtil.deviceCulture = scene.Host.Language;
        LocalizeManager.Instance.ChooseLocale();

        var services = new Node("Services", scene.World);
        services.Add<SegmentRunner>();
        new Node("Sounds", services).Add<SoundManager>();
        new Node("Music", services).Add<MusicManager>();
        services.Add<LettersOfLanguage>();
    }

    public static void Stop()
    {
        Stage.Quit();
        LogUtil.Stop();
        EngineLog.Written -= LogOfEngine;
    }

    // The engine numbers its kinds of messages as the log does.
    static void LogOfEngine(string text, string stackTrace, LogKind kind) => Debugger.Send(text, stackTrace, (LogType)kind);
}

/// <summary>Gives Chinese and Japanese texts the shapes and marks of their country.</summary>
public sealed class LettersOfLanguage : Component
{
    protected override void OnCreate()
    {
        Choose();
        GE.GetOrCreate<OptionGameEvent>().onLanguageChanged += Choose;
    }

    protected override void OnDestroy() => GE.GetOrCreate<OptionGameEvent>().onLanguageChanged -= Choose;

    static void Choose() => Typefaces.Prefer(L.currentLocale switch
    {
        LanguageType.Japanese => Writing.Japanese,
        LanguageType.ChineseSimplified => Writing.Chinese,
        _ => Writing.Western,
    });
}

/// <summary>Lets the game go on: at most one segment of its turn in each frame.</summary>
public sealed class SegmentRunner : Component
{
    protected override void OnFrame()
    {
        try
        {
            SegmentScheduler.Step();
        }
        catch (Exception e)
        {
            // The game may stand still from here on, so nothing else would take this to the log's file.
            LogUtil.LogException(e);
        }
    }
}
