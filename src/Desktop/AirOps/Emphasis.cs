using Zorvik.Engine;

namespace Zorvik;

static class Emphasis
{
    /// <summary>A brass frame that leads the player's eye to a control. It is hidden at first.</summary>
    public static Component AddEmphasis(this Node control)
    {
        var frame = new Node("Emphasized", control) { Free = true, PassPointer = true, Active = false }.Fill(-3, -3, -3, -3);
        return frame.Add(new Glow());
    }
}
