/*
 * Compares the stage of the house item behind the uuid, as a number, with the first parameter; any
 * other entity, or none, fails.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A field is at this stage.</summary>
[RegisterService]
public sealed class FarmlandStateCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeFarmlandState, 1, EConditionEventType.Entity)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.FieldOf(uuid) is { } field && (int)field.GetFarmlandState() == parameters[0];
}
