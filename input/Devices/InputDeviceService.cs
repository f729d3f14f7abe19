/*
 * Keeps input devices in one list per kind and answers button and axis questions by asking the
 * devices of a kind in turn. Init fills the lists from the factory; each Update then drops
 * gamepads that are gone, finds the device in use and, at intervals, looks for new gamepads. Three
 * fields remember what the player uses: gamepadInHand_ follows from gamepad to gamepad, while
 * lastInputDevice_ and lastGamePadDevice_ change only with the kind or when the former device is
 * lost. Events go out after lists and fields are updated, so handlers see the new state.
 */
namespace Orvex.ZInput;

/// <summary>All devices by their kinds, and which kind the player uses.</summary>
public sealed class InputDeviceService : IIputDeviceService
{
    const float HotplugCheckInterval = 0.5f;

    readonly Dictionary<EInputDeviceType, List<IInputDevice>> devices_ = [];
    GamepadMatchRule? matchRule_;
    IGamePadDevice? lastGamePadDevice_, gamepadInHand_;
    IInputDevice? lastInputDevice_;
    /// <summary>
    /// Seconds since the last search for gamepads, not a point in time.
    /// </summary>
    float lastHotplugCheckTime_;

    readonly IInputDeviceFactory? deviceFactory_;

    /// <param name="deviceFactory">null if all devices are added by others</param>
    public InputDeviceService(IInputDeviceFactory? deviceFactory = null)
    {
        deviceFactory_ = deviceFactory;
        // Each kind but None gets its list here, so GetDevices can hand out the stored list, to
        // which AddDevice then adds.
        foreach (var kind in Enum.GetValues<EInputDeviceType>())
            if (kind != EInputDeviceType.None)
                devices_.Add(kind, []);
    }

    public event DeviceConnectedHandler? OnDeviceConnected;
    public event DeviceDisconnectedHandler? OnDeviceDisconnected;
    public event DeviceChangedHandler? OnDeviceChanged;

    public int KeyboardLayoutId => (GetDevice(EInputDeviceType.Keyboard, 0) as IKeyboardDevice)?.LayoutId ?? 0;

    /// <summary>
    /// Stays at the kind used last even when that device is gone, until another is used or UnInit
    /// runs.
    /// </summary>
    public EInputDeviceType DeviceType => lastInputDevice_?.DeviceType ?? EInputDeviceType.None;

    /// <summary>Of the gamepad for which the player last put keyboard or mouse away.</summary>
    public EGamepadType GamepadType => lastGamePadDevice_?.GamepadType ?? EGamepadType.None;

    /// <summary>The one that was used last, or else the first.</summary>
    public IGamePadDevice? Gamepad =>
        gamepadInHand_ is { IsConnected: true } last ? last : GetDevice(EInputDeviceType.Joystick, 0) as IGamePadDevice;

    public void Init()
    {
        if (deviceFactory_ is not { } factory)
            return;
        // Keyboard and mouse are announced; the gamepads found at the start are added without an
        // event, with the match rule set so far.
        Connect(factory.CreateKeyboardDevice());
        Connect(factory.CreateMouseDevice());
        factory.CreateGamepadDevices(matchRule_).ForEach(AddDevice);
    }

    /// <summary>Devices of others are theirs to remove.</summary>
    public void UnInit()
    {
        foreach (var kind in (ReadOnlySpan<EInputDeviceType>)[EInputDeviceType.Keyboard, EInputDeviceType.Mouse, EInputDeviceType.Joystick])
            devices_[kind].Clear();
        (lastInputDevice_, lastGamePadDevice_, gamepadInHand_) = (null, null, null);
    }

    public void Update(float deltaTime)
    {
        // Lost gamepads go first, so that one that is back under the same id can be made anew by
        // the search below in this same frame.
        RemoveLost();
        FollowPlayer();
        lastHotplugCheckTime_ += deltaTime;
        if (lastHotplugCheckTime_ < HotplugCheckInterval)
            return;
        // Set to zero, not lessened by the interval: at 0.2 seconds a frame the search runs on
        // every third frame, at 0.6.
        lastHotplugCheckTime_ = 0;
        foreach (var id in deviceFactory_?.GetAvailableGamepadIds() ?? [])
            if (GetDevice(EInputDeviceType.Joystick, id) == null && deviceFactory_!.CreateGamepadDevice(id, matchRule_) is { } found)
                Connect(found);
    }

    public void SetGamepadDeviceMatchRule(GamepadMatchRule? matchRule)
    {
        // null keeps the rule that is in force.
        if (matchRule == null)
            return;
        // Kept for gamepads found later; those already here are told at once.
        matchRule_ = matchRule;
        foreach (var device in GetDevices(EInputDeviceType.Joystick))
            (device as IGamePadDevice)?.SetGamepadMatchRule(matchRule);
    }

    public List<IInputDevice> GetDevices(EInputDeviceType deviceType) => devices_.GetValueOrDefault(deviceType) ?? [];

    /// <param name="deviceId">0 for the first of the kind.</param>
    public IInputDevice? GetDevice(EInputDeviceType deviceType, int deviceId)
    {
        foreach (var device in GetDevices(deviceType))
            if (deviceId == 0 || device.DeviceId == deviceId)
                return device;
        return null;
    }

    public void AddDevice(IInputDevice device) => GetDevices(device.DeviceType).Add(device);
    public void RemoveDevice(IInputDevice device) => GetDevices(device.DeviceType).Remove(device);

    public bool GetButtonDown(EInputDeviceType deviceType, int elementId)
    {
        foreach (var device in GetDevices(deviceType))
            if (device.GetButtonDown(elementId))
                return true;
        return false;
    }

    public bool GetButtonUp(EInputDeviceType deviceType, int elementId)
    {
        foreach (var device in GetDevices(deviceType))
            if (device.GetButtonUp(elementId))
                return true;
        return false;
    }

    public bool GetButton(EInputDeviceType deviceType, int elementId)
    {
        foreach (var device in GetDevices(deviceType))
            if (device.GetButton(elementId))
                return true;
        return false;
    }

    public float GetAxis(EInputDeviceType deviceType, int elementId)
    {
        // The first device with a value other than 0 decides; values are not added up. With 0 from
        // the first and -0.4 from the second the result is -0.4.
        foreach (var device in GetDevices(deviceType))
            if (device.GetAxis(elementId) is not 0 and var value)
                return value;
        return 0;
    }

    public void EnableDevice(EInputDeviceType deviceType, bool enable)
    {
        foreach (var device in GetDevices(deviceType))
            device.SetEnable(enable);
    }

    public bool HasAnyInput()
    {
        foreach (var (_, devices) in devices_)
            foreach (var device in devices)
                if (device is { IsConnected: true, IsEnable: true } && device.HasAnyInput())
                    return true;
        return false;
    }

    void Connect(IInputDevice device)
    {
        AddDevice(device);
        OnDeviceConnected?.Invoke(device);
    }

    void RemoveLost()
    {
        var gamepads = GetDevices(EInputDeviceType.Joystick);
        // Backwards, so that RemoveAt shifts only entries already seen.
        for (var i = gamepads.Count - 1; i >= 0; i--)
            if (gamepads[i] is { IsConnected: false } lost)
            {
                gamepads.RemoveAt(i);
                OnDeviceDisconnected?.Invoke(lost);
            }
    }

    void FollowPlayer()
    {
        var active = FindActive();
        // Noted before the return below, since a change between two connected gamepads stops
        // there.
        gamepadInHand_ = active as IGamePadDevice ?? gamepadInHand_;
        // Nothing more to do while the kind stays the same and its device is connected. The !
        // holds because DeviceType is None without a last device, and no list is kept for None.
        if (active == null || active.DeviceType == DeviceType && lastInputDevice_!.IsConnected)
            return;
        var last = DeviceType;
        lastInputDevice_ = active;
        lastGamePadDevice_ = active as IGamePadDevice ?? lastGamePadDevice_;
        // One gamepad in the place of another is no news.
        if (last != active.DeviceType)
            OnDeviceChanged?.Invoke(last, active.DeviceType);
    }

    IInputDevice? FindActive()
    {
        // Devices that are switched off are passed over, so they cannot become the one in use.
        foreach (var (_, devices) in devices_)
            foreach (var device in devices)
                if (device is { IsConnected: true, IsEnable: true } && device.IsLastActiveController())
                    return device;
        return null;
    }
}
