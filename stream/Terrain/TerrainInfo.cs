using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The ground of a scene: a grid of cells, the tiles, and which of them reach into each cell.</summary>
public sealed class TerrainInfo : DataAsset
{
    /// <summary>Cells along each axis; y is up.</summary>
    public Vector3Int terrainSize;
    public Vector3 terrainCellSize;
    /// <summary>Its smallest corner is that of the first cell.</summary>
    public Bounds totalBounds;
    /// <summary>What the height maps cover: west, south, width and depth.</summary>
    public Vector4 terrainBounds;

    /// <summary>All tiles are loaded at their finest level, and only some are shown.</summary>
    public bool isDimensionLoad;
    public string resDir = "";
    public int version;
    /// <summary>A tile's id is its place here.</summary>
    public TerrainLoadData[] terrainDatas = [];
    public ValidTerrainCellDict validCells = [];
    /// <summary>For ground that the graphics device makes; each has a slice for the main ground and for another one.</summary>
    public string heightMapPath = "", holeMapPath = "";

    /// <summary>The finest level that grades below the highest use.</summary>
    public int mobileStartLod = 1;
    public int sliceCount = 1;
}
