using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>
/// A piece of a model that is an object of its own: a head, hair, a hat, a weapon. The next one is loaded beside the one that is
/// shown, and takes its place when it is complete.
/// </summary>
sealed class ModelPiece(ZModel model, EModelRenderPart part)
{
    string name = "", readyName = "";
    ZModelScenode? body, readyBody;
    Mesh? mesh, readyMesh;
    ZModelBonesConfig? bones, readyBones;
    ZCancelSource? source;

    public ZModelScenode? Body => body;

    /// <param name="address">that of the template; empty for no piece</param>
    /// <returns>false if it could not be had</returns>
    public async VeltTask<bool> Prepare(string? address, EModelLod lod)
    {
        Cancel();
        var own = source = ZCancelSource.Rent();
        readyName = address ?? "";
        if (readyName != "" && readyName != name)
        {
            if (await ZResLoader.Instance.CreateInstanceAsync(readyName, own.CreateToken(), allowFail: false, asyncCreate: model.Host != null) is not { } go)
                return false;
            readyBody = ZModelScenode.Rent(go, false);
        }
        if ((readyBody ?? body)?.GetTransCollectShareMeshName() is { Length: > 0 } shared && readyName != ""
            && ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(ZModelStringPool.Instance.GetNameRuntimeHash(shared), lod, out var meshAddress, out var boneAddress))
        {
            readyMesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(meshAddress, own.CreateToken(), allowFail: true);
            readyBones = await ZResLoader.Instance.LoadAssetAsync<ZModelBonesConfig>(boneAddress, own.CreateToken(), allowFail: true);
        }
        ZCancelSource.Return(ref source);
        return true;
    }

    /// <param name="point">the bone or mount point that it hangs on</param>
    public void Apply(string point)
    {
        if (readyName != name)
        {
            Remove();
            (name, body, readyBody) = (readyName, readyBody, null);
            if (body != null && model.ModelGoComp is { ModelScenode: { } landlord } place)
            {
                landlord.SetParent(body, point);
                body.SetLayer(place.Layer, false);
                model.RenderComp?.AddRenderer(body, part);
            }
        }
        if (readyMesh is { } next && body != null)
        {
            var (oldMesh, oldBones) = (mesh, bones);
            (mesh, bones, readyMesh, readyBones) = (next, readyBones, null, null);
            body.SetMesh(next, bones?.Bones, body.GetTransCollectOptimize());
            Release(ref oldMesh, ref oldBones);
            model.RenderComp?.CalRenderHeight();
        }
    }

    /// <summary>Takes it off and ends whatever was being loaded.</summary>
    public void Unload()
    {
        Cancel();
        Remove();
        name = readyName = "";
    }

    void Cancel()
    {
        ZCancelSource.Return(ref source);
        ZModelScenode.Return(ref readyBody);
        Release(ref readyMesh, ref readyBones);
    }

    void Remove()
    {
        model.RenderComp?.RemoveRenderer(body);
        ZModelScenode.Return(ref body);
        Release(ref mesh, ref bones);
    }

    static void Release(ref Mesh? mesh, ref ZModelBonesConfig? bones)
    {
        ZResLoader.Instance.ReleaseAsset(ref mesh);
        ZResLoader.Instance.ReleaseAsset(ref bones);
    }
}
