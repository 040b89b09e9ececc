using Zorvik.Engine;

namespace Zorvik;

/// <summary>Brings the window into line with the player's settings, and keeps the size that he pulls it to.</summary>
public sealed class ScreenSettings
{
    /// <summary>Smaller windows have no room for the game.</summary>
    const int LeastWidth = 1000, LeastHeight = 600;

    readonly Host host;

    // The size that comes back when the player fills the screen, or leaves that.
    (int Width, int Height) other;

    /// <summary>Others ask for the window's new size, so this must hear first of a change.</summary>
    public ScreenSettings(Host host)
    {
        this.host = host;
        other = Desktop;
        GE.GetOrCreate<OptionGameEvent>().onResolutionChanged += Apply;
    }

    static UserData Settings => UD.shared;

    (int Width, int Height) Desktop => (host.Desktop.Width, host.Desktop.Height);

    /// <summary>Before the window opens, unless a size was named for it.</summary>
    /// <param name="isFirstStart">Nobody has chosen a size yet, or it was for another screen: the desktop's own is never blurred.</param>
    public void Begin(bool isFirstStart)
    {
        bool isOffered = host.Modes.Any(static mode => (mode.Width, mode.Height) == (Settings.screenWidth, Settings.screenHeight));
        if (isFirstStart || Settings.fullScreen && !isOffered) Keep(Desktop);
        if (Settings.fullScreen) other = Present(host);
        host.SetScreen(Settings.screenWidth, Settings.screenHeight, Settings.fullScreen);
    }

    void Apply()
    {
        if (Settings.fullScreen != host.IsFullScreen)
        {
            var next = other;
            other = Present(host);
            Keep(next);
        }
        host.SetScreen(Settings.screenWidth, Settings.screenHeight, Settings.fullScreen);
    }

    /// <summary>Before the program ends.</summary>
    public void Remember()
    {
        if (!host.IsFullScreen && Present(host) != (Settings.screenWidth, Settings.screenHeight)) Keep(Present(host));
    }

    static void Keep((int Width, int Height) size)
    {
        (Settings.screenWidth, Settings.screenHeight) = size;
        Settings.Save();
    }

    /// <summary>Also when the player has pulled the window to it.</summary>
    public static (int Width, int Height) Present(Host host) => ((int)host.Size.X, (int)host.Size.Y);

    /// <summary>What the player can choose from, small to large. The present size is always there.</summary>
    public static List<ScreenMode> Offered(Host host) =>
    [
        .. host.Modes.Where(mode => mode is { Width: >= LeastWidth, Height: >= LeastHeight })
            .Append(new(Present(host).Width, Present(host).Height, Settings.screenRefreshRate))
            .DistinctBy(mode => (mode.Width, mode.Height)).OrderBy(mode => mode.Width).ThenBy(mode => mode.Height),
    ];
}
