/*
 * Asks the timer's scheduler about the current server time, cut from milliseconds to whole
 * seconds; a missing timer or scheduler fails.
 */
using Orvex.Utility;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Within one of the timer's windows.</summary>
[RegisterService]
public sealed class TimerRunningCondition(ICfgTimerService timers) : ZCondition(EGlobalConditionType.GlobalConditionTypeTimerRunning, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        timers.GetZCfgTimerItem(parameters[0])?.TimeEventSchedulerItem?.IsInTimeRange(ZServerTime.Instance.GetServerTime() / 1000) == true;
}
