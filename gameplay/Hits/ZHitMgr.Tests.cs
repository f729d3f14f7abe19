/*
 * Tests one hit against the colliders it touches and makes the records that are reported to the
 * server. hitTestWithCheck stops hits that are out of their time or that the statistics refuse;
 * doHitTest then gathers colliders, from a locked target or from the area, and takes them through
 * FindTarget, the statistics, Record and CalculateBeHitPos. The fields collides_, found_ and
 * hitParts_ serve one test at a time, so a test must not start another. The list of hits stays
 * null until somebody is struck, and whoever receives it has to return it or pass it on.
 */
using Halvor;
using Orvex.Utility;
using VeltEngine;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

// Who is in the area of a hit.
partial class ZHitMgr
{
    /// <summary>
    /// Counts colliders and not bodies, so a body in parts can take several places.
    /// </summary>
    const int MostColliders = 50;

    /// <summary>
    /// Only the first entries, up to the count of the running test, are valid; those behind them
    /// may be left from earlier tests.
    /// </summary>
    readonly Collider?[] collides_ = new Collider?[MostColliders];

    /// <summary>Whom of several parts of one body the test has chosen so far: how far away, and whether it is an injured one.</summary>
    readonly Dictionary<long, (float Distance, bool IsInjured)> hitParts_ = [];

    /// <summary>Whom the test has found so far, each with its record. Those who were struck just now have none.</summary>
    readonly List<(long Uuid, ClientHitInfo? Hit)> found_ = [];

    /// <param name="hits">null if nobody is struck</param>
    EHitResult hitTestWithCheck(ZEntity attacker, EDamageSource source, in HitOwnerData ownerData, HitData hitData, int hitMask, out RepeatedField<ClientHitInfo>? hits,
        Vector3 hitPos, float duration, float hitScale, float speed, bool isInDodge, bool isPassiveSkill)
    {
        hits = null;
        // Times in the data are for normal speed: a BeginTime of 1 at speed 2 is reached after 0.5
        // seconds.
        if (hitData.BeginTime > 0 && hitData.BeginTime / speed > duration)
            return default;
        // Looks at the time before this frame, so a frame that steps over the end is still tested.
        // With an end of 0.5 and frames of 0.1, a duration of 0.55 passes and 0.65 does not.
        if (hitData.DetectType == EHitDetectType.EMotion && hitData.EndTime > 0 && duration - Time.DeltaTime > hitData.EndTime / speed)
            return default;
        // The same sum is the key for ClearHitStatistics, so both have to be changed together.
        var statistics = StatisticsOf(attacker.Uuid + ownerData.Id);
        if (hitData.DetectType == EHitDetectType.EDefault && !statistics.TryCheck(hitData, speed))
            return default;
        if (source == EDamageSource.EDamageSourceSkill && ZMathExtension.V3IsDefault(hitPos))
            TryGetSkillHitPos(attacker, ZBattleUtils.GetSkillEffectId(ownerData.Id, ownerData.Level), hitData, out hitPos, !isPassiveSkill);
        try
        {
            var result = doHitTest(attacker, source, ownerData, hitData, hitPos, attacker.GetLocalAttrVirtualRot(), hitMask, statistics, ref hits, hitScale, speed, isInDodge);
            // However many it strikes at once, a bullet has struck once.
            if (hits != null && hitData is { DetectType: EHitDetectType.EBullet, DamageCount: >= 1 } && !statistics.TryCount(hitData))
                RepeatedField<ClientHitInfo>.Return(ref hits!);
            // Without hits, ECollide can still be set; DetectHit then lets a fake bullet fire
            // OnHit with an empty list.
            return hits == null ? result : result | EHitResult.EHit;
        }
        finally
        {
            // Cleared even after an exception, or the next test would take these bodies for ones
            // it had already found.
            found_.Clear();
            hitParts_.Clear();
        }
    }

    EHitResult doHitTest(ZEntity attacker, EDamageSource source, in HitOwnerData ownerData, HitData hitData, Vector3 hitPos, Quaternion hitRot, int hitMask,
        HitStatistics statistics, ref RepeatedField<ClientHitInfo>? hits, float hitScale, float speed, bool isInDodge)
    {
        var normal = Vector3.Up;
        // Place, rotation and normal are replaced together, and only if ground is found; otherwise
        // the hit stays as it was given.
        if (hitData.IsInGround && ZPhysics.TryGetGroundStickPosAndRotAndNormal(new(attacker.GetLocalAttrVirtualPos()), hitPos, hitRot, out var groundPos, out var groundRot,
            out var groundNormal, attacker.Model?.GetAttrLogicHeight() ?? 0))
            (hitPos, hitRot, normal) = (groundPos, groundRot, groundNormal);
        // Multiplied on the right, so the area turns about its own up axis as the ground has left
        // it.
        if (!Mathf.Approximately(hitData.RotationOffsetY, 0))
            hitRot *= Quaternion.AngleAxis(hitData.RotationOffsetY, Vector3.Up);
        var scale = attacker.GetAttrScale() * hitScale;
        var isThere = false;
        // Null leaves the search to the area, while 0 means that nothing is struck and the area is
        // not asked.
        var count = hitData.DetectType == EHitDetectType.EDisToTarget ? FindLockedTarget(attacker, hitData, hitPos, out isThere) : null;
        count ??= ZPhysics.GetIntersectCollider(hitData.HitArea, hitData.P1, hitData.P2, hitData.P3, hitPos, collides_, hitRot, normal, hitMask, scale);
        // Ends at MaxHitCount bodies, but not before one is found, so 0 works like 1. Reaching the
        // limit also ends the search for further parts of the last body: with a limit of 1, only
        // the first accepted collider counts.
        for (var i = 0; i < count && !(found_.Count >= hitData.MaxHitCount && found_.Count > 0); i++)
        {
            var collider = collides_[i]!;
            if (FindTarget(attacker, ref collider, isInDodge) is not { } target)
                continue;
            // Done before the body is added to found_, so a part that cannot be hit uses up none
            // of MaxHitCount. A part without a table row can be hit.
            var partId = 0;
            if (target.IsBodyPart && (!ZColliderMgr.Instance.TryGetPartIdByCollider(collider, out partId)
                || BodyPartsTableBase.Rows.TryGetValue(partId, out var part, false) && part.NotHit))
                continue;
            // TryHurt is asked once per body and test; further colliders reuse the answer. A
            // refusal is kept as null and still counts towards MaxHitCount.
            if (!TryGetFound(target.Uuid, out var hit))
                found_.Add((target.Uuid, hit = statistics.TryHurt(hitData, target.Uuid, speed) ? Record(hits ??= RepeatedField<ClientHitInfo>.Rent(), attacker, target, source, ownerData, hitData, hitPos) : null));
            if (hit == null)
                continue;
            // For a body in parts, the distance lets AddPart choose among them. For any other
            // body, the collider that comes last sets the place.
            var damagePos = CalculateBeHitPos(attacker, target, hitPos, hitData, collider, out var distance, scale);
            if (target.IsBodyPart)
                AddPart(hit, target, partId, damagePos, distance, hitData.PartDamageType);
            else
                hit.DamagePos = damagePos;
        }
        return isThere || found_.Count > 0 ? EHitResult.ECollide : default;
    }

    /// <summary>Bullets that follow a target strike it when they are near enough.</summary>
    /// <param name="isThere">also where the target was</param>
    /// <returns>null leaves it to the area</returns>
    int? FindLockedTarget(ZEntity attacker, HitData hitData, Vector3 hitPos, out bool isThere)
    {
        isThere = false;
        if (hitData.TargetPos == Vector3.Zero)
            return 0;
        // An attacker without a target, or whose target is a body in parts, is left to the area,
        // which can tell the parts apart.
        if (attacker.GetAttrTargetId() is not (not 0 and var uuid) || ZEntityMgr.Instance.GetEntity(uuid) is var target && target is { IsBodyPart: true })
            return null;
        // A radius of 0.5 and a P1 of 1 give a reach of 1. A target that no longer exists counts
        // with radius 0.
        var reach = (target?.Model?.GetAttrGoRadius() ?? 0) + hitData.P1 * 0.5f;
        isThere = (hitData.TargetPos - hitPos).SquaredLength < reach * reach;
        if (!isThere || !ZColliderMgr.Instance.TryGetCollider(target, out var collider))
            return 0;
        // Put where the area search would put it, so the locked target still passes the same
        // checks in doHitTest.
        collides_[0] = collider;
        return 1;
    }

    static ZEntity? FindTarget(ZEntity attacker, ref Collider collider, bool isInDodge)
    {
        if (!ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid) || ZEntityMgr.Instance.GetEntity(uuid) is not { } target)
            return null;
        // Such a collider counts only in a dodge test. It is then swapped for the body's own,
        // through ref, so that the place of the blow is worked out on the body.
        if (ZColliderExt.IsCheckColliderOfEntity(collider, target))
        {
            if (!isInDodge)
                return null;
            if (ZColliderMgr.Instance.TryGetCollider(target, out var body))
                collider = body;
        }
        if (target.GetAttr<int>(EAttrType.AttrCantHit) != 0)
            return null;
        // A filled list of relations on the attacker decides whom it can hit; without one, only
        // hostile targets count.
        return attacker.GetAttr<DAraz.Pool.Collections.ZList<int>?>(EAttrLocalType.ECampHitableList) is { Count: > 0 } relations
            ? ZCampMgr.Instance.IsHitable(attacker, target, relations) ? target : null
            : ZCampMgr.Instance.IsHostile(attacker, target) ? target : null;
    }

    /// <summary>
    /// True with a null hit means that the body is known but gets no record in this test, which
    /// differs from not found.
    /// </summary>
    bool TryGetFound(long uuid, out ClientHitInfo? hit)
    {
        foreach (var (known, record) in found_)
            if (known == uuid)
            {
                hit = record;
                return true;
            }
        hit = null;
        return false;
    }

    static ClientHitInfo Record(RepeatedField<ClientHitInfo> hits, ZEntity attacker, ZEntity target, EDamageSource source, in HitOwnerData owner, HitData hitData, Vector3 hitPos)
    {
        var hit = ClientHitInfo.Rent();
        (hit.SourceType, hit.Uuid, hit.SkillUuid, hit.Id, hit.Level) = (source, owner.Uuid, owner.Uuid, owner.Id, owner.Level);
        (hit.Stage, hit.EventId, hit.AttackTime) = (hitData.StageId, hitData.EventId, ZServerTime.Instance.GetServerTime());
        // A fake bullet reports its summoner, so prePlayBeHit also looks up the summoner as the
        // attacker.
        hit.AttackUuid = source == EDamageSource.EDamageSourceFakeBullet ? attacker.GetAttr<long>(EAttrType.AttrSummonerId) : attacker.Uuid;
        (hit.TargetUuid, hit.AttackPos, hit.TargetPos) = (target.Uuid, hitPos, target.GetAttrGoPosition());
        hits.Add(hit);
        return hit;
    }

    /// <summary>Of a body in parts a blow strikes one, an injured one if it can, or all that it touches.</summary>
    void AddPart(ClientHitInfo hit, ZEntity target, int partId, Vector3 damagePos, float distance, EPartDamageType damageType)
    {
        hit.PartInfos ??= RepeatedField<ClientHitPartInfo>.Rent();
        if (damageType == EPartDamageType.ESingle)
        {
            // A part unknown to the component adds nothing, so the record can be left with an
            // empty list of parts.
            if (target.GetComponent<BodyPartComp>()?.TryGetDamagedPartInfo(partId, out var info) != true)
                return;
            var isInjured = info!.State == BodyPartState.BodyPartStateInjury;
            if (!hitParts_.TryGetValue(target.Uuid, out var chosen))
                hitParts_[target.Uuid] = (distance, isInjured);
            else
            {
                // Changes only the place shown; the part already chosen keeps its id.
                if (distance < chosen.Distance && hit.PartInfos.Count > 0)
                    hit.PartInfos[0].DamagePos = damagePos;
                if (chosen.IsInjured || !isInjured)
                    return;
                hitParts_[target.Uuid] = (chosen.Distance, true);
                // The list holds one part at this point, and the injured one takes its place. If
                // whole part 3 comes first and injured part 5 second, only 5 remains, and a whole
                // part after that cannot replace it.
                hit.PartInfos.RemoveAt(0);
            }
        }
        var part = ClientHitPartInfo.Rent();
        (part.PartId, part.DamagePos) = (partId, damagePos);
        hit.PartInfos.Add(part);
    }
}
