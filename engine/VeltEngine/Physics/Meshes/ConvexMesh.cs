/*
 * Keeps a checked copy of the points and offers it in two forms: a support map for collision
 * tests, made at once, and hull triangles for whoever asks for them.
 */
using System.Runtime.InteropServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>The smallest convex body around some points.</summary>
sealed class ConvexMesh : CollisionMesh
{
    readonly Vector3[] points;
    readonly Lazy<int[]> triangles;

    ConvexMesh(int id, MeshCache? owner, Vector3[] points) : base(id, owner)
    {
        this.points = points;
        Support = new(MemoryMarshal.Cast<Vector3, JVector>(points));
        // Put off until first read, since building the hull is costly and the support map does
        // without it.
        triangles = new(() => ConvexHull.Triangles(points));
    }

    public VertexSupportMap Support { get; }

    public override ReadOnlySpan<Vector3> Vertices => points;
    public override ReadOnlySpan<int> Triangles => triangles.Value;

    public static unsafe ConvexMesh? Cook(int id, MeshCache? owner, VeltEngine.Vector3* vertices, uint count) =>
        Copy(vertices, count) is { } points ? new(id, owner, points) : null;
}
