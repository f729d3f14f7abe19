/*
 * Sends each vibration call to both the device and the gamepad.
 */
using Orvex.SDK;
using Orvex.ZGame;
using Orvex.ZGame.DI;

/// <summary>The device that the player holds, or his gamepad.</summary>
[RegisterService]
public sealed class VibrateService : IVibrateService
{
    const float Level = 0.5f;

    public void VibrateForTime(int duration)
    {
        ZDevices.StartVibration(duration);
        // Hum gets seconds: 250 ms become 0.25, where a whole-number division would give 0.
        ZJoystickManager.Instance.Hum(Level, Level, duration / 1000f);
    }

    public void StopVibrate()
    {
        ZDevices.StopVibration();
        ZJoystickManager.Instance.SetVibration(GamepadVibration.None);
    }
}
