using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Between the timer's first start and last end.</summary>
[RegisterService]
public sealed class TimerOpenCondition(ICfgTimerService timers) : ZCondition(EGlobalConditionType.GlobalConditionTypeTimerOpen, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        timers.GetZCfgTimerItem(parameters[0])?.IsInTimeRange() == true;
}
