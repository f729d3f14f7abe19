/*
 * Tests at each step what the bullet meets between oldVPos_ and where it is now. initHitData
 * prepares the data for a stage and must run first, since tryHit does nothing without it. tryHit
 * lets updateHitData stretch the area over the way just flown, then asks DetectHit whom the bullet
 * strikes and DetectBeHit whether it strikes the player.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Core;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

// Whom the bullet strikes on its way.
partial class BulletStage
{
    /// <summary>
    /// Length of a point's area while the bullet does not move, so that it is never 0.
    /// </summary>
    const float Standing = 0.01f;

    HitData? hitData_;
    ZHitMgr.HitOwnerData hitOwnerData_;

    /// <summary>Of the stage's tests.</summary>
    int hitId_;

    /// <summary>Where the last step ended.</summary>
    Vector3 oldVPos_;
    /// <summary>
    /// 0 without a target; a fake bullet that damages a single one then strikes nobody.
    /// </summary>
    long targetUuid_;
    bool isPlayerCanBeHit_;

    bool canPlayerBeHit()
    {
        // A list of camps that is not empty decides by itself; otherwise the player must be there
        // and be hostile to the bullet.
        var player = ZEntityMgr.Instance.PlayerEnt;
        return host_.GetAttr<ZList<int>?>(EAttrLocalType.ECampHitableList) is { Count: > 0 } camps
            ? ZCampMgr.Instance.IsHitable(host_, player, camps) : player != null && ZCampMgr.Instance.IsHostile(host_, player);
    }

    /// <summary>
    /// bulletTable_ must be set before. DamageInterval is counted in logic frames there and is
    /// divided by their rate to give seconds: at 30 a second, 15 becomes 0.5. The cast keeps this
    /// from being a division of whole numbers.
    /// </summary>
    void initHitData(int bulletId, bool isCanDodge, int checkCode)
    {
        // Rented once and filled again for later stages, so a field that is not set here keeps its
        // last value.
        hitData_ ??= HitData.Rent();
        (hitData_.Uuid, hitData_.StageId, hitData_.IsCanDodge, hitData_.MaxHitCount) = (HitData.GetUuid(), stageId_, isCanDodge, HitData.GlobalMaxHitCount);
        (hitData_.DamageCount, hitData_.DamageInterval) = (bulletTable_!.BoomCount, (float)bulletTable_.DamageInterval / GameContext.LogicFrameRate);
        hitOwnerData_ = new(bulletId, 0, checkCode, 0);
    }

    void tryHit()
    {
        var bullet = host_.GetBulletAttr();
        if (bullet.CantHit || hitData_ == null || bulletTable_ is not { } row || bulletShapeConfig_ == null || host_.GetLocalAttrState() != (int)EActorState.ActorStateDefault
            || row is { BulletType: (int)EBulletType.BulletTypeFake, DamageType: (int)EBulletDamageType.BulletDamageTypeSingle } && targetUuid_ == 0)
            return;
        var (position, rotation) = (host_.GetAttrGoPosition(), host_.GetAttrGoRotation());
        // Must come before the centre is worked out, which needs the new P1 and P3.
        updateHitData(hitData_, bullet, (position - oldVPos_).Length);
        // The middle of the way, lowered by half of P3: for a ball of radius 0.5, P3 is 1 and the
        // centre goes down by 0.5.
        var center = (oldVPos_ + position) / 2 + Vector3.Down * (hitData_.P3 / 2);
        // A ray lies ahead of the bullet, so the centre moves forward by half its length, by 5 for
        // a ray of 10.
        if (bulletRayStage_ != null)
            center += rotation * Vector3.Forward * (hitData_.P1 / 2);
        var source = bullet.IsFake ? EDamageSource.EDamageSourceFakeBullet : EDamageSource.EDamageSourceBullet;
        // DetectHit is asked before CanMove, so bullets that stand still strike too. One that
        // moves is set back to the hit if that lies nearer than the end of its step; squares are
        // enough to compare the distances.
        if ((bullet.IsFake || host_.IsBelongPlayer)
            && ZHitMgr.Instance.DetectHit(host_, source, ref hitOwnerData_, hitData_, out var hitPos, center, 0, 1, 1, host_.IsBelongPlayer, false)
            && bullet.CanMove && isEnter_ && (hitPos - oldVPos_).SquaredLength < (position - oldVPos_).SquaredLength)
            host_.MoveModuleComp!.MoveComp.SimpleMove(hitPos, false, false, 0);
        // Uses the area from before the bullet was set back.
        if (isPlayerCanBeHit_ && isEnter_)
            ZHitMgr.Instance.DetectBeHit(host_, source, ref hitOwnerData_, hitData_, center, (float)(ZTimeUtils.FrameTime - startTime_), 1, 1);
    }

    /// <summary>The area is all that the bullet has swept since its last step.</summary>
    void updateHitData(HitData hit, in AttrBulletComponent bullet, float way)
    {
        // Counts the tests from 0; Unknown relies on this to log once.
        hit.EventId = hitId_++;
        // Without hit data of the stage's own these three keep what they had.
        if (stageInfo_?.EventData.HitDataList is [var own, ..])
            (hit.DamageStrength, hit.StiffType, hit.StiffDirType) = (own.DamageStrength, own.StiffType, own.StiffDirType);
        hit.DetectType = bulletTable_!.BulletType == (int)EBulletType.BulletTypeFake ? EHitDetectType.EDisToTarget : EHitDetectType.EBullet;
        if (hit.DetectType == EHitDetectType.EDisToTarget)
            hit.TargetPos = bullet.TargetPos;
        var size = bulletShapeConfig_!.ShapeData;
        // Numbers that the shape lacks count as 0. The way lengthens the first side of moving
        // shapes: a ball of radius 0.5 that flew 3 gives a box of 4 by 1 by 1. A ring ignores the
        // way, and a ball ray takes its length from the ray.
        var (a, b, c) = (size.Length > 0 ? size[0] : 0, size.Length > 1 ? size[1] : 0, size.Length > 2 ? size[2] : 0);
        (hit.HitArea, hit.P1, hit.P2, hit.P3) = (EBulletShapeType)bulletShapeConfig_.ShapeType switch
        {
            EBulletShapeType.BulletShapeBall => (EDamageAreaType.DamageCube, way + 2 * a, 2 * a, 2 * a),
            EBulletShapeType.BulletShapeRing => (EDamageAreaType.DamageAnnulus, a, b, c),
            EBulletShapeType.BulletShapeCube => (EDamageAreaType.DamageCube, way + a, b, c),
            EBulletShapeType.BulletShapeCylinder => (EDamageAreaType.DamageCube, way + 2 * a, 2 * a, b),
            EBulletShapeType.BulletShapeBallRay => (EDamageAreaType.DamageCube, bulletRayStage_?.GetRayLength() ?? 0, 2 * a, 2 * a),
            EBulletShapeType.BulletShapePoint => (EDamageAreaType.DamagePoint, way > 0 ? way : Standing, 0, 0),
            _ => Unknown(hit),
        };
    }

    (EDamageAreaType, float, float, float) Unknown(HitData hit)
    {
        // Logs at the first test alone, or a wrong shape would fill the log at each step.
        if (hit.EventId == 0)
            ZDebug.LogError("Bullet shape type is invalid, bullet:{0} stage:{1} type:{2}", hitOwnerData_.Id, stageId_, bulletShapeConfig_!.ShapeType);
        return (EDamageAreaType.DamageNone, hit.P1, hit.P2, hit.P3);
    }
}
