using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands and moves as its kind does.</summary>
sealed class ZStateDefault(EActorState state) : ZState(state)
{
    /// <summary>Who is busy has no time for pastimes.</summary>
    ZStateRandomAnimComp? Pastimes => State == EActorState.ActorStateDefault ? Host.GetComponent<ZStateRandomAnimComp>() : null;

    public override void OnEnter(EActorState lastState)
    {
        Host.StateMoveComp?.Init(lastState);
        Pastimes?.Init(lastState);
        Host.GetComponent<ZStateBulletMoveComp>()?.Init(lastState);
    }

    public override void OnExit(EActorState toState)
    {
        Host.GetComponent<ZStateBulletMoveComp>()?.UnInit(toState);
        Pastimes?.UnInit(toState);
        Host.StateMoveComp?.UnInit(toState);
    }
}
