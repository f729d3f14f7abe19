/*
 * Runs a bullet's stage from OnEnter to OnExit. OnEnter takes the table rows, prepares the hit
 * data and picks a motion, plus a ray stage for ball rays; OnUpdate drives both. The end of a step
 * comes back as the MoveComplete event, which onMoveComplete passes to the motion and the ray
 * stage before it looks for hits. Instances are pooled: Rent sets the host on which the rest
 * relies, and OnRecycle leaves the stage before it clears that host.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Carries out the stages of one bullet: flies it, and after each step looks whom it has struck.</summary>
public sealed partial class BulletStage : IObjPooled
{
    /// <summary>
    /// Row keys are bulletId * 100 + stage: stage 2 of bullet 1203 has key 120302. A stage of 100
    /// or more would land on the keys of the next bullet.
    /// </summary>
    const int None = -1, StagesOfBullet = 100;

    /// <summary>
    /// Kept for the life of the instance, so that OnExit unregisters the very handlers that OnEnter
    /// registered.
    /// </summary>
    readonly ZEventHandler onMoveCompleteEvent_, onBulletExplosionEvent_;
    ZEntity host_ = null!;
    StageInfo? stageInfo_;
    int stageId_ = None;
    double startTime_;
    bool isEnter_;

    // A stage without rows of its own has those of the one before.
    BulletTableBase? bulletTable_;
    BulletShapeTableBase? bulletShapeConfig_;
    BulletRunTableBase? bulletRunTableBase_;
    BulletMotion? bulletMotion_;
    BulletRayStage? bulletRayStage_;

    public BulletStage() => (onMoveCompleteEvent_, onBulletExplosionEvent_) = (new(onMoveComplete), new(onBulletExplosion));

    public ZEntity Host => host_;

    public static BulletStage Rent(ZEntity host)
    {
        var stage = ZObjectPool<BulletStage>.Shared.Rent();
        stage.host_ = host;
        return stage;
    }

    public void OnEnter(StageInfo stageInfo)
    {
        (isEnter_, hitId_) = (true, 0);
        var (bulletId, bullet) = (host_.GetAttr<int>(EAttrType.AttrId), host_.GetBulletAttr());
        (stageId_, stageInfo_, startTime_, targetUuid_, oldVPos_) = (bullet.Stage, stageInfo, ZTimeUtils.FrameTime, host_.GetAttrTargetId(), host_.GetAttrGoPosition());
        host_.RegEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);
        host_.RegEvent(EEventLocalType.OnBulletExplosion, onBulletExplosionEvent_);
        // The handlers are registered and isEnter_ is set by now, so OnExit still cleans up a
        // stage that stops here.
        if (!TakeRows(bulletId))
            return;
        var camps = ZList<int>.Rent();
        foreach (var camp in bulletTable_!.HitCampType)
            camps.Add(camp);
        host_.SetAttr(EAttrLocalType.ECampHitableList, camps);
        camps.Recycle();
        isPlayerCanBeHit_ = canPlayerBeHit();
        // The writer is disposed at the closing brace, before the motion enters:
        // BulletMotionLinear may open one on the same component.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(host_))
        {
            if (stageInfo.LogicData.StageLogicInfo == null)
            {
                // Leaves the stage without motion or ray stage, which is why the later calls on
                // both are null-conditional.
                writer.Value.Stage = None;
                return;
            }
            writer.Value.ShapeType = (EBulletShapeType)bulletShapeConfig_!.ShapeType;
        }
        initHitData(bulletId, bulletRunTableBase_!.IsCanDodge, bullet.CheckCode);
        bulletMotion_ = BulletMotion.CreateMotion((EBulletMotionType)bulletRunTableBase_.MotionType);
        bulletMotion_?.OnEnter(host_, (EBulletType)bulletTable_.BulletType, (EBulletShapeType)bulletShapeConfig_.ShapeType, bulletRunTableBase_);
        if (bulletShapeConfig_.ShapeType != (int)EBulletShapeType.BulletShapeBallRay)
            return;
        bulletRayStage_ = ZObjectPool<BulletRayStage>.Shared.Rent();
        bulletRayStage_.OnEnter(host_, bulletShapeConfig_.Id);
    }

    public void OnUpdate(float deltaTime)
    {
        bulletRayStage_?.Update(deltaTime);
        // A bullet that may not move drops the move it is in. The motion still runs below, so its
        // speed and its turning can go on changing.
        if (!host_.GetBulletAttr().CanMove && host_.MoveModuleComp?.MoveContext is { moveMode: not EMoveMode.ENone } context)
            context.Reset();
        bulletMotion_?.Update(deltaTime);
    }

    public void OnExit()
    {
        if (!isEnter_)
            return;
        isEnter_ = false;
        // The key needs hitOwnerData_, so this comes before that is cleared.
        ZHitMgr.Instance.ClearHitStatistics(host_.Uuid + hitOwnerData_.Id);
        host_.UnregEvent(EEventLocalType.OnBulletExplosion, onBulletExplosionEvent_);
        host_.UnregEvent(EEventLocalType.MoveComplete, onMoveCompleteEvent_);
        (hitOwnerData_, stageInfo_) = (default, null);
        // Must precede Recycle: it resets the move context through the motion's Host, which
        // recycling sets to null.
        bulletMotion_?.OnExit();
        bulletMotion_?.Recycle();
        bulletRayStage_?.Recycle();
        (bulletMotion_, bulletRayStage_) = (null, null);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        // Needs host_ and so runs before the fields are cleared; if the stage was already left,
        // isEnter_ makes it return at once.
        OnExit();
        hitData_?.Recycle();
        (host_, stageId_, startTime_, bulletTable_, bulletShapeConfig_, bulletRunTableBase_) = (null!, None, 0, null, null, null);
        (hitData_, hitId_, targetUuid_, isPlayerCanBeHit_, oldVPos_) = (null, 0, 0, false, default);
    }

    public void Recycle() => ZObjectPool<BulletStage>.Shared.Recycle(this);

    /// <summary>What is missing is logged once a stage; without it the bullet neither flies nor strikes.</summary>
    bool TakeRows(int bulletId)
    {
        if (!BulletTableBase.Rows.TryGetValue(bulletId, out var bullet))
            return false;
        bulletTable_ = bullet;
        long stage = stageId_ + bulletId * StagesOfBullet;
        if (BulletShapeTableBase.Rows.TryGetValue(stage, out var shape, false))
            bulletShapeConfig_ = shape;
        if (BulletRunTableBase.Rows.TryGetValue(stage, out var run, false))
            bulletRunTableBase_ = run;
        // Tests the fields and not the lookups, so rows kept from an earlier stage count as found.
        // If both are missing, only the shape row is logged.
        if (bulletShapeConfig_ == null)
            ZDebug.LogError("[BulletShapeTableBase] is Null configId = {0}", stage);
        else if (bulletRunTableBase_ == null)
            ZDebug.LogError("[BulletRunTableBase] is Null configId = {0}", stage);
        return bulletShapeConfig_ != null && bulletRunTableBase_ != null;
    }

    void onMoveComplete()
    {
        bulletMotion_?.OnMoveCompleted();
        bulletRayStage_?.OnMoveComplete();
        tryHit();
        // Replaced only after tryHit, so that during the call it still holds the position from
        // before this step.
        oldVPos_ = host_.GetAttrGoPosition();
        // The step must have hit something, on a client entity. A fake bullet with a target does
        // not report the collision, and neither does a bullet without a table row.
        if (((EMoveResult)host_.GetAttr<int>(EAttrLocalType.EContextMoveResult) & EMoveResult.EHitHappened) != 0 && host_.EntType == EEntityType.EntClientBullet
            && (EBulletType?)bulletTable_?.BulletType is { } type && (type == EBulletType.BulletTypeClient || type == EBulletType.BulletTypeFake && targetUuid_ == 0))
            host_.FireEvent(EEventLocalType.OnBulletCollide);
    }

    /// <summary>Ends where it is, and strikes once more there.</summary>
    void onBulletExplosion()
    {
        if (bulletTable_ is not { BulletType: (int)EBulletType.BulletTypeFake, DamageType: (int)EBulletDamageType.BulletDamageTypeAOE })
            return;
        // The target position is moved to the bullet before tryHit runs, so the last strike finds
        // it at the place of the explosion.
        host_.SetAttr(EAttrType.AttrBulletTargetPos, host_.GetLocalAttrVirtualPos());
        tryHit();
    }
}
