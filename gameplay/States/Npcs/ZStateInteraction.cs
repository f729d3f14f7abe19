/*
 * Runs talking and moving side by side while an entity interacts, and publishes a message on
 * entering and on leaving. Talk may be missing, and only NPCs and characters have a mover.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Deals with somebody or something.</summary>
sealed class ZStateInteraction() : ZState(EActorState.ActorStateInteraction)
{
    public override void OnEnter(EActorState lastState)
    {
        GlobalBroker.GetPublisher<EnterStateInteraction>().Publish(new(Host));
        // The mover follows the player's input only outside the battle show, so this comes before
        // it starts.
        if (Host.IsPlayer)
            Host.SetLocalAttrInBattleShow(false);
        Talk?.Init(lastState);
        StartMover(Mover, lastState);
    }

    public override void OnExit(EActorState toState)
    {
        GlobalBroker.GetPublisher<LeaveStateInteraction>().Publish(new(Host));
        Talk?.UnInit(toState);
        EndMover(toState);
    }

    ZStateNpcInteractComp? Talk => Host.GetComponent<ZStateNpcInteractComp>();

    /// <summary>Others stand still.</summary>
    ZStateMoveComp? Mover => Host.EntType is EEntityType.EntNpc or EEntityType.EntChar ? Host.StateMoveComp : null;
}
