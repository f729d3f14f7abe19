using VeltEngine;

namespace Orvex.Utility;

partial class ZMathExtension
{
    const float SameRotation = 0.999999f;

    /// <summary>Degrees between two directions, 0 when one of them has no length.</summary>
    public static float V3Angle(in Vector3 v1, in Vector3 v2, bool ignoreY)
    {
        var a = ignoreY ? new Vector3(v1.X, 0, v1.Z) : v1;
        var b = ignoreY ? new Vector3(v2.X, 0, v2.Z) : v2;
        var lengths = MathF.Sqrt(a.SquaredLength * b.SquaredLength);
        return lengths < 1e-15f ? 0 : (float)Math.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * Mathf.Rad2Deg;
    }

    public static float GetHorizontalDistance(in Vector3 from, in Vector3 to)
    {
        float x = from.X - to.X, z = from.Z - to.Z;
        return MathF.Sqrt(z * z + x * x);
    }

    /// <summary>The same angle from 0 to 360 degrees.</summary>
    public static float NormalizeAngle(float angle)
    {
        var rest = angle % 360;
        return rest < 0 ? rest + 360 : rest;
    }

    public static Vector3 Vector3Rotate(in Vector3 source, in Vector3 axis, float angle) => Quaternion.AngleAxis(angle, axis) * source;

    public static Quaternion LookRotation(in Vector3 dir) => LookRotation(dir, Vector3.Up, Quaternion.Identity);
    public static Quaternion LookRotation(in Vector3 dir, in Vector3 up) => LookRotation(dir, up, Quaternion.Identity);
    public static Quaternion LookRotation(in Vector3 dir, in Quaternion defaultRot) => LookRotation(dir, Vector3.Up, defaultRot);

    /// <summary>The default stands in for a direction that is zero or invalid.</summary>
    public static Quaternion LookRotation(in Vector3 dir, in Vector3 up, in Quaternion defaultRot) =>
        V3IsZero(dir) || V3IsInvalid(dir, true) ? defaultRot : Quaternion.LookRotation(dir, up);

    /// <summary>A negative step turns about the world's up axis only, always the negative way round.</summary>
    public static Quaternion RotateTowards(in Quaternion from, in Quaternion to, float maxDegreesDelta)
    {
        if (maxDegreesDelta < 0)
        {
            var left = Vector3.SignedAngle(from * Vector3.Forward, to * Vector3.Forward, Vector3.Up);
            return left < 0 && left >= maxDegreesDelta ? to : Quaternion.AngleAxis(maxDegreesDelta, Vector3.Up) * from;
        }
        return MathF.Abs(Quaternion.Dot(from, to)) > SameRotation ? to : Quaternion.RotateTowards(from, to, maxDegreesDelta);
    }

    /// <summary>
    /// Where a stick points that is held forward by <paramref name="weightZ"/> and sideways by <paramref name="weightX"/>,
    /// seen along a direction, and then raised by an angle.
    /// </summary>
    public static Vector3 GetVectorByWeightXz(in Vector3 dir, float weightX, float weightZ, float angleY)
    {
        var result = dir;
        if (!Mathf.Approximately(weightX, 0) || !Mathf.Approximately(weightZ, 0))
        {
            var forward = MathF.Abs(weightZ) / (MathF.Abs(weightX) + MathF.Abs(weightZ));
            var side = Vector3Rotate(dir, Vector3.Up, weightX > 0 ? 90 : -90).Normalized;
            result = dir.Normalized * (weightZ > 0 ? forward : -forward) + side * (1 - forward);
        }
        if (!Mathf.Approximately(angleY, 0))
            result = Vector3Rotate(result, Vector3Rotate(result, Vector3.Up, -90), angleY);
        return result.Normalized;
    }
}
