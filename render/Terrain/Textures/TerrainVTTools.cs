/*
 * Lays out a flat lattice of shared vertices in rows from south to north and joins them into two
 * triangles for each cell; TerrainVTPass asks for a single unit cell and stretches it over each
 * piece of ground with the draw matrix.
 */
namespace Halvor.Rendering;

public static class TerrainVTTools
{
    /// <summary>Level ground in cells, from the origin to the north-east.</summary>
    public static Mesh GenerateMesh(int gridX, int gridY, Vector2 size)
    {
        var side = gridX + 1;
        var places = new Vector3[side * (gridY + 1)];
        var (uvs, normals, tangents) = (new Vector2[places.Length], new Vector3[places.Length], new Vector4[places.Length]);
        for (var i = 0; i < places.Length; i++)
        {
            uvs[i] = new((float)(i % side) / gridX, (float)(i / side) / gridY);
            (places[i], normals[i], tangents[i]) = (new(size.X * uvs[i].X, 0, size.Y * uvs[i].Y), Vector3.Up, new(1, 0, 0, -1));
        }
        var corners = new List<int>(gridX * gridY * 6);
        for (var cell = 0; cell < gridX * gridY; cell++)
        {
            // A row has one vertex more than it has cells, so rows are stepped by side: with gridX
            // 2, cell 2 starts at vertex 3.
            var a = cell % gridX + cell / gridX * side;
            corners.AddRange([a, a + side, a + 1, a + side, a + side + 1, a + 1]);
        }
        var mesh = new Mesh { Name = "TerrainVTMesh" };
        mesh.SetVertices(places);
        mesh.SetUVs<Vector2>(0, uvs);
        mesh.SetNormals(normals);
        mesh.SetTangents(tangents);
        mesh.SetIndices<int>([.. corners], Topology.Triangles, 0);
        return mesh;
    }
}
