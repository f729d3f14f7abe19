/*
 * Offers the device in use, events that carry the kind of the device concerned, and callbacks for
 * any input at all; InputDeviceWatcher ignores a null callback.
 */
using DAraz.Interface;
using Orvex.ZGame;

namespace Orvex.ZInput;

/// <summary>Tells of devices that come, go and are used.</summary>
public interface IInputDeviceWatcher : ILifecycle, IUpdate
{
    EGamepadType GamepadType { get; }
    EInputDeviceType InputDeviceType { get; }

    ZVeltEvent<EInputDeviceType> OnDeviceConnect { get; }
    ZVeltEvent<EInputDeviceType> OnDeviceDisconnect { get; }
    ZVeltEvent<EInputDeviceType> OnDeviceChange { get; }

    void AddAnyInputDownEventDelegate(Action<InputActionEventArgs>? callback);
    void RemoveAnyInputDownEventDelegate(Action<InputActionEventArgs>? callback);
}
