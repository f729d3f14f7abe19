using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.Utility;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Finds out on this client whom blows strike: those of the player, which it shows at once and reports, and those that strike the
/// player. What they do is the server's word.
/// </summary>
public sealed partial class ZHitMgr(IPublisher<OnClientBeHitEvent> beHitPublisher) : ZSingleton<ZHitMgr>, ILifecycle
{
    /// <summary>By the attacker's uuid plus the id of the skill or bullet.</summary>
    readonly Dictionary<long, HitStatistics> statistics_ = [];

    /// <summary>Layers of those whom the player can strike.</summary>
    static int HitMask => ZLayerUtils.LAYER_MASK_BOSS | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_BLOCK | ZLayerUtils.LAYER_MASK_FIELD;

    public void Init() { }

    public void UnInit()
    {
        foreach (var statistics in statistics_.Values)
            statistics.Recycle();
        statistics_.Clear();
    }

    /// <summary>Tests a hit of a running stage. Whom it strikes hears of it, and so does the server.</summary>
    /// <param name="hitPos">zero leaves it to the skill</param>
    /// <param name="duration">seconds since the stage began</param>
    /// <param name="speed">how fast the stage plays</param>
    /// <param name="isPlayerHit">the player answers for it</param>
    public bool DetectHit(ZEntity attacker, EDamageSource source, ref HitOwnerData ownerData, HitData hitData, out Vector3 firstHitPos, Vector3 hitPos,
        float duration, float hitScale, float speed, bool isPlayerHit, bool isPassiveSkill)
    {
        firstHitPos = default;
        var result = hitTestWithCheck(attacker, source, ownerData, hitData, HitMask, out var hits, hitPos, duration, hitScale, speed, false, isPassiveSkill);
        try
        {
            if (hits != null)
            {
                firstHitPos = hits[0].DamagePos;
                Tell(attacker, source, ownerData, hitData, ref hits, isPlayerHit);
                return true;
            }
            if ((result & EHitResult.ECollide) != 0 && IsFakeBullet(attacker))
                attacker.FireEvent(EEventLocalType.OnHit, new HitEventData(ownerData.Uuid, source, hitData, hits = RepeatedField<ClientHitInfo>.Rent()));
            return false;
        }
        finally
        {
            if (hits != null)
                RepeatedField<ClientHitInfo>.Return(ref hits!);
        }
    }

    /// <summary>Where a hit of a skill has its place.</summary>
    public static bool TryGetSkillHitPos(ZEntity ownerEntity, int skillEffectId, HitData hitData, out Vector3 hitPos, bool isActive)
    {
        hitPos = default;
        if (ownerEntity.EntType == EEntityType.EntChar)
        {
            if (!SkillTableBase.Rows.TryGetValue(ZBattleUtils.GetSkillId(skillEffectId), out var row, false))
                return false;
            if (row.SkillTargetRangeType == (int)ESkillTargetRangeType.SkillTarget)
            {
                hitPos = ZBattleUtils.GetSelectPoint(ownerEntity, isActive);
                return true;
            }
        }
        hitPos = ownerEntity.GetLocalAttrVirtualPos() + ownerEntity.GetLocalAttrVirtualRot() * hitData.Offset * ownerEntity.GetAttrScale();
        return true;
    }

    /// <summary>The middle of the area; zero if it has no place.</summary>
    public static Vector3 GetSkillHitCenterPos(ZEntity ownerEntity, int skillEffectId, HitData hitData) =>
        TryGetSkillHitPos(ownerEntity, skillEffectId, hitData, out var hitPos, true) ? hitPos + Vector3.Up * (hitData.P3 * 0.5f) : default;

    public static bool TryGetSkillHitData(long skillLevelId, int skillStage, int hitIndex, [NotNullWhen(true)] out HitData? hitData)
    {
        foreach (var hit in ZLogicCache.Instance.GetStageInfo(skillLevelId, skillStage, EBattleDataType.ESkill).EventData.HitDataList)
            if (hit.EventId == hitIndex)
            {
                hitData = hit;
                return true;
            }
        hitData = null;
        return false;
    }

    /// <param name="ownerUuid">the attacker's uuid plus the id of the skill or bullet</param>
    public void ClearHitStatistics(long ownerUuid)
    {
        if (statistics_.Remove(ownerUuid, out var statistics))
            statistics.Recycle();
    }

    HitStatistics StatisticsOf(long ownerUuid)
    {
        if (!statistics_.TryGetValue(ownerUuid, out var statistics))
            statistics_.Add(ownerUuid, statistics = HitStatistics.Rent());
        return statistics;
    }

    /// <param name="hits">null once they have gone to the server</param>
    void Tell(ZEntity attacker, EDamageSource source, HitOwnerData owner, HitData hitData, ref RepeatedField<ClientHitInfo>? hits, bool isPlayerHit)
    {
        prePlayHit(source, owner, hitData, hits!);
        attacker.FireEvent(EEventLocalType.OnHit, new HitEventData(owner.Uuid, source, hitData, hits!));
        if (!isPlayerHit)
            return;
        prePlayBeHit(source, owner, hitData, hits!);
        foreach (var hit in hits!)
            if (ZEntityMgr.Instance.GetEntity(hit.TargetUuid) is { } target)
                beHitPublisher.Publish(new(target, hit));
        BattleLogicHelper.FireEventTrigger(EStageTrigger.EStageTrigger_Hit, -1, null);
        if (FightReports.Send((source, hits: hits!), static (server, report) =>
        {
            switch (report.source)
            {
                case EDamageSource.EDamageSourceSkill:
                    server.SyncHitInfo(report.hits);
                    break;
                case EDamageSource.EDamageSourceBullet:
                    server.SyncBulletHitInfo(report.hits);
                    break;
                case EDamageSource.EDamageSourceBuff or EDamageSource.EDamageSourceFakeBullet:
                    server.SyncFakeBulletHitInfo(report.hits);
                    break;
            }
        }))
            hits = null;
    }

    static bool IsFakeBullet(ZEntity attacker) => attacker.PureComponents.Has<AttrBulletComponent>() && attacker.PureComponents.Get<AttrBulletComponent>().IsFake;

    /// <summary>Whose stage a hit belongs to.</summary>
    /// <param name="Id">of the skill, the bullet or the buff</param>
    /// <param name="Uuid">of the use</param>
    public record struct HitOwnerData(int Id, int Level, int Uuid, int OtherId);
}
