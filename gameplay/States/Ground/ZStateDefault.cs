using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands and moves as its kind does.</summary>
sealed class ZStateDefault(EActorState state) : ZState(state)
{
    /// <summary>Who is busy has no time for pastimes.</summary>
    ZStateRandomAnimComp? Pastimes => State == EActorState.ActorStateDefault ? Host.GetComponent<ZStateRandomAnimComp>() : null;

    ZStateNpcPerformComp? Reactions => State == EActorState.ActorStateDefault && Host.GetComponent<ZStateNpcPerformComp>() is { HasReactions: true } reactions ? reactions : null;

    public override void OnEnter(EActorState lastState)
    {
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
}
