namespace Halvor.Rendering;

static class ZTerrainGpuUtils
{
    /// <summary>The part of the mesh that has its edges only.</summary>
    public const int WireFrame = 1;

    /// <summary>A level square round the origin, cut like the ground that one walks on: each cell from the south-west to the north-east.</summary>
    public static Mesh CreatePlaneMesh(int size, float sizePerGrid)
    {
        var side = size + 1;
        var positions = new Vector3[side * side];
        for (var i = 0; i < positions.Length; i++)
            positions[i] = new((i % side - size * 0.5f) * sizePerGrid, 0, (i / side - size * 0.5f) * sizePerGrid);
        var indices = new List<int>(size * size * 6);
        for (var cell = 0; cell < size * size; cell++)
        {
            var a = cell % size + cell / size * side;
            indices.AddRange([a, a + side, a + side + 1, a, a + side + 1, a + 1]);
        }
        var edges = new List<int>(size * (6 * size + 4));
        for (var i = 0; i < positions.Length; i++)
        {
            var (isLast, isTop) = (i % side == size, i / side == size);
            if (!isLast)
                edges.AddRange([i, i + 1]);
            if (!isTop)
                edges.AddRange([i, i + side]);
            if (!isLast && !isTop)
                edges.AddRange([i, i + side + 1]);
        }
        var mesh = new Mesh { Name = "terrain patch", SubMeshCount = WireFrame + 1 };
        mesh.SetVertices(positions);
        mesh.SetIndices<int>([.. indices], Topology.Triangles, 0);
        mesh.SetIndices<int>([.. edges], Topology.Lines, WireFrame);
        return mesh;
    }
}
