namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

sealed class TriangleMesh : CollisionMesh
{
    /// <summary>With this many vertices the indices no longer fit 16 bits: they come as 32-bit numbers, counted in halves.</summary>
    public const uint WideFrom = ushort.MaxValue;

    TriangleMesh(int id, MeshCache? owner, TriangleTree tree) : base(id, owner) => Tree = tree;

    public TriangleTree Tree { get; }

    public override ReadOnlySpan<Vector3> Vertices => Tree.Vertices;
    public override ReadOnlySpan<int> Triangles => Tree.Indices;

    /// <summary>Null for a mesh without triangles, or one whose numbers make no sense.</summary>
    /// <param name="shape">how the triangles were divided before; where it does not fit them they are divided anew</param>
    public static unsafe TriangleMesh? Cook(int id, MeshCache? owner, VeltEngine.Vector3* vertices, uint vertexCount, ushort* indices, uint indexCount, ReadOnlySpan<int> shape = default)
    {
        if (indices == null || indexCount > Array.MaxLength || Copy(vertices, vertexCount) is not { } corners)
            return null;
        var wide = vertexCount >= WideFrom;
        var used = new int[(int)(wide ? indexCount / 2 : indexCount) / 3 * 3];
        for (var i = 0; i < used.Length; i++)
        {
            used[i] = wide ? ((int*)indices)[i] : indices[i];
            if ((uint)used[i] >= vertexCount)
                return null;
        }
        return used.Length == 0 ? null : new(id, owner, TriangleTree.Restore(corners, used, shape) ?? new(corners, used));
    }
}
