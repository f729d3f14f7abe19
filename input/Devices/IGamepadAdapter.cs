namespace Orvex.ZInput;

/// <summary>One gamepad for who has no need of input actions.</summary>
public interface IGamepadAdapter
{
    bool IsConnected { get; }
    EGamepadType GamepadType { get; }

    bool GetButtonUp(GamepadElement element);
    bool GetButtonDown(GamepadElement element);
    bool GetButton(GamepadElement element);
    float GetAxis(GamepadElement element);

    /// <summary>-1, 0 or 1.</summary>
    float GetAxisRaw(GamepadElement element);

    void SetVibration(GamepadVibration vibration);
    GamepadVibration GetVibration();
}
