/*
 * Asks for a move along the current facing, and separately for a turn towards the target, so the
 * path bends as the rotation changes. The target is fixed by uuid and part on entering, while its
 * position is read again in each frame. A zero position counts as no target.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies straight ahead, and turns after its target as fast as it can.</summary>
public sealed class BulletMotionLinear : BulletMotion
{
    float trackAngleSpeed_;
    long targetUuid_;
    int targetPartId_;

    protected override bool NeedSpeed => true;

    public override void OnEnter(ZEntity host, EBulletType bulletType, EBulletShapeType shapeType, BulletRunTableBase runTableRow)
    {
        base.OnEnter(host, bulletType, shapeType, runTableRow);
        (targetUuid_, targetPartId_, trackAngleSpeed_) = (host.GetAttrTargetId(), host.GetAttrTargetPartId(), runTableRow.ExStartSpeed);
        if (runTableRow.IsFollowTarget && updateTargetPos() is var target && !ZMathExtension.V3IsZero(target))
            host.MoveModuleComp!.MoveComp.SimpleRot(LookAt(target));
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (trackAngleSpeed_, targetUuid_, targetPartId_) = (0, 0, 0);
    }

    public override void Recycle() => ZObjectPool<BulletMotionLinear>.Shared.Recycle(this);

    protected override void DoMotion(float deltaTime)
    {
        var rotation = Host.GetLocalAttrVirtualRot();
        if (CanMove)
            Context.SetSpeedMove(CurSpeed, rotation * Vector3.Forward, getMoveOption(), false);
        // Called even for rows that do not follow, because it also stores the target position of a
        // fake bullet.
        var target = updateTargetPos();
        if (!RunTableRow.IsFollowTarget || targetUuid_ == 0 || ZMathExtension.V3IsZero(target))
            return;
        var look = LookAt(target);
        // A target further off than MaxFollowAngle is not turned to, yet the turning speed below
        // still grows.
        if (Quaternion.Angle(look, rotation) <= RunTableRow.MaxFollowAngle)
            Context.SetAngleSpeedRotate(look, trackAngleSpeed_, true);
        // From 90 with an acceleration of 60, half a second gives 120. ExStartSpeed is applied
        // last and wins over a lower ExMaxSpeed.
        trackAngleSpeed_ = MathF.Max(MathF.Min(trackAngleSpeed_ + RunTableRow.ExAcceleratedSpeed * deltaTime, RunTableRow.ExMaxSpeed), RunTableRow.ExStartSpeed);
    }

    /// <returns>zero without a target</returns>
    Vector3 updateTargetPos()
    {
        var target = ZBattleUtils.GetTargetPos(targetUuid_, targetPartId_, RunTableRow.DirectionType != 0);
        if (BulletType == EBulletType.BulletTypeFake && targetUuid_ != 0)
            using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(Host))
                writer.Value.TargetPos = target;
        return target;
    }

    Quaternion LookAt(Vector3 target) => ZMathExtension.LookRotation(target - Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
}
