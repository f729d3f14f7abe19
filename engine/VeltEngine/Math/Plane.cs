namespace VeltEngine;

/// <summary>The points p with dot(normal, p) + distance = 0.</summary>
public struct Plane(Vector3 normal, float distance)
{
    public Vector3 Normal = normal;
    public float Distance = distance;

    public Plane(Vector3 normal, Vector3 point) : this(normal.Normalized, -Vector3.Dot(normal.Normalized, point)) { }

    public readonly float DistanceTo(Vector3 p) => Vector3.Dot(Normal, p) + Distance;

    /// <summary>False when the ray is parallel (0) or the plane lies behind it (a negative distance).</summary>
    public readonly bool Raycast(Ray r, out float enter)
    {
        var approach = -Vector3.Dot(Normal, r.Direction);
        enter = MathF.Abs(approach) < 1e-6f ? 0 : DistanceTo(r.Origin) / approach;
        return enter > 0;
    }
}
