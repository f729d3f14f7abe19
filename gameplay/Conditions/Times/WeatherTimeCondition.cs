using Orvex.Utility;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hours of the game's own day, also over midnight.</summary>
[RegisterService]
public sealed class WeatherTimeCondition() : ZCondition(EGlobalConditionType.GlobalConditionWeatherTime, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        var (from, to, now) = (parameters[0], parameters[1], ZServerTime.Instance.GetWeatherCurTime());
        // Both ends count. From 22 to 4 wraps, so 23 and 3 are in and 12 is out; equal ends cover
        // the whole day.
        return from < to ? now >= from && now <= to : now >= from || now <= to;
    }
}
