/*
 * Finds the shortest way for a capsule out of a triangle, with all places relative to the
 * beginning of its axis. If the axis pierces the triangle, Contact compares leaving through the
 * plane with the ways that PastEdge finds over the edges. Otherwise Nearer keeps the shortest way
 * from the triangle to the axis.
 */
namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

static partial class Capsules
{
    /// <summary>How deep the capsule is in the triangle, from whichever side, and its shortest way out.</summary>
    public static bool Contact(Vector3 a, Vector3 b, Vector3 c, Vector3 axis, float radius, out Vector3 normal, out float depth)
    {
        (normal, depth) = (default, 0);
        var face = Vector3.Cross(b - a, c - a);
        var size = face.Length();
        if (size < Flat)
            return false;
        face /= size;
        float from = -Vector3.Dot(a, face), to = from + Vector3.Dot(axis, face);
        if (MathF.Min(from, to) >= radius || MathF.Max(from, to) <= -radius)
            return false;

        // Heights of 1 and -3 cross the plane at 1 / 4 of the axis; going 1 against the face is
        // then the shorter way out.
        if (from * to < 0 && IsInside(axis * (from / (from - to)), a, b, c, face))
        {
            (normal, depth) = -MathF.Min(from, to) < MathF.Max(from, to) ? (face, -MathF.Min(from, to)) : (-face, MathF.Max(from, to));
            PastEdge(a, b, c, axis, ref normal, ref depth);
            PastEdge(b, c, a, axis, ref normal, ref depth);
            PastEdge(c, a, b, axis, ref normal, ref depth);
            depth += radius;
            return true;
        }

        // Starting at the squared radius drops candidates that are too far away; if none is
        // nearer, there is no contact.
        var nearest = radius * radius;
        var way = Vector3.Zero;
        // IsInside ignores the height over the plane, so the end needs no projection.
        Nearer(face * from, IsInside(default, a, b, c, face), ref nearest, ref way);
        Nearer(face * to, axis != default && IsInside(axis, a, b, c, face), ref nearest, ref way);
        Nearer(Lines.Between(a, b - a, axis), true, ref nearest, ref way);
        Nearer(Lines.Between(b, c - b, axis), true, ref nearest, ref way);
        Nearer(Lines.Between(c, a - c, axis), true, ref nearest, ref way);
        var distance = MathF.Sqrt(nearest);
        if (distance >= radius)
            return false;
        normal = distance > Lines.Touching ? way / distance : face;
        depth = radius - distance;
        return true;
    }

    /// <summary>The axis goes through the triangle: perhaps it is shorter to move it over an edge.</summary>
    static void PastEdge(Vector3 p, Vector3 q, Vector3 opposite, Vector3 axis, ref Vector3 normal, ref float depth)
    {
        // This way is across both edge and axis, so one shift clears the whole axis; parallel ones
        // give none.
        var over = Vector3.Cross(q - p, axis);
        var size = over.Length();
        if (size < Flat)
            return;
        over /= Vector3.Dot(over, opposite - p) > 0 ? -size : size;
        // Rounding can put the edge slightly behind the axis, so the depth is kept from going
        // below 0.
        if (Vector3.Dot(p, over) is var way && way < depth)
            (normal, depth) = (over, MathF.Max(way, 0));
    }

    static void Nearer(Vector3 way, bool counts, ref float nearest, ref Vector3 best)
    {
        if (counts && way.LengthSquared() is var squared && squared < nearest)
            (nearest, best) = (squared, way);
    }
}
