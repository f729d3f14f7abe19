namespace Orvex.ZInput;

/// <summary>Levels from 0 to 1, times in seconds.</summary>
public readonly record struct GamepadVibration(float LeftMotorLevel, float RightMotorLevel, float LeftMotorDuration, float RightMotorDuration)
{
    public static readonly GamepadVibration None;
}
