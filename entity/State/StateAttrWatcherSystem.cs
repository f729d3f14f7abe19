/*
 * Follows the server's state attribute through two subscriptions, one for creation and one for
 * changes. Entities other than the player normally end in Enter, which runs the state machine and
 * sets the HUD masks. An NPC with a baked state only stores the new one, and a vehicle that the
 * player controls is switched through its CtrlComp. For the player ForceSyncPlayerState is called,
 * on a change only if isForceSwitch agrees.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Brings entities into the states that the server says. The player has a mind of its own and is only corrected.</summary>
[RegisterService]
public sealed class StateAttrWatcherSystem : ZSystemBase
{
    /// <summary>An NPC in no state that waits for the end of a talk.</summary>
    const int NothingBaked = -1;

    static readonly EAttrModelType[] hiddenWhenDead =
        [EAttrModelType.EHudTalkSwitchMask, EAttrModelType.EHudTitleSwitchMask, EAttrModelType.EHudPartBloodMask];

    public StateAttrWatcherSystem(IPureEntityQuery<AttrStateComponent> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => OnAttrCreate(created.Entity as ZEntity)).DisposeWith(this);
        query.Subscribe<PureComponentChangedEvent<AttrStateComponent>>(static change => OnAttrChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    static void OnAttrCreate(ZEntity? entity)
    {
        if (entity == null)
            return;
        if (entity.IsPlayer)
        {
            ZWorld.Instance.ForceSyncPlayerState(false);
            return;
        }
        // Nothing is held back at first, so changes of an NPC are entered directly until this
        // attribute takes another value.
        entity.SetAttr(EAttrLocalType.EAttrBakeState, NothingBaked);
        // Whom this client has made it also lets be born.
        if ((EActorState)entity.GetLocalAttrState() != EActorState.ActorStateBorn)
            Enter(entity, (EActorState)entity.GetAttrState());
    }

    static void OnAttrChanged(ZEntity? entity)
    {
        if (entity == null)
            return;
        // Written ahead of the state, so that a state entered below finds the current death type.
        entity.SetLocalAttrDeadType(entity.GetAttrDeathType());
        var to = (EActorState)entity.GetAttrState();
        if (entity.IsPlayer)
        {
            if (isForceSwitch(entity.StateMachine.CurrentState, to, entity))
                ZWorld.Instance.ForceSyncPlayerState(to == EActorState.ActorStateSkill);
            return;
        }
        var from = (EActorState)entity.GetLocalAttrState();
        // Only a repeated interaction is dropped here; another repeat, such as skill to skill,
        // goes on.
        if (from == EActorState.ActorStateInteraction && to == EActorState.ActorStateInteraction)
            return;
        // While an NPC has a baked state, each new one overwrites it and is not entered.
        if (entity.EntType == EEntityType.EntNpc && entity.GetAttr<int>(EAttrLocalType.EAttrBakeState) != NothingBaked)
            entity.SetAttr(EAttrLocalType.EAttrBakeState, (int)to);
        else if (!entity.IsPlayerControlVehicle)
            Enter(entity, to);
        else if (IsBeyondDriver(from) || IsBeyondDriver(to))
            entity.CtrlComp?.ForceSwitchState(to);
    }

    static void Enter(ZEntity entity, EActorState state)
    {
        entity.StateMachine.EnterState(state);
        // Written on each entry and not only on death, so the next state takes back what death has
        // set.
        foreach (var mask in hiddenWhenDead)
            HudUtility.SetHudSwitchValue(entity.Model, mask, EHudVisibleSource.EDead, state == EActorState.ActorStateDead);
    }

    /// <summary>
    /// The arms are tried from the top, so self photo to itself is refused before the wider arm
    /// accepts self photo to anything else. Default to dead is forced, default to default is not,
    /// and default to skill is forced only with IsListenServer set.
    /// </summary>
    static bool isForceSwitch(EActorState from, EActorState to, ZEntity entity) => (from, to) switch
    {
        (EActorState.ActorStateSelfPhoto, EActorState.ActorStateSelfPhoto) => false,
        (EActorState.ActorStateSelfPhoto, _) or (EActorState.ActorStateDefault, EActorState.ActorStateSelfPhoto) => true,
        (EActorState.ActorStateAction, EActorState.ActorStateDefault) => true,
        _ => IsBeyondPlayer(from) || IsBeyondPlayer(to) || to == EActorState.ActorStateSkill && entity.GetSkillValue().IsListenServer,
    };

    /// <summary>Only the server begins and ends these for a player.</summary>
    static bool IsBeyondPlayer(EActorState state) => state
        is EActorState.ActorStateFishing or EActorState.ActorStateDead or EActorState.ActorStateStiff or EActorState.ActorStateSwimStiff
        or EActorState.ActorStateBorn or EActorState.ActorStateTelePort or EActorState.ActorStateFallTelePort or EActorState.ActorStateResurrection
        or EActorState.ActorStateHomelandEdit or EActorState.ActorStateRide or EActorState.ActorStateRideControl;

    /// <summary>
    /// For a vehicle that the player controls, one of these on either side of the change is enough:
    /// default to dead is forced, default to ride is ignored.
    /// </summary>
    static bool IsBeyondDriver(EActorState state) => state
        is EActorState.ActorStateSkill or EActorState.ActorStateDead or EActorState.ActorStateBorn or EActorState.ActorStateTelePort
        or EActorState.ActorStateFallTelePort;
}
