namespace Zorvik;

/// <summary>What a drag moves on the air-operations display.</summary>
public enum AirOperationCommandType
{
    None,
    MoveStack,
    MoveUnit,
    MoveXUnit,
    Undo,
    Damage,
}
