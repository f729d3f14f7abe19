using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[ExportServiceToLua("ZTimeEventSchedulerService")]
public interface ITimeEventSchedulerService
{
    /// <summary>The server's clock is known from now on. Only the first call counts.</summary>
    void StartScheduler();

    ZTimeSchedulerItem? GetTimeEventSchedulerItem(long id);

    /// <summary>Times and lengths are seconds. An end below 1 is none; without a length there are moments instead of windows.</summary>
    /// <returns>the id of the new item</returns>
    long AddTimerInfo(long startTime, long endTime, long duration, List<long>? offset, ETimerType timeType);

    void RemoveTimerInfo(long id);
}
