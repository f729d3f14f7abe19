using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Long bodies lie on the ground as it slopes, and right themselves again.
partial class MoveComp
{
    /// <summary>Where the rays begin that feel the slope, above the feet.</summary>
    const float RayHeight = 0.8f;

    ZCurveSimple? rotationStickGroundSpeedCurve_;

    /// <summary>The last slope, also beyond what the body bends to.</summary>
    Quaternion originStickGroundRotation_;

    public void SimpleRotGo(EMoveOption moveOption) => SimpleRotGo(Host.GetLocalAttrVirtualRot(), moveOption);

    /// <summary>Turns what is drawn at once.</summary>
    public void SimpleRotGo(Quaternion rot, EMoveOption moveOption)
    {
        if (checkNeedRotStickGround(moveOption))
            TryGetStickGroundRotByCollider(rot, out rot);
        Host.SetAttrGoRotation(rot);
    }

    /// <summary>Turns what is drawn towards the logical rotation; at once without a speed.</summary>
    /// <returns>the degrees that were missing</returns>
    public float RotGo(float deltaTime, float angleSpeed, EMoveOption moveOption)
    {
        Quaternion rotation = Host.GetAttrGoRotation(), wanted = Host.GetLocalAttrVirtualRot();
        var angle = Mathf.Approximately(angleSpeed, 0) ? 0 : Quaternion.Angle(rotation, wanted);
        var target = angle > 0 ? ZMathExtension.RotateTowards(rotation, wanted, deltaTime * angleSpeed) : wanted;
        var isTilted = checkNeedRotStickGround(moveOption) && TryGetStickGroundRotByCollider(wanted, out target);
        if (isTilted || rotation.EulerAngles is not { X: 0, Z: 0 })
            target = Righted(rotation, target, wanted, deltaTime);
        if (target != rotation)
            Host.SetAttrGoRotation(target);
        return angle;
    }

    /// <param name="rotDelta">its heading is the step</param>
    public void RotGo(Quaternion rotDelta, EMoveOption moveOption) =>
        SimpleRotGo(ZMathExtension.RotateTowards(Host.GetAttrGoRotation(), Host.GetLocalAttrVirtualRot(), rotDelta.EulerAngles.Y), moveOption);

    /// <summary>The rotation laid on the slope that three rays below the body find.</summary>
    public bool TryGetStickGroundRotByCollider(Quaternion rot, out Quaternion stickGroundRot)
    {
        stickGroundRot = rot;
        var model = Host.Model!;
        var size = model.GetAttrStickGroundCollideData();
        Vector3 front, left, right;
        float reach;
        switch (model.GetAttrStickGroundCollideType())
        {
            case ECollideType.CollideCylinder:
                var radius = size[1];
                (front, left, right) = (new(0, 0, radius), new(-0.5f * radius, 0, -0.866f * radius), new(0.5f * radius, 0, -0.866f * radius));
                reach = 2 * radius;
                break;
            case ECollideType.CollideCube:
                float length = size[0] / 2, width = size[1] / 2;
                (front, left, right) = (new(0, 0, length), new(-width, 0, -length), new(width, 0, -length));
                reach = size[0];
                break;
            default:
                return false;
        }
        var settings = Global.RotationStickGroundData;
        if (settings.Length < 3 || !Feel(front, out var a) || !Feel(left, out var b) || !Feel(right, out var c))
            return false;
        var normal = Vector3.Cross(c - a, b - a).Normalized;
        originStickGroundRotation_ = ZMathExtension.LookRotation(Vector3.Cross(normal, rot * Vector3.Left), normal);
        var angles = originStickGroundRotation_.EulerAngles;
        stickGroundRot = Quaternion.Euler(clampAngle(angles.X, settings[1]), angles.Y, clampAngle(angles.Z, settings[2]));
        return true;

        bool Feel(in Vector3 place, out Vector3 ground)
        {
            var from = Host.GetLocalAttrVirtualPos() + Vector3.Up * RayHeight + Host.GetLocalAttrVirtualRot() * place;
            var isHit = ZPhysics.CheckCollideRayCast(from, from + Vector3.Down * (reach + settings[0]), ZPhysics.GroundLayerMask, out var hit);
            ground = hit.Point;
            return isHit;
        }
    }

    /// <summary>Keeps an angle from 0 to 360 within a tilt to either side.</summary>
    internal static float clampAngle(float angle, float limit) => angle > 180 ? MathF.Max(angle, 360 - limit) : MathF.Min(angle, limit);

    bool checkNeedRotStickGround(EMoveOption moveOption) =>
        ((moveOption | Host.MoveModuleComp!.MoveContext!.moveOption) & EMoveOption.EStickGround) != 0
        && Host.Model?.GetAttrStickGroundType() == EStickGroundType.Rotation;

    /// <summary>The farther a body still lies from the slope, the faster it tilts.</summary>
    Quaternion Righted(in Quaternion rotation, in Quaternion target, in Quaternion wanted, float deltaTime)
    {
        if (rotationStickGroundSpeedCurve_ == null)
            ZCurveMgr.Instance.TryGetCurveSimple(Global.RotationStickGroundCurve, out rotationStickGroundSpeedCurve_);
        if (rotationStickGroundSpeedCurve_ == null || !(deltaTime > 0))
            return target;
        var speed = rotationStickGroundSpeedCurve_.Evaluate(Quaternion.Angle(rotation, originStickGroundRotation_));
        var angles = ZMathExtension.RotateTowards(rotation, target, speed * deltaTime).EulerAngles;
        return Quaternion.Euler(angles.X, wanted.EulerAngles.Y, angles.Z);
    }

    void EndTilt()
    {
        ZCurveMgr.Instance.ReturnCurveSimple(ref rotationStickGroundSpeedCurve_);
        rotationStickGroundSpeedCurve_ = null;
    }
}
