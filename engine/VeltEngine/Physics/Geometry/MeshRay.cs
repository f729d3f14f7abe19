using System.Runtime.CompilerServices;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Finds the first triangle of a mesh that a ray meets, in the space of the mesh: distances along the ray are the same there.</summary>
struct MeshRay(TriangleTree tree, Vector3 origin, Vector3 direction, float distance) : ITriangleVisitor
{
    // Neighbours share their edge by this much, so that no ray slips through between them.
    const float Seam = 1e-6f;

    int hit = -1;

    public float Reach { get; private set; } = distance;

    public static bool Run(TriangleTree tree, in MeshFrame frame, Vector3 origin, Vector3 direction, ref float distance, out CastHit hit)
    {
        Vector3 from = frame.ToMesh(origin), way = frame.WayToMesh(direction);
        var search = new MeshRay(tree, from, way, distance);
        tree.Cast(from, way, default, ref search);
        hit = default;
        if (search.hit < 0)
            return false;
        distance = search.Reach;
        frame.Corners(tree, search.hit, default, out var a, out var b, out var c);
        hit = new() { Distance = distance, Normal = Vector3.Normalize(Vector3.Cross(b - a, c - a)), Point = origin + direction * distance };
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Visit(int triangle)
    {
        tree.Corners(triangle, out var a, out var b, out var c);
        Vector3 ab = b - a, ac = c - a, from = origin - a;
        var across = Vector3.Cross(direction, ac);
        var whole = Vector3.Dot(ab, across);

        // Seen from the back.
        if (whole <= 0)
            return;
        var perWhole = 1 / whole;
        var u = Vector3.Dot(from, across) * perWhole;
        var beside = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, beside) * perWhole;
        if (u < -Seam || v < -Seam || u + v > 1 + Seam)
            return;
        if (Vector3.Dot(ac, beside) * perWhole is var distance && distance >= 0 && distance < Reach)
            (Reach, hit) = (distance, triangle);
    }
}
