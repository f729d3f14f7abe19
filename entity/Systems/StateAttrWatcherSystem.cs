/*
 * Handles creation and change of the state component, skipping what is no ZEntity. Entities other
 * than the player go through Enter, which writes the local state and runs the state machine; the
 * next change reads that local state to recognise a repeated interaction. The player's state is
 * not entered here but synced through ForceSyncPlayerState, on a change only if isForceSwitch
 * agrees.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Takes all but the player into the states that the server says. The player's own control is overruled only by some.</summary>
[RegisterService]
public sealed class StateAttrWatcherSystem : ZSystemBase
{
    /// <summary>
    /// While EAttrBakeState holds this, an NPC enters new states at once; with another value they
    /// are only stored there.
    /// </summary>
    const int NothingBaked = -1;

    public StateAttrWatcherSystem(IPureEntityQuery<AttrStateComponent> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created =>
        {
            if (created.Entity is ZEntity entity)
                OnAttrCreate(entity);
        }).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<AttrStateComponent>>(static changed =>
        {
            if (changed.Aspect.Entity is ZEntity entity)
                OnAttrChanged(entity);
        }).DisposeWith(this);
    }

    static void OnAttrCreate(ZEntity entity)
    {
        if (entity.IsPlayer)
        {
            ZWorld.Instance.ForceSyncPlayerState(false);
            return;
        }
        entity.SetAttr(EAttrLocalType.EAttrBakeState, NothingBaked);
        Enter(entity, (EActorState)entity.GetAttrState());
    }

    static void OnAttrChanged(ZEntity entity)
    {
        // Done for the player as well, and ahead of the state, so that a state entered below finds
        // the current death type.
        entity.SetLocalAttrDeadType(entity.GetAttrDeathType());
        var to = (EActorState)entity.GetAttrState();
        if (entity.IsPlayer)
        {
            // The flag passed on is true only for a switch to skill. Dead to skill gets there,
            // default to skill does not.
            if (isForceSwitch(entity.StateMachine.CurrentState, to))
                ZWorld.Instance.ForceSyncPlayerState(to == EActorState.ActorStateSkill);
        }
        else if (entity.EntType == EEntityType.EntNpc && entity.GetAttr<int>(EAttrLocalType.EAttrBakeState) != NothingBaked)
            entity.SetAttr(EAttrLocalType.EAttrBakeState, (int)to);
        else if ((to, (EActorState)entity.GetLocalAttrState()) != (EActorState.ActorStateInteraction, EActorState.ActorStateInteraction))
            Enter(entity, to);
    }

    static void Enter(ZEntity entity, EActorState state)
    {
        // Written before the machine runs, so that whatever entering triggers reads the new local
        // state.
        entity.SetLocalAttrState((int)state);
        entity.StateMachine.EnterState(state);
    }

    /// <summary>
    /// The server's own states decide before the table is looked at, so default to ride, dead to
    /// default and even dead to dead are forced. In the table, self photo to itself must stay above
    /// the wider arm, which would accept it. Action to default is forced, default to action is not.
    /// </summary>
    internal static bool isForceSwitch(EActorState from, EActorState to) => IsOfServer(from) || IsOfServer(to) || (from, to) switch
    {
        (EActorState.ActorStateSelfPhoto, EActorState.ActorStateSelfPhoto) => false,
        (EActorState.ActorStateSelfPhoto, _) or (EActorState.ActorStateAction, EActorState.ActorStateDefault) or (EActorState.ActorStateDefault, EActorState.ActorStateSelfPhoto) => true,
        _ => false,
    };

    /// <summary>Nobody enters or leaves these by himself.</summary>
    static bool IsOfServer(EActorState state) => state is EActorState.ActorStateFishing or EActorState.ActorStateDead or EActorState.ActorStateStiff
        or EActorState.ActorStateSwimStiff or EActorState.ActorStateBorn or EActorState.ActorStateTelePort or EActorState.ActorStateFallTelePort
        or EActorState.ActorStateResurrection or EActorState.ActorStateHomelandEdit or EActorState.ActorStateRide or EActorState.ActorStateRideControl;
}
