using Zorvik.Engine;

namespace Zorvik;

/// <summary>Brings the window into line with the player's settings, and keeps the size that he pulls it to.</summary>
public sealed class ScreenSettings(Host host)
{
    /// <summary>Smaller windows have no room for the game.</summary>
    const int LeastWidth = 1000, LeastHeight = 600;

    static UserData Settings => UD.shared;

    /// <summary>Before the window opens. Others ask for its new size, so this must hear first of a change.</summary>
    /// <param name="isFirstStart">Nobody has chosen a size yet: the desktop's own is never blurred.</param>
    public void Begin(bool isFirstStart)
    {
        if (isFirstStart)
        {
            (Settings.screenWidth, Settings.screenHeight) = (host.Desktop.Width, host.Desktop.Height);
            Settings.Save();
        }
        GE.GetOrCreate<OptionGameEvent>().onResolutionChanged += Apply;
        Apply();
    }

    void Apply() => host.SetScreen(Settings.screenWidth, Settings.screenHeight, Settings.fullScreen);

    /// <summary>Before the program ends.</summary>
    public void Remember()
    {
        var (width, height) = ((int)host.Size.X, (int)host.Size.Y);
        if (host.IsFullScreen || (width, height) == (Settings.screenWidth, Settings.screenHeight)) return;

        (Settings.screenWidth, Settings.screenHeight) = (width, height);
        Settings.Save();
    }

    /// <summary>What the player can choose from, small to large. The present size is always there.</summary>
    public static List<ScreenMode> Offered(Host host) =>
    [
        .. host.Modes.Where(mode => mode is { Width: >= LeastWidth, Height: >= LeastHeight })
            .Append(new(Settings.screenWidth, Settings.screenHeight, Settings.screenRefreshRate))
            .DistinctBy(mode => (mode.Width, mode.Height)).OrderBy(mode => mode.Width).ThenBy(mode => mode.Height),
    ];
}
