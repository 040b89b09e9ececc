namespace Zorvik;

/// <summary>A message to the opponent.</summary>
public sealed class MessageSubwindowViewController : SubWindowViewController;
