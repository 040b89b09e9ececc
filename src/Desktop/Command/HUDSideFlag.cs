using Zorvik.Engine;

namespace Zorvik;

/// <summary>Whose side the player of this device plays.</summary>
public sealed class HUDSideFlag : Component
{
    public void UpdateFlag() { }
}
