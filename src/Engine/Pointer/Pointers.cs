using System.Numerics;

namespace Zorvik.Engine;

/// <summary>The mouse or one finger.</summary>
sealed class Pointer(int touch)
{
    /// <summary>Nodes that were told that the pointer came, the outermost first.</summary>
    public readonly List<Node> Entered = [];

    /// <summary>For what belongs to no press: coming, leaving, the wheel.</summary>
    public readonly PointerEvent Hover = new() { Touch = touch };

    public int Touch { get; } = touch;
    public bool Inside { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 FrameStart { get; set; }
    public Node? Over { get; set; }
    public bool Gone { get; set; }
}

/// <summary>A button or finger that is down, and whom its events go to.</summary>
sealed class Gesture(PointerEvent e, double begun)
{
    public PointerEvent Event { get; } = e;
    public double Begun { get; } = begun;
    public Node? Click { get; init; }
    public Node? LongPress { get; init; }
    public Node? Drag { get; init; }
    public bool Dragging { get; set; }

    /// <summary>Where the pointer was when the drag's handlers were last told.</summary>
    public Vector2 Told { get; set; } = e.PressPosition;
}

/// <summary>Makes presses, clicks, drags and the like of what the pointers do, and tells the components.</summary>
sealed class Pointers(Scene scene)
{
    /// <summary>As long as the wheel rests no longer and the pointer stands still, it goes on turning the same thing.</summary>
    const float WheelRestSeconds = 0.4f;

    readonly Pointer mouse = new(Input.Mouse);
    readonly List<Pointer> fingers = [];
    readonly List<Touch> touches = [];
    readonly List<Gesture> gestures = [];
    readonly List<Node> under = [];
    double now;
    bool look;
    (int Touch, int Button, int Clicks, double Time, Vector2 Position) lastPress;
    (Node? Node, double Time, Vector2 Position) lastTurn;

    public bool[] Held { get; } = new bool[3];
    public int Pressed { get; private set; } = -1;
    public int Released { get; private set; } = -1;

    /// <summary>Whether a button went down or up in this frame.</summary>
    public bool Changed { get; private set; }

    /// <summary>Whether something that can be seen is being dragged.</summary>
    public bool Drags => gestures.Exists(static gesture => gesture.Event.Dragged is { Visible: true });

    /// <summary>The first finger, or else the mouse.</summary>
    public Pointer Main => fingers.Count > 0 ? fingers[0] : mouse;

    public IReadOnlyList<Touch> Touches => touches;

    public void LookAgain() => look = true;

    public void BeginFrame(float seconds)
    {
        now += seconds;
        Changed = false;
        Pressed = Released = -1;
        mouse.FrameStart = mouse.Position;
        for (int i = fingers.Count - 1; i >= 0; i--)
        {
            fingers[i].FrameStart = fingers[i].Position;
            if (fingers[i].Gone) fingers.RemoveAt(i);
        }
    }

    public void EndFrame()
    {
        bool looks = look;
        look = false; // What the handlers change is looked at in the next frame.
        if (looks) Settle(mouse);
        touches.Clear();
        foreach (var finger in fingers)
        {
            if (looks) Settle(finger);
            if (!finger.Gone) touches.Add(new(finger.Touch, finger.Position, finger.Position - finger.FrameStart));
        }

        EndLostDrags();
        TellLongPresses();
    }

    public void Move(int touch, Vector2 position)
    {
        var pointer = PointerOf(touch);
        if (pointer.Position != position || !pointer.Inside) look = true;
        pointer.Position = position;
        pointer.Inside = true;
    }

    public void Leave()
    {
        mouse.Inside = false;
        look = true;
    }

    public void Press(int touch, int button)
    {
        var pointer = PointerOf(touch);
        // Another program may have kept the release of the press before.
        if (GestureOf(touch, button) != null) LetGo(pointer, button);

        look = true;
        Settle(pointer);
        SetButton(pointer, button, down: true);

        var over = pointer.Over;
        var click = NearestWith<IClick>(over);
        var e = new PointerEvent
        {
            Touch = touch,
            Button = button,
            Position = pointer.Position,
            PressPosition = pointer.Position,
            Clicks = CountClicks(touch, button, pointer.Position),
            Over = over,
            Pressed = NearestWith<IPress>(over) ?? NearestWith<IRelease>(over) ?? click,
        };
        gestures.Add(new(e, now)
        {
            Click = click,
            LongPress = NearestWith<ILongPress>(over),
            Drag = button == 0 ? Nearest(over, static node => node.Get<IDragStart>() != null || node.Get<IDrag>() != null || node.Get<IDragEnd>() != null) : null,
        });

        scene.Input.Focus = over?.FindUp<IFocus>() is { Typing: true, Focusable: true } typist ? typist : null;
        Tell<IPress>(e.Pressed, e, static (handler, e) => handler.OnPress(e));
    }

    public void Release(int touch, int button)
    {
        var pointer = PointerOf(touch);
        LetGo(pointer, button);
        pointer.Gone = touch != Input.Mouse;
    }

    /// <summary>Lets go of everything without a click or a drop: the releases may never come.</summary>
    public void ReleaseAll()
    {
        foreach (var gesture in gestures.ToArray())
        {
            gesture.Event.Cancelled = true;
            LetGo(PointerOf(gesture.Event.Touch), gesture.Event.Button);
        }
    }

    void LetGo(Pointer pointer, int button)
    {
        look = true;
        Settle(pointer);
        SetButton(pointer, button, down: false);

        var gesture = GestureOf(pointer.Touch, button);
        if (gesture == null) return; // The button went down outside of the window.

        gestures.Remove(gesture);
        var e = gesture.Event;
        Tell<IRelease>(e.Pressed, e, static (handler, e) => handler.OnRelease(e));
        if (gesture.Dragging) EndDrag(e);
        else if (!e.Cancelled && gesture.Click != null && gesture.Click == NearestWith<IClick>(pointer.Over))
            Tell<IClick>(gesture.Click, e, static (handler, e) => handler.OnClick(e));
    }

    public void Turn(float notches)
    {
        var pointer = Main;
        if (look) Settle(pointer);
        pointer.Hover.Wheel = notches;
        // A page that is scrolled brings other lists under the pointer, which would stop it.
        bool goesOn = lastTurn.Node is { Visible: true } && now - lastTurn.Time <= WheelRestSeconds && lastTurn.Position == pointer.Position;
        lastTurn = (goesOn ? lastTurn.Node : NearestWith<IWheel>(pointer.Over), now, pointer.Position);
        Tell<IWheel>(lastTurn.Node, pointer.Hover, static (handler, e) => handler.OnWheel(e));
    }

    /// <summary>The topmost node at the point that shows or handles something. What stands in the world lies below the interface.</summary>
    public Node? Find(Vector2 point, Node? except) =>
        Find(scene.InterfaceOrder.Nodes, point, except) ?? (scene.Canvases.Count > 0 ? Find(scene.WorldOrder.Nodes, point, except) : null);

    static Node? Find(List<Drawn> nodes, Vector2 point, Node? except)
    {
        for (int i = nodes.Count - 1; i >= 0; i--)
        {
            var node = nodes[i].Node;
            if (node.TakesPointer && node.IsFlat && node.Contains(point) && IsOpen(node, point, except)) return node;
        }

        return null;
    }

    /// <summary>Whether no ancestor lets the pointer through or clips the node away at this point.</summary>
    public static bool IsOpen(Node node, Vector2 point, Node? except)
    {
        bool clipped = true;
        for (var above = node; above != null; above = above.Parent)
        {
            if (above.PassPointer || above == except) return false;
            if (above != node && clipped && above.Clips && !above.Contains(point)) return false;

            clipped &= above.Order == 0;
        }

        return true;
    }

    Pointer PointerOf(int touch)
    {
        if (touch == Input.Mouse) return mouse;
        if (fingers.Find(finger => finger.Touch == touch && !finger.Gone) is { } known) return known;

        var finger = new Pointer(touch);
        fingers.Add(finger);
        return finger;
    }

    Gesture? GestureOf(int touch, int button) => gestures.Find(gesture => gesture.Event.Touch == touch && gesture.Event.Button == button);

    void SetButton(Pointer pointer, int button, bool down)
    {
        Changed = true;
        if (pointer != Main) return; // A second finger is no second click.

        Held[button] = down;
        if (down) Pressed = button;
        else Released = button;
    }

    int CountClicks(int touch, int button, Vector2 position)
    {
        bool again = lastPress.Touch == touch && lastPress.Button == button && now - lastPress.Time <= Input.DoubleClickSeconds
            && Vector2.Distance(position, lastPress.Position) < Input.DragPixels;
        lastPress = (touch, button, again ? lastPress.Clicks + 1 : 1, now, position);
        return lastPress.Clicks;
    }

    /// <summary>Tells everyone where the pointer has come to: those it entered or left, and those it drags.</summary>
    void Settle(Pointer pointer)
    {
        pointer.Over = pointer.Inside && !pointer.Gone ? Find(pointer.Position, except: null) : null;
        pointer.Hover.Position = pointer.Position;
        pointer.Hover.Over = pointer.Over;
        TellHover(pointer);
        for (int i = 0; i < gestures.Count; i++)
            if (gestures[i].Event.Touch == pointer.Touch) Follow(gestures[i], pointer);
    }

    void TellHover(Pointer pointer)
    {
        under.Clear();
        for (var node = pointer.Over; node != null; node = node.Parent)
            if (node.Get<IEnter>() != null || node.Get<ILeave>() != null) under.Insert(0, node);

        for (int i = pointer.Entered.Count - 1; i >= 0; i--)
        {
            var left = pointer.Entered[i];
            if (under.Contains(left)) continue;

            pointer.Entered.RemoveAt(i);
            Tell<ILeave>(left, pointer.Hover, static (handler, e) => handler.OnLeave(e));
        }

        foreach (var node in under.ToArray())
        {
            if (pointer.Entered.Contains(node)) continue;

            pointer.Entered.Add(node);
            Tell<IEnter>(node, pointer.Hover, static (handler, e) => handler.OnEnter(e));
        }
    }

    void Follow(Gesture gesture, Pointer pointer)
    {
        var e = gesture.Event;
        e.Position = pointer.Position;
        e.Over = pointer.Over;
        e.Delta = pointer.Position - gesture.Told;
        if (!gesture.Dragging)
        {
            if (gesture.Drag is null or { Destroyed: true } || Vector2.Distance(e.Position, e.PressPosition) < Input.DragPixels) return;

            gesture.Dragging = true;
            e.Dragged = gesture.Drag;
            Tell<IDragStart>(gesture.Drag, e, static (handler, e) => handler.OnDragStart(e));
        }

        if (e.Delta == Vector2.Zero) return;

        gesture.Told = pointer.Position;
        Tell<IDrag>(e.Dragged, e, static (handler, e) => handler.OnDrag(e));
    }

    /// <summary>Ends all drags without dropping anything. False when nothing is being dragged.</summary>
    public bool CancelDrags()
    {
        var drags = gestures.FindAll(static gesture => gesture.Event.Dragged != null);
        foreach (var gesture in drags)
        {
            gesture.Event.Cancelled = true;
            EndDrag(gesture.Event);
        }

        return drags.Count > 0;
    }

    void EndDrag(PointerEvent e)
    {
        e.Cancelled |= e.Dragged is not { Visible: true };

        // What moves along with the pointer is not what lies under it.
        var target = !e.Cancelled ? Nearest(Find(e.Position, except: e.Dragged), static node => node.Get<IDrop>() is { TakesDrops: true }) : null;
        Tell<IDrop>(target, e, static (handler, e) => handler.OnDrop(e));
        Tell<IDragEnd>(e.Dragged, e, static (handler, e) => handler.OnDragEnd(e));
        e.Dragged = null;
    }

    /// <summary>Ends the drags of what has vanished, as with a window that was closed meanwhile.</summary>
    void EndLostDrags()
    {
        for (int i = 0; i < gestures.Count; i++)
            if (gestures[i].Event is { Dragged.Visible: false } e) EndDrag(e);
    }

    void TellLongPresses()
    {
        for (int i = 0; i < gestures.Count; i++)
        {
            var gesture = gestures[i];
            if (gesture.Dragging || gesture.Event.LongPressed || now - gesture.Begun < Input.LongPressSeconds) continue;

            gesture.Event.LongPressed = true;
            Tell<ILongPress>(gesture.LongPress, gesture.Event, static (handler, e) => handler.OnLongPress(e));
        }
    }

    static Node? NearestWith<T>(Node? node) where T : class => Nearest(node, static node => node.Get<T>() != null);

    static Node? Nearest(Node? node, Func<Node, bool> wanted)
    {
        while (node != null && !wanted(node)) node = node.Parent;
        return node;
    }

    static void Tell<T>(Node? node, PointerEvent e, Action<T, PointerEvent> tell) where T : class
    {
        if (node == null) return;

        // Not a foreach: a handler may add components or destroy the node.
        for (int i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (component is not T handler) continue;

            try
            {
                tell(handler, e);
            }
            catch (Exception fault)
            {
                Guard.Report(fault, component);
            }
        }
    }
}
