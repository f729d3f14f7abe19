using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.Utility;

partial class ZMathExtension
{
    /// <summary>Moves a transform unless the position is invalid, which is logged.</summary>
    public static void SafeSetPosition(Transform? transform, in Vector3 position)
    {
        if (!transform)
            return;
        if (V3IsInvalid(position, false))
            ZDebug.LogError("[ZMathExtension] SafeSetPosition error, pos:{0}", position);
        else
            transform!.Position = position;
    }

    public static void SafeSetPositionAndRotation(Transform? transform, in Vector3 position, in Quaternion rotation)
    {
        if (!transform)
            return;
        if (V3IsInvalid(position, false) || !float.IsFinite(Quaternion.Dot(rotation, rotation)))
            ZDebug.LogError("[ZMathExtension] SafeSetPositionAndRotation error, pos:{0} rot:{1}", position, rotation);
        else
            transform!.SetPositionAndRotation(position, rotation);
    }

    /// <summary>Fills the list with a curve of so many straight pieces between two points, drawn towards a third.</summary>
    public static void GetBezierCurvePoints(ZList<Vector3> points, in Vector3 startPoint, in Vector3 controlPoint, in Vector3 endPoint, float count)
    {
        points.Clear();
        points.Add(startPoint);
        if (count > 0)
        {
            var step = 1 / count;
            // A step too small to move on ends the curve.
            for (var t = step; t <= 1 && !FloatEquals(t, 1) && t + step > t; t += step)
            {
                var rest = 1 - t;
                points.Add(startPoint * (rest * rest) + controlPoint * (t * (2 * rest)) + endPoint * (t * t));
            }
        }
        points.Add(endPoint);
    }
}
