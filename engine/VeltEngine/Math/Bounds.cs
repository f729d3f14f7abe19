/*
 * Keeps a box as its centre and half its size; size and corners are worked out from these.
 * Whatever sets or grows the box by its corners goes through Span, which turns two corners back
 * into centre and half size. The tests compare distances from the centre or corner values, and
 * count touching as inside.
 */
namespace VeltEngine;

/// <summary>A box along the axes.</summary>
public struct Bounds(Vector3 center, Vector3 size) : IEquatable<Bounds>
{
    public Vector3 Center = center, Extents = size * 0.5f;

    public Vector3 Size { readonly get => Extents * 2; set => Extents = value * 0.5f; }
    /// <summary>
    /// Moves one corner and keeps the opposite one, so the centre shifts; setting Size keeps the
    /// centre.
    /// </summary>
    public Vector3 Min { readonly get => Center - Extents; set => Span(value, Max); }
    public Vector3 Max { readonly get => Center + Extents; set => Span(Min, value); }

    /// <summary>
    /// The box so far always counts: a default box is the point zero, and taking in (2, 2, 2) makes
    /// it reach from 0 to 2, not just sit at 2.
    /// </summary>
    public void Encapsulate(Vector3 p) => Span(Vector3.Min(Min, p), Vector3.Max(Max, p));
    public void Encapsulate(Bounds b) => Span(Vector3.Min(Min, b.Min), Vector3.Max(Max, b.Max));

    /// <summary>Adds to the whole size, half of it on each side.</summary>
    public void Expand(float size) => Extents += Vector3.One * (size * 0.5f);

    public readonly bool Contains(Vector3 p)
    {
        var d = p - Center;
        return MathF.Abs(d.X) <= Extents.X && MathF.Abs(d.Y) <= Extents.Y && MathF.Abs(d.Z) <= Extents.Z;
    }

    /// <summary>A box along the axes round this one, moved and turned.</summary>
    public readonly Bounds In(in Matrix4x4 place)
    {
        // Absolute values give the farthest any corner gets along each axis. Half sizes of 1
        // turned by 45 degrees about z reach 0.707 + 0.707 = 1.414 in x and y.
        var reach = Vector3.Zero;
        for (var row = 0; row < 3; row++)
            reach[row] = MathF.Abs(place[row, 0]) * Extents.X + MathF.Abs(place[row, 1]) * Extents.Y + MathF.Abs(place[row, 2]) * Extents.Z;
        return new() { Center = place.MultiplyPoint3x4(Center), Extents = reach };
    }

    public readonly bool Intersects(Bounds b)
    {
        Vector3 d = b.Center - Center, reach = b.Extents + Extents;
        return MathF.Abs(d.X) <= reach.X && MathF.Abs(d.Y) <= reach.Y && MathF.Abs(d.Z) <= reach.Z;
    }

    /// <summary>The distance is where the ray enters, negative when it starts inside.</summary>
    public readonly bool IntersectRay(Ray r, out float distance)
    {
        // Cuts the ray with the pair of faces on each axis and keeps the stretch that lies between
        // all of them. For a box from -1 to 1 and a ray from x = -3 along +x, enter is 2 and leave
        // is 4.
        Vector3 min = Min, max = Max;
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        distance = 0;
        for (var i = 0; i < 3; i++)
        {
            float origin = r.Origin[i], direction = r.Direction[i];
            // A ray parallel to these faces never crosses them, and dividing by zero could give
            // NaN; it only has to start between them.
            if (direction == 0)
            {
                if (origin < min[i] || origin > max[i])
                    return false;
                continue;
            }
            float a = (min[i] - origin) / direction, b = (max[i] - origin) / direction;
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        // It misses when it leaves one pair before entering another, or when the box lies behind
        // the origin. Enter is still infinite only if the direction was zero on all axes.
        if (enter > leave || leave < 0 || float.IsInfinity(enter))
            return false;
        distance = enter;
        return true;
    }

    public readonly Vector3 ClosestPoint(Vector3 p) => Vector3.Min(Vector3.Max(p, Min), Max);

    void Span(Vector3 min, Vector3 max) => (Center, Extents) = ((min + max) * 0.5f, (max - min) * 0.5f);

    public readonly bool Equals(Bounds o) => Center.Equals(o.Center) && Extents.Equals(o.Extents);
    public override readonly bool Equals(object? o) => o is Bounds b && Equals(b);
    public override readonly int GetHashCode() => HashCode.Combine(Center, Extents);
}
