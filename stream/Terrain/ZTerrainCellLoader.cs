/*
 * Brings a tile to a wanted level: a drawn tile gets its look data and a mesh, a tile of the other
 * kind a collision mesh. TryToLoadCell numbers each request in cell.request, and LoadRender and
 * LoadCollider compare that number once their loads end, so that an overtaken request leaves its
 * result off the tile. Both finish through UpdateCellShow, which picks the layer by dimension and
 * block and, for drawn tiles, adds the ground to TerrainVTPass or removes it. All state lies on
 * the LoadTerrainCell.
 */
using DAraz;
using Halvor.Rendering;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Loads what a tile needs at its level and puts it on the tile's object.</summary>
public static class ZTerrainCellLoader
{
    const int ColliderPriority = 10000;

    /// <summary>Tiles are drawn as meshes, unless the graphics device makes the ground.</summary>
    public static bool IsShowBaked() => !ZTerrainGpuComputePass.IsRuntimeActive || ZTerrainGpuComputePass.Instance!.UseBakeMesh;

    /// <summary>Ends when the tile is as wanted, or another request took over.</summary>
    public static async VeltTask TryToLoadCell(LoadTerrainCell cell, TerrainLoadData loadData, int lodLv)
    {
        // This level was already asked for, so no second load starts. The loop ends once that load
        // is done, has failed (which sets lodLv to -1) or was overtaken by a newer request.
        if (cell.lodLv == lodLv)
        {
            for (var running = cell.request; !cell.isLoaded && cell.request == running && cell.lodLv == lodLv;)
                await VeltTask.Yield();
            return;
        }
        // Raised before the first await, so that an older load finds another number when it
        // resumes.
        var request = ++cell.request;
        (cell.lodLv, cell.isLoaded) = (lodLv, false);
        ZCancelSource.Return(ref cell.cancelSource);
        cell.cancelSource = ZCancelSource.Rent();
        var succeeded = false;
        try
        {
            succeeded = cell.posType == TerrainsMgr.RENDER_TYPE ? await LoadRender(cell, loadData, lodLv, request) : await LoadCollider(cell, loadData, lodLv, request);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        // An overtaken request must not touch cancelSource, isLoaded or lodLv here, since they
        // belong to the newer one by now.
        if (request != cell.request)
            return;
        ZCancelSource.Return(ref cell.cancelSource);
        cell.isLoaded = succeeded;
        // The next pass tries again.
        if (!succeeded)
            cell.lodLv = -1;
    }

    static async VeltTask<bool> LoadRender(LoadTerrainCell cell, TerrainLoadData loadData, int lodLv, int request)
    {
        // With three mesh paths, level 2 is the last that can load and level 3 fails.
        if (lodLv >= loadData.meshLodPaths.Length)
            return false;
        // The look data does not depend on the level, so it is loaded once and kept on the tile
        // for later levels.
        if (cell.terrainData is null && loadData.ztdPath != "")
        {
            var data = await ZResLoader.Instance.LoadAssetAsync<ZTerrainData>(loadData.ztdPath, cell.cancelSource!.CreateToken());
            if (request != cell.request)
            {
                // Nothing holds this asset yet, so it has to be given back here.
                ZResLoader.Instance.ReleaseAsset(ref data);
                return false;
            }
            cell.terrainData = data;
        }
        // Stays null when the device makes the ground; Show then clears the mesh of the filter.
        Mesh? mesh = null;
        if (IsShowBaked())
        {
            mesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(loadData.meshLodPaths[lodLv], cell.cancelSource!.CreateToken());
            if (request != cell.request || mesh is null)
            {
                ZResLoader.Instance.ReleaseAsset(ref mesh);
                return false;
            }
        }
        // The old mesh is given up only after the new one has arrived, so a failed load leaves the
        // tile as it was.
        ZResLoader.Instance.ReleaseAsset(ref cell.mesh);
        cell.mesh = mesh;
        Show(cell);
        return true;
    }

    static async VeltTask<bool> LoadCollider(LoadTerrainCell cell, TerrainLoadData loadData, int lodLv, int request)
    {
        if (lodLv >= loadData.phyxLodPaths.Length)
        {
            ZDebug.LogError("Fail to get physics path!!!!");
            return false;
        }
        var path = loadData.phyxLodPaths[lodLv];
        var bytes = await ZResLoader.Instance.LoadAssetAsync<LoadedText>(path, cell.cancelSource!.CreateToken(), ColliderPriority);
        if (bytes is null)
            return false;
        var mesh = await PhysxContext.CookieMeshAsync<TriangleMesh>(bytes, MeshColliderExt.GetStableHash(path));
        // Only the cooking needs the bytes, so they go back before the check, also when no mesh
        // came of them.
        ZResLoader.Instance.ReleaseAsset(ref bytes);
        if (mesh is null)
            return false;
        if (request != cell.request)
        {
            // The running step may still touch it.
            PhysxExt.DelayDispose(mesh);
            return false;
        }
        UpdateCellShow(cell);
        var node = cell.terrainObj!;
        (node.GetComponent<TriangleMeshColliderProxy>() ?? node.AddComponent<TriangleMeshColliderProxy>()).Mesh = mesh;
        return true;
    }

    static void Show(LoadTerrainCell cell)
    {
        var node = cell.terrainObj!;
        var renderer = node.GetComponent<MeshRenderer>() ?? node.AddComponent<MeshRenderer>();
        (node.GetComponent<MeshFilter>() ?? node.AddComponent<MeshFilter>()).SharedMesh = cell.mesh;
        renderer.SharedMaterial = cell.terrainData?.material;
        TerrainHelper.SetTerrainRenderer(renderer, cell.terrainData);
        UpdateCellShow(cell);
    }

    /// <summary>Only tiles of the current dimension and block are seen and felt.</summary>
    public static void UpdateCellShow(LoadTerrainCell cell)
    {
        if (cell.mgr is not { } mgr || !cell.terrainObj)
            return;
        // A negative block on either side means no limit by block. With current block 2, a tile of
        // block 3 is hidden, while one of block -1 is shown if the dimension fits.
        var isHidden = mgr.CurrentDimensionLayer != cell.dimensionLayer
            || mgr.CurrentBlockIndex >= 0 && cell.blockIndex >= 0 && mgr.CurrentBlockIndex != cell.blockIndex;
        if (cell.posType == TerrainsMgr.RENDER_TYPE)
            UpdatePicture(cell, isHidden);
        ZLayerUtils.SetLayerRecursive(cell.terrainObj!.Transform, isHidden ? LoadTerrainDef.InvisibleLayer : LoadTerrainDef.VisibleLayer, true);
    }

    static void UpdatePicture(LoadTerrainCell cell, bool isHidden)
    {
        if (TerrainVTPass.Instance is not { } pictures)
            return;
        var place = cell.terrainObj!.Transform;
        // Baked tiles are drawn by their own mesh, so they are taken out of the pass like hidden
        // ones. IsTerrainAdded keeps repeated calls from adding a tile twice.
        if (isHidden || IsShowBaked())
            pictures.RemoveTerrain(place);
        else if (cell.terrainData is { material: { } ground } data && !TerrainVTMgr.Instance.IsTerrainAdded(place))
            pictures.AddTerrain(place, new(data.size.X, data.size.Z), ground, data.slicedIndex);
    }
}
