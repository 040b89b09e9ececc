using Zorvik.Engine;

namespace Zorvik;

/// <summary>The clock while time passes.</summary>
public sealed class HUDProgress : Component;
