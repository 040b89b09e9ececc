namespace Zorvik.Engine;

/// <summary>Shows what lies below the node in the tree only where a picture, stretched over the node, is opaque.</summary>
public sealed class Mask : Component
{
    public Picture? Picture { get; set; }
}
