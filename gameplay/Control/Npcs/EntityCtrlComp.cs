/*
 * Registers the states of actors that did not come from the server and puts a new actor into its
 * first one.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Steers actors that this client made itself.</summary>
public sealed class EntityCtrlComp : CtrlCompBase
{
    public override bool CheckValid() => Host.SourceType != EEntitySourceType.EntitySourceServer;

    public override void OnCreate()
    {
        base.OnCreate();
        // Only Born is kept as a first state; an actor that arrives with another one, such as
        // Dead, starts in Default.
        ForceSwitchState((EActorState)Host.GetAttr<int>(EAttrType.AttrState) == EActorState.ActorStateBorn ? EActorState.ActorStateBorn : EActorState.ActorStateDefault);
    }

    protected override void RegStateCtrl()
    {
        Register(EActorState.ActorStateBorn, new EntityCtrlBorn());
        Register(EActorState.ActorStateDefault, new EntityCtrlDefault());
        Register(EActorState.ActorStateAction, new EntityCtrlOccupied());
        Register(EActorState.ActorStateInteraction, new EntityCtrlOccupied());
        Register(EActorState.ActorStateDead, new EntityCtrlDead());
    }
}
