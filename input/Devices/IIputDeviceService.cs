/*
 * Joins devices of all kinds behind one set of questions. Update has to run in each frame after
 * Init, since InputDeviceService notices lost gamepads and the device in use only there.
 */
using DAraz.Interface;

namespace Orvex.ZInput;

/// <summary>All devices in one shape. Elements are asked of every device of a kind.</summary>
public interface IIputDeviceService : ILifecycle, IUpdate
{
    event DeviceConnectedHandler? OnDeviceConnected;
    event DeviceDisconnectedHandler? OnDeviceDisconnected;
    event DeviceChangedHandler? OnDeviceChanged;

    EGamepadType GamepadType { get; }
    EInputDeviceType DeviceType { get; }
    int KeyboardLayoutId { get; }

    void SetGamepadDeviceMatchRule(GamepadMatchRule? matchRule);

    /// <summary>
    /// InputDeviceService hands out its own list here, not a copy.
    /// </summary>
    List<IInputDevice> GetDevices(EInputDeviceType deviceType);
    void AddDevice(IInputDevice device);
    void RemoveDevice(IInputDevice device);
    /// <summary>
    /// In InputDeviceService id 0 means the first of the kind.
    /// </summary>
    IInputDevice? GetDevice(EInputDeviceType deviceType, int deviceId);

    bool GetButtonDown(EInputDeviceType deviceType, int elementId);
    bool GetButtonUp(EInputDeviceType deviceType, int elementId);
    bool GetButton(EInputDeviceType deviceType, int elementId);
    float GetAxis(EInputDeviceType deviceType, int elementId);

    void EnableDevice(EInputDeviceType deviceType, bool enable);
    bool HasAnyInput();
}
