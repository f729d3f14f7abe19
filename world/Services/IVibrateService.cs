namespace Orvex.ZGame;

/// <summary>Lets the device in the player's hands shake.</summary>
public interface IVibrateService
{
    /// <param name="duration">milliseconds</param>
    void VibrateForTime(int duration);

    void StopVibrate();
}
