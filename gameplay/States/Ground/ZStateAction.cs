using Zproto;

namespace Orvex.ZGame;

/// <summary>Acts where it stands. What it acts ends with the state.</summary>
sealed class ZStateAction() : ZState(EActorState.ActorStateAction)
{
    public override void OnEnter(EActorState lastState)
    {
        if (Host.IsPlayer)
            Host.SetLocalAttrInBattleShow(false);
        Host.StateMoveComp?.Init(lastState);
    }

    public override void OnExit(EActorState toState)
    {
        Host.StateMoveComp?.UnInit(toState);
        if (toState != EActorState.ActorStateAction)
            Host.Model.SetAttrActionInfo(0);
    }
}
