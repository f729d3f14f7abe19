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

        var hit = Edge(a, b - a, axis, radius, direction, ref distance, ref normal, ref point)
            | Edge(b, c - b, axis, radius, direction, ref distance, ref normal, ref point)
            | Edge(c, a - c, axis, radius, direction, ref distance, ref normal, ref point);
        if (axis == default)
            return hit;
        var corner = new RoundedLine(-axis, radius, direction);
        return hit
            | Corner(corner, a, ref distance, ref normal, ref point)
            | Corner(corner, b, ref distance, ref normal, ref point)
            | Corner(corner, c, ref distance, ref normal, ref point);
    }

    /// <summary>The same against the line between two points, with a radius for both together. The place is the one on the line.</summary>
    public static bool SweepLine(Vector3 p, Vector3 line, Vector3 axis, float radius, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        normal = point = default;
        if (axis != default && line != default && Side(p, p + line, p + direction, axis, radius, direction, ref distance, ref normal, ref point))
            return true;
        var hit = Edge(p, line, axis, radius, direction, ref distance, ref normal, ref point);
        if (axis == default)
            return hit;
        var corner = new RoundedLine(-axis, radius, direction);
        return hit | Corner(corner, p, ref distance, ref normal, ref point) | Corner(corner, p + line, ref distance, ref normal, ref point);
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

    /// <summary>An edge touched by one end of the axis.</summary>
    static bool Edge(Vector3 p, Vector3 edge, Vector3 axis, float radius, Vector3 direction, ref float distance, ref Vector3 normal, ref Vector3 point)
    {
        var line = new RoundedLine(edge, radius, direction);
        var hit = line.Meets(p, ref distance, ref normal, out var along);
        if (hit)
            point = p + edge * along;
        if (axis == default || !line.Meets(p - axis, ref distance, ref normal, out along))
            return hit;
        point = p + edge * along;
        return true;
    }

    /// <summary>A corner touched by the inner part of the axis.</summary>
    static bool Corner(in RoundedLine axis, Vector3 p, ref float distance, ref Vector3 normal, ref Vector3 point)
    {
        if (!axis.Meets(p, ref distance, ref normal, out _))
            return false;
        point = p;
        return true;
    }
}
