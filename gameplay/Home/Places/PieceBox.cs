namespace Orvex.ZGame.Home;

/// <summary>The room that a piece takes.</summary>
/// <param name="joint">how deep it may stand in its neighbours, and they in it, if theirs allow it too</param>
readonly struct PieceBox(Vector3 middle, Quaternion turn, Vector3 half, float joint)
{
    /// <summary>What shares no more of its height with another piece stands on it.</summary>
    const float Tread = 0.05f;

    /// <summary>Who goes along an edge, or nearly so, doesn't get away from it.</summary>
    const float Parallel = 0.001f;

    readonly Vector3 middle_ = middle, half_ = half, right_ = turn * Vector3.Right, forward_ = turn * Vector3.Forward;
    readonly float joint_ = joint;

    /// <summary>How far it has to move at least to stand beside the other one; 0 if it may stay, also if one stands on the other.</summary>
    public float DepthIn(PieceBox other)
    {
        var apart = middle_ - other.middle_;
        // Rugs have less than that.
        var tread = MathF.Min(Tread, apart.Y > 0 ? half_.Y : other.half_.Y);
        if (half_.Y + other.half_.Y - MathF.Abs(apart.Y) <= tread)
            return 0;
        var depth = float.MaxValue;
        foreach (var axis in (ReadOnlySpan<Vector3>)[right_, forward_, other.right_, other.forward_])
            depth = MathF.Min(depth, ReachAlong(axis) + other.ReachAlong(axis) - MathF.Abs(Vector3.Dot(apart, axis)));
        return depth > MathF.Min(joint_, other.joint_) ? depth : 0;
    }

    /// <summary>How far it has to go on from within the other one until they stand beside each other.</summary>
    public float WayPast(PieceBox other, Vector3 direction)
    {
        var (apart, way) = (middle_ - other.middle_, float.MaxValue);
        foreach (var axis in (ReadOnlySpan<Vector3>)[right_, forward_, other.right_, other.forward_])
            if (Vector3.Dot(direction, axis) is var along && MathF.Abs(along) > Parallel)
                way = MathF.Min(way, (ReachAlong(axis) + other.ReachAlong(axis)) / MathF.Abs(along) - Vector3.Dot(apart, axis) / along);
        return way;
    }

    float ReachAlong(Vector3 axis) => MathF.Abs(Vector3.Dot(right_, axis)) * half_.X + MathF.Abs(Vector3.Dot(forward_, axis)) * half_.Z;
}
