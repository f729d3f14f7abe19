/*
 * Turns one Inputix joystick into a device whose elements go by GamepadElement numbers. Reads of
 * single buttons and axes pass through Find, which translates the number to a template element;
 * FindButton and GetAxis then let an axis be read as a button and a button as an axis. The gamepad
 * type is worked out when a match rule is set, and kept until the next one.
 */
using DAraz;
using Inputix;

namespace Orvex.ZInput;

/// <summary>Elements are those of <see cref="GamepadElement"/>, whatever the make.</summary>
public sealed class InputixGamepadDevice : IGamePadDevice
{
    /// <summary>By our own numbers, from 1 on.</summary>
    static readonly int[] templateElements = [0, 1, 2, 3, 11, 13, 4, 5, 6, 7, 8, 9, 14, 15, 16, 26, 10, 12, 17, 18, 23, 24, 19, 21, 22, 20];

    readonly Joystick joystick_;

    public InputixGamepadDevice(Joystick joystick, GamepadMatchRule? matchRule)
    {
        joystick_ = joystick;
        SetGamepadMatchRule(matchRule);
    }

    public int DeviceId => joystick_.Id;
    public string DeviceName => joystick_.Name;
    public EInputDeviceType DeviceType => EInputDeviceType.Joystick;
    public bool IsConnected => InputixDevices.IsReady && joystick_.IsConnected;
    public bool IsEnable { get; private set; } = true;

    public EGamepadType GamepadType { get; private set; }
    public bool IsVibrationSupported => true;

    public void SetEnable(bool enable) => IsEnable = enable;

    /// <summary>
    /// Without a rule the type is XBOX. The constructor calls this too, so GamepadType is set from
    /// the start.
    /// </summary>
    public void SetGamepadMatchRule(GamepadMatchRule? gamepadMatchRule) => GamepadType = gamepadMatchRule?.Match(joystick_.Name, -1, -1) ?? EGamepadType.XBOX;

    /// <summary>
    /// JustPressed counts too, so a press let go within the same frame is not missed.
    /// </summary>
    public bool GetButton(int elementId) => FindButton(elementId) is { Value: true } or { JustPressed: true };
    public bool GetButtonDown(int elementId) => FindButton(elementId) is { JustPressed: true };
    public bool GetButtonUp(int elementId) => FindButton(elementId) is { JustReleased: true };

    public float GetAxis(int elementId) => Find(elementId) switch
    {
        AxisElement axis => axis.Value,
        ButtonElement { Value: true } => 1,
        _ => 0,
    };

    public bool HasAnyInput() => IsEnable && InputixDevices.IsReady && joystick_.AnyButton();

    public bool IsLastActiveController() => IsEnable && InputixDevices.IsReady && InputixDevices.LastActive == joystick_;

    public void SetVibration(GamepadVibration vibration)
    {
        // The request is dropped without an error if the joystick is gone or cannot vibrate.
        if (IsConnected && joystick_.SupportsVibration)
            joystick_.SetVibration(vibration.LeftMotorLevel, vibration.RightMotorLevel, vibration.LeftMotorDuration, vibration.RightMotorDuration);
    }

    public void StopVibration() => SetVibration(GamepadVibration.None);

    ButtonElement? FindButton(int elementId) => Find(elementId) switch
    {
        ButtonElement button => button,
        AxisElement axis => axis.AsButton,
        _ => null,
    };

    Element? Find(int elementId)
    {
        // Numbers start at 1, so 1 reads index 0 and 5 reads index 4, which is element 11. 0 and
        // numbers above 26 never reach the array and end in the error below.
        if (elementId > 0 && elementId <= templateElements.Length && joystick_.Gamepad.GetElement(templateElements[elementId - 1]) is { } element)
            return element;
        ZDebug.LogError("[ZInput] Gamepad element not found: " + (GamepadElement)elementId);
        return null;
    }
}
