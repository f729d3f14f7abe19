/*
 * Picks one mover on entry and starts the host's optional components beside it, then ends them in
 * reverse order on exit. Pastimes and reactions join in only if the state is ActorStateDefault.
 * Getting on or off a mount swaps the mover without leaving the state.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands and moves as its kind does.</summary>
sealed class ZStateDefault(EActorState state) : ZState(state), IRideLifecycle
{
    /// <summary>Who is busy has no time for pastimes.</summary>
    ZStateRandomAnimComp? Pastimes => State == EActorState.ActorStateDefault ? Host.GetComponent<ZStateRandomAnimComp>() : null;

    ZStateNpcPerformComp? Reactions => State == EActorState.ActorStateDefault && Host.GetComponent<ZStateNpcPerformComp>() is { HasReactions: true } reactions ? reactions : null;

    public override void OnEnter(EActorState lastState)
    {
        // Following comes before aiming, and aiming needs both the mode and its component;
        // otherwise the host's own mover is used.
        StartMover(Host.GetComponent<ZStateFollowComp>() is { } following ? following
            : Host.GetLocalAttrIsAimingMode() && Host.GetComponent<ZStateEightDirMoveComp>() is { } aiming ? aiming : Host.StateMoveComp, lastState);
        Pastimes?.Init(lastState);
        Reactions?.Init(lastState);
        Host.GetComponent<ZStateBulletMoveComp>()?.Init(lastState);
    }

    public override void OnExit(EActorState toState)
    {
        Host.GetComponent<ZStateBulletMoveComp>()?.UnInit(toState);
        Reactions?.UnInit(toState);
        Pastimes?.UnInit(toState);
        EndMover(toState);
    }

    public void OnRideUp() => ChangeMover();

    public void OnRideDown() => ChangeMover();

    /// <summary>Others may have been seen to stop just before.</summary>
    public void OnRiding()
    {
        // A stop would go on showing under a rider, so the four end types become idle.
        if (!Host.IsPlayer && Host.GetLocalAttrVirtualMoveType() is EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd or EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle)
            Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
    }

    void ChangeMover()
    {
        // Both calls name ActorStateDefault, so neither mover is told of a change of state.
        EndMover(EActorState.ActorStateDefault);
        StartMover(Host.StateMoveComp, EActorState.ActorStateDefault);
    }
}
