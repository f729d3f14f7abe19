namespace VeltEngine.Camrig;

/// <summary>A smooth way through points, which lie as seen from its object. Positions on it count them: 1.5 is between the second and the third.</summary>
public sealed class CamrigPath : VeltBehaviour
{
    const int Samples = 20, Refinements = 3;

    public PathPoint[] m_Waypoints = [];

    /// <summary>The last point leads to the first.</summary>
    public bool m_Looped;

    float[]? lengths;

    /// <summary>That of the end.</summary>
    public float MaxPos => m_Looped ? m_Waypoints.Length : Math.Max(0, m_Waypoints.Length - 1);

    /// <summary>In metres, without the object's scale.</summary>
    public float PathLength => Lengths[^1];

    public Vector3 EvaluatePosition(float pos) => Transform.TransformPoint(At(pos).Place);

    /// <summary>Looks along the way.</summary>
    public Quaternion EvaluateOrientation(float pos)
    {
        var (_, way, roll) = At(pos);
        var turn = way.SquaredLength > 1e-12f ? Quaternion.LookRotation(Transform.TransformDirection(way), Transform.Up) : Transform.Rotation;
        return roll == 0 ? turn : turn * Quaternion.AngleAxis(roll, Vector3.Forward);
    }

    /// <summary>The position nearest to a point of the world.</summary>
    /// <param name="searchRadius">How many segments to both sides of the first are looked at; below 0 all.</param>
    public float FindClosest(Vector3 p, int startSegment, int searchRadius, int stepsPerSegment)
    {
        var (start, end) = searchRadius < 0 ? (0, MaxPos) : (startSegment - searchRadius, startSegment + searchRadius + 1f);
        if (!m_Looped)
            (start, end) = (Math.Max(start, 0), Math.Min(end, MaxPos));
        var sought = Transform.InverseTransformPoint(p);
        var steps = Math.Clamp(stepsPerSegment, 1, 100);
        var (best, step) = ((float)startSegment, 1f / steps);
        var from = (float)start;
        // Each round looks closer at what the last one found.
        for (var round = 0; round < Refinements; round++, step /= Math.Max(steps, 2))
        {
            var (nearest, last) = (float.MaxValue, At(from).Place);
            for (var at = from + step; at <= end + step / 2; at += step)
            {
                var next = At(at).Place;
                var way = next - last;
                var share = way.SquaredLength > 0 ? Math.Clamp(Vector3.Dot(sought - last, way) / way.SquaredLength, 0, 1) : 0;
                if ((last + way * share - sought).SquaredLength is var distance && distance < nearest)
                    (nearest, best) = (distance, at - (1 - share) * step);
                last = next;
            }
            (from, end) = (best - step, best + step);
            if (!m_Looped)
                (from, end) = (Math.Max(from, 0), Math.Min(end, MaxPos));
        }
        return Standard(best);
    }

    /// <summary>What a distance or a share of the way is as a position.</summary>
    public float ToPathUnits(float value, RigPathUnits units)
    {
        if (units == RigPathUnits.PathUnits || MaxPos <= 0)
            return Standard(value);
        var all = Lengths;
        var length = units == RigPathUnits.Normalized ? value * all[^1] : value;
        length = m_Looped && all[^1] > 0 ? Mathf.Repeat(length, all[^1]) : Math.Clamp(length, 0, all[^1]);
        var index = Array.BinarySearch(all, length);
        if (index >= 0)
            return index / (float)Samples;
        index = ~index;
        var (before, after) = (all[index - 1], all[index]);
        return (index - 1 + (length - before) / (after - before)) / Samples;
    }

    /// <summary>After its points were changed.</summary>
    public void Refresh() => lengths = null;

    float[] Lengths
    {
        get
        {
            if (lengths != null)
                return lengths;
            lengths = new float[(int)MaxPos * Samples + 1];
            var last = At(0).Place;
            for (var i = 1; i < lengths.Length; i++)
            {
                var next = At(i / (float)Samples).Place;
                lengths[i] = lengths[i - 1] + (next - last).Length;
                last = next;
            }
            return lengths;
        }
    }

    float Standard(float pos) => MaxPos is var end && m_Looped && end > 0 ? Mathf.Repeat(pos, end) : Math.Clamp(pos, 0, end);

    (Vector3 Place, Vector3 Way, float Roll) At(float pos)
    {
        if (m_Waypoints.Length < 2)
            return m_Waypoints is [var only] ? (only.position, default, only.roll) : default;
        pos = Standard(pos);
        var segment = Math.Min((int)pos, (m_Looped ? m_Waypoints.Length : m_Waypoints.Length - 1) - 1);
        var (t, a, b) = (pos - segment, Point(segment), Point(segment + 1));
        var (left, right) = (Tangent(segment), Tangent(segment + 1));
        float t2 = t * t, t3 = t2 * t;
        var place = a.position * (2 * t3 - 3 * t2 + 1) + left * (t3 - 2 * t2 + t) + b.position * (3 * t2 - 2 * t3) + right * (t3 - t2);
        var way = (a.position - b.position) * (6 * t2 - 6 * t) + left * (3 * t2 - 4 * t + 1) + right * (3 * t2 - 2 * t);
        return (place, way, a.roll + (b.roll - a.roll) * t);
    }

    PathPoint Point(int index) => m_Waypoints[m_Looped ? (index + m_Waypoints.Length) % m_Waypoints.Length : Math.Clamp(index, 0, m_Waypoints.Length - 1)];

    /// <summary>Half of the way between the neighbours; all of it at an end, which has but one.</summary>
    Vector3 Tangent(int index) =>
        (Point(index + 1).position - Point(index - 1).position) * (m_Looped || index > 0 && index < m_Waypoints.Length - 1 ? 0.5f : 1);
}
