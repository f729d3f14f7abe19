using DAraz;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

// What the server tells of an entity has many parts; one that is damaged leaves the others as they are.
partial class ZEntityCreator
{
    static readonly Action<ZEntity, AoiSyncDelta>[] deltaParts = [ParseAttrs, ParseDamages, DoBulletEvent];

    /// <summary>Applies what a snapshot says besides the attributes.</summary>
    public static void ParseEntityProto(ZEntity entity, Entity pbEntity) { }

    /// <summary>Applies what changed.</summary>
    public static void ParseEntityProto(ZEntity entity, AoiSyncDelta deltaInfo)
    {
        foreach (var parse in deltaParts)
            try
            {
                parse(entity, deltaInfo);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "uuid={0}, entType={1}", entity.Uuid, entity.EntType);
            }
    }

    static void ParseAttrs(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.Attrs != null)
            entity.ParseAttrProto(delta.Attrs);
    }

    static void ParseDamages(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.SkillEffects is not { } effects)
            return;
        foreach (var damage in effects.Damages)
        {
            entity.SetAttrDamage(damage.DamageSource, damage.OwnerId, damage.Property);
            var hit = new DamageEventData(entity.Uuid, damage.AttackerUuid, damage);
            entity.FireEvent(EEventLocalType.OnBeHit, hit);
            GlobalBroker.GetPublisher<OnBeHitEvent>().Publish(new(entity, hit));
        }
        if (effects.TotalDamage > 0)
            GlobalBroker.GetPublisher<OnDamageTotalEvent>().Publish(new(entity, effects.TotalDamage));
    }

    static void DoBulletEvent(ZEntity entity, AoiSyncDelta delta)
    {
        if (delta.BulletEvent is { } change && (change.Uuid != 0 || change.EnterStageId != 0) && entity.EntType == EEntityType.EntBullet)
            GlobalBroker.GetPublisher<ChangeBulletStageEvent>().Publish(new(entity, change.EnterStageId));
    }
}
