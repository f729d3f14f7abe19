/*
 * Drives a bullet from table rows chosen by its id and its present stage. Init puts it at its
 * start, and each Update first checks whether the host's stage has changed, loads the rows and
 * motion for a new one, and then asks Context for one step of that motion. The speed, the path and
 * the last drawn position carry over from step to step. A new stage sets stageChanged_, and its
 * looks are played only after the step has been requested. UnInit stops the bullet and gives the
 * path back.
 */
using DAraz;
using Halvor;
using Orvex.Util;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a bullet on its way. Each stage has its own motion and looks.</summary>
public sealed class ZStateBulletMoveComp : ZStateComponent
{
    const int None = -1, StagesOfBullet = 100;

    // A stage without rows of its own has those of the one before.
    BulletShapeTableBase? bulletShapeInfo_;
    BulletRunTableBase? bulletRunInfo_;
    BulletPath path_;
    int bulletId_;
    int stageId_ = None;
    bool stageChanged_;
    long summonerId_;
    /// <summary>
    /// Drawn position at the end of the last Update; a bullet on a curve takes its heading from the
    /// difference to the present one.
    /// </summary>
    Vector3 oldPosition_;
    /// <summary>
    /// Holds a time only between Init and the first Update after it; 0 means that the wait has been
    /// made up for.
    /// </summary>
    double initTime_;

    /// <summary>Metres a second; while it circles, degrees.</summary>
    float curSpeed_;

    public EBulletMotionType MotionType { get; private set; }

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        (summonerId_, bulletId_, stageId_, stageChanged_) = (Host.GetAttr<long>(EAttrType.AttrSummonerId), Host.GetAttr<int>(EAttrType.AttrId), None, false);
        if (!BulletTableBase.Rows.TryGetValue(bulletId_, out var row, false))
        {
            ZDebug.LogError("Can not find bullet in BulletTable, bullet id:{0} uuid:{1}", bulletId_, Host.Uuid);
            return;
        }
        var start = Host.GetAttr<Vector3>(EAttrType.AttrSummonerPos);
        // Both sides are squared, so the bullet is moved to its summoner's position only if the
        // two are less than RunVelocity apart. One further off keeps its place.
        if ((start - Host.GetLocalAttrVirtualPos()).SquaredLength < Global.RunVelocity * Global.RunVelocity)
            Host.SetLocalAttrVirtualPos(start);
        Host.MoveModuleComp?.MoveComp.SimpleMoveGo(false);
        Host.MoveModuleComp?.MoveComp.SimpleRotGo(0);
        (oldPosition_, initTime_) = (Host.GetAttrGoPosition(), ZTimeUtils.FrameTime);
        var target = Host.GetAttr<Vector3>(EAttrType.AttrBulletTargetPos);
        // A zero target counts as none. The near effect is hidden only for bullets with a
        // BoomCount of exactly 1.
        if (!ZMathExtension.V3IsZero(target) && row.BoomCount == 1 && (target - start).Length < Global.NearBulletThreshold)
            Host.SetAttr(EAttrLocalType.EBulletNearHideEffect, true);
    }

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        Host.Bullet?.StopBullet();
        path_.Return();
        (bulletId_, stageId_, stageChanged_, summonerId_, oldPosition_, initTime_, curSpeed_, MotionType) = (0, None, false, 0, default, 0, 0, default);
    }

    /// <summary>The first step makes up for the time that the bullet has waited for it.</summary>
    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        // With Init at 10.00, a first Update at 10.05 and a deltaTime of 0.02, the step lasts 0.07
        // seconds. Clearing initTime_ keeps later steps at their own length.
        if (initTime_ != 0)
            (deltaTime, initTime_) = (deltaTime + (float)(ZTimeUtils.FrameTime - initTime_), 0);
        refreshConfigByStage();
        // Both rows are needed to move. Until they are there stageChanged_ stays set, so the looks
        // are still due once a later stage brings them.
        if (bulletShapeInfo_ == null || bulletRunInfo_ is not { } run)
            return;
        Move(run, deltaTime);
        // Taken after Move, which still needs the older value for the heading on a curve.
        oldPosition_ = Host.GetAttrGoPosition();
        if (bulletShapeInfo_.ShapeType == (int)EBulletShapeType.BulletShapeBallRay)
            doNormalRotate();
        if (!stageChanged_)
            return;
        stageChanged_ = false;
        Host.Bullet?.Play(Host.Uuid, Vector3.Zero, false);
    }

    protected override void OnMoveComplete()
    {
        if (MotionType == EBulletMotionType.BulletMotionSurround)
            BulletMotionSurround.TakeOrbit(Host);
    }

    void refreshConfigByStage()
    {
        var stage = Host.GetBulletAttr().Stage;
        // Init leaves None here, so stage 0 also counts as new in the first Update.
        if (stage == stageId_)
            return;
        (stageId_, stageChanged_) = (stage, true);
        // Bullet 12 in stage 3 has the key 1203, in both tables.
        long key = bulletId_ * StagesOfBullet + stage;
        if (BulletRunTableBase.Rows.TryGetValue(key, out var run, false))
            bulletRunInfo_ = run;
        if (BulletShapeTableBase.Rows.TryGetValue(key, out var shape, false))
            bulletShapeInfo_ = shape;
        if (bulletRunInfo_ == null)
            ZDebug.LogError("Can not find bullet run config, bullet id:{0} uuid:{1}", bulletId_, Host.Uuid);
        else
            initMotionInfo(bulletRunInfo_);
        if (bulletShapeInfo_ == null)
        {
            ZDebug.LogError("Can not find bullet shape config, bullet id:{0} uuid:{1}", bulletId_, Host.Uuid);
            return;
        }
        using var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(Host);
        writer.Value.ShapeType = (EBulletShapeType)bulletShapeInfo_.ShapeType;
    }

    void initMotionInfo(BulletRunTableBase run)
    {
        MotionType = (EBulletMotionType)run.MotionType;
        // The guards of the curve and the orbit do the work themselves: TryLay and BeginOrbit run
        // there, and the case bodies are reached only if they return false. An orbit with a radius
        // is kept, without a new BeginOrbit.
        switch (MotionType)
        {
            case EBulletMotionType.BulletMotionLinear:
                curSpeed_ = run.StartSpeed * Factor(ETempAttrEffectType.TempAttrBulletStartSpeed);
                if (run.IsFollowTarget)
                    Host.MoveModuleComp?.MoveComp.SimpleRotGo(0);
                break;
            case EBulletMotionType.BulletMotionBezier when !path_.TryLay(Host, run):
                ZDebug.LogError("Can not find bullet bezier path config, bullet id:{0} curve:{1}", bulletId_, path_.Name);
                break;
            case EBulletMotionType.BulletMotionSurround when Host.GetSurroundBulletAttr().Radius == 0 && !BulletMotionSurround.BeginOrbit(Host, ZEntityMgr.Instance.GetEntity(summonerId_)):
                ZDebug.LogError("[BulletMove] Surround bullet:{0} stage:{1} summoner is null! SummonerUuid:{2}", bulletId_, stageId_, summonerId_);
                break;
        }
    }

    void Move(BulletRunTableBase run, float deltaTime)
    {
        // The absolute value makes a negative MaxSpeed a ceiling of the same size.
        curSpeed_ = MathF.Min(curSpeed_, MathF.Abs(run.MaxSpeed * Factor(ETempAttrEffectType.TempAttrBulletMaxSpeed)));
        switch (MotionType)
        {
            case EBulletMotionType.BulletMotionNormal:
                doNormalRotate();
                Context.SetSimpleMove(Host.GetLocalAttrVirtualPos(), 0, true);
                break;
            case EBulletMotionType.BulletMotionLinear:
                Context.SetSpeedMove(curSpeed_, Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition(), 0, false);
                // The step uses the speed from before the acceleration: at 10, with an
                // acceleration of 20 and 0.05 seconds, it moves at 10 and leaves 11 for the next
                // one. A braking bullet stops at 0 and does not fly backwards.
                curSpeed_ = MathF.Max(curSpeed_ + run.AcceleratedSpeed * Factor(ETempAttrEffectType.TempAttrBulletAcceleratedSpeed) * deltaTime, 0);
                Context.SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), 0, false);
                break;
            case EBulletMotionType.BulletMotionBezier when path_.IsLaid:
                path_.Follow(Context, 0);
                // A bullet that has not moved has no heading, so it keeps its rotation.
                if (Host.GetAttrGoPosition() - oldPosition_ is var way && !ZMathExtension.V3IsZero(way))
                    Context.SetSimpleRotate(ZMathExtension.LookRotation(way), false);
                break;
            case EBulletMotionType.BulletMotionFollow:
                Context.SetFollowMove(run.FollowConfigId, summonerId_, false);
                break;
            // Without its summoner the bullet has no centre to circle, and no move or turn is
            // requested.
            case EBulletMotionType.BulletMotionSurround when ZEntityMgr.Instance.GetEntity(summonerId_) != null:
                Context.SetSurroundMove(summonerId_, Host.GetSurroundBulletAttr(), curSpeed_, run.ZoomIsLoop, run.ZoomSpeed, run.MinZoom, run.MaxZoom,
                    Host.GetAttr<Vector3>(EAttrType.AttrOffset).Y, false);
                Context.SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), curSpeed_, false);
                break;
        }
    }

    void doNormalRotate() => Context.SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), TurnVelocity, false);

    /// <summary>
    /// A temporary attribute of 0.2 gives 1.2; without the component or the attribute the factor is
    /// 1, which leaves the table's value as it is.
    /// </summary>
    float Factor(ETempAttrEffectType type) => 1 + (Host.TempAttrComp?.TryGetTempAttrByType(type, ETempAttrType.TempAttrGlobal, 0, out var value) == true ? value : 0);
}
