namespace Orvex.ZGame;

/// <summary>The time of day in the scene, in hours. There is none in scenes without weather.</summary>
public interface IWeatherClock
{
    /// <summary>-1 when nothing tells it.</summary>
    float GetCurWeatherTime24();

    void SetCurWeatherTime24(float time24, bool isForced);

    /// <summary>Whether the time follows the server's.</summary>
    void SetUpdateWeatherByServer(bool isUpdate);
}
