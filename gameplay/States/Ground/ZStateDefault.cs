using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands and moves as its kind does.</summary>
sealed class ZStateDefault(EActorState state) : ZState(state)
{
    public override void OnEnter(EActorState lastState) => Host.StateMoveComp?.Init(lastState);

    public override void OnExit(EActorState toState) => Host.StateMoveComp?.UnInit(toState);
}
