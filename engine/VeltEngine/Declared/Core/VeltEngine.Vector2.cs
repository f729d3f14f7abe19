/*
 * Two-component float vector with arithmetic, measurement and interpolation, convertible
 * implicitly to and from Vector3. The named constants are built on each read, so changing a
 * returned copy does not affect other callers.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float X = x, Y = y;
    /// <summary>
    /// default leaves X and Y at 0, the same as new(0, 0).
    /// </summary>
    public static Vector2 Zero => default;
    public static Vector2 One => new(1, 1);
    public static Vector2 Up => new(0, 1); public static Vector2 Right => new(1, 0);
    public readonly float Length => throw null!;
    /// <summary>
    /// Compare this with a squared limit, such as 25 for a range of 5, to avoid a square root.
    /// </summary>
    public readonly float SquaredLength => throw null!;
    public readonly Vector2 Normalized => throw null!;
    public static float Dot(Vector2 a, Vector2 b) => throw null!;
    public static float Distance(Vector2 a, Vector2 b) => throw null!;
    public static float Angle(Vector2 a, Vector2 b) => throw null!;
    public static float SignedAngle(Vector2 a, Vector2 b) => throw null!;
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => throw null!;
    public static Vector2 MoveTowards(Vector2 a, Vector2 b, float step) => throw null!;
    public static Vector2 operator +(Vector2 a, Vector2 b) => throw null!;
    public static Vector2 operator -(Vector2 a, Vector2 b) => throw null!;
    public static Vector2 operator -(Vector2 a) => throw null!;
    /// <summary>
    /// Vector by vector is declared here but not on Vector3, which has Scale instead.
    /// </summary>
    public static Vector2 operator *(Vector2 a, Vector2 b) => throw null!;
    public static Vector2 operator *(Vector2 a, float s) => throw null!;
    public static Vector2 operator *(float s, Vector2 a) => throw null!;
    public static Vector2 operator /(Vector2 a, float s) => throw null!;
    public static bool operator ==(Vector2 a, Vector2 b) => throw null!; public static bool operator !=(Vector2 a, Vector2 b) => throw null!;
    public readonly bool Equals(Vector2 o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
    /// <summary>
    /// A Vector2 has no room for Z, and as the conversion is implicit, the compiler gives no sign
    /// where it is dropped.
    /// </summary>
    public static implicit operator Vector2(Vector3 v) => throw null!; public static implicit operator Vector3(Vector2 v) => throw null!;
}
