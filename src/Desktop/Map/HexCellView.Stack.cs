using Zorvik.Engine;

namespace Zorvik;

// The counters that stand on a hex.
public sealed partial class HexCellView
{
    public Component? GetTop() => null;

    public IEnumerable<Force> GetForces() => [];
}
