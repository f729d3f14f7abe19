/*
 * Takes the rule of what is planted in the field and is met as soon as one item the rule names has
 * a count above zero.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player has something that what grows there likes.</summary>
[RegisterService]
public sealed class HasFertilizerCondition(IItemDataService items) : ZCondition(EGlobalConditionType.GlobalConditionTypeHasFertilizer, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid)
    {
        if (HomeConditions.RuleOf(uuid) is not { } rule)
            return false;
        // The first number of an entry is the item id.
        foreach (var kind in rule.Fertilize)
            if (kind.Length > 0 && items.TryGetItemCountByConfigID(kind[0]) > 0)
                return true;
        return items.TryGetItemCountByConfigID(rule.DesexFertilize) > 0;
    }
}
