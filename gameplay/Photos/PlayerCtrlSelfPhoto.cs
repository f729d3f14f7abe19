/*
 * Runs the state of taking one's own picture. CheckEnter needs both the self photo input and a
 * state that CanEnterFrom allows. OnEnter starts the components for walking and turning, and
 * OnExit ends both before the base's own exit.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Takes a picture of himself, and can walk meanwhile.</summary>
public sealed class PlayerCtrlSelfPhoto : PlayerCtrlBase
{
    public override bool IsAutoEnterState => true;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState is EActorState.ActorStateDefault or EActorState.ActorStateAction or EActorState.ActorStateBorn ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override bool CheckEnter(float deltaTime) =>
        PlayerInputController.Instance.IsSelfPhoto && CanEnterFrom(Host.StateMachine.CurrentState) == ECheckEnterResult.ESuccess;

    /// <summary>
    /// Only the host's state counts here, not the input: the default state is let pass, and any
    /// other but the self photo's own ends it.
    /// </summary>
    public override bool CheckExit(float deltaTime) => (EActorState)Host.GetLocalAttrState() is not (EActorState.ActorStateDefault or EActorState.ActorStateSelfPhoto);

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Comp<CtrlMoveComp>().Init(fromState);
        Comp<CtrlSelfPhotoComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlMoveComp>().UnInit(toState);
        Comp<CtrlSelfPhotoComp>().UnInit(toState);
        base.OnExit(toState);
    }
}
