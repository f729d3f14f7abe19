/*
 * Runs the host's own mover while the state lasts; for the player, battle show is switched off
 * first.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Acts where it stands. What it acts ends with the state.</summary>
sealed class ZStateAction() : ZState(EActorState.ActorStateAction)
{
    public override void OnEnter(EActorState lastState)
    {
        if (Host.IsPlayer)
        {
            Host.SetLocalAttrInBattleShow(false);
            ZNpcBehaviourMgr.Instance.CallAction();
        }
        StartMover(Host.StateMoveComp, lastState);
    }

    public override void OnExit(EActorState toState)
    {
        EndMover(toState);
        // A change from one action to the next keeps the action info; other changes clear it.
        if (toState != EActorState.ActorStateAction)
            Host.Model.SetAttrActionInfo(0);
    }
}
