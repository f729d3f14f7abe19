using Orvex.SDK;
using Orvex.ZGame;
using Orvex.ZGame.DI;

[RegisterService]
public sealed class VibrateService : IVibrateService
{
    public void VibrateForTime(int duration) => ZDevices.StartVibration(duration);

    public void StopVibrate() => ZDevices.StopVibration();
}
