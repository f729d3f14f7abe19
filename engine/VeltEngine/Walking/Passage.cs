namespace VeltEngine.Walking;

/// <summary>A straight way that has to stay free for those who walk.</summary>
/// <param name="radius">how far it reaches to both sides, and beyond both ends</param>
/// <param name="step">how high they step</param>
public readonly struct Passage(Vector3 from, Vector3 to, float radius, float step)
{
    const float Headroom = 1.8f;

    /// <summary>Whether something stands there over which nobody steps, or hangs lower than heads.</summary>
    /// <param name="foot">the middle of its lower side</param>
    /// <param name="half">of its width, height and depth</param>
    public bool IsBlockedBy(Vector3 foot, Quaternion turn, Vector3 half)
    {
        turn = Quaternion.Normalize(turn);
        Vector3 right = turn * new Vector3(half.X, 0), up = turn * new Vector3(0, half.Y), forward = turn * new Vector3(0, 0, half.Z);
        var (middle, height) = (foot + up, MathF.Abs(right.Y) + MathF.Abs(up.Y) + MathF.Abs(forward.Y));
        if (2 * height <= step || middle.Y - height >= MathF.Max(from.Y, to.Y) + Headroom)
            return false;
        var way = (to - from) with { Y = 0 };
        var (ahead, aside) = (way / 2 + way.Normalized * radius, new Vector3(-way.Z, 0, way.X).Normalized * radius);
        // Seen from above, two bodies are apart if they are so across one of their edges.
        ReadOnlySpan<Vector3> edges = [ahead, aside, right, up, forward];
        foreach (var edge in edges)
        {
            var reach = 0f;
            foreach (var other in edges)
                reach += MathF.Abs(Across(edge, other));
            if (MathF.Abs(Across(edge, middle - (from + to) / 2)) > reach)
                return false;
        }
        return true;
    }

    static float Across(Vector3 edge, Vector3 other) => edge.X * other.Z - edge.Z * other.X;
}
