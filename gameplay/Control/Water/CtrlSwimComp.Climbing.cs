/*
 * Gets a swimmer out of the water. TryClimb probes for a step with three rays, starts the curve
 * move and enters EAshore; from then on Climb counts down the curve's length and raises IsAshore,
 * which ends the swim.
 */
using Orvex.Util;
using Orvex.Utility;
using ZPhysx;
using Zproto;

namespace Orvex.ZGame;

partial class CtrlSwimComp
{
    float braceRemainTime_;

    /// <summary>
    /// Water is masked out, or the surface could pass for a step.
    /// </summary>
    static int ObstacleLayerMask => ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER;

    /// <summary>Climbs onto the step before the swimmer, if there is one.</summary>
    bool TryClimb(in Quaternion rotation)
    {
        if (!TryFindStep(out var step) || !ZCurveMgr.Instance.TryGetCurvePos(ZGameConfig.ClimbTopBraceUpCurveName, out var curve))
            return false;
        braceRemainTime_ = curve.Length;
        // Rise needed over rise authored: a step 1.5 above him and a curve ending at 1.0 give 1.5.
        // The curve is only read here and goes straight back, as the move takes its name.
        var ratio = (step.Y - CharCtrl.Position.Y) / curve.EvaluateNormalize(1).Y;
        ZCurveMgr.Instance.ReturnCurvePos(ref curve!);
        switchStage(ESwimStage.EAshore);
        MoveContext.SetCurveMove(ZGameConfig.ClimbTopBraceUpCurveName, ZTimeUtils.FrameTime, 1, ratio, EMoveOption.ECrossWater, false, rotation * Vector3.Forward, false, true, false);
        return true;
    }

    void Climb(float deltaTime)
    {
        braceRemainTime_ -= deltaTime;
        IsAshore = braceRemainTime_ <= 0;
    }

    /// <summary>Free above the head, free before it, and ground below there at the right height.</summary>
    bool TryFindStep(out Vector3 step)
    {
        step = default;
        var position = Host.GetLocalAttrVirtualPos();
        var forward = Host.GetLocalAttrVirtualRot() * Vector3.Forward;
        var reach = ZEntityHelper.HeightOf(Host) + Global.SwimDetectStepUpOffsetToHead;
        var head = position + Vector3.Up * reach;
        // In the last test flat ground gives 90 and a sheer face 0, so what is too steep falls
        // below the limit.
        if (Feel(position, Vector3.Up, reach, out _) || Feel(head, forward, Global.SwimDetectStepForwardOffset, out _)
            || !Feel(head + forward * Global.SwimDetectStepForwardOffset, Vector3.Down, Global.SwimDetectStepRayLength, out var hit)
            || 90 - Vector3.Angle(Vector3.Up, hit.Normal) < Global.MoveSlopeLimit)
            return false;
        step = hit.Point;
        // Height above the surface for a floating swimmer: with feet at 10, SwimDepth 1.2 and a
        // step at 11.5 it is 0.3.
        var height = step.Y - (position.Y + SwimDepth);
        return height >= Global.SwimBraceStepAltitudeLimit.X && height <= Global.SwimBraceStepAltitudeLimit.Y;
    }

    static bool Feel(in Vector3 from, in Vector3 direction, float length, out RaycastHit hit) =>
        ZPhysics.CheckCollideRayCast(from, direction, ObstacleLayerMask, length, out hit);
}
