/*
 * Swaps the mesh of one object as its level of detail changes and keeps the loaded mesh in
 * cacheMesh_. SwitchLod looks up an address; Load fetches that mesh, shows it and then gives back
 * the one before it. ReleaseLoadedAsset ends a load under way and gives the mesh back, which also
 * happens on destruction.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Gives a thing of the scene the mesh for how closely one sees it. Only that one is loaded.</summary>
public sealed class SceneObjLodCtrl : VeltBehaviour
{
    /// <summary>By level of detail.</summary>
    public Addresses LodAddress = new();

    Mesh? cacheMesh_;
    ZCancelSource? cancelSource_;

    public void SwitchLod(int lod)
    {
        // A level without an address changes nothing, so the mesh shown before stays.
        if (LodAddress.TryGetValue(lod, out var address) && !string.IsNullOrEmpty(address))
            Load(address).Forget();
    }

    public void ReleaseLoadedAsset()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (cacheMesh_ is null)
            return;
        Show(null);
        ZResLoader.Instance.ReleaseAsset(ref cacheMesh_);
    }

    protected override void OnDestroy() => ReleaseLoadedAsset();

    async VeltTask Load(string address)
    {
        // Ends the load before this one, so that of two quick switches the later one decides.
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var mesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(address, cancelSource_.CreateToken());
            Show(mesh);
            // The old mesh goes back only after Show has put the new one in its place.
            ZResLoader.Instance.ReleaseAsset(ref cacheMesh_);
            cacheMesh_ = mesh;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"exception: {e.Message}");
        }
        catch (ZCancelException) { }
    }

    void Show(Mesh? mesh)
    {
        if (GetComponent<MeshFilter>() is { } holder)
            holder.SharedMesh = mesh;
        if (GetComponent<SkinnedMeshRenderer>() is { } skin)
            skin.SharedMesh = mesh;
    }

    public sealed class Address : ValueStorage<string>;
    public sealed class Addresses : StoredDictionary<int, string, Address>;
}
