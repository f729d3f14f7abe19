/*
 * Copies sub-mesh 0 into a new mesh that faces the other way, and sums fresh normals from the
 * turned triangles.
 */
namespace VeltEngine;

public sealed partial class Mesh
{
    /// <summary>The same, seen from the other side. Its normals come from its triangles.</summary>
    public Mesh Reversed()
    {
        var turned = new Mesh { Name = Name };
        // Positions go first: they set the vertex count that the other streams and the indices are
        // checked against.
        turned.SetVertices(Positions);
        foreach (var attribute in (ReadOnlySpan<uint>)[VertexAttribute.Tangent, VertexAttribute.Uv0, VertexAttribute.Uv0 + 1, VertexAttribute.Uv0 + 2, VertexAttribute.Uv0 + 3])
            if (StreamOf(attribute, out var width) is { Length: > 0 } floats)
                turned.Write(attribute, width, floats);
        int[] corners = [.. IndicesOf(0)];
        // Corners 0 1 2, 3 4 5 become 5 4 3, 2 1 0, so each triangle winds the other way.
        Array.Reverse(corners);
        turned.SetIndices<int>(corners, TopologyOf(0), 0);
        var normals = new Vector3[VertexCount];
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
            // Left unnormalized, so larger triangles weigh more in a shared corner's sum.
            var normal = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
            (normals[a], normals[b], normals[c]) = (normals[a] + normal, normals[b] + normal, normals[c] + normal);
        }
        turned.SetNormals(Array.ConvertAll(normals, normal => normal.Normalized));
        return turned;
    }
}
