/*
 * Reads the pollen item from the plant's rule and is met by a count above zero; a uuid without a
 * rule fails.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player has pollen for what grows there.</summary>
[RegisterService]
public sealed class HasPollenCondition(IItemDataService items) : ZCondition(EGlobalConditionType.GlobalConditionTypeHasPollen, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.RuleOf(uuid) is { } rule && items.TryGetItemCountByConfigID(rule.Pollen) > 0;
}
