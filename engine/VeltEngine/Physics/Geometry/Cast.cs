namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>A body sent along a straight way.</summary>
readonly struct Cast(in ConvexShape shape, Vector3 direction, bool findsAll)
{
    const float Along = 1e-4f;

    public readonly ConvexShape Shape = shape;

    /// <summary>Of length 1.</summary>
    public readonly Vector3 Direction = direction;

    /// <summary>
    /// Whether it stops at something that it is in from the start. One that leads out goes on, so that a stuck character can walk
    /// free; one that looks for everything reports it all the same.
    /// </summary>
    public bool StopsIn(Vector3 wayOut) => findsAll || Vector3.Dot(Direction, wayOut) < -Along;

    /// <summary>It looks for everything in its way, also for what it begins in.</summary>
    public bool FindsAll => findsAll;
}
