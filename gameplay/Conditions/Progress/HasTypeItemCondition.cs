/*
 * Counts what the player has of the item type in the first parameter; reaching the second is
 * enough.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class HasTypeItemCondition(IItemDataService items) : ZCondition(EGlobalConditionType.GlobalConditionTypeHasTypeItem, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        items.TryGetItemCountByType(parameters[0]) >= parameters[1];
}
