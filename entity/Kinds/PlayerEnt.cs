/*
 * Represents the character that the local player controls and carries it through scene changes.
 * Each scene method passes its step on to the components through EntityArchetype first and then to
 * the model, if there is one. The list of gravity sources lives from OnRent to OnRecycle, and the
 * getters for components give null where the component is not there.
 */
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The character of the local player.</summary>
[ZPureComponentStorageType(typeof(PlayerEnt__Storage))]
public partial class PlayerEnt : ZEntity<PlayerEnt>, ISceneLifecycle
{
    public PlayerEnt() => (Skill, Buff, Bullet, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    /// <summary>
    /// The same type that CharEnt gives, so EntType alone does not tell the local player from
    /// others.
    /// </summary>
    public override EEntityType EntType => EEntityType.EntChar;

    public override int WatchCount => 36;

    public PlayerCtrlComp? PlayerCtrlComp => GetComponent<PlayerCtrlComp>();

    public override CtrlCompBase? CtrlCompBase => PlayerCtrlComp;

    public PlayerSkillInputComp? SkillInputComp => GetComponent<PlayerSkillInputComp>();

    public TargetComp? TargetComp => GetComponent<TargetComp>();

    public HateComp? HateComp => GetComponent<HateComp>();

    public BattleResComp? BattleResComp => GetComponent<BattleResComp>();

    /// <summary>Entities whose gravity acts on the player.</summary>
    public ZList<long> GravityUuidList { get; private set; } = null!;

    public override void Recycle() => ZObjectPool<PlayerEnt>.Shared.Recycle(this);

    public override void OnRent()
    {
        base.OnRent();
        // Rented anew for each use of the entity. Between OnRecycle and the next OnRent the
        // property is null and must not be read.
        GravityUuidList = ZList<long>.Rent(8);
    }

    public override void OnRecycle()
    {
        // The list goes back to its pool before the base recycles the entity, and the reference is
        // dropped so that nobody writes to a list which has a new owner.
        GravityUuidList.Recycle();
        GravityUuidList = null!;
        base.OnRecycle();
    }

    public void OnLeaveScene()
    {
        EntityArchetype.OnLeaveScene(CompList);
        // Subscribers hear of this after the components have handled the leave and before the
        // model does.
        GlobalBroker.GetPublisher<EntityOnLeaveSceneEvent>().Publish(new(this));
        Model?.OnLeaveScene();
    }

    public void OnClientEnterScene(int sceneId)
    {
        EntityArchetype.OnClientEnterScene(CompList, sceneId);
        Model?.OnClientEnterScene(sceneId);
    }

    public void OnEnterScene(int sceneId)
    {
        EntityArchetype.OnEnterScene(CompList, sceneId);
        Model?.OnEnterScene(sceneId);
        // The scene before took all effects along.
        this.GetRideModel()?.ModelGoComp?.PlayModelEffect();
    }

    public void OnAfterEnterScene(int sceneId)
    {
        EntityArchetype.OnAfterEnterScene(CompList, sceneId);
        Model?.OnAfterEnterScene(sceneId);
    }

    public void OnEndSwitchScene()
    {
        EntityArchetype.OnEndSwitchScene(CompList);
        Model?.OnEndSwitchScene();
    }

    protected override bool OnPreInit()
    {
        (IsStatic, IsStickGround, ModelId) = (false, true, FindCharacterModel());
        return true;
    }

    protected override void OnCreate() => Model!.SetAttrGoLayer(ZLayerUtils.LAYER_PLAYER);
}
