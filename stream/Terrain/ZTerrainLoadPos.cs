using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A position that ground is loaded around: the camera's for what is drawn, the player's for what carries.</summary>
public sealed class ZTerrainLoadPos(ushort posType)
{
    public readonly ushort posType = posType;
    public readonly LoadTerrainDef.LoadBounds[] checkBoxes = new LoadTerrainDef.LoadBounds[LoadTerrainDef.CheckBoxSubPosOffset.Length];

    /// <summary>Neighbours whose widened box the position is in as well.</summary>
    public ZHashSet<int> subPosIndexes = ZHashSet<int>.Rent(8);

    /// <summary>What is wanted: tiles and their levels, the nearest first.</summary>
    public ZDictionary<int, int> nextTerrainIndex = ZDictionary<int, int>.Rent(128);
    public ZList<int> cellIndex = ZList<int>.Rent(LoadTerrainDef.MAX_LOAD_TERRAIN_SIZE), cellLods = ZList<int>.Rent(LoadTerrainDef.MAX_LOAD_TERRAIN_SIZE);

    /// <summary>What is loaded or loading. Removing a tile gives back all it holds.</summary>
    public ZDictionary<int, LoadTerrainCell> loadedDict = ZDictionary<int, LoadTerrainCell>.Rent(128, true);

    public ETerrainBlocks terrainBlocks = posType == TerrainsMgr.RENDER_TYPE ? ETerrainBlocks.E7x7 : ETerrainBlocks.E3x3;
    public Bounds centerBox;
    public Vector3 oldPos;
    public Vector3Int centerIndex = new(-1, -1, -1);
    public bool isLoading, isDimensionLoaded, isDimDataChanged, forceLoad;

    /// <summary>Passes in a row that left a tile out.</summary>
    public int failures;

    public void OnUnload()
    {
        failures = 0;
        isLoading = isDimensionLoaded = isDimDataChanged = forceLoad = false;
        loadedDict.Clear();
    }

    public void OnUnInit()
    {
        ZDictionary<int, int>.Return(ref nextTerrainIndex!);
        ZList<int>.Return(ref cellIndex!);
        ZList<int>.Return(ref cellLods!);
        ZHashSet<int>.Return(ref subPosIndexes!);
        ZDictionary<int, LoadTerrainCell>.Return(ref loadedDict!);
        isLoading = false;
    }
}
