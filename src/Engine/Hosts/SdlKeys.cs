namespace Zorvik.Engine;

/// <summary>SDL's numbers of the keys.</summary>
static class SdlKeys
{
    /// <summary>Keys that type nothing are numbered after their place on the keyboard, with this bit set.</summary>
    const int ByPlace = 1 << 30;

    static readonly Dictionary<int, Key> keys = new()
    {
        [' '] = Key.Space, ['\r'] = Key.Enter, [27] = Key.Escape, ['\t'] = Key.Tab, [8] = Key.Backspace, [127] = Key.Delete,
        ['+'] = Key.Plus, ['-'] = Key.Minus, ['='] = Key.Equals, [','] = Key.Comma, ['.'] = Key.Period, ['/'] = Key.Slash,
        ['\\'] = Key.Backslash, [';'] = Key.Semicolon, ['\''] = Key.Quote, ['`'] = Key.Backquote, ['['] = Key.LeftBracket,
        [']'] = Key.RightBracket,

        [ByPlace | 73] = Key.Insert, [ByPlace | 74] = Key.Home, [ByPlace | 75] = Key.PageUp, [ByPlace | 77] = Key.End,
        [ByPlace | 78] = Key.PageDown, [ByPlace | 79] = Key.Right, [ByPlace | 80] = Key.Left, [ByPlace | 81] = Key.Down,
        [ByPlace | 82] = Key.Up,

        [ByPlace | 84] = Key.KeypadDivide, [ByPlace | 85] = Key.KeypadMultiply, [ByPlace | 86] = Key.KeypadMinus,
        [ByPlace | 87] = Key.KeypadPlus, [ByPlace | 88] = Key.KeypadEnter, [ByPlace | 98] = Key.Keypad0, [ByPlace | 99] = Key.KeypadPeriod,

        [ByPlace | 224] = Key.LeftControl, [ByPlace | 225] = Key.LeftShift, [ByPlace | 226] = Key.LeftAlt, [ByPlace | 227] = Key.LeftCommand,
        [ByPlace | 228] = Key.RightControl, [ByPlace | 229] = Key.RightShift, [ByPlace | 230] = Key.RightAlt, [ByPlace | 231] = Key.RightCommand,
    };

    static SdlKeys()
    {
        for (int i = 0; i < 26; i++) keys['a' + i] = Key.A + i;
        for (int i = 0; i < 10; i++) keys['0' + i] = Key.D0 + i;
        for (int i = 0; i < 12; i++) keys[ByPlace | 58 + i] = Key.F1 + i;
        for (int i = 0; i < 9; i++) keys[ByPlace | 89 + i] = Key.Keypad1 + i;
    }

    /// <summary>The key by what it types. Where that is unknown, as for the digits of a French keyboard, its place decides.</summary>
    public static Key Find(int keyCode, int scanCode) => keys.TryGetValue(keyCode, out var key) ? key : AtPlace(scanCode);

    /// <summary>The letter or digit that an American keyboard has there; None for other keys.</summary>
    public static Key AtPlace(int scanCode) => scanCode switch
    {
        >= 4 and < 30 => Key.A + (scanCode - 4),
        >= 30 and < 39 => Key.D1 + (scanCode - 30),
        39 => Key.D0,
        _ => Key.None,
    };
}
