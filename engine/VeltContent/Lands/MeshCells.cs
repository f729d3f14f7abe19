/*
 * Reorders the triangles of a large mesh so that each field of a 6 by 6 grid owns one run of
 * indices, and notes the bounds and range of each run. Sort changes the mesh it is given; small,
 * skinned or multi-part ones pass through untouched.
 */
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Sorts the triangles of what surrounds the eye into cells, of which a view shows a few.</summary>
static class MeshCells
{
    const int Side = 6, FewestTriangles = 2000;
    const float SmallestMesh = 500;

    public static MeshData Sort(MeshData mesh)
    {
        if (mesh.Indices is not [var all] || all.Length < FewestTriangles * 3 || mesh.Size.X < SmallestMesh || mesh.Size.Z < SmallestMesh || mesh.BoneWeights.Length > 0)
            return mesh;
        var west = mesh.Center - mesh.Size * 0.5f;
        var cells = all.Chunk(3).GroupBy(CellOf).OrderBy(cell => cell.Key).Select(cell => cell.SelectMany(triangle => triangle).ToArray()).ToArray();
        var first = 0;
        mesh.Cells = Array.ConvertAll(cells, cell =>
        {
            var corners = cell.Select(corner => mesh.Positions[corner]);
            Vector3 min = corners.Aggregate(Vector3.Min), max = corners.Aggregate(Vector3.Max);
            // Moves on past this cell first, so the start is taken back below: runs of 30 and 12
            // indices start at 0 and 30.
            first += cell.Length;
            // Waves lift flat water, and push it about.
            return new MeshCell(new((min + max) * 0.5f, max - min + Vector3.One), first - cell.Length, cell.Length);
        });
        // Same order as the cells, or their ranges would point at other triangles.
        mesh.Indices = [[.. cells.SelectMany(cell => cell)]];
        return mesh;

        int CellOf(int[] triangle)
        {
            var middle = (mesh.Positions[triangle[0]] + mesh.Positions[triangle[1]] + mesh.Positions[triangle[2]]) / 3 - west;
            return Along(middle.Z / mesh.Size.Z) * Side + Along(middle.X / mesh.Size.X);
        }

        // The far edge has share 1, which gives 6 and is clamped to 5.
        static int Along(float share) => Math.Clamp((int)(share * Side), 0, Side - 1);
    }
}
