using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is in a queue of riders; with a number, is in none.</summary>
[RegisterService]
public sealed class IsMagneticAttachCondition() : ZCondition(EGlobalConditionType.GlobalCOnditionTypeIsMagneticAttach, 1, EConditionEventType.Entity)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        ZEntityMgr.Instance.GetEntity(uuid) is { } entity && entity.GetAttrRideMagneticQueueId() != 0 != (parameters[0] != 0);
}
