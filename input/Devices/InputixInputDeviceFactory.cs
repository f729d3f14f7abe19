/*
 * Makes input devices on top of Inputix. Gamepads come from the joysticks connected at the time of
 * the call, and while Inputix is not ready there are none.
 */
using Inputix;

namespace Orvex.ZInput;

public sealed class InputixInputDeviceFactory : IInputDeviceFactory
{
    /// <summary>Asked for again and again.</summary>
    readonly List<int> ids_ = [];

    /// <summary>
    /// Lazy: the joysticks are gone through anew at each use.
    /// </summary>
    static IEnumerable<Joystick> Connected => InputixDevices.IsReady ? InputixDevices.Joysticks.Where(joystick => joystick.IsConnected) : [];

    public IInputDevice CreateKeyboardDevice() => new InputixKeyboardDevice(new DefaultKeyboardLayoutProvider());

    public IInputDevice CreateMouseDevice() => new InputixMouseDevice();

    public List<IInputDevice> CreateGamepadDevices(GamepadMatchRule? gamepadMatch) => [.. Connected.Select(joystick => new InputixGamepadDevice(joystick, gamepadMatch))];

    public IInputDevice? CreateGamepadDevice(int gamepadId, GamepadMatchRule? gamepadMatch) =>
        Connected.FirstOrDefault(joystick => joystick.Id == gamepadId) is { } found ? new InputixGamepadDevice(found, gamepadMatch) : null;

    public int GetConnectedGamepadCount() => Connected.Count();

    /// <returns>the same list each time</returns>
    public List<int> GetAvailableGamepadIds()
    {
        // Refilled in place, so a caller must be done with the list before the next call.
        // InputDeviceService.Update loops over it while it creates devices, so CreateGamepadDevice
        // must leave it alone.
        ids_.Clear();
        for (var i = 0; InputixDevices.IsReady && i < InputixDevices.Joysticks.Count; i++)
            if (InputixDevices.Joysticks[i] is { IsConnected: true } joystick)
                ids_.Add(joystick.Id);
        return ids_;
    }
}
