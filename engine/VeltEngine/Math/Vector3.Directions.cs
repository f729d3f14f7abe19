namespace VeltEngine;

public partial struct Vector3
{
    /// <summary>Degrees between two directions, 0 to 180; 0 when one of them is zero.</summary>
    public static float Angle(Vector3 a, Vector3 b) => MathF.Atan2(Cross(a, b).Length, Dot(a, b)) * Mathf.Rad2Deg;

    /// <summary>Degrees from a to b, positive when the turn about the axis is positive.</summary>
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) =>
        Dot(axis, Cross(a, b)) < 0 ? -Angle(a, b) : Angle(a, b);

    public static Vector3 Project(Vector3 v, Vector3 onto) =>
        onto.SquaredLength is var squared and > float.Epsilon ? onto * (Dot(v, onto) / squared) : default;

    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) => v - Project(v, normal);

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => LerpUnclamped(a, b, Mathf.Clamp01(t));
    public static Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    public static Vector3 MoveTowards(Vector3 a, Vector3 b, float step)
    {
        var way = b - a;
        var length = way.Length;
        return length <= step || length == 0 ? b : a + way * (step / length);
    }

    /// <summary>Turns a direction into another at an even pace while its length changes evenly too.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Mathf.Clamp01(t);
        float from = a.Length, to = b.Length;
        if (from <= ShortestDirection || to <= ShortestDirection)
            return Lerp(a, b, t);
        return Turn(a / from, b / to, Angle(a, b) * Mathf.Deg2Rad * t) * Mathf.Lerp(from, to, t);
    }

    /// <summary>Turns a towards b by at most so many radians, and changes its length by at most <paramref name="length"/>.</summary>
    public static Vector3 RotateTowards(Vector3 a, Vector3 b, float radians, float length)
    {
        float from = a.Length, to = b.Length;
        if (from <= ShortestDirection || to <= ShortestDirection)
            return MoveTowards(a, b, length);
        var between = Angle(a, b) * Mathf.Deg2Rad;
        var direction = between <= radians ? b / to : Turn(a / from, b / to, MathF.Max(radians, between - MathF.PI));
        return direction * Mathf.MoveTowards(from, to, length);
    }

    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float maxSpeed = float.PositiveInfinity, float dt = -1)
    {
        if (dt < 0)
            dt = Time.DeltaTime;
        if (dt == 0)
            return from;
        time = MathF.Max(0.0001f, time);
        float omega = 2 / time, decay = Mathf.SpringDecay(omega * dt), reach = maxSpeed * time;
        var change = from - to;
        if (change.Length is var length && length > reach)
            change *= reach / length;
        var drift = (velocity + change * omega) * dt;
        var next = from - change + (change + drift) * decay;
        if (Dot(to - from, next - to) > 0)
        {
            velocity = default;
            return to;
        }
        velocity = (velocity - drift * omega) * decay;
        return next;
    }

    /// <summary>Some unit vector at a right angle to a unit vector.</summary>
    internal static Vector3 Perpendicular(Vector3 unit) =>
        (MathF.Abs(unit.Y) < 0.9f ? Cross(unit, Up) : Cross(unit, Right)).Normalized;

    /// <summary>Turns one unit vector towards another; opposite ones turn about any axis between them.</summary>
    static Vector3 Turn(Vector3 from, Vector3 to, float radians)
    {
        var side = to - from * Dot(from, to);
        side = side.Length is var length and > ShortestDirection ? side / length : Dot(from, to) < 0 ? Perpendicular(from) : default;
        return (from * MathF.Cos(radians) + side * MathF.Sin(radians)).Normalized;
    }
}
