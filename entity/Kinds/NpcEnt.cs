/*
 * Sets up an NPC and answers questions about its group and its weight. OnCreate resets the cached
 * weight, sets the layer and reports the NPC to the goal guide. The group getters read a component
 * that may be absent and have fallbacks for that.
 */
using DAraz.Pool;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(NpcEnt__Storage))]
public sealed partial class NpcEnt : ZEntity<NpcEnt>
{
    public NpcEnt() => (Buff, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntNpc;

    public override int WatchCount => 3;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public NpcBehaviorComp? NpcBehaviorComp => GetComponent<NpcBehaviorComp>();

    /// <summary>How much others depend on the body of this one being there.</summary>
    public ENpcWeight NpcWeight => weight_ ??= ZEntityHelper.CalculateNpcWeight(BaseId, SourceType);
    /// <summary>
    /// Null means not yet calculated. The first read of NpcWeight fills it from BaseId and
    /// SourceType, and later reads reuse it until OnCreate clears it.
    /// </summary>
    ENpcWeight? weight_;

    /// <summary>
    /// A group of four with a center gives 4. Without a center, or with a Count of 1 or less, the
    /// NPC counts as a group of one.
    /// </summary>
    public int GroupCount => Group is { HasGroupCenter: true, Count: > 1 } group ? group.Count : 1;

    public int GroupId => Group is { HasGroupCenter: true } group ? group.GroupId : 0;

    /// <summary>
    /// Asks Has before Get, so an NPC without the component yields a default value instead, and
    /// GroupId then falls back to 0.
    /// </summary>
    EntityGroupCenterComponent Group => PureComponents.Has<EntityGroupCenterComponent>() ? PureComponents.Get<EntityGroupCenterComponent>() : default;

    public override void Recycle() => ZObjectPool<NpcEnt>.Shared.Recycle(this);

    public override void UpdateView(bool isInView)
    {
        base.UpdateView(isInView);
        // Only who is in view hears of the player's steps.
        PureComponents.Get<LocalAttrVirtualPosComponent>().IsDirty = true;
    }

    protected override void OnCreate()
    {
        // Instances are reused through the pool, so a weight from an earlier BaseId must not live
        // on.
        weight_ = null;
        Model!.SetAttrGoLayer(ZLayerUtils.LAYER_NPC);
        // Asks first whether the manager exists, so Instance is not touched when it does not.
        if (GoalGuideMgr.IsCreated)
            GoalGuideMgr.Instance.MarkNpc(this);
    }

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<NpcBehaviorComp>();
        RegComponent<InsightComp>();
        RegComponent<PassiveSkillComp>();
        RegComponent<ObjComp>();
        RegComponent<MiniMapComp>();
        RegComponent<AIComp>();
        RegComponent<SimulateHandInHandComp>();
        RegComponent<CtrlWayPointComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateMoveComp>();
        RegComponent<ZStateNpcPerformComp>();
        RegComponent<ZStateNpcInteractComp>();
        RegComponent<ZStateRandomAnimComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<MoveVelocityWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
    }
}
