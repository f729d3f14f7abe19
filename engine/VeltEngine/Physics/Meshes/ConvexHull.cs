/*
 * Works out the triangles of a convex hull as indices into the given points. Begin picks four
 * far-apart points and makes a tetrahedron of them; Triangles then takes each point in turn,
 * removes the faces that see it and closes the hole with new faces to that point. Both rely on
 * Height, the signed distance from a face. Every face keeps its corners in the order that makes
 * its normal point outwards, and this must hold for the next point to be judged rightly.
 */
namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

static class ConvexHull
{
    /// <summary>The faces of the hull, seen from outside. Grows a tetrahedron by one point after the other.</summary>
    public static int[] Triangles(ReadOnlySpan<Vector3> points)
    {
        var faces = new List<(int A, int B, int C)>();
        if (!Begin(points, faces, out var tolerance))
            return [];
        var border = new HashSet<(int, int)>();
        for (var i = 0; i < points.Length; i++)
        {
            border.Clear();
            // Goes backwards, because RemoveAt shifts the faces behind the removed one.
            for (var f = faces.Count - 1; f >= 0; f--)
            {
                var (a, b, c) = faces[f];
                // Points inside, on a face or within the tolerance are not seen by it. The four
                // starting points come by again and drop out here too.
                if (Height(points, faces[f], points[i]) <= tolerance)
                    continue;
                // Neighbours run along their shared edge in opposite directions. If (0, 1, 2) and
                // (2, 1, 3) both go, 1-2 and 2-1 cancel, and four edges are left for four new
                // faces.
                faces.RemoveAt(f);

                // An edge between two faces that both go is inside the hole.
                foreach (var (from, to) in new[] { (a, b), (b, c), (c, a) })
                    if (!border.Remove((to, from)))
                        border.Add((from, to));
            }
            // Each edge keeps the direction it had in the removed face, which turns the new face
            // outwards as well.
            foreach (var (from, to) in border)
                faces.Add((from, to, i));
        }
        return [.. faces.SelectMany(f => new[] { f.A, f.B, f.C })];
    }

    /// <summary>False for points that all lie in one plane.</summary>
    static bool Begin(ReadOnlySpan<Vector3> points, List<(int, int, int)> faces, out float tolerance)
    {
        int a = 0, b = 0, c = 0, d = 0;
        float far = 0, wide = 0, high = 0;
        for (var i = 0; i < points.Length; i++)
            if (Vector3.Distance(points[i], points[a]) is var length && length > far)
                (b, far) = (i, length);
        // Relative to the size of the cloud: points 10 apart give 0.0001.
        tolerance = far * 1e-5f;
        for (var i = 0; i < points.Length; i++)
            if (Vector3.Cross(points[b] - points[a], points[i] - points[a]).Length() is var area && area > wide)
                (c, wide) = (i, area);
        for (var i = 0; i < points.Length; i++)
            if (Height(points, (a, b, c), points[i]) is var height && MathF.Abs(height) > MathF.Abs(high))
                (d, high) = (i, height);
        if (!(MathF.Abs(high) > tolerance))
            return false;
        // The fourth point must lie below the first face. Swapping two corners flips the normal
        // when it lies above.
        if (high > 0)
            (b, c) = (c, b);
        faces.AddRange([(a, b, c), (a, c, d), (c, b, d), (b, a, d)]);
        return true;
    }

    static float Height(ReadOnlySpan<Vector3> points, (int A, int B, int C) face, Vector3 point)
    {
        var normal = Vector3.Cross(points[face.B] - points[face.A], points[face.C] - points[face.A]);
        return normal.Direction() is { } up ? Vector3.Dot(point - points[face.A], up) : 0;
    }
}
