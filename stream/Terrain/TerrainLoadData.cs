using VeltEngine;

namespace Orvex.ZGame;

/// <summary>One tile and the addresses of what it is made of.</summary>
[Serializable]
public sealed class TerrainLoadData
{
    public string name = "";
    /// <summary>Below the parent of its dimension layer.</summary>
    public Vector3 pos;
    public Bounds bounds;
    public int index, sliceIndex;
    public Vector3Int subPos;
    public int[] neighbors = [-1, -1, -1, -1];
    /// <summary>By level of detail.</summary>
    public string[] meshLodPaths = [], phyxLodPaths = [];
    public string ztdPath = "";
    public int sceneDimensionLayer;
    /// <summary>Negative: part of every block.</summary>
    public int logicBlockIndex;
}
