/*
 * Finds the shared mesh for a key, or loads the meshes and bone lists of the parts and joins them.
 * FindMesh asks the shared store first and again after each wait, because other models can add the
 * same key while this one is suspended. Join itself doesn't wait, so the last look and the Add
 * follow each other without a pause. The loaded assets are released at the end, whatever the
 * outcome.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// One mesh with the bones of all parts, one part after the other.
partial class CombineBase
{
    const string Name = "Model Combined Mesh";

    async VeltTask<ModelMeshData?> FindMesh(ModelMeshKey key, Part[] worn, ZCancelSource source)
    {
        var shared = ZModelMeshMgr.Instance.Meshes;
        if (shared.Retain(key) is { } known)
            return known;
        // Slots match those of worn; a part with no mesh address leaves both of its slots null.
        var meshes = new Mesh?[worn.Length];
        var bones = new ZModelBonesConfig?[worn.Length];
        try
        {
            var loads = ZList<VeltTask>.Rent(worn.Length * 2);
            for (var i = 0; i < worn.Length; i++)
                if (worn[i].Mesh != 0)
                {
                    loads.Add(Load(meshes, i, worn[i].Mesh, source));
                    loads.Add(Load(bones, i, worn[i].Bones, source));
                }
            await WaitForAll(loads, source);
            // Somebody else may have joined the same meanwhile.
            if (shared.Retain(key) is { } made)
                return made;
            await ZModelCombineTexMgr.Instance.WaitForApply(source);
            if (shared.Retain(key) is { } late)
                return late;
            if (Join(worn, meshes, bones) is not { } joined)
                return null;
            shared.Add(key, joined);
            return joined;
        }
        finally
        {
            // Reached after success, failure and cancellation alike. A mesh that Join handed on is
            // already null in its slot.
            Release(meshes);
            Release(bones);
        }
    }

    static ModelMeshData? Join(Part[] worn, Mesh?[] meshes, ZModelBonesConfig?[] bones)
    {
        var joined = new List<CombineInstance>();
        var names = new List<string>();
        var last = -1;
        for (var i = 0; i < worn.Length; i++)
        {
            if (worn[i].Mesh == 0)
                continue;
            // Bones and bind poses must agree in number, and the running total may reach
            // MAX_BONES_NUM but not pass it. A rejected part adds nothing, so a later, smaller one
            // can still fit.
            if (meshes[i] is not { } mesh || bones[i] is not { } own || own.Bones.Count != mesh.BindPoses.Length || names.Count + own.Bones.Count > ZModelMeshMgr.MAX_BONES_NUM)
            {
                ZDebug.LogError("{0} lacks a mesh or its bones and is left out", worn[i].Type);
                continue;
            }
            joined.Add(new CombineInstance { Mesh = mesh, Transform = Matrix4x4.Identity });
            // Bones follow the order of the instances, since the joined mesh refers to them by
            // position.
            names.AddRange(own.Bones);
            last = i;
        }
        if (joined.Count == 0)
            return null;
        // The index in last needn't be 0: if a part with textures only comes first, the single
        // mesh is at 1.
        if (joined.Count == 1)
        {
            // One part alone is shown as it is; it belongs to the result from now on.
            (var only, meshes[last]) = (meshes[last]!, null);
            return new(only, names, isJustUse: true);
        }
        var all = new Mesh { Name = Name };
        all.Combine([.. joined], mergeSubMeshes: true, useTransforms: false);
        all.Upload(dropCpuCopy: true);
        return new(all, names, isJustUse: false);
    }

    static async VeltTask Load<T>(T?[] into, int slot, uint address, ZCancelSource source) where T : VeltObject
    {
        if (address != 0)
            into[slot] = await ZResLoader.Instance.LoadAssetAsync<T>(address, source.CreateToken(), allowFail: true);
    }

    static async VeltTask WaitForAll(ZList<VeltTask> loads, ZCancelSource source)
    {
        try
        {
            await ZTaskUtils.WaitAllTasks(loads, source.CreateToken(), false);
        }
        finally
        {
            // The rented list goes back even when the wait throws.
            ZList.Return(ref loads!);
        }
    }

    static void Release<T>(T?[] assets) where T : VeltObject
    {
        foreach (ref var asset in assets.AsSpan())
            ZResLoader.Instance.ReleaseAsset(ref asset);
    }
}
