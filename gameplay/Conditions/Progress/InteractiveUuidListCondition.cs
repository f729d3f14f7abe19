using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is open to this player alone, or with a flag: is not.</summary>
[RegisterService]
public sealed class InteractiveUuidListCondition(ICharInteractiveUuidListService boxes) : ZCondition(EGlobalConditionType.GlobalConditionTypeInteractionUuidList, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        boxes.CheckHasUuid(uuid) != parameters.IsSet(0);
}
