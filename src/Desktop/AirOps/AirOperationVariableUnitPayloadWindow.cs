namespace Zorvik;

/// <summary>How many units of a stack go, and what they carry.</summary>
public sealed class AirOperationVariableUnitPayloadWindow : SubWindowViewController;
