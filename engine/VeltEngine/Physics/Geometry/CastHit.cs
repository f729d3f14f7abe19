namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

struct CastHit
{
    public float Distance;

    /// <summary>From the touched place to the core of the body that was cast.</summary>
    public Vector3 Normal;

    public Vector3 Point;

    public static CastHit AtStart(in ConvexShape shape, Vector3 wayOut) =>
        new() { Normal = wayOut, Point = shape.Position + shape.Farthest(-wayOut) };
}
