/*
 * Shows what a skill's hits look like on the entities they strike. After the base class has played
 * a hit, the show takes its speed from the host's stage time factor. Then each client hit puts an
 * effect on its target, chosen by the weapon's hit type together with the fleshy type of the body.
 * That second type comes from the target itself when a hit names no parts, and from the damaged
 * part otherwise.
 */
using DAraz;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

partial class ZSkillShow
{
    const float FleshEffectTime = 1;

    public override void PlayHit(long skillEffectId, EBattleDataType dataType, HitData hitData, RepeatedField<ClientHitInfo> hitInfos)
    {
        base.PlayHit(skillEffectId, dataType, hitData, hitInfos);
        FollowStage();
        var weapon = ZFleshyBeHitEffectMgr.Instance.GetHitEffectType(hitData);
        foreach (var hit in hitInfos)
        {
            // A target that can't be found costs only its own hit; the rest of the list still
            // plays.
            if (ZEntityMgr.Instance.GetEntity(hit.TargetUuid) is not { } target)
                continue;
            if (hit.PartInfos.Count == 0)
            {
                // A position of exactly (0, 0, 0) counts as no position here, just as null does;
                // (0, 0, 5) plays.
                if (hit.DamagePos is { } place && (place.X != 0 || place.Y != 0 || place.Z != 0))
                    playFleshyTypeEffect(weapon, target.GetAttr<int>(EAttrLocalType.EFleshyType), target, new Vector3(place.X, place.Y, place.Z));
                continue;
            }
            foreach (var part in hit.PartInfos)
                if (part.DamagePos is { } place && target.GetComponent<BodyPartComp>() is { } body && body.TryGetDamagedPartInfo(part.PartId, out var known))
                    playFleshyTypeEffect(weapon, known.BodyFleshyType, target, new Vector3(place.X, place.Y, place.Z));
        }
    }

    public override void PlayBeHit(long showId, int categoryId, long attackerUuid, EBattleDataType dataType, int hitIndex, List<Vector3> hitPosList,
        SyncDamageInfo? damageInfo, bool isFromPlayer, bool isClientHit)
    {
        base.PlayBeHit(showId, categoryId, attackerUuid, dataType, hitIndex, hitPosList, damageInfo, isFromPlayer, isClientHit);
        FollowStage();
    }

    /// <summary>Hits have no pace of their own; what the host does just now goes on at its own.</summary>
    void FollowStage() => ShowContext.Speed = Host.GetAttrSkillStageTimeFactor() is > 0 and var speed ? speed : 1;

    static void playFleshyTypeEffect(int attackWeaponHitType, int fleshyType, ZEntity target, Vector3 hitPos)
    {
        // Types start at 1, so zero or less on either side gives no effect. A pair without an
        // entry is silent too; only an entry with an empty path is logged below.
        if (attackWeaponHitType <= 0 || fleshyType <= 0 || !ZFleshyBeHitEffectMgr.Instance.TryGetFleshyEffect(attackWeaponHitType, fleshyType, out var path))
            return;
        if (path == "")
        {
            ZDebug.LogError("肉质特效为空 打击标识 {0} 肉质类型 {1}", attackWeaponHitType, fleshyType);
            return;
        }
        var context = EffectContext.Rent(path, EEffectType.Normal, EShowInfoType.EHit);
        (context.Position, context.DestroyTime) = (hitPos, FleshEffectTime);
        ZEffectManager.Instance.AddEffect(target, context);
    }
}
