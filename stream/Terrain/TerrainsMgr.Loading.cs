/*
 * Carries out one load pass for a load position. TryLoadTerrain fills nextTerrainIndex, from the
 * cells around the position or with all tiles, and tryToLoadForNext compares it with loadedDict:
 * tiles no longer wanted go, missing ones get a cell, and each wanted one is asked for at its
 * level. A pass that leaves tiles without a level is repeated later through forceLoad.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

// Brings the loaded tiles in line with the wanted ones.
partial class TerrainsMgr
{
    const int MostTries = 3, TryAgainMs = 1000;

    async VeltTask TryLoadTerrain(ZTerrainLoadPos p)
    {
        if (TerrainInfoData is not { } info)
            return;
        // What is forced from here on counts for the next pass.
        p.forceLoad = false;
        if (info.isDimensionLoad)
        {
            await loadByDimension(p, info);
            return;
        }
        collectLoadCells(getLoadExtend(p), p.centerIndex, p);
        collectAllTerrainId(p);
        await tryToLoadForNext(p);
    }

    async VeltTask loadByDimension(ZTerrainLoadPos p, TerrainInfo info)
    {
        // Cleared before the load, so that a change of layer during it is still seen afterwards.
        p.isDimDataChanged = false;
        // No layer is shown, so the ground of both load positions and its info are given up.
        if (currentDimensionLayer_ < 0)
        {
            UnloadTerrain();
            return;
        }
        p.nextTerrainIndex.Clear();
        for (var id = 0; id < info.terrainDatas.Length; id++)
            p.nextTerrainIndex.Add(id, 0);
        await tryToLoadForNext(p);
        // Set after the wait; from then on isChanged starts no further pass for this ground.
        p.isDimensionLoaded = true;
    }

    async VeltTask tryToLoadForNext(ZTerrainLoadPos p)
    {
        p.isLoading = true;
        try
        {
            unloadUnusedTerrain(p);
            var loads = new List<VeltTask>(p.nextTerrainIndex.Count);
            // Tiles already held are asked again too, since their level may have changed.
            foreach (var (id, level) in p.nextTerrainIndex)
                if ((p.loadedDict.TryGetValue(id, out var cell) ? cell : CreateLoadingCell(id, p)) is { } tile)
                    loads.Add(ZTerrainCellLoader.TryToLoadCell(tile, TerrainInfoData!.terrainDatas[id], level));
            await VeltTask.WhenAll([.. loads]);
        }
        finally
        {
            // Must happen after a failure as well, or isChanged would refuse each later pass.
            p.isLoading = false;
        }
        // Not awaited, so that PreLoad is not held up by the pause before another try.
        TryFailedAgain(p).Forget();
    }

    /// <summary>A file may be there the next time; one that is damaged is not asked for without end.</summary>
    static async VeltTask TryFailedAgain(ZTerrainLoadPos p)
    {
        var hasFailed = false;
        foreach (var cell in p.loadedDict.Values)
            hasFailed |= cell.lodLv == -1;
        if (!hasFailed)
            p.failures = 0;
        else if (p.failures++ < MostTries)
        {
            await VeltTask.Delay(TryAgainMs, unscaled: true);
            // The count is zero if things went well during the pause, and then nothing is forced.
            p.forceLoad |= p.failures > 0;
        }
    }

    void unloadUnusedTerrain(ZTerrainLoadPos p)
    {
        // One list serves both load positions; that works because nothing is awaited between
        // filling and using it. Ids are gathered first so that the dictionary does not change
        // while its keys are walked.
        idBuffs_.Clear();
        foreach (var id in p.loadedDict.Keys)
            if (!p.nextTerrainIndex.ContainsKey(id))
                idBuffs_.Add(id);
        foreach (var id in idBuffs_)
            p.loadedDict.Remove(id);
    }

    LoadTerrainCell? CreateLoadingCell(int terrainId, ZTerrainLoadPos p)
    {
        if (TerrainInfoData is not { } info || (uint)terrainId >= (uint)info.terrainDatas.Length)
            return null;
        var data = info.terrainDatas[terrainId];
        var cell = ZObjectPool<LoadTerrainCell>.Shared.Rent();
        cell.mgr = this;
        // Parked objects are used before new ones are made. They still have the name, parent and
        // place of an earlier tile, so all three are set again.
        if (terrainObjBuffs_.Count > 0)
        {
            cell.terrainObj = terrainObjBuffs_[^1];
            terrainObjBuffs_.RemoveAt(terrainObjBuffs_.Count - 1);
        }
        else
            cell.terrainObj = new Scenode(data.name);
        cell.terrainObj.Name = data.name;
        cell.terrainObj.Transform.SetParent(GetSceneDimensionParent(data.sceneDimensionLayer).Transform, false);
        cell.terrainObj.Transform.LocalPosition = data.pos;
        (cell.posType, cell.terrainId, cell.dimensionLayer, cell.blockIndex) = (p.posType, terrainId, data.sceneDimensionLayer, data.logicBlockIndex);
        // Throws for a tile that is already held; the caller comes here only when the lookup found
        // none.
        p.loadedDict.Add(terrainId, cell);
        return cell;
    }

    public Scenode GetSceneDimensionParent(int layer)
    {
        // The place in the list is the number of the layer, so gaps are filled: asking for layer 2
        // first also makes 0 and 1. A negative layer throws.
        while (sceneDimensionParents_.Count <= layer)
        {
            var parent = new Scenode($"DimensionLayer{sceneDimensionParents_.Count}");
            parent.Transform.SetParent(terrainParent_!.Transform, false);
            parent.SetActive(sceneDimensionParents_.Count == currentDimensionLayer_);
            sceneDimensionParents_.Add(parent);
        }
        return sceneDimensionParents_[layer];
    }
}
