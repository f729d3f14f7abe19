/*
 * Asks the field found for the uuid whether it needs water; where there is no field, the condition
 * is not met.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A field is dry.</summary>
[RegisterService]
public sealed class FarmlandNeedWaterCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeFarmlandNeedWater, 0, EConditionEventType.Entity)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.FieldOf(uuid)?.GetFarmlandNeedWater() == true;
}
