/*
 * Pushes made-up events into the static Input, steps the headless engine once so that they form
 * one frame, and reads keys, buttons, pointer and touches back. That state is static and outlives
 * a single test, so the typing test first clears what may still be held with a FocusLost event,
 * and modes that a test changes are set back at its end. Key tuples are in the order held, pressed
 * in this frame, released in this frame.
 */
using VeltEngine;
using static SDL.SDL3;

namespace Engine.Tests;

public class InputTests
{
    public InputTests() => EngineHost.Start(new HostOptions { Headless = true });

    static void Frame(params InputEvent[] events)
    {
        foreach (var e in events)
            Input.Push(e);
        // One step makes one frame of everything pushed before it. Called without events, Frame
        // lets edges run out and lets put-off events take effect.
        EngineHost.Step(0.02f);
    }

    static InputEvent Key(InputKind kind, KeyCode code) => new(kind, 0, (int)code, 0, 0);

    static (bool Held, bool Down, bool Up) A => (Input.GetKey(KeyCode.A), Input.GetKeyDown(KeyCode.A), Input.GetKeyUp(KeyCode.A));

    [Fact]
    public void Edges_last_one_frame_and_a_short_press_shows_both()
    {
        Frame(Key(InputKind.KeyDown, KeyCode.A));
        Assert.Equal((true, true, false), A);
        Frame(Key(InputKind.KeyDown, KeyCode.A));   // the keyboard repeats it
        Assert.Equal((true, false, false), A);
        // The repeat makes no second Down edge, yet it is still listed among the frame's events.
        Assert.Single(Input.Events);
        Frame(Key(InputKind.KeyUp, KeyCode.A));
        Assert.Equal((false, false, true), A);
        Frame(Key(InputKind.KeyDown, KeyCode.A), Key(InputKind.KeyUp, KeyCode.A));
        Assert.Equal((false, true, true), A);
        Frame();
        Assert.Equal((false, false, false), A);
    }

    [Theory]
    [InlineData(InputKind.KeyDown, InputKind.KeyUp, KeyCode.None)]
    [InlineData(InputKind.MouseDown, InputKind.MouseUp, KeyCode.Mouse0)]
    [InlineData(InputKind.PadButton, InputKind.PadButton, KeyCode.Pad0)]
    public void What_is_let_go_and_pressed_again_between_two_frames_counts_twice(InputKind press, InputKind release, KeyCode first)
    {
        const int code = 3;
        // A pad button uses the same kind for both directions, so the fourth value, 1 or 0, is
        // what tells press from release.
        var (down, up) = (new InputEvent(press, 0, code, 1, 0), new InputEvent(release, 0, code, 0, 0));
        (bool Held, bool Down, bool Up) Now() => (Input.GetKey(first + code), Input.GetKeyDown(first + code), Input.GetKeyUp(first + code));
        Frame(down);
        // The button is already held, so the release is shown in this frame and the new press
        // waits for the next. The wheel event behind it waits too, which keeps the order of
        // events: scroll is 0 now and 1 a frame later.
        Frame(up, down, new(InputKind.Wheel, 0, 0, 0, 1));
        Assert.Equal((false, false, true), Now());
        Assert.Equal(0, Input.ScrollDelta.Y);
        Frame();
        Assert.Equal((true, true, false), Now());
        Assert.Equal(1, Input.ScrollDelta.Y);
        // Hammering isn't heard later and later.
        for (var i = 0; i < 5; i++)
            Frame(up, down, up, down, up, down);
        // Fifteen release and press pairs came in five frames. One empty frame must be enough to
        // catch up, or the release pushed next would not show at once.
        Frame();
        Assert.True(Now().Held);
        Frame(up);
        Assert.Equal((false, false, true), Now());
    }

    [Fact]
    public void Lost_focus_releases_everything()
    {
        Frame(Key(InputKind.KeyDown, KeyCode.A), new InputEvent(InputKind.MouseDown, 0, 1, 0, 0));
        Assert.True(Input.GetMouseButton(1));
        // No KeyUp or MouseUp is pushed here: the one event must release both the key and the
        // mouse button, with their Up edges.
        Frame(new InputEvent(InputKind.FocusLost, 0, 0, 0, 0));
        Assert.Equal((false, false, true), A);
        Assert.True(Input.GetMouseButtonUp(1) && !Input.GetMouseButton(1));
    }

    /// <summary>An input method that has heard of a press waits for its end.</summary>
    [Fact]
    public unsafe void Who_types_is_heard_while_the_pointer_is_away_and_until_his_last_key_is_up() => GpuThread.Run(() =>
    {
        using var windows = SDL_GetWindows()!;
        bool IsHeard() => SDL_TextInputActive(windows[0]);
        // Whatever earlier tests held.
        Frame(new InputEvent(InputKind.FocusLost, 0, 0, 0, 0));
        Input.Composition = CompositionMode.Off;
        Input.IsTyping = true;
        Assert.True(IsHeard());
        Frame(Key(InputKind.KeyDown, KeyCode.Return));
        // Typing ends while Return is still down, so text input stays active through the next
        // frame and stops only in the frame that brings the KeyUp.
        Input.IsTyping = false;
        Frame();
        Assert.True(IsHeard());
        Frame(Key(InputKind.KeyUp, KeyCode.Return));
        Assert.False(IsHeard());
        Input.Composition = CompositionMode.Auto;
    });

    [Fact]
    public void A_locked_cursor_stands_still_but_moves_on()
    {
        Frame(new InputEvent(InputKind.MouseMove, 0, 0, 100, 50));
        Cursor.LockState = CursorLock.Locked;
        try
        {
            // While locked, the two moves add up to a delta of (6, 8), and the position stays at
            // the (100, 50) set before.
            Frame(new InputEvent(InputKind.MouseMove, 0, 1, 3, 4), new InputEvent(InputKind.MouseMove, 0, 1, 3, 4));
            Assert.Equal((new Vector2(100, 50), new Vector2(6, 8), 6f), (Input.MousePosition, Input.MouseDelta, Input.GetAxisRaw("Mouse X")));
        }
        finally
        {
            // The lock is static, so it is undone even when the assertion fails.
            Cursor.LockState = CursorLock.None;
        }
    }

    [Fact]
    public void Fingers_go_through_their_phases()
    {
        var phases = new List<string>();
        // Writes each touch as finger id and phase, in index order; a frame without touches gives
        // an empty string.
        void Note() => phases.Add(string.Join(" ", Enumerable.Range(0, Input.TouchCount).Select(i => $"{Input.GetTouch(i).FingerId}{Input.GetTouch(i).Phase}")));
        Frame(new InputEvent(InputKind.FingerDown, 0, 0, 10, 10)); Note();
        Frame(new InputEvent(InputKind.FingerMove, 0, 0, 20, 10), new InputEvent(InputKind.FingerDown, 0, 1, 5, 5)); Note();
        Assert.Equal(new Vector2(10, 0), Input.GetTouch(0).DeltaPosition);
        // A lifted finger is still listed for this one frame as Ended, and finger 1, which has no
        // event, turns Stationary.
        Frame(new InputEvent(InputKind.FingerUp, 0, 0, 20, 10)); Note();
        Frame(); Note();
        Frame(new InputEvent(InputKind.FingerCancel, 0, 1, 5, 5)); Note();
        Frame(); Note();
        Assert.Equal(["0Began", "0Moved 1Began", "0Ended 1Stationary", "1Stationary", "1Canceled", ""], phases);
    }
}
