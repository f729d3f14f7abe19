/*
 * Looks for the current action id of the player's model among all parameters; without player or
 * model it fails.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Does one of these.</summary>
[RegisterService]
public sealed class ActionIdCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeActionId, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player?.Model is { } model && parameters.Contains(model.GetAttrActionInfoActionId());
}
