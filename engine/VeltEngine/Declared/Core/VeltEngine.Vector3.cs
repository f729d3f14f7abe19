/*
 * Three-component float vector used by the transform, matrix, quaternion and geometry types. Its
 * static helpers take inputs by value and return their results, with the ref velocity of
 * SmoothDamp as the exception.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

/// <summary>
/// z is optional, so new Vector3(1, 2) gives (1, 2, 0).
/// </summary>
public struct Vector3(float x, float y, float z = 0) : IEquatable<Vector3>
{
    public float X = x, Y = y, Z = z;
    public static Vector3 Zero => default;
    public static Vector3 One => new(1, 1, 1);
    public static Vector3 Up => new(0, 1, 0); public static Vector3 Down => new(0, -1, 0);
    public static Vector3 Right => new(1, 0, 0); public static Vector3 Left => new(-1, 0, 0);
    /// <summary>
    /// Forward is +Z, with Up as +Y and Right as +X, so data using other axes must be converted
    /// first.
    /// </summary>
    public static Vector3 Forward => new(0, 0, 1); public static Vector3 Back => new(0, 0, -1);
    public float this[int i] { readonly get => throw null!; set => throw null!; }
    public readonly float Length => throw null!;
    public readonly float SquaredLength => throw null!;
    public readonly Vector3 Normalized => throw null!;
    public static float Dot(Vector3 a, Vector3 b) => throw null!;
    /// <summary>
    /// Order matters in a cross product: swapping a and b flips the sign of the result.
    /// </summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) => throw null!;
    public static float Distance(Vector3 a, Vector3 b) => throw null!;
    public static float Angle(Vector3 a, Vector3 b) => throw null!;
    /// <summary>
    /// Two vectors alone give no sign to an angle in three dimensions; axis supplies the side to
    /// measure from.
    /// </summary>
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) => throw null!;
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => throw null!;
    public static Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) => throw null!;
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t) => throw null!;
    public static Vector3 MoveTowards(Vector3 a, Vector3 b, float step) => throw null!;
    /// <summary>
    /// The turn limit is in radians, unlike Quaternion.RotateTowards: pass 90 degrees as about
    /// 1.5708.
    /// </summary>
    public static Vector3 RotateTowards(Vector3 a, Vector3 b, float radians, float length) => throw null!;
    /// <summary>
    /// velocity belongs to the caller and carries over between calls, so give each smoothed vector
    /// its own variable.
    /// </summary>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float maxSpeed = float.PositiveInfinity, float dt = -1) => throw null!;
    public static Vector3 Project(Vector3 v, Vector3 onto) => throw null!;
    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) => throw null!;
    public static Vector3 Reflect(Vector3 v, Vector3 normal) => throw null!;
    public static Vector3 Min(Vector3 a, Vector3 b) => throw null!; public static Vector3 Max(Vector3 a, Vector3 b) => throw null!;
    public static Vector3 Scale(Vector3 a, Vector3 b) => throw null!;
    public static Vector3 operator +(Vector3 a, Vector3 b) => throw null!;
    public static Vector3 operator -(Vector3 a, Vector3 b) => throw null!;
    public static Vector3 operator -(Vector3 a) => throw null!;
    public static Vector3 operator *(Vector3 a, float s) => throw null!;
    /// <summary>
    /// Declared beside the vector-first form so that 2 * v and v * 2 both compile; division has
    /// only the vector-first form.
    /// </summary>
    public static Vector3 operator *(float s, Vector3 a) => throw null!;
    public static Vector3 operator /(Vector3 a, float s) => throw null!;
    public static bool operator ==(Vector3 a, Vector3 b) => throw null!; public static bool operator !=(Vector3 a, Vector3 b) => throw null!;
    public readonly bool Equals(Vector3 o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
}
