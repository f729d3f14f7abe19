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
        Desk.Push(new(InputKind.PadButton, Other, 5, 1, 0));
        desk.Frame();
        Assert.Equal((EInputDeviceType.Joystick, EGamepadType.PS5), Used);
        Desk.Push(new(InputKind.Wheel, 0, 0, 0, 1));
        desk.Frame();
        Assert.Equal((EInputDeviceType.Mouse, EGamepadType.PS5), Used);
        Assert.Equal([EInputDeviceType.Joystick, EInputDeviceType.Mouse], changes);
    }

    [Fact]
    public void Whoever_subscribed_twice_can_take_both_back_at_once()
    {
        var (calls, jump) = (0, Desk.Manager.InputActionService.GetAction(InputActionIds.Jump)!);
        Action<InputActionEventArgs> count = _ => calls++;
        for (var i = 0; i < 2; i++)
            jump.AddEventCallback(EInputActionEventType.ButtonUnpressed, count);
        desk.Frame();
        desk.Frame();
        Assert.Equal(2, calls);
        for (var i = 0; i < 2; i++)
            jump.RemoveEventCallback(EInputActionEventType.ButtonUnpressed, count);
        desk.Frame();
        Assert.Equal(2, calls);
    }
}
