/*
 * Loads the meshes and bone lists of worn parts side by side and merges them into a single mesh
 * with one list of bone names. Load fills two arrays that run parallel to the parts, Make reads
 * them, and Dispose releases whatever is still in them. Make therefore has to empty the slot of a
 * mesh that it passes on.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>One mesh with the bones of all parts, one part after the other.</summary>
sealed class MeshJoin(string name, IReadOnlyList<WornPart> parts) : Join<ModelMeshData>
{
    readonly Mesh?[] meshes = new Mesh?[parts.Count];
    readonly ZModelBonesConfig?[] bones = new ZModelBonesConfig?[parts.Count];

    public override async VeltTask Load(LoadTurn turn)
    {
        using var loads = new PartLoads(turn);
        for (var i = 0; i < meshes.Length; i++)
            if (parts[i].Mesh != 0)
            {
                loads.Add(meshes, i, parts[i].Mesh);
                loads.Add(bones, i, parts[i].Bones);
            }
        await loads.WaitForAll();
    }

    public override ModelMeshData? Make()
    {
        var joined = new CombineInstance[meshes.Length];
        var names = new List<string>(bones.Sum(static one => one?.Bones.Count ?? 0));
        var (count, last) = (0, -1);
        for (var i = 0; i < meshes.Length; i++)
        {
            if (parts[i].Mesh == 0)
                continue;
            // Bones match bind poses by index, so their counts must agree. A part that would
            // exceed the bone limit is skipped too, though a later, smaller one may still fit.
            if (meshes[i] is not { } mesh || bones[i] is not { } own || own.Bones.Count != mesh.BindPoses.Length || names.Count + own.Bones.Count > ZModelMeshMgr.MAX_BONES_NUM)
            {
                ZDebug.LogError("{0} lacks a mesh or its bones and is left out", parts[i].Type);
                continue;
            }
            // Meshes close up while names grow in the same order: if only parts 0 and 2 are
            // usable, they fill joined[0] and joined[1], and last is 2.
            joined[count++] = new() { Mesh = mesh, Transform = Matrix4x4.Identity };
            names.AddRange(own.Bones);
            last = i;
        }
        if (count == 0)
            return null;
        if (count == 1)
        {
            // One part alone is shown as it is; it belongs to the result from now on.
            (var only, meshes[last]) = (meshes[last]!, null);
            return new(only, names, isJustUse: true);
        }
        var all = new Mesh { Name = name };
        all.Combine(joined.AsSpan(0, count), mergeSubMeshes: true, useTransforms: false);
        all.Upload(dropCpuCopy: true);
        return new(all, names, isJustUse: false);
    }

    public override void Dispose()
    {
        PartLoads.Release(meshes);
        PartLoads.Release(bones);
    }
}
