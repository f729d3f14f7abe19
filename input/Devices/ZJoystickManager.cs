using DAraz;
using DAraz.Interface;
using Orvex.Utility;

namespace Orvex.ZInput;

/// <summary>The gamepad for scripts. Without an adapter nothing is ever pressed.</summary>
public sealed class ZJoystickManager : ZSingleton<ZJoystickManager>, ILifecycle, IJoystickService
{
    const int HumSetting = 1029;

    IGamepadAdapter? gamepadAdapter_;

    public bool IsConnected => gamepadAdapter_?.IsConnected ?? false;
    public EGamepadType GamepadType => gamepadAdapter_?.GamepadType ?? EGamepadType.None;

    public void Init() { }
    public void UnInit() { }

    public void SetGamepadAdapter(IGamepadAdapter? adapter) => gamepadAdapter_ = adapter;

    public bool GetButtonUp(GamepadElement element) => gamepadAdapter_?.GetButtonUp(element) ?? false;
    public bool GetButtonDown(GamepadElement element) => gamepadAdapter_?.GetButtonDown(element) ?? false;
    public bool GetButton(GamepadElement element) => gamepadAdapter_?.GetButton(element) ?? false;
    public float GetAxis(GamepadElement element) => gamepadAdapter_?.GetAxis(element) ?? 0;
    public float GetAxisRaw(GamepadElement element) => gamepadAdapter_?.GetAxisRaw(element) ?? 0;
    public void SetVibration(GamepadVibration vibration) => gamepadAdapter_?.SetVibration(vibration);

    /// <summary>What the player should feel. A gamepad that lies beside the keyboard stays still, and so does that of who doesn't like it.</summary>
    public void Hum(float heavy, float light, float seconds)
    {
        if (ZInputManager.Instance.InputDeviceType == EInputDeviceType.Joystick && ZSettingUtility.GetSettingValueBoolById(HumSetting, out _))
            SetVibration(new(heavy, light, seconds, seconds));
    }

    /// <summary>For scripts, which cannot make a <see cref="GamepadVibration"/>.</summary>
    public void SetVibration(float leftLevel, float rightLevel, float leftSeconds, float rightSeconds) => SetVibration(new(leftLevel, rightLevel, leftSeconds, rightSeconds));

    public GamepadVibration GetVibration() => gamepadAdapter_?.GetVibration() ?? GamepadVibration.None;

    // Scripts may call these. The adapter sees by itself which gamepad is there.
    public void EnablePoint() { }
    public void OnGamepadConnected() { }
    public void OnGamepadDisconnected() { }
    public void OnGamepadTypeChanged() { }
}
