/*
 * Passes the device service's events on to game listeners and to scripts. Init subscribes to the
 * service and to layout changes and UnInit undoes this, so the two belong in pairs; a second Init
 * would have each event told twice. Connects and disconnects share Tell, while changes of kind go
 * through a filter of their own. Update does not wait for events but asks the service in each
 * frame whether there is any input.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Tells the game and its scripts of devices that come and go, and of changes between a gamepad and keys.</summary>
public sealed class InputDeviceWatcher(IIputDeviceService inputDeviceService) : IInputDeviceWatcher
{
    readonly List<Action<InputActionEventArgs>> anyInputDownEventDelegateList_ = [];

    public ZVeltEvent<EInputDeviceType> OnDeviceConnect { get; } = new();
    public ZVeltEvent<EInputDeviceType> OnDeviceDisconnect { get; } = new();

    /// <summary>From a gamepad to something else, or back.</summary>
    public ZVeltEvent<EInputDeviceType> OnDeviceChange { get; } = new();

    public EInputDeviceType InputDeviceType => inputDeviceService.DeviceType;
    public EGamepadType GamepadType => inputDeviceService.GamepadType;

    public void Init()
    {
        inputDeviceService.OnDeviceConnected += onConnected;
        inputDeviceService.OnDeviceDisconnected += onDisconnected;
        inputDeviceService.OnDeviceChanged += onChanged;
        KeyLayout.Changed += onLayoutChanged;
    }

    public void UnInit()
    {
        OnDeviceConnect.RemoveAllListeners();
        OnDeviceDisconnect.RemoveAllListeners();
        OnDeviceChange.RemoveAllListeners();
        inputDeviceService.OnDeviceConnected -= onConnected;
        inputDeviceService.OnDeviceDisconnected -= onDisconnected;
        inputDeviceService.OnDeviceChanged -= onChanged;
        KeyLayout.Changed -= onLayoutChanged;
    }

    /// <summary>Who waits for any input is called in every frame in which there is some.</summary>
    public void Update(float deltaTime)
    {
        if (anyInputDownEventDelegateList_.Count == 0 || !inputDeviceService.HasAnyInput())
            return;
        // Stands for no action in particular: the id is -1, and one args goes to all callbacks.
        var args = new InputActionEventArgs(-1, null, EInputActionEventType.ButtonJustPressed);
        // By index, because a callback may add or remove callbacks here, at which a foreach would
        // throw. Count is read anew, so one added now is called in this same frame.
        for (var i = 0; i < anyInputDownEventDelegateList_.Count; i++)
            anyInputDownEventDelegateList_[i](args);
    }

    public void AddAnyInputDownEventDelegate(Action<InputActionEventArgs>? callback)
    {
        // Delegates are equal by target and method, so the same method added twice is called once.
        if (callback != null && !anyInputDownEventDelegateList_.Contains(callback))
            anyInputDownEventDelegateList_.Add(callback);
    }

    public void RemoveAnyInputDownEventDelegate(Action<InputActionEventArgs>? callback)
    {
        if (callback != null)
            anyInputDownEventDelegateList_.Remove(callback);
    }

    void onConnected(IInputDevice device) => Tell(device, OnDeviceConnect, "ON_DEVICE_CONNECTED");

    void onDisconnected(IInputDevice device) => Tell(device, OnDeviceDisconnect, "ON_DEVICE_DISCONNECTED");

    static void Tell(IInputDevice device, ZVeltEvent<EInputDeviceType> changed, string scriptEvent)
    {
        // Only a gamepad ends the listening of the input mapper, and it does so before anybody is
        // told.
        if (device.DeviceType == EInputDeviceType.Joystick)
            ZInputManager.Instance.CloseInputMapperListening();
        changed.Invoke(device.DeviceType);
        CallLuaBridge.SendEvent(scriptEvent);
    }

    /// <summary>Keys have other names now.</summary>
    static void onLayoutChanged() => CallLuaBridge.SendEvent("SETTINGS_CHANGED");

    void onChanged(EInputDeviceType lastDeviceType, EInputDeviceType curDevice)
    {
        // Keyboard to mouse, or None to keyboard, ends here; mouse to gamepad goes on, with the
        // new kind as the argument.
        if (lastDeviceType != EInputDeviceType.Joystick && curDevice != EInputDeviceType.Joystick)
            return;
        OnDeviceChange.Invoke(curDevice);
        CallLuaBridge.SendEvent("ON_DEVICE_TYPE_CHANGE");
    }
}
