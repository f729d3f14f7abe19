using Zproto;

namespace Orvex.Utility;

/// <summary>What the server clock needs of the running game.</summary>
public interface IServerTimeScene
{
    /// <summary>While one scene gives way to another.</summary>
    bool IsSwitching { get; }

    /// <summary>A scene that no server knows of.</summary>
    bool IsClientScene { get; }

    /// <summary>Start of the first game day, "yyyy-MM-dd HH:mm:ss" in the servers' zone.</summary>
    string WeatherStartTime { get; }

    /// <summary>Minutes that a game day takes.</summary>
    long WholeOneDayTime { get; }

    /// <summary>Has the conditions of a kind looked at again.</summary>
    void Publish(EGlobalConditionType condition);

    void ReportNetLatency(int milliseconds);
}
