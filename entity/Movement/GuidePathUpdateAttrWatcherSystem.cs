/*
 * Has the guide path worked out anew when the player is idle in the default state. Move type and
 * state lie in two components, so creation and change of both are watched, and the four
 * subscriptions run the same test.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Whoever comes to rest is shown the way anew.</summary>
[RegisterService]
public sealed class GuidePathUpdateAttrWatcherSystem : ZSystemBase
{
    public GuidePathUpdateAttrWatcherSystem(IPureEntityQuery<AttrStateComponent> query1, IPureEntityQuery<AttrMoveComponent> query2)
    {
        query1.Subscribe<AfterCreateLegacyComponentEvent>(static created => OnAttrChanged(created.Entity)).DisposeWith(this);
        query1.Subscribe<PureComponentChangedEvent<AttrStateComponent>>(static change => OnAttrChanged(change.Aspect.Entity)).DisposeWith(this);
        query2.Subscribe<AfterCreateLegacyComponentEvent>(static created => OnAttrChanged(created.Entity)).DisposeWith(this);
        query2.Subscribe<PureComponentChangedEvent<AttrMoveComponent>>(static change => OnAttrChanged(change.Aspect.Entity)).DisposeWith(this);
    }

    static void OnAttrChanged(ZPureEntity entity)
    {
        // Whichever component changes last finds both values in place and passes. IsCreated is
        // asked before Instance is touched, so nothing is recalculated while there is no manager.
        if (entity is PlayerEnt player && GoalGuideMgr.IsCreated && player.GetAttrMoveType() == EMoveType.MoveIdle && (EActorState)player.GetAttrState() == EActorState.ActorStateDefault)
            GoalGuideMgr.Instance.RecalculateGuidePath();
    }
}
