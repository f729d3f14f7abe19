/*
 * Asks the build service for a state and compares it as a number: the second parameter picks the
 * furniture, the first the state.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Furniture of this group is being built, or done.</summary>
[RegisterService]
public sealed class HousingItemBuildStateCondition(IHousingItemBuildService builds) : ZCondition(EGlobalConditionType.GlobalConditionTypeHousingItemBuildState, 2, EConditionEventType.World)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) => (int)builds.GetBuildState(parameters[1]) == parameters[0];
}
