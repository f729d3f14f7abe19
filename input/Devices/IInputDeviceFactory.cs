namespace Orvex.ZInput;

/// <summary>Finds the devices of this machine.</summary>
public interface IInputDeviceFactory
{
    IInputDevice CreateKeyboardDevice();
    IInputDevice CreateMouseDevice();
    List<IInputDevice> CreateGamepadDevices(GamepadMatchRule? gamepadMatch);

    /// <returns>null for one that is not there</returns>
    IInputDevice? CreateGamepadDevice(int gamepadId, GamepadMatchRule? gamepadMatch);

    int GetConnectedGamepadCount();
    List<int> GetAvailableGamepadIds();
}
