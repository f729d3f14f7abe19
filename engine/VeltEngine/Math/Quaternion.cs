using System.Globalization;

namespace VeltEngine;

/// <summary>A rotation. The product <c>a * b</c> turns by b first. Euler angles turn about z, then x, then y.</summary>
public partial struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>
{
    const float SameDot = 0.999999f;

    public float X = x, Y = y, Z = z, W = w;

    public static Quaternion Identity => new(0, 0, 0, 1);

    public static float Dot(Quaternion a, Quaternion b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;

    /// <summary>Degrees of the shortest turn between two rotations.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        // The arc cosine of a dot product near 1 loses half of the digits; the length of the difference keeps them.
        var d = Inverse(a) * b;
        return 2 * MathF.Atan2(MathF.Sqrt(d.X * d.X + d.Y * d.Y + d.Z * d.Z), MathF.Abs(d.W)) * Mathf.Rad2Deg;
    }

    /// <summary>The same turn with length 1; a zero quaternion becomes the identity.</summary>
    public static Quaternion Normalize(Quaternion q) =>
        MathF.Sqrt(Dot(q, q)) is var length and > float.Epsilon ? new(q.X / length, q.Y / length, q.Z / length, q.W / length) : Identity;

    public static Quaternion Inverse(Quaternion q) =>
        Dot(q, q) is var squared and > float.Epsilon ? new(-q.X / squared, -q.Y / squared, -q.Z / squared, q.W / squared) : Identity;

    /// <summary>Straight blend on the shorter way, normalized.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t)
    {
        t = Mathf.Clamp01(t);
        return Blend(a, 1 - t, b, Dot(a, b) < 0 ? -t : t);
    }

    /// <summary>Turns at an even pace on the shorter way.</summary>
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => SlerpUnclamped(a, b, Mathf.Clamp01(t));

    public static Quaternion SlerpUnclamped(Quaternion a, Quaternion b, float t)
    {
        var dot = Dot(a, b);
        var sign = dot < 0 ? -1 : 1;
        dot = MathF.Abs(dot);
        if (dot > 0.9995f)
            return Blend(a, 1 - t, b, t * sign);
        var angle = MathF.Acos(dot);
        var sin = MathF.Sin(angle);
        return Blend(a, MathF.Sin((1 - t) * angle) / sin, b, MathF.Sin(t * angle) / sin * sign);
    }

    public static Quaternion RotateTowards(Quaternion a, Quaternion b, float degrees)
    {
        var between = Angle(a, b);
        return between <= degrees || between == 0 ? b : Slerp(a, b, degrees / between);
    }

    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    public static Vector3 operator *(Quaternion q, Vector3 v)
    {
        var axis = new Vector3(q.X, q.Y, q.Z);
        var twice = Vector3.Cross(axis, v) * 2;
        return v + twice * q.W + Vector3.Cross(axis, twice);
    }

    /// <summary>Equal but for rounding; <see cref="Equals(Quaternion)"/> is exact.</summary>
    public static bool operator ==(Quaternion a, Quaternion b) => Dot(a, b) > SameDot;
    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    public readonly bool Equals(Quaternion o) => X.Equals(o.X) && Y.Equals(o.Y) && Z.Equals(o.Z) && W.Equals(o.W);
    public override readonly bool Equals(object? o) => o is Quaternion q && Equals(q);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X}, {Y}, {Z}, {W})");

    static Quaternion Blend(Quaternion a, float s, Quaternion b, float t) =>
        Normalize(new(a.X * s + b.X * t, a.Y * s + b.Y * t, a.Z * s + b.Z * t, a.W * s + b.W * t));
}
