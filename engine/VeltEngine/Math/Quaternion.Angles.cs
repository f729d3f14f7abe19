namespace VeltEngine;

public partial struct Quaternion
{
    /// <summary>Degrees about x, y and z, each in [0, 360).</summary>
    public Vector3 EulerAngles
    {
        readonly get
        {
            var m = Matrix4x4.Rotate(Normalize(this));
            var cosX = MathF.Sqrt(m.M10 * m.M10 + m.M11 * m.M11);
            var x = MathF.Atan2(-m.M12, cosX);
            // Looking straight up or down, turns about y and z are the same: all of it goes to y.
            return cosX > 1e-4f
                ? Positive(x, MathF.Atan2(m.M02, m.M22), MathF.Atan2(m.M10, m.M11))
                : Positive(x, MathF.Atan2(-m.M20, m.M00), 0);
        }
        set => this = Euler(value);
    }

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion Euler(float x, float y, float z)
    {
        var (sx, cx) = MathF.SinCos(x * Mathf.Deg2Rad / 2);
        var (sy, cy) = MathF.SinCos(y * Mathf.Deg2Rad / 2);
        var (sz, cz) = MathF.SinCos(z * Mathf.Deg2Rad / 2);
        return new(cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz);
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        var (sin, cos) = MathF.SinCos(degrees * Mathf.Deg2Rad / 2);
        axis = axis.Normalized;
        return axis.SquaredLength == 0 ? Identity : new(axis.X * sin, axis.Y * sin, axis.Z * sin, cos);
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.Up);

    /// <summary>Turns z to the direction and y as near to <paramref name="up"/> as it can be; a zero direction gives the identity.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        var z = forward.Normalized;
        if (z.SquaredLength == 0)
            return Identity;
        var x = Vector3.Cross(up.Normalized, z).Normalized;
        if (x.SquaredLength == 0)
            return FromToRotation(Vector3.Forward, z);
        var y = Vector3.Cross(z, x);
        return FromAxes(x, y, z);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion FromToRotation(Vector3 from, Vector3 to)
    {
        const float shortest = Vector3.ShortestDirection * Vector3.ShortestDirection;
        if (!(from.SquaredLength > shortest && to.SquaredLength > shortest))
            return Identity;
        var lengths = MathF.Sqrt(from.SquaredLength * to.SquaredLength);
        var (w, axis) = (lengths + Vector3.Dot(from, to), Vector3.Cross(from, to));
        if (w > 0.01f * lengths)
        {
            // So long is the quaternion by its making, but for rounding where the two are nearly opposite.
            var scale = 1 / MathF.Sqrt(2 * lengths * w);
            return new(axis.X * scale, axis.Y * scale, axis.Z * scale, w * scale);
        }
        var isOpposite = w < 1e-6f * lengths;
        if (isOpposite)
            axis = Vector3.Perpendicular(from.Normalized);
        return Normalize(new(axis.X, axis.Y, axis.Z, isOpposite ? 0 : w));
    }

    /// <summary>The rotation whose matrix has these three columns, all of length 1 and at right angles.</summary>
    internal static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        if (x.X + y.Y + z.Z is var trace and > 0)
        {
            var s = MathF.Sqrt(trace + 1) * 2;
            return new((y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4);
        }
        if (x.X > y.Y && x.X > z.Z)
        {
            var s = MathF.Sqrt(1 + x.X - y.Y - z.Z) * 2;
            return new(s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s);
        }
        if (y.Y > z.Z)
        {
            var s = MathF.Sqrt(1 + y.Y - x.X - z.Z) * 2;
            return new((y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s);
        }
        else
        {
            var s = MathF.Sqrt(1 + z.Z - x.X - y.Y) * 2;
            return new((z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s);
        }
    }

    static Vector3 Positive(float x, float y, float z) => new(Positive(x), Positive(y), Positive(z));

    static float Positive(float radians)
    {
        var degrees = radians * Mathf.Rad2Deg;
        if (degrees < 0)
            degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
