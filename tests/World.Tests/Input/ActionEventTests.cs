/*
 * Checks which button events an action raises for presses of a given length, and who gets a press
 * that two bindings or two actions want; the last two tests follow the stick and the gamepad's
 * pointer. Input is pushed through a Desk and takes effect when it steps a frame. Listen has to
 * run before the first press; it fills the events list in order of arrival, so assertions check
 * order as well as kind. xUnit makes a new instance for each test, so the list starts empty.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using static Orvex.ZInput.EInputActionEventType;

namespace World.Tests.Inputs;

public sealed class ActionEventTests : IDisposable
{
    readonly Desk desk = new();
    readonly List<EInputActionEventType> events = [];

    public void Dispose() => desk.Dispose();

    void Listen(int action, params ReadOnlySpan<EInputActionEventType> kinds)
    {
        // One list takes all kinds, so it shows how they interleave.
        foreach (var kind in kinds)
            Desk.Manager.AddInputEventDelegate(args => events.Add(args.EventType), kind, action);
        desk.Frame();
    }

    /// <param name="times">seconds of presses and of the pauses between them</param>
    [Theory]
    [InlineData(new[] { 0.1f }, new[] { ButtonJustPressed, ButtonJustReleased, ButtonShortPressJustReleased, ButtonSinglePressed })]
    [InlineData(new[] { 0.7f }, new[] { ButtonJustPressed, ButtonJustLongPressed, ButtonJustReleased, ButtonLongPressJustReleased, ButtonSinglePressed })]
    [InlineData(new[] { 0.1f, 0.1f, 0.1f }, new[]
    {
        ButtonJustPressed, ButtonJustReleased, ButtonShortPressJustReleased,
        ButtonJustPressed, ButtonJustDoublePressed, ButtonJustReleased, ButtonShortPressJustReleased, ButtonDoublePressJustReleased,
    })]
    // Too slow for a double press: the first ends before the second begins.
    [InlineData(new[] { 0.1f, 0.25f, 0.1f }, new[]
    {
        ButtonJustPressed, ButtonJustReleased, ButtonShortPressJustReleased, ButtonSinglePressed,
        ButtonJustPressed, ButtonJustReleased, ButtonShortPressJustReleased, ButtonSinglePressed,
    })]
    public void Presses_are_told_apart_by_their_times(float[] times, EInputActionEventType[] expected)
    {
        Listen(InputActionIds.QuickUse1, ButtonJustPressed, ButtonJustReleased, ButtonJustDoublePressed, ButtonDoublePressJustReleased,
            ButtonJustLongPressed, ButtonLongPressJustReleased, ButtonShortPressJustReleased, ButtonSinglePressed);
        // Even places are presses and odd ones pauses: 0.1, 0.25, 0.1 is a press, a quarter of a
        // second without the key, and a second press.
        for (var i = 0; i < times.Length; i++)
        {
            Desk.Key(KeyCode.Alpha1, i % 2 == 0);
            desk.Pass(times[i]);
        }
        // After an odd number of times the key is still down, so it is let go here. The second
        // that follows leaves room for ButtonSinglePressed, which waits until a double press is
        // ruled out: with a pause of 0.1 it is missing, with 0.25 it arrives before the next
        // press.
        Desk.Key(KeyCode.Alpha1, false);
        desk.Pass(1);
        Assert.Equal(expected, events);
    }

    [Fact]
    public void A_button_held_together_with_another_does_something_else()
    {
        const int Shoulder = 10, Lower = 4;
        Listen(InputActionIds.QuickUse1, ButtonJustPressed, ButtonJustReleased);
        // The shoulder button goes down a frame earlier, so it is already held when the lower one
        // arrives and the pair counts as QuickUse1.
        Desk.PadButton(Shoulder, true);
        desk.Frame();
        Desk.PadButton(Lower, true);
        desk.Frame();
        Assert.Equal([ButtonJustPressed], events);
        // Either of them ends it.
        Desk.PadButton(Shoulder, false);
        desk.Frame();
        // The lower button stayed down after the pair ended. Letting it go must neither raise a
        // second release nor have counted as a jump, which is what it does alone.
        Desk.PadButton(Lower, false);
        desk.Frame();
        Assert.Equal([ButtonJustPressed, ButtonJustReleased], events);
        Assert.Empty(desk.HeardOf(EEventLocalType.InputJump));

        Desk.PadButton(Lower, true);
        desk.Frame();
        Assert.Equal([true], desk.HeardOf(EEventLocalType.InputJump));
    }

    /// <summary>Whoever got the press gets the release, though another action has the key by then.</summary>
    [Fact]
    public void An_action_that_takes_a_key_over_leaves_nothing_pressed()
    {
        var (first, second) = (Desk.Manager.InputActionService.GetAction(InputActionIds.Jump)!, Desk.Manager.InputActionService.GetAction(InputActionIds.Interact)!);
        // Interact gets the key that Jump already has, so both want the same press.
        Desk.Manager.InputConfigService.ModifyActionBinding(InputControlSchemeIds.Play, InputActionIds.Interact, 0, 0, EInputDeviceType.Keyboard, (int)KeyCode.Space);
        second.InputActionDefine.IsBlocking = true;
        Desk.Key(KeyCode.Space, true);
        desk.Frame();
        Assert.True(first.GetButton() && second.GetButton());
        // The priority changes while the key is down. From the next press on, the blocking
        // Interact keeps Space from Jump, but Jump had this press and must still get its release.
        second.SetPriority(99);
        Desk.Key(KeyCode.Space, false);
        desk.Frame();
        Assert.False(first.GetButton() || second.GetButton());
        Desk.Key(KeyCode.Space, true);
        desk.Frame();
        Assert.False(first.GetButton());
        Assert.True(second.GetButton());
    }

    [Fact]
    public void Who_pushes_the_stick_gently_walks()
    {
        // Both axes at 0.2 give a length of about 0.28, which walks; 0.2 and 0.8 give about 0.82,
        // which runs.
        Desk.PadAxis(0, 0.2f);
        Desk.PadAxis(1, 0.2f);
        desk.Frame();
        Assert.Equal(EMoveInputType.Walk, Desk.Player.MoveInputType);
        Desk.PadAxis(1, 0.8f);
        desk.Frame();
        Assert.Equal(EMoveInputType.Run, Desk.Player.MoveInputType);
    }

    [Fact]
    public void A_gamepad_points_at_screens()
    {
        ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, true);
        Desk.PadButton(5, true);
        desk.Pass(0.1f);
        var pointer = ZMouseManager.Instance.PlayerMousePointer;
        var start = pointer.mousePosition;
        Desk.PadAxis(2, 1);
        desk.Pass(0.2f);
        // As far on any screen.
        Assert.InRange((pointer.mousePosition.X - start.X) / Screen.Width, 0.05f, 0.2f);
        Assert.Equal(start.Y, pointer.mousePosition.Y);
        Desk.PadButton(4, true);
        desk.Frame();
        Assert.True(pointer.GetMouseButtonDown(0));
        // Things in the world are clicked, too.
        Assert.Equal((TouchPhase.Began, pointer.mousePosition), (ZTouchManager.Instance.GetTouch(0)!.Phase, ZTouchManager.Instance.GetTouch(0)!.Position));
        // A frame later the button is still held, but its going down belongs to the frame before.
        desk.Frame();
        Assert.True(!pointer.GetMouseButtonDown(0) && pointer.GetMouseButton(0));
        // The cursor comes back with the mouse.
        Desk.Push(new(InputKind.MouseMove, 0, 0, 10, 20));
        desk.Frame();
        Assert.Equal(new Vector2(10, 20), pointer.mousePosition);
        // The camera hears of the click's end, too.
        desk.Frame();
    }
}
