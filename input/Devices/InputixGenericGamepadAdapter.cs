/*
 * Asks the device service for its current gamepad on each call, so an answer may come from another
 * gamepad than the one before. With no gamepad, buttons are up and axes 0.
 */
namespace Orvex.ZInput;

/// <summary>Follows the player from gamepad to gamepad.</summary>
public sealed class InputixGenericGamepadAdapter(InputDeviceService devices) : IGamepadAdapter
{
    GamepadVibration vibration_;

    public bool IsConnected => devices.Gamepad is { IsConnected: true };
    public EGamepadType GamepadType => devices.Gamepad?.GamepadType ?? EGamepadType.None;

    public bool GetButtonUp(GamepadElement element) => devices.Gamepad?.GetButtonUp((int)element) ?? false;
    public bool GetButtonDown(GamepadElement element) => devices.Gamepad?.GetButtonDown((int)element) ?? false;
    public bool GetButton(GamepadElement element) => devices.Gamepad?.GetButton((int)element) ?? false;
    public float GetAxis(GamepadElement element) => devices.Gamepad?.GetAxis((int)element) ?? 0;
    /// <summary>
    /// No dead zone here: 0.01 gives 1, -0.3 gives -1.
    /// </summary>
    public float GetAxisRaw(GamepadElement element) => MathF.Sign(GetAxis(element));

    public void SetVibration(GamepadVibration vibration)
    {
        // Kept even with no gamepad, so GetVibration tells what was last asked for.
        vibration_ = vibration;
        devices.Gamepad?.SetVibration(vibration);
    }

    public GamepadVibration GetVibration() => vibration_;
}
