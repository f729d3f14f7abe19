/*
 * Takes the hour of the server's time in the local time zone; the end is excluded, so 8 and 10
 * cover 8:00 to 9:59.
 */
using Orvex.Utility;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hours of the day.</summary>
[RegisterService]
public sealed class TimeCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeTimeHour, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        DateTimeOffset.FromUnixTimeMilliseconds(ZServerTime.Instance.GetServerTime()).ToLocalTime().Hour is var hour && hour >= parameters[0] && hour < parameters[1];
}
