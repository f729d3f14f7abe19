namespace VeltEngine;

/// <summary>
/// State of keyboard, mouse and fingers, held for a whole frame. It is built from events alone, so that made-up
/// ones count like those of the window.
/// </summary>
public static partial class Input
{
    const int CodeCount = 512;
    const float LongestPress = 0.2f;

    static List<InputEvent> waiting = [], current = [];
    static readonly bool[] held = new bool[CodeCount], pressed = new bool[CodeCount], released = new bool[CodeCount];
    static int waitedCount;
    static bool isPausing;

    /// <summary>Queues an event for the next frame.</summary>
    public static void Push(in InputEvent e) => waiting.Add(e);

    /// <summary>This frame's events in the order they came.</summary>
    public static IReadOnlyList<InputEvent> Events => current;

    public static bool GetKey(KeyCode k) => IsSet(held, (int)k);
    public static bool GetKeyDown(KeyCode k) => IsSet(pressed, (int)k);
    public static bool GetKeyUp(KeyCode k) => IsSet(released, (int)k);
    public static bool AnyKeyDown { get; private set; }

    public static bool GetMouseButton(int b) => IsSet(held, (int)KeyCode.Mouse0 + b);
    public static bool GetMouseButtonDown(int b) => IsSet(pressed, (int)KeyCode.Mouse0 + b);
    public static bool GetMouseButtonUp(int b) => IsSet(released, (int)KeyCode.Mouse0 + b);

    public static Vector2 MousePosition { get; private set; }
    public static Vector2 MouseDelta { get; private set; }
    public static Vector2 ScrollDelta { get; private set; }

    public static float GetAxisRaw(string name) => name switch
    {
        "Mouse X" => MouseDelta.X,
        "Mouse Y" => MouseDelta.Y,
        _ => 0,
    };

    /// <summary>A desktop has no motion sensors: no acceleration, and a gyroscope that says it is unsupported.</summary>
    public static Vector3 Acceleration => default;
    public static Gyroscope Gyro { get; } = new();

    public static CompositionMode Composition
    {
        get => composition;
        set
        {
            if (composition == value)
                return;
            composition = value;
            FollowTyping();
        }
    }
    static CompositionMode composition;

    /// <summary>A text field takes what is typed: the system sends texts only then, unless it was told otherwise.</summary>
    internal static bool IsTyping
    {
        get => isTyping;
        set
        {
            isTyping = value;
            FollowTyping();
        }
    }
    static bool isTyping;

    /// <summary>When texts end though keys are still down; 0 if they don't. An input method that has heard of a press waits for its end.</summary>
    static float lastTyping;

    static void FollowTyping()
    {
        // In the developers' windows somebody may type while the pointer is away, which turns the rest off.
        var isOn = composition == CompositionMode.On || isTyping;
        lastTyping = isOn ? 0 : Time.UnscaledNow + LongestPress;
        if (isOn)
            MainWindow.SetTextInput(true);
    }

    static void EndTyping()
    {
        if (lastTyping == 0 || Time.UnscaledNow < lastTyping && IsAnyHeld(KeyCode.None, KeyCode.Menu))
            return;
        lastTyping = 0;
        MainWindow.SetTextInput(false);
    }

    internal static bool IsAnyHeld(KeyCode first, KeyCode last) => held.AsSpan((int)first..((int)last + 1)).Contains(true);

    static bool IsSet(bool[] states, int code) => (uint)code < CodeCount && states[code];

    /// <summary>Whether a key was down when one of this frame's events came: it may have come and gone since the last frame.</summary>
    internal static bool WasHeldAt(int place, KeyCode k)
    {
        for (var i = place; i >= 0; i--)
            if (IsOf(current[i], k))
                return current[i].Kind == InputKind.KeyDown;
        for (var i = place + 1; i < current.Count; i++)
            if (IsOf(current[i], k))
                return current[i].Kind == InputKind.KeyUp;
        return GetKey(k);

        static bool IsOf(in InputEvent e, KeyCode k) => e.Kind is InputKind.KeyDown or InputKind.KeyUp && e.Code == (int)k;
    }

    /// <summary>Takes over the events that came since the last frame.</summary>
    internal static void BeginFrame()
    {
        current.Clear();
        if (!isPausing)
            (waiting, current) = (current, waiting);
        isPausing = false;
        Array.Clear(pressed);
        Array.Clear(released);
        AnyKeyDown = LostFocus = false;
        MouseDelta = ScrollDelta = default;
        BeginTouches();
        var events = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(current);
        for (var i = 0; i < events.Length; i++)
        {
            // Within one frame it would look as if it had never been let go. Nothing is put off twice, or hammering would be heard later and later.
            if (i >= waitedCount && PressOf(events[i]) is var code && IsSet(released, code) && !IsSet(held, code))
            {
                // After a press in this same frame, those who ask once a frame need one without the key in between.
                isPausing = pressed[code];
                waiting.AddRange(events[i..]);
                current.RemoveRange(i, events.Length - i);
                break;
            }
            Apply(events[i]);
        }
        waitedCount = waiting.Count;
        EndTyping();
    }

    static int PressOf(in InputEvent e) => e.Kind switch
    {
        InputKind.KeyDown => e.Code,
        InputKind.MouseDown => (int)KeyCode.Mouse0 + e.Code,
        InputKind.PadButton when e.X > 0 => (int)KeyCode.Pad0 + e.Code,
        _ => -1,
    };

    /// <summary>What was held ends with this frame, though nobody let it go.</summary>
    public static bool LostFocus { get; private set; }

    static void Apply(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.KeyDown: Press(e.Code); break;
            case InputKind.KeyUp: Release(e.Code); break;
            case InputKind.MouseDown: Press((int)KeyCode.Mouse0 + e.Code); break;
            case InputKind.MouseUp: Release((int)KeyCode.Mouse0 + e.Code); break;
            case InputKind.MouseMove when e.Code == 1: MouseDelta += new Vector2(e.X, e.Y); break;
            case InputKind.MouseMove:
                var position = new Vector2(e.X, e.Y);
                MouseDelta += position - MousePosition;
                if (Cursor.LockState != CursorLock.Locked)
                    MousePosition = position;
                break;
            case InputKind.PadButton when e.X > 0: Press((int)KeyCode.Pad0 + e.Code); break;
            case InputKind.PadButton: Release((int)KeyCode.Pad0 + e.Code); break;
            case InputKind.PadRemoved:
                for (var code = KeyCode.Pad0; code <= KeyCode.Pad26; code++)
                    Release((int)code);
                break;
            case InputKind.Wheel: ScrollDelta += new Vector2(e.X, e.Y); break;
            case InputKind.FingerDown or InputKind.FingerMove or InputKind.FingerUp or InputKind.FingerCancel: ApplyTouch(e); break;
            case InputKind.FocusLost:
                LostFocus = true;
                for (var code = 0; code < CodeCount; code++)
                    Release(code);
                break;
        }
    }

    static void Press(int code)
    {
        if ((uint)code >= CodeCount || held[code])
            return;
        held[code] = pressed[code] = AnyKeyDown = true;
    }

    static void Release(int code)
    {
        if ((uint)code >= CodeCount || !held[code])
            return;
        held[code] = false;
        released[code] = true;
    }
}
