/*
 * Supplies two-dimensional vector arithmetic. Lengths, distances and normalizing rest on
 * SquaredLength, and the tolerances come from Vector3, so both types treat short and nearly equal
 * vectors alike. Implicit conversions to and from Vector3 let the two mix in one expression.
 */
using System.Globalization;

namespace VeltEngine;

public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float X = x, Y = y;

    public static Vector2 Zero => default;
    public static Vector2 One => new(1, 1);
    public static Vector2 Up => new(0, 1);
    public static Vector2 Right => new(1, 0);

    public readonly float Length => MathF.Sqrt(SquaredLength);
    public readonly float SquaredLength => X * X + Y * Y;
    /// <summary>
    /// Vectors no longer than 1e-5 become zero instead of being divided by a tiny length, so
    /// callers can get a result of length 0.
    /// </summary>
    public readonly Vector2 Normalized => Length is var length and > Vector3.ShortestDirection ? this / length : default;

    public static float Dot(Vector2 a, Vector2 b) => a.X * b.X + a.Y * b.Y;
    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;

    /// <summary>Degrees between two directions, 0 to 180; 0 when one of them is zero.</summary>
    public static float Angle(Vector2 a, Vector2 b) => MathF.Abs(SignedAngle(a, b));

    /// <summary>Degrees from a to b, positive against the clock.</summary>
    public static float SignedAngle(Vector2 a, Vector2 b) => MathF.Atan2(a.X * b.Y - a.Y * b.X, Dot(a, b)) * Mathf.Rad2Deg;

    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * Mathf.Clamp01(t);

    public static Vector2 MoveTowards(Vector2 a, Vector2 b, float step)
    {
        var way = b - a;
        var length = way.Length;
        // Returns b itself once it is within reach, so the movement ends exactly there. From (0,
        // 0) to (3, 4) with step 1 the length is 5, the factor 0.2 and the result (0.6, 0.8). The
        // test for 0 matters with a negative step, which otherwise moves away from b.
        return length <= step || length == 0 ? b : a + way * (step / length);
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2 operator -(Vector2 a) => new(-a.X, -a.Y);
    public static Vector2 operator *(Vector2 a, Vector2 b) => new(a.X * b.X, a.Y * b.Y);
    public static Vector2 operator *(Vector2 a, float s) => new(a.X * s, a.Y * s);
    public static Vector2 operator *(float s, Vector2 a) => a * s;
    public static Vector2 operator /(Vector2 a, float s) => new(a.X / s, a.Y / s);

    /// <summary>Equal but for rounding; <see cref="Equals(Vector2)"/> is exact.</summary>
    public static bool operator ==(Vector2 a, Vector2 b) => (a - b).SquaredLength < Vector3.SameSquared;
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    public readonly bool Equals(Vector2 o) => X.Equals(o.X) && Y.Equals(o.Y);
    public override readonly bool Equals(object? o) => o is Vector2 v && Equals(v);
    /// <summary>
    /// Matches the exact Equals, so vectors that are only == may count as different keys in a
    /// dictionary.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X}, {Y})");

    /// <summary>
    /// Drops Z silently; the way back fills it with 0.
    /// </summary>
    public static implicit operator Vector2(Vector3 v) => new(v.X, v.Y);
    public static implicit operator Vector3(Vector2 v) => new(v.X, v.Y);
}
