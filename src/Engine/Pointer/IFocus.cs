namespace Zorvik.Engine;

/// <summary>A component that can hold the keyboard focus. Tab moves the focus on to the next one in drawing order.</summary>
public interface IFocus
{
    /// <summary>False while it is disabled: then it is passed over.</summary>
    bool Focusable { get; }

    /// <summary>True for a text field: a press focuses it, and while it has the focus <see cref="Input"/> reports no
    /// keys and no axes, so that typing a blank doesn't end the phase.</summary>
    bool Typing { get; }

    /// <summary>The focus came (true) or went.</summary>
    void OnFocus(bool focused);

    /// <summary>A key went down or repeats. Returns whether it was used; then <see cref="Input"/> doesn't report it.</summary>
    bool OnKey(KeyStroke key);

    /// <summary>Characters as the keyboard's layout makes them, without control characters.</summary>
    void OnTyped(string text);
}

/// <summary>A key with the modifiers held with it. A repeat comes while the key stays down.</summary>
public readonly record struct KeyStroke(Key Key, bool Shift = false, bool Control = false, bool Alt = false, bool Repeat = false)
{
    /// <summary>Whether it presses a focused button.</summary>
    public bool Presses => Key is Key.Space or Key.Enter or Key.KeypadEnter && !Control && !Alt;
}
