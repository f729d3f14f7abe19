using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands and moves as its kind does.</summary>
sealed class ZStateDefault(EActorState state) : ZState(state)
{
    /// <summary>The one that was started: whoever aims moves in another way.</summary>
    ZStateComponent? mover_;

    /// <summary>Who is busy has no time for pastimes.</summary>
    ZStateRandomAnimComp? Pastimes => State == EActorState.ActorStateDefault ? Host.GetComponent<ZStateRandomAnimComp>() : null;

    ZStateNpcPerformComp? Reactions => State == EActorState.ActorStateDefault && Host.GetComponent<ZStateNpcPerformComp>() is { HasReactions: true } reactions ? reactions : null;

    public override void OnEnter(EActorState lastState)
    {
        mover_ = Host.GetComponent<ZStateFollowComp>() is { } following ? following
            : Host.GetLocalAttrIsAimingMode() && Host.GetComponent<ZStateEightDirMoveComp>() is { } aiming ? aiming : Host.StateMoveComp;
        mover_?.Init(lastState);
        Pastimes?.Init(lastState);
        Reactions?.Init(lastState);
        Host.GetComponent<ZStateBulletMoveComp>()?.Init(lastState);
    }

    public override void OnExit(EActorState toState)
    {
        Host.GetComponent<ZStateBulletMoveComp>()?.UnInit(toState);
        Reactions?.UnInit(toState);
        Pastimes?.UnInit(toState);
        mover_?.UnInit(toState);
        mover_ = null;
    }
}
