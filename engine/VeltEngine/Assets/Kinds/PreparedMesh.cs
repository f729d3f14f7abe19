using MemoryPack;

namespace VeltEngine;

sealed class PreparedMesh(byte[] content) : PreparedAsset
{
    readonly MeshData data = MemoryPackSerializer.Deserialize<MeshData>(content)!;

    public override VeltObject Create()
    {
        var mesh = new Mesh { SubMeshCount = data.Indices.Length, BindPoses = data.BindPoses, BoneWeights = data.BoneWeights };
        mesh.SetVertices(data.Positions);
        if (data.Normals.Length > 0)
            mesh.SetNormals(data.Normals);
        if (data.Tangents.Length > 0)
            mesh.SetTangents(data.Tangents);
        if (data.Colors.Length > 0)
            mesh.SetColors(data.Colors);
        for (var i = 0; i < data.Uvs.Length; i++)
            if (data.Uvs[i].Length > 0)
                mesh.SetUVs<Vector2>(i, data.Uvs[i]);
        for (var i = 0; i < data.Indices.Length; i++)
            mesh.SetIndices<int>(data.Indices[i], Topology.Triangles, i, updateBounds: false);
        mesh.Bounds = new(data.Center, data.Size);
        mesh.Upload(dropCpuCopy: !data.Readable);
        return mesh;
    }
}
