using Halvor;
using Orvex.Util;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>An authored path of a bullet, laid from where the bullet is.</summary>
struct BulletPath
{
    ZCurvePos? curve_;
    float ratio_;

    /// <summary>Degrees by which the path is turned about the vertical.</summary>
    float angle_;
    double startTime_;

    public string Name { get; private set; }

    public readonly bool IsLaid => curve_ != null && ratio_ != 0;

    /// <returns>false if there is no such path</returns>
    public bool TryLay(ZEntity bullet, BulletRunTableBase run)
    {
        Return();
        Name = string.Intern($"bulletpaths/{run.CurvePath}.bytes");
        if (!ZCurveMgr.Instance.TryGetCurvePos(Name, out curve_))
            return false;
        (startTime_, ratio_, angle_) = (ZTimeUtils.FrameTime, 1, 0);
        if (run.IsLockTarget)
            Stretch(bullet, curve_.EvaluateDelta(0, curve_.Length));
        return true;
    }

    public readonly void Follow(MoveContext? context, EMoveOption options) => context.SetCurveMove(Name, startTime_, 1, ratio_, options, false,
        Quaternion.AngleAxis(angle_, Vector3.Up) * Vector3.Forward, true, false, false);

    public void Return()
    {
        if (curve_ != null)
            ZCurveMgr.Instance.ReturnCurvePos(ref curve_);
        this = default;
        Name = "";
    }

    /// <summary>A path that leads only up and down stays as it is.</summary>
    void Stretch(ZEntity bullet, Vector3 way)
    {
        var (position, rotation, target) = (bullet.GetLocalAttrVirtualPos(), bullet.GetLocalAttrVirtualRot(), bullet.GetBulletAttr().TargetPos);
        var reach = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        if (Mathf.Approximately(reach, 0))
            return;
        if (Mathf.Approximately(target.SquaredLength, 0))
            target = position + rotation * new Vector3(way.X, 0, way.Z);
        ratio_ = (target - position).Length / reach;
        angle_ = Vector3.SignedAngle(Flat(rotation * Vector3.Forward), Flat(target - position), Vector3.Up) - MathF.Atan2(way.X, way.Z) * Mathf.Rad2Deg;
    }

    static Vector3 Flat(Vector3 way) => new(way.X, 0, way.Z);
}
