using Zorvik.Engine;

namespace Zorvik;

/// <summary>Draws a picture of the window into a PNG file once all is there to see, then ends the program.</summary>
sealed class Screenshot(WindowHost window, string file, int frames)
{
    /// <summary>What a fault keeps from getting ready never does.</summary>
    const float MostSecondsAfterFault = 10;

    int shown;

    /// <summary>Whether something has gone wrong, though the picture may not show it.</summary>
    public static bool HasFault => LogUtil.Instance.EntriesFrom(0).Exists(entry => entry.type == LogType.Exception);

    bool IsComplete => window.Scene.Interface.Find<TheatreScreen>() is null or { IsReady: true }
        || window.Scene.Time > MostSecondsAfterFault && HasFault;

    /// <summary>After each frame.</summary>
    public void Look()
    {
        if (!IsComplete || ++shown != frames) return;

        window.SavePicture(file);
        window.Close();
    }
}
