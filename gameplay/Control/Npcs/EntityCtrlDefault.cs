/*
 * Starts the way-point component when an NPC enters the default state and stops it on leaving;
 * other entities, or NPCs without the component, do nothing.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>People follow their paths.</summary>
sealed class EntityCtrlDefault : StateCtrlBase
{
    CtrlWayPointComp? Path => Host.EntType == EEntityType.EntNpc ? Host.GetComponent<CtrlWayPointComp>() : null;

    public override void OnEnter(EActorState fromState) => Path?.Init(fromState);

    public override void OnExit(EActorState toState) => Path?.UnInit(toState);
}
