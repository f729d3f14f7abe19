using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a tile looks: its material, and the layers with the pictures that weigh them.</summary>
public sealed class ZTerrainData : DataAsset
{
    public int groupingId;
    public bool drawInstanced = true;
    public float pixelError = 5, baseMapDist = 1000;
    public Material? material;
    public Vector3 size = Vector3.One;
    public int resolution = 256;
    public int slicedIndex;
    /// <summary>Picture i has the weights of layers 4i to 4i + 3.</summary>
    public Texture2D?[] layerMasks = [];
    public ZTerrainLayer[] terrainLayers = [];
}
