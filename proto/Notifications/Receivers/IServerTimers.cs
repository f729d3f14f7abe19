using Zproto;

namespace Zservice;

/// <summary>Timers that the server sets.</summary>
public interface IServerTimers
{
    /// <summary>Replaces all of them.</summary>
    void AddNewConfigData(NotifyTimerListParam? timers);

    /// <summary>Changes one that is there.</summary>
    void UpdateNewConfigData(TimerInfo? timer);
}
