/*
 * Checks the bone data of a stored mesh while decoding it, then copies the attributes into a Mesh
 * and uploads it. The check comes first because later code relies on the bone indices being in
 * range.
 */
using MemoryPack;

namespace VeltEngine;

sealed class PreparedMesh : PreparedAsset
{
    readonly MeshData data;

    /// <exception cref="FormatException">The bones do not fit the vertices; what poses them would read beyond.</exception>
    public PreparedMesh(ReadOnlySpan<byte> content)
    {
        data = MemoryPackSerializer.Deserialize<MeshData>(content)!;
        // No weights at all is fine: the mesh then has no bones to follow.
        if (data.BoneWeights.Length > 0 && data.BoneWeights.Length != data.Positions.Length)
            throw new FormatException($"{data.Positions.Length} vertices have {data.BoneWeights.Length} weights");
        // As unsigned numbers, negative indices become huge: -1 turns into 4294967295, so one
        // comparison tests both ends.
        var bones = (uint)data.BindPoses.Length;
        foreach (ref readonly var weight in data.BoneWeights.AsSpan())
            if ((uint)weight.Bone0 >= bones || (uint)weight.Bone1 >= bones || (uint)weight.Bone2 >= bones || (uint)weight.Bone3 >= bones)
                throw new FormatException($"a vertex follows a bone beyond the {bones} there are");
    }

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
        // An empty set is skipped but keeps its number, so set 2 stays 2 when set 1 is empty.
        for (var i = 0; i < data.Uvs.Length; i++)
            if (data.Uvs[i].Length > 0)
                mesh.SetUVs<Vector2>(i, data.Uvs[i]);
        // The bounds come from the record, just below, and need not be worked out from the
        // triangles.
        for (var i = 0; i < data.Indices.Length; i++)
            mesh.SetIndices<int>(data.Indices[i], Topology.Triangles, i, updateBounds: false);
        (mesh.Bounds, mesh.Cells) = (new(data.Center, data.Size), data.Cells);
        // Last, since the copy in memory may be dropped here.
        mesh.Upload(dropCpuCopy: !data.Readable);
        return mesh;
    }
}
