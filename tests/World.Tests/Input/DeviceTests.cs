/*
 * Checks which device counts as in use, which gamepad is current, what a key listener hears, and
 * how action callbacks are added and removed. A Desk supplies the keyboard, the mouse and the
 * first gamepad; two tests add a second one under the id Other. Events are pushed first, and a
 * frame has to be stepped before their effect can be read.
 */
using Orvex.ZInput;
using VeltEngine;

namespace World.Tests.Inputs;

public sealed class DeviceTests : IDisposable
{
    const int Other = 6;

    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    static (EInputDeviceType, EGamepadType) Used => (Desk.Manager.InputDeviceType, Desk.Manager.GamepadType);

    [Fact]
    public void The_client_follows_the_device_in_the_players_hands()
    {
        var changes = new List<EInputDeviceType>();
        Desk.Manager.InputDeviceWatcher.OnDeviceChange.AddListener(changes.Add);
        // At 0.1 the stick moves too little to count, so the key in the same frame decides.
        Desk.PadAxis(0, 0.1f);   // trembles
        Desk.Key(KeyCode.W, true);
        desk.Frame();
        Assert.Equal((EInputDeviceType.Keyboard, EGamepadType.None), Used);
        Desk.PadButton(5, true);
        desk.Frame();
        Assert.Equal((EInputDeviceType.Joystick, EGamepadType.XBOX), Used);

        // One gamepad takes the place of another.
        Desk.Push(new(InputKind.PadRemoved, Desk.Pad, 0, 0, 0));
        Desk.Push(new(InputKind.PadAdded, Other, 0, 0, 0, "DualSense Wireless Controller"));
        desk.Pass(0.6f);
        // Pushed by hand, since Desk.PadButton speaks for Desk.Pad.
        Desk.Push(new(InputKind.PadButton, Other, 5, 1, 0));
        desk.Frame();
        Assert.Equal((EInputDeviceType.Joystick, EGamepadType.PS5), Used);
        Desk.Push(new(InputKind.Wheel, 0, 0, 0, 1));
        desk.Frame();
        Assert.Equal((EInputDeviceType.Mouse, EGamepadType.PS5), Used);
        // The keyboard is missing because it was in use from the start, and swapping gamepads adds
        // nothing because the type stays Joystick.
        Assert.Equal([EInputDeviceType.Joystick, EInputDeviceType.Mouse], changes);
    }

    [Fact]
    public void Of_two_gamepads_the_one_that_was_used_last_hums()
    {
        Desk.Push(new(InputKind.PadAdded, Other, 0, 0, 0, "DualSense Wireless Controller"));
        desk.Pass(0.6f);
        // Nothing is let go between rounds: in the third, Desk.Pad reports a button that is
        // already down, and that still makes it the current one.
        foreach (var pad in (int[])[Desk.Pad, Other, Desk.Pad])
        {
            Desk.Push(new(InputKind.PadButton, pad, 5, 1, 0));
            desk.Frame();
            Assert.Equal(pad, Desk.Manager.InputDeviceService.Gamepad!.DeviceId);
        }
    }

    [Fact]
    public void Of_a_key_that_is_held_when_somebody_asks_for_it_only_the_end_is_told()
    {
        var (polling, ear) = (Desk.Manager.InputPollingService, new Ear());
        polling.AddKeyListener(ear);
        Press(true);
        // Insert is already down, so watching it from here gives no press; its release is heard
        // later as -Insert.
        polling.AddMonitoredKey(Of(KeyCode.Insert));
        polling.RefreshKeyState(Of(KeyCode.Home));   // but this one says that it wants to hear at once
        Assert.Equal("Home", string.Join(' ', ear.Heard));
        Press(false);
        // RefreshKeyState also keeps Home watched, so its release is told without a call of
        // AddMonitoredKey.
        Assert.Equal("Home -Insert -Home", string.Join(' ', ear.Heard));
        polling.RemoveMonitored(EInputDeviceType.Keyboard, [(int)KeyCode.Insert, (int)KeyCode.Home], InputType.Button);
        Press(true);
        // Three entries as before: keys no longer watched are silent although the listener is
        // still there.
        Assert.Equal(3, ear.Heard.Count);
        polling.RemoveKeyListener(ear);
        Press(false);

        void Press(bool isDown)
        {
            Desk.Key(KeyCode.Insert, isDown);
            Desk.Key(KeyCode.Home, isDown);
            desk.Frame();
        }

        static InputKey Of(KeyCode key) => new(EInputDeviceType.Keyboard, (int)key);
    }

    sealed class Ear : IInputKeyListener
    {
        public List<string> Heard { get; } = [];

        public void OnKeyDown(InputKey key, float currentTime) => Heard.Add($"{(KeyCode)key.ElementId}");

        public void OnKeyUp(InputKey key, float currentTime) => Heard.Add($"-{(KeyCode)key.ElementId}");
    }

    [Fact]
    public void Whoever_subscribed_twice_can_take_both_back_at_once()
    {
        var (calls, jump) = (0, Desk.Manager.InputActionService.GetAction(InputActionIds.Jump)!);
        // Held in a variable so that adding and removing use the same delegate.
        Action<InputActionEventArgs> count = _ => calls++;
        for (var i = 0; i < 2; i++)
            jump.AddEventCallback(EInputActionEventType.ButtonUnpressed, count);
        desk.Frame();
        desk.Frame();
        // Two subscriptions over two frames give 2 calls, not 4.
        Assert.Equal(2, calls);
        for (var i = 0; i < 2; i++)
            jump.RemoveEventCallback(EInputActionEventType.ButtonUnpressed, count);
        desk.Frame();
        Assert.Equal(2, calls);
    }
}
