using DAraz;
using DAraz.Pool;
using Halvor.Rendering;
using VeltEngine;
using ZPhysx.Velt;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A tile that is loaded or loading for one load position, with its object and all that was loaded for it.</summary>
public sealed class LoadTerrainCell : IObjPooled
{
    public Scenode? terrainObj;
    public Mesh? mesh;
    public ZTerrainData? terrainData;
    public int terrainId, dimensionLayer, blockIndex = -1;
    /// <summary>The level that was asked for last, -1 for none.</summary>
    public int lodLv = -1;
    public ushort posType;
    public TerrainsMgr? mgr;
    public bool isLoaded;
    public ZCancelSource? cancelSource;

    /// <summary>Counts requests: one that is not the latest any more leaves the tile alone.</summary>
    public int request;

    public void OnRent() { }

    public void OnRecycle()
    {
        request++;
        ZCancelSource.Return(ref cancelSource);
        isLoaded = false;
        if (terrainObj)
            Park(terrainObj!);
        terrainObj = null;
        ZResLoader.Instance.ReleaseAsset(ref terrainData);
        ZResLoader.Instance.ReleaseAsset(ref mesh);
        (dimensionLayer, mgr, terrainId, lodLv) = (0, null, 0, -1);
    }

    void Park(Scenode node)
    {
        TerrainVTPass.Instance?.RemoveTerrain(node.Transform);
        if (node.GetComponent<MeshRenderer>() is { } renderer)
            renderer.SharedMaterial = null;
        if (node.GetComponent<MeshFilter>() is { } filter)
            filter.SharedMesh = null;
        if (node.GetComponent<TriangleMeshColliderProxy>() is { } collider)
            collider.Mesh = null;
        node.Layer = LoadTerrainDef.InvisibleLayer;
        if (mgr?.TerrainParent is not { } parent || !parent)
            return;
        node.Transform.SetParent(parent.Transform, false);
        mgr.TerrainObjBuff.Add(node);
    }

    public void Recycle() => ZObjectPool<LoadTerrainCell>.Shared.Recycle(this);
}
