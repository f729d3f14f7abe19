/*
 * Owns triangle and convex meshes in two separate dictionaries, so one id may stand for one of
 * each kind. Meshes are cooked with the cache as owner and released when they are removed,
 * replaced, or when the cache itself is released. Pack writes both dictionaries into one block of
 * bytes through the shared Write.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Physics;

/// <summary>Meshes that come and go together, each kind by its ids.</summary>
sealed class MeshCache : LibraryObject
{
    readonly Dictionary<int, TriangleMesh> triangleMeshes = [];
    readonly Dictionary<int, ConvexMesh> convexMeshes = [];

    public unsafe void AddTriangles(int id, VeltEngine.Vector3* vertices, int vertexCount, ushort* indices, int indexCount)
    {
        // The counts are checked before the casts, as -1 would turn into 4294967295. When cooking
        // fails, a mesh already under that id stays.
        if (vertexCount > 0 && indexCount > 0 && TriangleMesh.Cook(id, this, vertices, (uint)vertexCount, indices, (uint)indexCount) is { } mesh)
            Add(triangleMeshes, id, mesh);
    }

    public unsafe void AddConvex(int id, VeltEngine.Vector3* vertices, int vertexCount)
    {
        if (vertexCount > 0 && ConvexMesh.Cook(id, this, vertices, (uint)vertexCount) is { } mesh)
            Add(convexMeshes, id, mesh);
    }

    public TriangleMesh? FindTriangles(int id) => triangleMeshes.GetValueOrDefault(id);
    public ConvexMesh? FindConvex(int id) => convexMeshes.GetValueOrDefault(id);
    public bool RemoveTriangles(int id) => Remove(triangleMeshes, id);
    public bool RemoveConvex(int id) => Remove(convexMeshes, id);

    /// <summary>Colliders keep the meshes they have.</summary>
    public override void Release()
    {
        foreach (var mesh in triangleMeshes.Values)
            mesh.Release();
        foreach (var mesh in convexMeshes.Values)
            mesh.Release();
        base.Release();
    }

    /// <summary>All meshes as they would be added again, triangle meshes first.</summary>
    public byte[] Pack()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        Write(writer, triangleMeshes.Values);
        Write(writer, convexMeshes.Values);
        return stream.ToArray();
    }

    static void Add<T>(Dictionary<int, T> meshes, int id, T mesh) where T : CollisionMesh
    {
        // An id in use is freed first: the old mesh is released, and Dictionary.Add would throw on
        // a duplicate.
        Remove(meshes, id);
        meshes.Add(id, mesh);
    }

    static bool Remove<T>(Dictionary<int, T> meshes, int id) where T : CollisionMesh
    {
        if (!meshes.Remove(id, out var mesh))
            return false;
        mesh.Release();
        return true;
    }

    /// <summary>
    /// Writes the number of meshes, then for each its id, vertex count and vertices, and for
    /// triangle meshes also index count and indices. One mesh of a single triangle takes 4 + 4 + 4
    /// + 36 + 4 + 12 = 64 bytes.
    /// </summary>
    static void Write<T>(BinaryWriter writer, Dictionary<int, T>.ValueCollection meshes) where T : CollisionMesh
    {
        writer.Write(meshes.Count);
        foreach (var mesh in meshes)
        {
            writer.Write(mesh.Id);
            writer.Write(mesh.Vertices.Length);
            writer.Write(MemoryMarshal.AsBytes(mesh.Vertices));
            // The faces of a convex mesh follow from its points, so they are left out.
            if (mesh is not TriangleMesh)
                continue;
            writer.Write(mesh.Triangles.Length);
            writer.Write(MemoryMarshal.AsBytes(mesh.Triangles));
        }
    }
}
