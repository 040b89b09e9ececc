using System.Numerics;

namespace Zorvik;

/// <summary>The part of the screen that no notch or rounded corner covers, as anchor offsets of the interface.</summary>
public sealed class SafeAreaGameEvent : GameEvent
{
    public HandlerList? onSafeAreaApplied;

    public Vector2 anchorMinOffset { get; private set; }

    public Vector2 anchorMaxOffset { get; private set; }

    public void SendOffset(Vector2 anchorMinOffset, Vector2 anchorMaxOffset)
    {
        this.anchorMinOffset = anchorMinOffset;
        this.anchorMaxOffset = anchorMaxOffset;
        onSafeAreaApplied.Tell();
        LogUtil.LogMessage(
            FormattableString.Invariant($"SafeAreaApplied anchorMinMaxX:{anchorMinOffset.X},{anchorMaxOffset.X}"));
    }
}
