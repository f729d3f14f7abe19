/*
 * Keeps the timers the server has announced, by configuration id, and answers questions about
 * them. AddNewConfigData replaces the whole set, while UpdateNewConfigData changes one known item
 * in place. Callbacks for an id without an item wait in cbDic_ and are handed over when a list
 * brings that id. Questions about an unknown id give null, false or zeros.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the server says about its timers, and who wants to hear of them.</summary>
public sealed class ZCfgTimerService(ITimeEventSchedulerService schedulerService)
    : ZSingleton<ZCfgTimerService>, ICfgTimerService, ILifecycle, ILoginLogout, IInitAsync
{
    readonly Dictionary<long, ZCfgTimerItem> dic_ = new(64);

    /// <summary>Callbacks for timers that were not there when they came.</summary>
    readonly Dictionary<long, List<ZTimeEventSchedulerCallback>> cbDic_ = [];

    public void Init() { }

    public VeltTask InitAsync() => VeltTask.Completed;

    public void OnLogin() { }

    public void OnLogout()
    {
        Clear();
        cbDic_.Clear();
    }

    public void UnInit() => OnLogout();

    public ZCfgTimerItem? GetZCfgTimerItem(long id) => dic_.GetValueOrDefault(id);

    public void GetZCfgTimerItemValue(long id, out long start, out long end, out long duration) =>
        (start, end, duration) = dic_.TryGetValue(id, out var item) ? (item.StartTime, item.EndTime, item.Duration) : default;

    public bool IsInTimeRange(long id) => dic_.TryGetValue(id, out var item) && item.IsInTimeRange();

    /// <summary>
    /// Comparing with true turns a missing item or a missing scheduler item into false.
    /// </summary>
    public bool IsInTimeValid(long id, long curTime) => GetZCfgTimerItem(id)?.TimeEventSchedulerItem?.IsInTimeRange(curTime) == true;

    public void GetZCfgTimerStartEndTime(long id, out bool hasEnd, out long start, out long end)
    {
        (hasEnd, start, end) = (false, 0, 0);
        GetZCfgTimerItem(id)?.GetZCfgTimerStartEndTime(out hasEnd, out start, out end);
    }

    public void GetZCfgTimerStartEndTimeByOffset(long id, int offsetIndex, out long start, out long end)
    {
        (start, end) = (0, 0);
        GetZCfgTimerItem(id)?.TimeEventSchedulerItem?.GetZCfgTimerStartTime(offsetIndex, out start, out end);
    }

    public void RegisterTimerAction(long id, ZTimeEventSchedulerCallback? callback)
    {
        if (callback == null)
            return;
        if (dic_.TryGetValue(id, out var item))
            item.RegisterTimerAction(callback);
        else if (cbDic_.TryGetValue(id, out var waiting))
            waiting.Add(callback);
        else
            cbDic_.Add(id, [callback]);
    }

    /// <summary>
    /// Looks in both places, because callbacks that waited stay in cbDic_ after they were handed to
    /// an item. Delegates are equal when target and method are, so the caller need not keep the
    /// same instance.
    /// </summary>
    public void UnRegisterTimerAction(long id, ZTimeEventSchedulerCallback? callback)
    {
        GetZCfgTimerItem(id)?.UnRegisterTimerAction(callback);
        if (cbDic_.TryGetValue(id, out var waiting))
            waiting.RemoveAll(other => other == callback);
    }

    public void AddNewConfigData(NotifyTimerListParam? timers)
    {
        Clear();
        foreach (var timer in timers!.TimerInfoList)
        {
            // The last word on a timer counts.
            if (dic_.Remove(timer.CfgId, out var old))
                old.UnInit();
            var item = new ZCfgTimerItem(timer, schedulerService);
            dic_.Add(timer.CfgId, item);
            // The waiting list is not emptied here, so the item that the next list builds for this
            // id gets the same callbacks again.
            cbDic_.GetValueOrDefault(timer.CfgId)?.ForEach(item.RegisterTimerAction);
        }
        CallLuaBridge.SendEvent("Time_Service_Init");
    }

    /// <summary>
    /// An id that no list has brought is ignored.
    /// </summary>
    public void UpdateNewConfigData(TimerInfo? timer) => GetZCfgTimerItem(timer!.CfgId)?.UpdateNewData(timer);

    /// <summary>
    /// Leaves cbDic_ alone, since AddNewConfigData still needs it afterwards; only logout forgets
    /// the waiting callbacks.
    /// </summary>
    void Clear()
    {
        foreach (var item in dic_.Values)
            item.UnInit();
        dic_.Clear();
    }
}
