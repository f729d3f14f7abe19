/*
 * Rotation held as four floats, with builders from Euler angles, an axis and angle, or directions,
 * and blending between two rotations. Parameters named degrees mark the unit used for angles.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>
{
    /// <summary>
    /// Stored as passed, with no normalising. default(Quaternion) leaves W at 0 and so differs from
    /// Identity, whose W is 1.
    /// </summary>
    public float X = x, Y = y, Z = z, W = w;
    public static Quaternion Identity => new(0, 0, 0, 1);
    public Vector3 EulerAngles { readonly get => throw null!; set => throw null!; }
    public static Quaternion Euler(float x, float y, float z) => throw null!; public static Quaternion Euler(Vector3 degrees) => throw null!;
    public static Quaternion AngleAxis(float degrees, Vector3 axis) => throw null!;
    public static Quaternion LookRotation(Vector3 forward) => throw null!; public static Quaternion LookRotation(Vector3 forward, Vector3 up) => throw null!;
    public static Quaternion FromToRotation(Vector3 from, Vector3 to) => throw null!;
    public static Quaternion Inverse(Quaternion q) => throw null!;
    public static Quaternion Normalize(Quaternion q) => throw null!;
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => throw null!;
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => throw null!;
    /// <summary>
    /// The limit is in degrees, whereas Vector3.RotateTowards takes radians; convert with the Mathf
    /// factors when sharing one limit between them.
    /// </summary>
    public static Quaternion RotateTowards(Quaternion a, Quaternion b, float degrees) => throw null!;
    public static float Angle(Quaternion a, Quaternion b) => throw null!;
    public static float Dot(Quaternion a, Quaternion b) => throw null!;
    public readonly void ToAngleAxis(out float degrees, out Vector3 axis) => throw null!;
    /// <summary>
    /// Quaternion multiplication is not commutative, so swapping a and b generally gives a
    /// different rotation.
    /// </summary>
    public static Quaternion operator *(Quaternion a, Quaternion b) => throw null!;
    /// <summary>
    /// Only the quaternion-first order is declared, so v * q does not compile.
    /// </summary>
    public static Vector3 operator *(Quaternion q, Vector3 v) => throw null!;
    public static bool operator ==(Quaternion a, Quaternion b) => throw null!; public static bool operator !=(Quaternion a, Quaternion b) => throw null!;
    public readonly bool Equals(Quaternion o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
}
