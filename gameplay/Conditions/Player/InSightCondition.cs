/*
 * Compares the player's insight flag with the first parameter; without a player, null equals no
 * number.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class InSightCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeInSight, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player?.GetAttr<int>(EAttrType.AttrInsightFlag) == parameters[0];
}
