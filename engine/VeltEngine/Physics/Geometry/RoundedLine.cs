namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>A line with a radius that a point moves against: one direction for all places where such a line may lie.</summary>
readonly struct RoundedLine
{
    const float Flat = 1e-12f;

    readonly Vector3 line, perLine, direction, way;
    readonly float radius, speed;

    public RoundedLine(Vector3 line, float radius, Vector3 direction)
    {
        (this.line, this.radius, this.direction) = (line, radius, direction);
        perLine = line / MathF.Max(line.LengthSquared(), Flat);

        // Across the line only a circle is left of it.
        way = direction - line * Vector3.Dot(direction, perLine);
        speed = way.LengthSquared();
    }

    /// <summary>Whether the point, which comes from the zero point, meets the line from <paramref name="p"/> on before it has gone the distance.</summary>
    /// <param name="along">The place on the line, from 0 to 1.</param>
    public bool Meets(Vector3 p, ref float distance, ref Vector3 normal, out float along)
    {
        var from = line * Vector3.Dot(p, perLine) - p;
        float closing = Vector3.Dot(from, way), room = from.LengthSquared() - radius * radius, at = 0;
        along = 0;
        if (speed > Flat)
        {
            var root = closing * closing - speed * room;
            if (root < 0 || closing > 0 && room > 0)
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
            // It comes to one of the round ends.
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
