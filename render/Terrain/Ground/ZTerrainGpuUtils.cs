namespace Halvor.Rendering;

static class ZTerrainGpuUtils
{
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
        var mesh = new Mesh { Name = "terrain patch" };
        mesh.SetVertices(positions);
        mesh.SetIndices<int>([.. indices], Topology.Triangles, 0);
        return mesh;
    }
}
