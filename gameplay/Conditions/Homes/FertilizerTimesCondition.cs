/*
 * Holds the number of fertilizings recorded on a field against the limit in its plant's rule;
 * without rule or structure it fails.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The field can take more of it.</summary>
[RegisterService]
public sealed class FertilizerTimesCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeFertilizerTimes, 0, EConditionEventType.Entity)
{
    /// <summary>
    /// A missing list counts as zero.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        HomeConditions.RuleOf(uuid) is { } rule && HomeConditions.FieldOf(uuid)?.GetStructure() is { } field
        && (field.FarmlandInfo?.Fertilizes?.Count ?? 0) < rule.FertilizeCount;
}
