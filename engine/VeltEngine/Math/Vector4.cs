/*
 * Supplies four-component vectors, used for matrix rows and columns and for products with a
 * matrix. Implicit conversions also link the type with Vector3 and Color, so values change type
 * without a cast in the calling code. Its == measures the squared distance over all four
 * components against the tolerance in Vector3.
 */
using System.Globalization;

namespace VeltEngine;

public struct Vector4(float x, float y, float z = 0, float w = 0) : IEquatable<Vector4>
{
    public float X = x, Y = y, Z = z, W = w;

    public static Vector4 Zero => default;
    public static Vector4 One => new(1, 1, 1, 1);

    public float this[int i]
    {
        // Valid indexes are 0 to 3; others throw on reading and writing alike.
        readonly get => i switch { 0 => X, 1 => Y, 2 => Z, 3 => W, _ => throw new IndexOutOfRangeException() };
        set
        {
            switch (i)
            {
                case 0: X = value; break;
                case 1: Y = value; break;
                case 2: Z = value; break;
                case 3: W = value; break;
                default: throw new IndexOutOfRangeException();
            }
        }
    }

    public readonly float Length => MathF.Sqrt(Dot(this, this));

    public static float Dot(Vector4 a, Vector4 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
    /// <summary>
    /// Clamps t, so the blend does not run past either end.
    /// </summary>
    public static Vector4 Lerp(Vector4 a, Vector4 b, float t) => a + (b - a) * Mathf.Clamp01(t);

    public static Vector4 operator +(Vector4 a, Vector4 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W);
    public static Vector4 operator -(Vector4 a, Vector4 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W);
    public static Vector4 operator *(Vector4 a, float s) => new(a.X * s, a.Y * s, a.Z * s, a.W * s);
    public static Vector4 operator /(Vector4 a, float s) => new(a.X / s, a.Y / s, a.Z / s, a.W / s);

    /// <summary>Equal but for rounding; <see cref="Equals(Vector4)"/> is exact.</summary>
    public static bool operator ==(Vector4 a, Vector4 b) => a - b is var d && Dot(d, d) < Vector3.SameSquared;
    public static bool operator !=(Vector4 a, Vector4 b) => !(a == b);

    public readonly bool Equals(Vector4 o) => X.Equals(o.X) && Y.Equals(o.Y) && Z.Equals(o.Z) && W.Equals(o.W);
    public override readonly bool Equals(object? o) => o is Vector4 v && Equals(v);
    /// <summary>
    /// Built from the exact components, in step with Equals and not with the tolerant ==.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X}, {Y}, {Z}, {W})");

    /// <summary>
    /// W becomes 0, so a Vector3 multiplied by a matrix through this conversion is treated as a
    /// direction and gets no translation. A point needs W set to 1.
    /// </summary>
    public static implicit operator Vector4(Vector3 v) => new(v.X, v.Y, v.Z);
    /// <summary>
    /// Drops W without dividing by it, so a projected result must be divided beforehand.
    /// </summary>
    public static implicit operator Vector3(Vector4 v) => new(v.X, v.Y, v.Z);
    /// <summary>
    /// Channels keep their order, with alpha in W.
    /// </summary>
    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);
    public static implicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
