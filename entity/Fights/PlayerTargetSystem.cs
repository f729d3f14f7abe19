/*
 * A change of target id, part, part position or lock leads to targetChange. It removes the old
 * marker, publishes the old id, and lets addTarget read the new id, place a marker and publish
 * once more. It may then turn the player to the target for the current skill. The fields
 * effectIdCache_ and lastUuid_ go together: a marker can only be deleted through the entity it was
 * put on.
 */
using Halvor;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Marks the player's target, tells of each change, and turns the player to it while a skill asks for that.</summary>
[RegisterService]
public sealed class PlayerTargetSystem : ZSystemBase
{
    const string SELECT_EFFECT_ASSET = "effect/character/point/p_fx_point_02_blue";
    const string LOCK_EFFECT_ASSET = "effect/character/point/p_fx_point_02_red";

    readonly IPublisher<OnTargetChangeEvent> _publisher;

    /// <summary>The marker that shows; 0 for none.</summary>
    long effectIdCache_;
    /// <summary>
    /// Kept apart from the component, which already holds the new id when the old marker has to go.
    /// </summary>
    long lastUuid_;

    public PlayerTargetSystem(
        ISubscriber<PureComponentChangedEvent<AttrTargetIdComponent>> target, ISubscriber<PureComponentChangedEvent<AttrTargetPartIdComponent>> part,
        ISubscriber<PureComponentChangedEvent<AttrTargetPartPosComponent>> place, ISubscriber<PureComponentChangedEvent<AttrIsLockComponent>> isLocked,
        IPureEntityQuery<AttrTargetIdComponent, AttrTargetPartIdComponent, AttrTargetPartPosComponent, AttrIsLockComponent> query,
        IPublisher<OnTargetChangeEvent> publisher)
    {
        _publisher = publisher;
        Follow(target);
        Follow(part);
        Follow(place);
        Follow(isLocked);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => targetChange(created.Entity as ZEntity)).DisposeWith(this);
        query.OnRemove.Subscribe(_ =>
        {
            // Must come before lastUuid_ is cleared, since the marker is looked up through it.
            removeEffect();
            lastUuid_ = 0;
            _publisher.Publish(new(0));
        }).DisposeWith(this);

        void Follow<T>(ISubscriber<PureComponentChangedEvent<T>> changes) where T : struct =>
            changes.Subscribe(change => targetChange(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    /// <summary>Once a frame, whatever has changed of the target.</summary>
    void targetChange(ZEntity? entity)
    {
        if (entity == null)
            return;
        // Setting id, part and position in one frame brings three notices; the first does the work
        // and the others stop here.
        ref var record = ref entity.PureComponents.Get<EntityExecutedRecord>();
        if (record.TargetChanged == Time.FrameCount)
            return;
        record.TargetChanged = Time.FrameCount;
        if (!entity.IsPlayer)
            return;
        removeEffect();
        // Still the old id, as addTarget has not run yet.
        _publisher.Publish(new(lastUuid_));
        var skill = entity.GetSkillValue();
        var row = skill.SkillId != 0 && SkillTableBase.Rows.TryGetValue(skill.SkillId, out var found, false) ? found : null;
        // No skill, or one without a row, leaves row null, and that also passes: only an explicit
        // true suppresses the marker.
        if (row is not { DontPlaySelectTargetEffect: true })
            addTarget(entity);
        // A chosen part is faced at its own position, otherwise the target as a whole.
        if (row is { FaceTarget: true } && !skill.IsIndicatorSkill && ZBattleUtils.GetTarget(entity) is { } target)
            Face(entity, entity.GetAttrTargetPartId() != 0 ? entity.GetAttrTargetPartPos() : target.GetLocalAttrVirtualPos());
    }

    static void Face(ZEntity player, Vector3 place)
    {
        // Height is dropped so that he turns without tilting: an offset of (3, 5, 4) becomes (3,
        // 0, 4).
        var way = place - player.GetLocalAttrVirtualPos();
        player.MoveModuleComp!.MoveComp.SimpleRot(ZMathExtension.LookRotation(new(way.X, 0, way.Z), player.GetLocalAttrVirtualRot()));
    }

    void addTarget(ZEntity player)
    {
        // Stored before the lookup, so the id is remembered even when no such entity is present;
        // then there is no marker and no second message.
        lastUuid_ = player.GetAttrTargetId();
        if (ZEntityMgr.Instance.GetEntity(lastUuid_) is not { } target)
            return;
        // The option hides only the marker; the message below goes out either way.
        if (!Core.GameContext.IsCloseLockEffect)
            addEffect(player, target);
        _publisher.Publish(new(lastUuid_));
    }

    void addEffect(ZEntity player, ZEntity target)
    {
        var context = EffectContext.Rent(player.GetAttrIsLock() ? LOCK_EFFECT_ASSET : SELECT_EFFECT_ASSET, EEffectType.Normal, EShowInfoType.EAttack);
        // Noted before the context is handed over, because deletion later needs this id.
        effectIdCache_ = context.Uid;
        (context.DestroyTime, context.BindTrans, context.IgnoreCullingLimit) = (-1, "ep_buff01_point", true);
        (context.BelongUuid, context.TargetModel) = (player.Uuid, target.Model);
        if (target.IsBodyPart)
            context.PartId = player.GetAttrTargetPartId();
        ZEffectManager.Instance.AddEffect(target, context);
    }

    void removeEffect()
    {
        if (effectIdCache_ < 1)
            return;
        // If the entity is gone there is nobody to tell, and the id is simply forgotten.
        ZEntityMgr.Instance.GetEntity(lastUuid_)?.FireEvent(EEventLocalType.EffectDelete, effectIdCache_);
        effectIdCache_ = 0;
    }
}
