using Inputix;

namespace Orvex.ZInput;

public sealed class InputixInputDeviceFactory : IInputDeviceFactory
{
    static IEnumerable<Joystick> Connected => InputixDevices.IsReady ? InputixDevices.Joysticks.Where(joystick => joystick.IsConnected) : [];

    public IInputDevice CreateKeyboardDevice() => new InputixKeyboardDevice(new DefaultKeyboardLayoutProvider());

    public IInputDevice CreateMouseDevice() => new InputixMouseDevice();

    public List<IInputDevice> CreateGamepadDevices(GamepadMatchRule? gamepadMatch) => [.. Connected.Select(joystick => new InputixGamepadDevice(joystick, gamepadMatch))];

    public IInputDevice? CreateGamepadDevice(int gamepadId, GamepadMatchRule? gamepadMatch) =>
        Connected.FirstOrDefault(joystick => joystick.Id == gamepadId) is { } found ? new InputixGamepadDevice(found, gamepadMatch) : null;

    public int GetConnectedGamepadCount() => Connected.Count();

    public List<int> GetAvailableGamepadIds() => [.. Connected.Select(joystick => joystick.Id)];
}
