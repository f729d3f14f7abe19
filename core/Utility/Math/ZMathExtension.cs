using DAraz;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>Tolerant comparisons, and tests for values that the engine must never get.</summary>
public static partial class ZMathExtension
{
    public const double doubleDelta = 1e-6;
    public const float floatDelta = 1e-6f;
    public const float floatDeltaVector = 1e-4f;
    public const float floatDeltaEulerAngles = 0.5f;

    const float DefaultSquaredLength = 1e-5f * 1e-5f;

    public static bool DoubleEquals(double value1, double value2) => Math.Abs(value1 - value2) < doubleDelta;
    public static bool FloatEquals(float value1, float value2) => MathF.Abs(value1 - value2) < floatDelta;
    public static bool FloatEqualsVector(float value1, float value2) => MathF.Abs(value1 - value2) < floatDeltaVector;
    public static bool FloatEqualsEulerAngles(float value1, float value2) => MathF.Abs(value1 - value2) < floatDeltaEulerAngles;
    public static bool FloatIsInvalid(float value) => !float.IsFinite(value);
    public static bool DoubleIsInvalid(double value) => !double.IsFinite(value);

    public static bool V3Equal(in Vector3 v1, in Vector3 v2) =>
        FloatEqualsVector(v1.X, v2.X) && FloatEqualsVector(v1.Y, v2.Y) && FloatEqualsVector(v1.Z, v2.Z);

    public static bool V3Equal(in Vector3 v1, in Vector3 v2, bool ignoreY) =>
        FloatEqualsVector(v1.X, v2.X) && (ignoreY || FloatEqualsVector(v1.Y, v2.Y)) && FloatEqualsVector(v1.Z, v2.Z);

    public static bool V3IsZero(in Vector3 v) => V3Equal(v, Vector3.Zero);

    public static bool V3IsInvalid(in Vector3 v, bool log)
    {
        if (float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z))
            return false;
        if (log)
            ZDebug.LogError("[ZMathExtension] Invalid Vector3: {0}", v);
        return true;
    }

    /// <summary>Whether nobody has put a place into the vector: it is zero, or invalid throughout.</summary>
    public static bool V3IsDefault(in Vector3 v) =>
        v.SquaredLength < DefaultSquaredLength || FloatIsInvalid(v.X) && FloatIsInvalid(v.Y) && FloatIsInvalid(v.Z);

    /// <summary>Compares Euler angles as they are: 359.8 and 0.1 differ.</summary>
    public static bool QuaternionEqual(in Quaternion q1, in Quaternion q2)
    {
        Vector3 a = q1.EulerAngles, b = q2.EulerAngles;
        return FloatEqualsEulerAngles(a.X, b.X) && FloatEqualsEulerAngles(a.Y, b.Y) && FloatEqualsEulerAngles(a.Z, b.Z);
    }

    /// <summary>The value if it has the other's sign, else 0.</summary>
    public static float ClampSign(float value1, float signValue) =>
        !Mathf.Approximately(signValue, 0) && value1 * signValue >= 0 ? value1 : 0;

    /// <summary>Carries a value from one interval over to another; outside the first it gives the default.</summary>
    public static float MappingInterval(float mapVal, float mapFrom, float mapTo, float valFrom, float valTo, float defaultValue) =>
        mapVal < mapFrom || mapVal > mapTo ? defaultValue : (mapVal - mapFrom) / (mapTo - mapFrom) * (valTo - valFrom) + valFrom;

    /// <summary>Gives the dividend itself when the divisor is as good as zero.</summary>
    public static float Divide(float a, float b)
    {
        if (!(MathF.Abs(b) < floatDelta))
            return a / b;
        ZDebug.LogError("[ZMathExtension] Divide by zero, a:{0} b:{1}", a, b);
        return a;
    }
}
