namespace Zorvik.Engine;

/// <summary>Which keys are down, and who gets them: the focused control first, then whoever asks <see cref="Input"/>.</summary>
sealed class Keyboard(Scene scene)
{
    /// <summary>Each with its place, as an American keyboard names it.</summary>
    readonly Dictionary<Key, Key> held = [];

    readonly HashSet<Key> pressed = [], released = [];
    readonly HashSet<Key> modifiers = [];
    readonly List<Key> shortPresses = [];
    readonly Dictionary<string, (Key[] Negative, Key[] Positive)> axes = [];
    IFocus? focus, told;
    bool look;

    public bool Shift => modifiers.Contains(Key.LeftShift) || modifiers.Contains(Key.RightShift);
    public bool Control => scene.Host.IsMac
        ? modifiers.Contains(Key.LeftCommand) || modifiers.Contains(Key.RightCommand)
        : modifiers.Contains(Key.LeftControl) || modifiers.Contains(Key.RightControl);
    public bool Alt => modifiers.Contains(Key.LeftAlt) || modifiers.Contains(Key.RightAlt);

    public bool Held(Key key) => held.ContainsKey(key);
    public bool Pressed(Key key) => pressed.Contains(key);
    public bool Released(Key key) => released.Contains(key);

    public IFocus? Focus
    {
        get => focus;
        set
        {
            if (focus == value) return;

            focus = value;
            look = true;
            if (told is { } before)
            {
                told = null;
                Guard.Run(() => before.OnFocus(false));
            }

            // The one that lost it may have given it on.
            if (focus is not { } now || now == told) return;

            told = now;
            Guard.Run(() => now.OnFocus(true));
        }
    }

    /// <summary>Something may have come over the control that has the focus.</summary>
    public void LookAgain() => look = true;

    public void BeginFrame()
    {
        DropLostFocus();
        pressed.Clear();
        released.Clear();
        foreach (var key in shortPresses) Up(key);
        shortPresses.Clear();
    }

    public void Down(Key key, Key place, bool repeat)
    {
        DropLostFocus();
        if (IsModifier(key)) modifiers.Add(key);
        if (Used(new(key, Shift, Control, Alt, repeat)) || repeat) return;

        held[key] = place;
        pressed.Add(key);
        shortPresses.Remove(key);
    }

    public void Up(Key key)
    {
        modifiers.Remove(key);
        if (pressed.Contains(key)) shortPresses.Add(key); // The release comes a frame later.
        else if (held.Remove(key)) released.Add(key);
    }

    public void Type(string text)
    {
        // Linux types letters that aren't Latin with Control, too: copying would replace what was copied. AltGr counts as both keys.
        if (Control && !Alt) return;

        DropLostFocus();
        if (focus is { } typist) Guard.Run(() => typist.OnTyped(text));
    }

    public void ReleaseAll()
    {
        modifiers.Clear();
        foreach (var key in held.Keys.ToArray()) Up(key);
    }

    /// <summary>Whether the focused control takes the key, or has the keys to itself.</summary>
    bool Used(KeyStroke stroke)
    {
        if (focus is not { } asked) return false;

        bool used = false;
        Guard.Run(() => used = asked.OnKey(stroke));
        if (!used && stroke.Key == Key.Tab)
        {
            FocusNext(backwards: stroke.Shift);
            used = true;
        }

        return used || focus is { Typing: true };
    }

    public void FocusNext(bool backwards)
    {
        var candidates = new List<IFocus>();
        var nodes = scene.InterfaceOrder.Nodes;
        for (int i = 0; i < nodes.Count; i++)
            if (nodes[i].Node.Get<IFocus>() is { Focusable: true } candidate && IsInReach(nodes, i)) candidates.Add(candidate);
        if (candidates.Count == 0) return;

        int at = focus == null ? -1 : candidates.IndexOf(focus);
        int next = backwards ? (at < 0 ? candidates.Count - 1 : at - 1) : at + 1;
        Focus = candidates[(next + candidates.Count) % candidates.Count];
    }

    /// <summary>Takes the focus from a control that has vanished, or that the player can't reach any more.</summary>
    void DropLostFocus()
    {
        if (focus is not Component control || control.shown && !look) return;

        look = false;
        var nodes = scene.InterfaceOrder.Nodes;
        for (int i = 0; control.shown && i < nodes.Count; i++)
            if (nodes[i].Node == control.Node && IsInReach(nodes, i)) return;
        Focus = null;
    }

    /// <summary>Whether the player could press the control: the pointer doesn't go through it, and nothing lies over all of it, as a
    /// dialogue does that has to be answered first.</summary>
    static bool IsInReach(List<Drawn> nodes, int index)
    {
        var (own, next) = nodes[index];
        var area = own.Bounds;
        for (var above = own; above != null; above = above.Parent)
        {
            if (above.PassPointer) return false;
            if (above == own || !above.Clips) continue;

            // What is scrolled out of sight can still be reached, as long as its view can.
            var seen = area.Common(above.Bounds);
            if (seen.Width > 0 && seen.Height > 0) area = seen;
            else (own, area) = (above, above.Bounds);
        }

        for (int i = next; i < nodes.Count; i++)
            if (nodes[i].Node is { TakesPointer: true } cover && cover.Bounds.Covers(area) && !cover.IsWithin(own) && Pointers.IsOpen(cover, area.Centre, except: null))
                return false;
        return true;
    }

    public void MapAxis(string name, Key[] negative, Key[] positive) => axes[name] = (negative, positive);

    public float Axis(string name) =>
        axes.TryGetValue(name, out var keys) ? Any(keys.Positive) - Any(keys.Negative) : 0;

    int Any(Key[] keys)
    {
        foreach (var key in keys)
            if (held.ContainsValue(key)) return 1;
        return 0;
    }

    static bool IsModifier(Key key) => key is >= Key.LeftShift and <= Key.RightCommand;
}
