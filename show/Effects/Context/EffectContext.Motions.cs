using DAraz.Pool;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>For effects that circle round something.</summary>
    public sealed class SurroundEffectInfo : IObjPooled
    {
        public Vector3 Axis, CurWorldPos;
        /// <summary>Degrees a second.</summary>
        public float Speed;
        public float Radius;
        public Quaternion CurRot;

        SurroundEffectInfo() => OnRecycle();

        public void OnRent() { }
        public void OnRecycle() => (Axis, CurWorldPos, Speed, Radius, CurRot) = (Vector3.Up, default, 0, 0, Quaternion.Identity);
        public void Recycle() => ZObjectPool<SurroundEffectInfo>.Shared.Recycle(this);
    }

    /// <summary>For effects that go from place to place by a drawn curve.</summary>
    public sealed class CurveEffectInfo : IObjPooled
    {
        public Vector3 StartPos, EndPos;
        public ZCurvePos? Curve;
        public float Scale = 1;

        public void OnRent() { }

        public void OnRecycle()
        {
            if (Curve is not null)
                ZCurveMgr.Instance.ReturnCurvePos(ref Curve);
            (StartPos, EndPos, Scale) = (default, default, 1);
        }

        public void Recycle() => ZObjectPool<CurveEffectInfo>.Shared.Recycle(this);
    }

    /// <summary>For effects that fly over a path of points, which belongs to the record.</summary>
    public sealed class BesselEffectInfo : IObjPooled
    {
        ZMathBezierCurve? bezierCurve_;

        public ZMathBezierCurve? BezierCurve
        {
            get => bezierCurve_;
            set
            {
                GiveBack(ref bezierCurve_);
                bezierCurve_ = value;
            }
        }

        public void OnRent() { }
        public void OnRecycle() => BezierCurve = null;
        public void Recycle() => ZObjectPool<BesselEffectInfo>.Shared.Recycle(this);
    }
}
