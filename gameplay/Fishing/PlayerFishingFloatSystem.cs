/*
 * Owns the float and the fish's shadow, two client entities that are summoned now and arrive
 * later. CreateFloatEntity stores the uuid, and onArrived fills in the entity once one with that
 * uuid has been created; until then Tick and the buff helpers do nothing. Changes of the player's
 * progress, stage and fish attributes come in through subscriptions and steer the movement and the
 * water effects. The shadow follows when the fight begins, and DestroyFloatEntity removes both and
 * resets their state.
 */
using DAraz.Timer;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

/// <inheritdoc/>
[RegisterService]
public sealed partial class PlayerFishingFloatSystem : ZSystemBase, IPlayerFishingFloatSystem, ITickable
{
    const int FLOAT_ENTITY_CONFIG_ID = 41003, SHADOW_ENTITY_CONFIG_ID = 41002;

    readonly IPlayerEntityService playerEntityService_;
    readonly IFishingAreaService fishingAreaService_;
    readonly IClientEntityMgr clientEntityMgr_;
    readonly ZTimerCallback0 reappear_;
    /// <summary>
    /// Null with a uuid that isn't 0 means summoned but not yet arrived.
    /// </summary>
    ZEntity? floatEntity_, fishShadowEntity_;
    long floatEntityUuid_, fishShadowEntityUuid_;
    Vector3 fishShadowOffsetPos_;

    public PlayerFishingFloatSystem(IPureEntityQuery<FishingFloatTrans> query, IPlayerEntityService playerEntityService, IFishingAreaService fishingAreaService, IClientEntityMgr clientEntityMgr,
        ISubscriber<PureComponentChangedEvent<PlayerFishingProgressComponent>> fights, ISubscriber<PureComponentChangedEvent<PlayerFishingStageComponent>> stages,
        ISubscriber<PureComponentChangedEvent<PlayerFishingAttrComponent>> fish)
    {
        (playerEntityService_, fishingAreaService_, clientEntityMgr_, reappear_) = (playerEntityService, fishingAreaService, clientEntityMgr, reappear);
        fights.Subscribe(change => onProgressChanged(change.Read().Value.FishingProgress)).DisposeWith(this);
        stages.Subscribe(change => onStageChanged(change.Read().Value.Stage)).DisposeWith(this);
        fish.Subscribe(change =>
        {
            ref readonly var attr = ref change.Read().Value;
            (fishChangeMoveTime_, fishStayTime_, fishSpeed_) = (attr.FishPathInterval, attr.FishStayInterval, attr.FishSpeed);
        }).DisposeWith(this);
        // Hears of other entities with this component too; onArrived sorts them out by uuid, and
        // the cast gives null for what is not a ZEntity.
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => onArrived(created.Entity as ZEntity)).DisposeWith(this);
    }

    public ZEntity? FloatEntity => floatEntity_;

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>
    /// Callers need a player entity to exist; Line is the variant that copes without one.
    /// </summary>
    ZEntity Player => playerEntityService_.PlayerEntity!;

    AnimFishingCompBase? Line => playerEntityService_.PlayerEntity?.Model?.AnimFishingComp;

    public void Tick()
    {
        if (floatEntity_ != null && fishMoving_)
            moveFish(floatEntity_, Time.DeltaTime);
    }

    public void CreateFloatEntity(Vector3 pos, Quaternion rot)
    {
        // Summon overwrites the stored uuid, so the earlier float has to go first or it could no
        // longer be removed.
        DestroyFloatEntity();
        floatEntityUuid_ = Summon(FLOAT_ENTITY_CONFIG_ID, pos, rot);
    }

    public void DestroyFloatEntity()
    {
        // Without this a dive still under way would call reappear after the float is gone. The
        // buff ids are only zeroed, as the entity that carried them is removed below.
        cancelReappearing();
        (buffFloat_, buffFloatRipple_, buffFloatRippleLoop_, buffFloatPullingWater_) = (0, 0, 0, 0);
        // Goes by the entity, since the line is switched on only when the float arrives.
        if (floatEntity_ != null)
            Line?.ShowRodLineFishRenderer(false);
        Remove(ref floatEntity_, ref floatEntityUuid_);
        Remove(ref fishShadowEntity_, ref fishShadowEntityUuid_);
    }

    long Summon(int kind, Vector3 pos, Quaternion rot) =>
        clientEntityMgr_.SummonClientEntity(EEntityType.EntCollection, kind, pos, rot, Player.Uuid, checkInView: true, removeWithSummoner: true);

    /// <summary>Also one that is still on its way.</summary>
    void Remove(ref ZEntity? entity, ref long uuid)
    {
        // Only an entity that has arrived can be released from control, but the removal below goes
        // by uuid and so works for both.
        entity?.MoveModuleComp?.SetInCtrl(false);
        if (uuid != 0)
            clientEntityMgr_.RemoveClientEntity(uuid, Zproto.EDisappearType.EDisappearNormal);
        (entity, uuid) = (null, 0);
    }

    void onArrived(ZEntity? entity)
    {
        if (entity == null)
            return;
        // A float removed before it arrived no longer matches, because Remove has set the uuid to
        // 0.
        if (entity.Uuid == floatEntityUuid_)
        {
            // Set before the buffs, since Add returns 0 while this is null.
            floatEntity_ = entity;
            entity.MoveModuleComp?.SetInCtrl(true);
            buffFloat_ = Add(BUFF_FISHING_FLOAT_ID);
            Line?.ShowRodLineFishRenderer(true);
            Add(BUFF_FISHING_FLOAT_WATER_ID);
        }
        else if (entity.Uuid == fishShadowEntityUuid_)
        {
            fishShadowEntity_ = entity;
            entity.MoveModuleComp?.SetInCtrl(true);
        }
    }

    void createFishShadow()
    {
        if (floatEntity_ == null)
            return;
        // The depth is given in hundredths: 50 puts the shadow 0.5 below the float.
        fishShadowOffsetPos_ = Vector3.Down * Global.FishingBelowWater / 100;
        fishShadowEntityUuid_ = Summon(SHADOW_ENTITY_CONFIG_ID, floatEntity_.GetLocalAttrVirtualPos() + fishShadowOffsetPos_, floatEntity_.GetLocalAttrVirtualRot());
    }
}
