namespace Orvex.ZInput;

public interface IGamePadDevice : IInputDevice
{
    /// <summary>Decides which pictures of buttons the player sees.</summary>
    EGamepadType GamepadType { get; }

    bool IsVibrationSupported { get; }

    void SetVibration(GamepadVibration vibration);
    void StopVibration();
    void SetGamepadMatchRule(GamepadMatchRule? gamepadMatchRule);
}
