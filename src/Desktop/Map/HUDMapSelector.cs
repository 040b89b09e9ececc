using Zorvik.Engine;

namespace Zorvik;

/// <summary>The bar that asks for a hex or a counter of the map.</summary>
public sealed class HUDMapSelector : Component
{
    public bool isVisible => Node.Active;

    public void Open() => Node.Active = true;

    public void Close() => Node.Active = false;
}
