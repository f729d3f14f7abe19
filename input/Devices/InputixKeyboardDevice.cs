/*
 * Answers for the one Inputix keyboard, with key codes as element ids. Input is read only behind
 * IsReading, so a keyboard that is switched off, or Inputix not being ready, gives false and 0.
 */
using Inputix;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Elements are key codes.</summary>
public sealed class InputixKeyboardDevice(IKeyboardLayoutProvider keyboardLayoutProvider) : IKeyboardDevice
{
    public int DeviceId => 0;
    public string DeviceName => "Inputix Keyboard";
    public EInputDeviceType DeviceType => EInputDeviceType.Keyboard;
    public bool IsConnected => true;
    public IKeyboardLayoutProvider KeyboardLayoutProvider { get; } = keyboardLayoutProvider;
    /// <summary>
    /// Read once, when the device is made.
    /// </summary>
    public int LayoutId { get; } = keyboardLayoutProvider.LayoutId;
    public bool IsEnable { get; private set; } = true;

    static Keyboard Keys => InputixDevices.Keyboard;

    bool IsReading => IsEnable && InputixDevices.IsReady;

    public void SetEnable(bool enable) => IsEnable = enable;

    /// <summary>
    /// GetKeyDown catches a key pressed and let go within one frame, when GetKey may be false
    /// already.
    /// </summary>
    public bool GetButton(int elementId) => IsReading && (Keys.GetKey((KeyCode)elementId) || Keys.GetKeyDown((KeyCode)elementId));
    public bool GetButtonDown(int elementId) => IsReading && Keys.GetKeyDown((KeyCode)elementId);
    public bool GetButtonUp(int elementId) => IsReading && Keys.GetKeyUp((KeyCode)elementId);
    public float GetAxis(int elementId) => GetButton(elementId) ? 1 : 0;

    /// <summary>Buttons of all other devices count too.</summary>
    public bool HasAnyInput() => IsReading && InputixDevices.AnyButton();

    public bool IsLastActiveController() => IsReading && InputixDevices.LastActive is Keyboard;
}
