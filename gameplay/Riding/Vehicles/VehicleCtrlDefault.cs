/*
 * Runs a vehicle on the ground: entry starts MoveCtrl, and exit stops MoveCtrl or auto-move,
 * whichever is running, because VehicleCtrlComp may have swapped them meanwhile.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands or runs.</summary>
public sealed class VehicleCtrlDefault : VehicleCtrlBase
{
    /// <summary>
    /// A skill gives way once it has reached its after stage.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateBorn || fromState == EActorState.ActorStateSkill && IsAfterSkill ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState) => Host.MoveCtrl!.Init(fromState);

    public override void OnExit(EActorState toState)
    {
        foreach (var comp in (ReadOnlySpan<ZCtrlComponent>)[Host.MoveCtrl!, Host.GetComponent<CtrlAutoMoveComp>()!])
            if (comp.IsInitialized)
                comp.UnInit(toState);
    }
}
