/*
 * Drains the SDL event queue and sends each event on: window changes to Screen and the static
 * events, keys, text, mouse and touch to Input as InputEvent values, and whatever is left to
 * Gamepads. Pointer and finger positions are turned from SDL's top-left origin into pixels of the
 * drawn picture counted from the bottom left. Between events the code remembers which fingers
 * touch, which mouse moved last and where a remote pointer was, because a single event does not
 * tell enough.
 */
using SDL;
using static SDL.SDL3;

namespace VeltEngine;

internal static unsafe partial class MainWindow
{
    /// <summary>
    /// The index is the finger's number and a default entry is a free slot. Entries are not
    /// removed, as that would renumber fingers still touching. If fingers 0 and 1 touch and 0
    /// lifts, the next one gets 0 while the other stays 1.
    /// </summary>
    static readonly List<SDL_FingerID> fingers = [];
    /// <summary>
    /// Remembers the verdict on the last mouse, so that its name is looked up only when another one
    /// moves.
    /// </summary>
    static (SDL_MouseID Id, bool IsRemote) mouse;

    /// <summary>Of a remote desktop's pointer while it is locked.</summary>
    static Vector2? lastPlace;

    public static event Action? CloseRequested;
    public static event Action<bool>? FocusChanged;
    public static event Action<bool>? MinimizedChanged;

    /// <summary>Reads the system's queue: window events are handled at once, input is kept for the frame's input state.</summary>
    public static void ReadEvents()
    {
        // Gamepads can be in use without a window, and their events come through the same queue.
        if (!IsOpen && !Gamepads.IsOpen)
            return;
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Handle(e);
    }

    static void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                CloseRequested?.Invoke();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                // This event carries pixels, not window units. Screen ignores it in full screen,
                // where the picture keeps its own size.
                Screen.Follow(e.window.data1, e.window.data2);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                FocusChanged?.Invoke(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // Pushed as input too, in order with the keys and buttons before it, and ahead of
                // the handlers of FocusChanged.
                Input.Push(new InputEvent(InputKind.FocusLost, 0, 0, 0, 0));
                FocusChanged?.Invoke(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                MinimizedChanged?.Invoke(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                MinimizedChanged?.Invoke(false);
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                var kind = e.Type == SDL_EventType.SDL_EVENT_KEY_DOWN ? InputKind.KeyDown : InputKind.KeyUp;
                Input.Push(new InputEvent(kind, 0, (int)KeyCodes.FromScancode(e.key.scancode), 0, 0));
                break;
            case SDL_EventType.SDL_EVENT_KEYMAP_CHANGED:
                KeyLayout.Change();
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Push(new InputEvent(InputKind.Text, 0, 0, 0, 0, e.text.GetText()));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Push(new InputEvent(InputKind.Composition, 0, 0, e.edit.start, e.edit.length, e.edit.GetText()));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Move(e.motion);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                var button = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN ? InputKind.MouseDown : InputKind.MouseUp;
                Input.Push(new InputEvent(button, 0, ButtonNumber(e.button.button), 0, 0));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Push(new InputEvent(InputKind.Wheel, 0, 0, e.wheel.x, e.wheel.y));
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN: PushFinger(InputKind.FingerDown, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: PushFinger(InputKind.FingerMove, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: PushFinger(InputKind.FingerUp, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: PushFinger(InputKind.FingerCancel, e.tfinger); break;

            default: Gamepads.Handle(e); break;
        }
    }

    static void Move(in SDL_MouseMotionEvent e)
    {
        int w, h;
        SDL_GetWindowSize(window, &w, &h);
        // Motion comes in window units, while the picture may have another size: a window 1280
        // wide showing a picture 1920 wide gives sx = 1.5. The lower bound of 1 avoids dividing by
        // zero.
        float sx = Screen.Width / (float)Math.Max(w, 1), sy = Screen.Height / (float)Math.Max(h, 1);
        // The pattern with var always matches and only names the result, so WayOf runs just while
        // the pointer is locked. The third number tells a way (1) from a place (0). For a way, y
        // is only negated; for a place, it is taken from the picture's height.
        Input.Push(Cursor.LockState == CursorLock.Locked && WayOf(e) is var way
            ? new InputEvent(InputKind.MouseMove, 0, 1, way.X * sx, -way.Y * sy)
            : new InputEvent(InputKind.MouseMove, 0, 0, e.x * sx, Screen.Height - e.y * sy));
    }

    /// <summary>Remote desktops may report where the pointer is in place of how far it went.</summary>
    static Vector2 WayOf(in SDL_MouseMotionEvent e)
    {
        var reported = new Vector2(e.xrel, e.yrel);
        if (e.which != mouse.Id)
        {
            var name = SDL_GetMouseNameForID(e.which) ?? "";
            mouse = (e.which, name.Contains("VNC") || name.Contains("xrdp") || name.Contains("XTEST"));
            // A place reported by one mouse says nothing about how far another has gone.
            lastPlace = null;
        }
        if (!mouse.IsRemote)
            return reported;
        float x, y;
        SDL_GetGlobalMouseState(&x, &y);
        // Decides whether the report is a way or a place by what it lies nearer to, zero or the
        // pointer. With the pointer at (800, 600), a report of (3, -2) is about 999 away from it
        // but only 3.6 long, so it is a way; (802, 601) is about 2 away and 1002 long, so it is a
        // place.
        if (Vector2.Distance(reported, new(x, y)) >= reported.Length)
        {
            // Keeps the remembered place in step with real ways; while it is null, the sum stays
            // null.
            lastPlace += reported;
            return reported;
        }
        // The first place after a reset gives no movement. After that, (790, 600) followed by
        // (802, 601) gives (12, 1).
        var way = reported - (lastPlace ?? reported);
        lastPlace = reported;
        return way;
    }

    /// <summary>The system counts left, middle, right.</summary>
    static int ButtonNumber(int button) => button switch { 1 => 0, 2 => 2, 3 => 1, _ => button - 1 };

    /// <summary>Fingers get the lowest free number for as long as they touch.</summary>
    static void PushFinger(InputKind kind, in SDL_TouchFingerEvent e)
    {
        var id = fingers.IndexOf(e.fingerID);
        if (id < 0)
        {
            // An unknown finger takes the first free slot, and the list grows only when there is
            // none.
            id = fingers.IndexOf(default);
            if (id < 0)
            {
                id = fingers.Count;
                fingers.Add(default);
            }
            fingers[id] = e.fingerID;
        }
        // SDL gives touches as shares of the window from the top left: with a height of 720, y =
        // 0.25 becomes 0.75 * 720 = 540.
        Input.Push(new InputEvent(kind, 0, id, e.x * Screen.Width, (1 - e.y) * Screen.Height));
        // The slot is freed only after the push, so the last event still bears the finger's
        // number.
        if (kind is InputKind.FingerUp or InputKind.FingerCancel)
            fingers[id] = default;
    }
}
