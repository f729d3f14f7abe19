using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A mesh that exists in several levels of detail: the one that a body shows, and the next one.</summary>
sealed class LodMesh
{
    Mesh? mesh, readyMesh;
    ZModelBonesConfig? bones, readyBones;

    /// <param name="offset">by how many levels coarser</param>
    /// <returns>false when nothing is known by that name</returns>
    public async VeltTask<bool> Prepare(string name, EModelLod lod, LoadTurn turn, int offset = 0)
    {
        DropReady();
        if (!ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(ZModelStringPool.Instance.GetNameRuntimeHash(name), lod, out var meshAddress, out var boneAddress, offset))
            return false;
        readyMesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(meshAddress, turn.NewToken(), allowFail: true);
        readyBones = await ZResLoader.Instance.LoadAssetAsync<ZModelBonesConfig>(boneAddress, turn.NewToken(), allowFail: true);
        if (readyMesh == null || readyBones?.Bones.Count != readyMesh.BindPoses.Length)
        {
            ZDebug.LogError("{0} lacks a mesh or its bones and is left out", name);
            DropReady();
        }
        return true;
    }

    /// <returns>whether the body shows another mesh now</returns>
    public bool Apply(ZModelScenodeBase body)
    {
        if (readyMesh == null)
            return false;
        var (oldMesh, oldBones) = (mesh, bones);
        (mesh, bones, readyMesh, readyBones) = (readyMesh, readyBones, null, null);
        body.SetMesh(mesh, bones!.Bones, body.GetTransCollectOptimize());
        Release(ref oldMesh, ref oldBones);
        return true;
    }

    /// <summary>Another body is there to show it.</summary>
    public void ShowAgain(ZModelScenodeBase body)
    {
        if (mesh != null)
            body.SetMesh(mesh, bones!.Bones, body.GetTransCollectOptimize());
    }

    public void TakeOff(ZModelScenodeBase? body)
    {
        if (mesh != null)
            body?.SetMesh(null, null, false);
        Release(ref mesh, ref bones);
    }

    public void Unload(ZModelScenodeBase? body)
    {
        DropReady();
        TakeOff(body);
    }

    public void DropReady() => Release(ref readyMesh, ref readyBones);

    static void Release(ref Mesh? mesh, ref ZModelBonesConfig? bones)
    {
        ZResLoader.Instance.ReleaseAsset(ref mesh);
        ZResLoader.Instance.ReleaseAsset(ref bones);
    }
}
