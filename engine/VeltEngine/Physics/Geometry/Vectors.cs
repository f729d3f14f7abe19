/*
 * Converts vectors and quaternions between the engine's types, the runtime's and Jitter's by
 * reading the same bytes as another type, and offers two checks on runtime vectors.
 */
using System.Runtime.CompilerServices;
using Jitter2.LinearMath;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>The same three floats as the runtime's vectors, which geometry counts with, and as the physics library's.</summary>
static class Vectors
{
    /// <summary>
    /// BitCast does no conversion of axes or signs and throws when the sizes differ, so these types
    /// must keep the same fields in the same order.
    /// </summary>
    public static Vector3 Fast(this VeltEngine.Vector3 v) => Unsafe.BitCast<VeltEngine.Vector3, Vector3>(v);
    public static Quaternion Fast(this VeltEngine.Quaternion q) => Unsafe.BitCast<VeltEngine.Quaternion, Quaternion>(q);
    public static VeltEngine.Vector3 Plain(this Vector3 v) => Unsafe.BitCast<Vector3, VeltEngine.Vector3>(v);
    public static VeltEngine.Quaternion Plain(this Quaternion q) => Unsafe.BitCast<Quaternion, VeltEngine.Quaternion>(q);

    public static JVector Jitter(this Vector3 v) => Unsafe.BitCast<Vector3, JVector>(v);
    public static JQuaternion Jitter(this Quaternion q) => Unsafe.BitCast<Quaternion, JQuaternion>(q);
    public static Vector3 Fast(this JVector v) => Unsafe.BitCast<JVector, Vector3>(v);

    /// <summary>
    /// One NaN or infinity spoils the sum, so a single test covers all three. Finite parts whose
    /// sum overflows also count as not finite.
    /// </summary>
    public static bool IsFinite(this Vector3 v) => float.IsFinite(v.X + v.Y + v.Z);

    /// <summary>Null for a vector without a length.</summary>
    public static Vector3? Direction(this Vector3 v) =>
        v.Length() is var length && length > VeltEngine.Vector3.ShortestDirection && float.IsFinite(length) ? v / length : null;
}
