using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Timers that the server sets, by their ids. All times are seconds.</summary>
[ExportServiceToLua("ZCfgTimerService")]
public interface ICfgTimerService
{
    ZCfgTimerItem? GetZCfgTimerItem(long id);

    void GetZCfgTimerItemValue(long id, out long start, out long end, out long duration);

    /// <summary>Between its first start and its last end.</summary>
    bool IsInTimeRange(long id);

    /// <summary>Within one of its windows.</summary>
    /// <param name="curTime">0 for now</param>
    bool IsInTimeValid(long id, long curTime);

    /// <summary>What to show of it.</summary>
    void GetZCfgTimerStartEndTime(long id, out bool hasEnd, out long start, out long end);

    void GetZCfgTimerStartEndTimeByOffset(long id, int offsetIndex, out long start, out long end);

    /// <summary>Also for a timer that the server has not told of yet.</summary>
    void RegisterTimerAction(long id, ZTimeEventSchedulerCallback? callback);

    void UnRegisterTimerAction(long id, ZTimeEventSchedulerCallback? callback);

    /// <summary>Replaces all timers.</summary>
    void AddNewConfigData(NotifyTimerListParam? timers);

    /// <summary>Changes one that is there.</summary>
    void UpdateNewConfigData(TimerInfo? timer);
}
