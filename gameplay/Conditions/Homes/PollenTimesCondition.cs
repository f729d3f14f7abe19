using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>No pollen has come to the field yet.</summary>
[RegisterService]
public sealed class PollenTimesCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypePollenTimes, 0, EConditionEventType.Entity)
{
    /// <summary>
    /// Missing farmland info counts as no pollen and meets the condition; only a missing field or
    /// structure makes it fail.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.FieldOf(uuid)?.GetStructure() is { } field && field.FarmlandInfo?.PollenInstance == null;
}
