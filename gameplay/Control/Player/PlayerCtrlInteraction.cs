using Zproto;

namespace Orvex.ZGame;

/// <summary>Deals with somebody or something, and does nothing else. It begins and ends with that.</summary>
public sealed class PlayerCtrlInteraction : PlayerCtrlBase
{
    EEntityType interEntType_;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // It may not have arrived yet, or be no entity at all.
        interEntType_ = ZEntity.UuidToEntType(Host.GetInteractionUuid());
        if (interEntType_ == EEntityType.EntCollection)
            Comp<CtrlCollectComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        if (interEntType_ == EEntityType.EntCollection)
            Comp<CtrlCollectComp>().UnInit(toState);
        interEntType_ = default;
        if (Host.Model is { } model && model.GetAttrActionInfoHasAction())
            model.SetAttrActionInfo(0, syncServer: true);
        base.OnExit(toState);
    }
}
