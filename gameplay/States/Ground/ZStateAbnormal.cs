using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves as ever, and begins and ends it for itself.</summary>
sealed class ZStateAbnormal() : ZState(EActorState.ActorStateAbnormal)
{
    public override void OnEnter(EActorState lastState) => StartMover(Host.StateMoveComp, State);

    public override void OnExit(EActorState toState) => EndMover(State);
}
