namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Capsules, and spheres as capsules without an axis, against triangles and lines. The capsule begins at the zero point.</summary>
static partial class Capsules
{
    const float Flat = 1e-12f;

    /// <summary>
    /// How far the capsule may go along a unit direction, if that is less than <paramref name="distance"/>. One end of its axis
    /// is a moving point; the triangle grows by the reversed axis into a prism with rounded edges. The back of a triangle lets
    /// everything through.
    /// </summary>
    public static bool Sweep(Vector3 a, Vector3 b, Vector3 c, Vector3 axis, float radius, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        normal = point = default;
        var face = Vector3.Cross(b - a, c - a);
        var size = face.Length();
        if (size < Flat || Vector3.Dot(face, direction) is var facing && facing > 0)
            return false;
        face /= size;

        // Of the two ends of the prism only the nearer one can be hit, by the end of the axis that is lower over the triangle.
        var low = Vector3.Dot(axis, face) < 0 ? axis : default;
        var height = Vector3.Dot(low - a, face) - radius;
        var speed = -facing / size;
        if (height > distance * speed)
            return false;
        if (height >= 0 && speed > 0)
        {
            var way = height / speed;
            var touched = direction * way + low - face * radius;
            if (IsInside(touched, a, b, c, face))
            {
                if (way >= distance)
                    return false;
                (distance, normal, point) = (way, face, touched);
                return true;
            }
        }

        if (axis != default && (
            Side(a, b, c, axis, radius, direction, ref distance, ref normal, ref point) ||
            Side(b, c, a, axis, radius, direction, ref distance, ref normal, ref point) ||
            Side(c, a, b, axis, radius, direction, ref distance, ref normal, ref point)))
            return true;

        var hit = Edge(a, b - a, default, radius, direction, ref distance, ref normal, ref point)
            | Edge(b, c - b, default, radius, direction, ref distance, ref normal, ref point)
            | Edge(c, a - c, default, radius, direction, ref distance, ref normal, ref point);
        if (axis != default)
            hit |= Edge(a, b - a, axis, radius, direction, ref distance, ref normal, ref point)
                | Edge(b, c - b, axis, radius, direction, ref distance, ref normal, ref point)
                | Edge(c, a - c, axis, radius, direction, ref distance, ref normal, ref point)
                | Corner(a, axis, radius, direction, ref distance, ref normal, ref point)
                | Corner(b, axis, radius, direction, ref distance, ref normal, ref point)
                | Corner(c, axis, radius, direction, ref distance, ref normal, ref point);
        return hit;
    }

    /// <summary>The same against the line between two points, with a radius for both together. The place is the one on the line.</summary>
    public static bool SweepLine(Vector3 p, Vector3 line, Vector3 axis, float radius, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        normal = point = default;
        if (axis != default && line != default && Side(p, p + line, p + direction, axis, radius, direction, ref distance, ref normal, ref point))
            return true;
        var hit = Edge(p, line, default, radius, direction, ref distance, ref normal, ref point);
        if (axis != default)
            hit |= Edge(p, line, axis, radius, direction, ref distance, ref normal, ref point)
                | Corner(p, axis, radius, direction, ref distance, ref normal, ref point)
                | Corner(p + line, axis, radius, direction, ref distance, ref normal, ref point);
        return hit;
    }

    static bool IsInside(Vector3 p, Vector3 a, Vector3 b, Vector3 c, Vector3 face) =>
        Vector3.Dot(Vector3.Cross(b - a, p - a), face) >= 0 &&
        Vector3.Dot(Vector3.Cross(c - b, p - b), face) >= 0 &&
        Vector3.Dot(Vector3.Cross(a - c, p - c), face) >= 0;

    /// <summary>The side of the prism over the edge from p to q: there the inner part of the axis touches the edge.</summary>
    static bool Side(Vector3 p, Vector3 q, Vector3 opposite, Vector3 axis, float radius, Vector3 direction, ref float distance, ref Vector3 normal, ref Vector3 point)
    {
        var edge = q - p;
        var face = Vector3.Cross(edge, axis);
        var size = face.Length();
        if (size < Flat)
            return false;
        face /= Vector3.Dot(face, opposite - p) > 0 ? -size : size;
        var speed = -Vector3.Dot(face, direction);
        var height = -Vector3.Dot(p, face) - radius;
        if (speed <= 0 || height < 0 || height >= distance * speed)
            return false;
        var way = height / speed;

        // The place on the side is p + u * edge - s * axis.
        var at = direction * way - face * radius - p;
        float ee = edge.LengthSquared(), aa = axis.LengthSquared(), ea = Vector3.Dot(edge, axis);
        float e = Vector3.Dot(at, edge), s = -Vector3.Dot(at, axis), whole = ee * aa - ea * ea;
        var u = (e * aa + s * ea) / whole;
        var along = (s * ee + e * ea) / whole;
        if (u is < 0 or > 1 || along is < 0 or > 1)
            return false;
        (distance, normal, point) = (way, face, p + edge * u);
        return true;
    }

    /// <summary>An edge touched by one end of the axis: the one at the zero point, or the one at <paramref name="end"/>.</summary>
    static bool Edge(Vector3 p, Vector3 edge, Vector3 end, float radius, Vector3 direction, ref float distance, ref Vector3 normal, ref Vector3 point)
    {
        if (!Rounded(p - end, edge, radius, direction, ref distance, out var outward, out var along))
            return false;
        (normal, point) = (outward, p + edge * along);
        return true;
    }

    /// <summary>A corner touched by the inner part of the axis.</summary>
    static bool Corner(Vector3 p, Vector3 axis, float radius, Vector3 direction, ref float distance, ref Vector3 normal, ref Vector3 point)
    {
        if (!Rounded(p, -axis, radius, direction, ref distance, out var outward, out _))
            return false;
        (normal, point) = (outward, p);
        return true;
    }

    /// <summary>A point that moves from the zero point against a line with a radius.</summary>
    public static bool Rounded(Vector3 p, Vector3 line, float radius, Vector3 direction, ref float distance, out Vector3 normal, out float along)
    {
        normal = default;
        var squared = line.LengthSquared();
        var perLine = line / MathF.Max(squared, Flat);

        // Across the line only a circle is left of it.
        var from = -p + line * Vector3.Dot(p, perLine);
        var way = direction - line * Vector3.Dot(direction, perLine);
        float speed = way.LengthSquared(), closing = Vector3.Dot(from, way), room = from.LengthSquared() - radius * radius;
        along = 0;
        var at = 0f;
        if (speed > Flat)
        {
            var root = closing * closing - speed * room;
            if (root < 0)
                return false;
            at = (-closing - MathF.Sqrt(root)) / speed;
            if (at >= distance)
                return false;
            along = Vector3.Dot(direction * at - p, perLine);
        }
        else if (room > 0)
            return false;
        else
            along = Vector3.Dot(direction, line) > 0 ? 0 : 1;

        if (speed <= Flat || along is < 0 or > 1)
        {
            along = Math.Clamp(along, 0, 1);
            from = -(p + line * along);
            closing = Vector3.Dot(from, direction);
            var root = closing * closing - from.LengthSquared() + radius * radius;
            if (root < 0)
                return false;
            at = -closing - MathF.Sqrt(root);
        }
        if (at < 0 || at >= distance)
            return false;
        distance = at;
        normal = (direction * at - p - line * along) / radius;
        return true;
    }
}
