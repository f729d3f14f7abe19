/*
 * Brings the tunnel flight sent by the server into the local tunnel attributes. Creation and
 * change both end in updateLocalAttr, which takes the tunnel id for every entity but stage, point
 * and progress only for those that are not the player.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How far an entity has flown through a wind tunnel. The player itself knows better where in it it is.</summary>
[RegisterService]
public sealed class TunnelFlyAttrWatcher : ZSystemBase
{
    public TunnelFlyAttrWatcher(IPureEntityQuery<AttrTunnelFlyComponent> query, ISubscriber<PureComponentChangedEvent<AttrTunnelFlyComponent>> subscriber)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => updateLocalAttr(created.Entity as ZEntity)).DisposeWith(this);
        subscriber.Subscribe(static change => updateLocalAttr(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    static void updateLocalAttr(ZEntity? entity)
    {
        if (entity == null)
            return;
        ref readonly var flight = ref entity.PureComponents.Get<AttrTunnelFlyComponent>();
        // Id 0 while the player still flies means that the flight is over. The control is told to
        // break it off, and the local id is not written here.
        if (flight.TunnelId == 0 && entity.IsPlayer && entity.StateMachine.CurrentState == EActorState.ActorStateTunnelFly)
        {
            entity.GetComponent<CtrlTunnelFlyComp>()?.InterruptFly();
            return;
        }
        entity.SetLocalAttrTunnelId(flight.TunnelId);
        if (!entity.IsPlayer)
        {
            entity.SetLocalAttrTunnelMoveStage((ETunnelMoveStage)flight.TunnelMoveStage);
            entity.SetLocalAttrTunnelPointIndex(flight.TunnelPointIndex);
            entity.SetLocalAttrTunnelPointT(flight.TunnelPointT);
        }
        // Comes after the setters, so that the wind is updated with the new values in place.
        entity.Model?.WindComp?.UpdateWindShow(EActorState.ActorStateAll);
    }
}
