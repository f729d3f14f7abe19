/*
 * Supplies the basic three-dimensional vector: components, products, length and comparison.
 * Normalized, Dot and Cross are the ground on which the turning, projecting and angle methods here
 * and in Quaternion stand. There are two notions of equality: the operators allow a small
 * distance, while Equals and the hash code go by exact components.
 */
using System.Globalization;

namespace VeltEngine;

public partial struct Vector3(float x, float y, float z = 0) : IEquatable<Vector3>
{
    /// <summary>
    /// The first is a length, the second a squared length, so each must be compared with its own
    /// kind. Vector2, Vector4 and Quaternion use them too, and a change reaches all of them.
    /// </summary>
    internal const float ShortestDirection = 1e-5f, SameSquared = 1e-5f * 1e-5f;

    public float X = x, Y = y, Z = z;

    public static Vector3 Zero => default;
    public static Vector3 One => new(1, 1, 1);
    public static Vector3 Up => new(0, 1, 0);
    public static Vector3 Down => new(0, -1, 0);
    public static Vector3 Right => new(1, 0, 0);
    public static Vector3 Left => new(-1, 0, 0);
    public static Vector3 Forward => new(0, 0, 1);
    public static Vector3 Back => new(0, 0, -1);

    public float this[int i]
    {
        // Throws for an index outside 0 to 2, as the setter does.
        readonly get => i switch { 0 => X, 1 => Y, 2 => Z, _ => throw new IndexOutOfRangeException() };
        set
        {
            switch (i)
            {
                case 0: X = value; break;
                case 1: Y = value; break;
                case 2: Z = value; break;
                default: throw new IndexOutOfRangeException();
            }
        }
    }

    public readonly float Length => MathF.Sqrt(SquaredLength);
    public readonly float SquaredLength => X * X + Y * Y + Z * Z;
    /// <summary>
    /// Gives zero for lengths up to 1e-5, and also for a NaN length, since that comparison fails.
    /// Callers such as LookRotation test the result for zero to detect a missing direction.
    /// </summary>
    public readonly Vector3 Normalized => Length is var length and > ShortestDirection ? this / length : default;

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    /// <summary>
    /// The order matters: Right with Up gives Forward, (0, 0, 1), and swapped factors give Back.
    /// Parallel vectors give zero.
    /// </summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) => new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);
    public static float Distance(Vector3 a, Vector3 b) => (a - b).Length;
    /// <summary>
    /// Works component by component, so the result may be neither input: (1, 5, 0) and (2, 3, 0)
    /// give (1, 3, 0).
    /// </summary>
    public static Vector3 Min(Vector3 a, Vector3 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Min(a.Z, b.Z));
    public static Vector3 Max(Vector3 a, Vector3 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(a.Z, b.Z));
    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vector3 operator -(Vector3 a) => new(-a.X, -a.Y, -a.Z);
    public static Vector3 operator *(Vector3 a, float s) => new(a.X * s, a.Y * s, a.Z * s);
    public static Vector3 operator *(float s, Vector3 a) => a * s;
    public static Vector3 operator /(Vector3 a, float s) => new(a.X / s, a.Y / s, a.Z / s);

    /// <summary>Equal but for rounding; <see cref="Equals(Vector3)"/> is exact.</summary>
    public static bool operator ==(Vector3 a, Vector3 b) => (a - b).SquaredLength < SameSquared;
    /// <summary>
    /// Negates == rather than comparing anew, so a vector with a NaN component is != even to
    /// itself.
    /// </summary>
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    public readonly bool Equals(Vector3 o) => X.Equals(o.X) && Y.Equals(o.Y) && Z.Equals(o.Z);
    public override readonly bool Equals(object? o) => o is Vector3 v && Equals(v);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X}, {Y}, {Z})");
}
