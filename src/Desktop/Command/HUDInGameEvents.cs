using Zorvik.Engine;

namespace Zorvik;

/// <summary>Notices of what has happened, beside the map.</summary>
public sealed class HUDInGameEvents : Component
{
    /// <summary>Whether a notice is open.</summary>
    public bool isVisible => false;

    public void HideCurrentWindow() { }
}
