using Orvex.Core;
using VeltEngine;
using ZMemory;

namespace Orvex.Streaming.Quarn;

/// <summary>The tables of the scene that is streamed. Whoever reads them may trust their indices: they are checked once, with the file.</summary>
public static partial class StreamingQuarnConf
{
    public const int CURRENT_VERSION = 15;

    public static StreamingTmplet[] TmpletDataArray { get; private set; } = [];
    /// <summary>Squared.</summary>
    public static float[] LODDistanceArray { get; private set; } = [];
    public static StreamingRange[] LODDataArray { get; private set; } = [];
    public static StreamingRenderer[] RendererDataArray { get; private set; } = [];
    public static StreamingTransform[] RendererTransformsArray { get; private set; } = [];
    public static CommonStreamingRenderer[] CommonRendererDataArray { get; private set; } = [];
    public static int[] MaterialDataArray { get; private set; } = [];
    public static StreamingRawTmplet[] RawTmpletDataArray { get; private set; } = [];
    public static RotateData[] RotateSpeedArray { get; private set; } = [];
    public static StreamingLayer[] Layers { get; private set; } = [];
    public static StreamingHlod[] Hlods { get; private set; } = [];

    /// <summary>Number 0 is nobody's.</summary>
    public static string[] AssetAddresses { get; private set; } = [];
    public static bool[] AssetIsMesh { get; private set; } = [];

    /// <summary>Scenes that are loaded beside this one.</summary>
    public static string[] AdditiveScenes { get; private set; } = [];

    /// <summary>How dense the texels of a mesh are, by its asset number.</summary>
    public static Dictionary<int, float> MeshIndex2MetricMap { get; } = [];

    /// <summary>The assets that each level needs, one level after the other.</summary>
    public static StreamingRange[] LODFastSearch { get; private set; } = [];
    public static ushort[] LOD2FastSearchContainer { get; private set; } = [];

    /// <summary>Tokens of the stories whose scenes are open.</summary>
    public static HashSet<short> OpenedStorySceneTokens { get; } = [];

    public static ReadOnlySpan<ushort> AssetsOf(int level) => LOD2FastSearchContainer.AsSpan(LODFastSearch[level].StartIndex, LODFastSearch[level].Count);

    public static string AddressOf(int asset) => (uint)asset < (uint)AssetAddresses.Length ? AssetAddresses[asset] : "";

    public static void Clear()
    {
        (TmpletDataArray, LODDistanceArray, LODDataArray, RendererDataArray, RendererTransformsArray) = ([], [], [], [], []);
        (CommonRendererDataArray, MaterialDataArray, RawTmpletDataArray, RotateSpeedArray) = ([], [], [], []);
        (Layers, Hlods, AssetAddresses, AssetIsMesh, AdditiveScenes, LODFastSearch, LOD2FastSearchContainer) = ([], [], [], [], [], [], []);
        MeshIndex2MetricMap.Clear();
    }

    /// <summary>Concatenates what the levels need, each mesh before its materials.</summary>
    static void ListAssets()
    {
        var total = 0;
        foreach (var level in LODDataArray)
            for (var r = level.StartIndex; r < level.StartIndex + level.Count; r++)
                total += 1 + CommonRendererDataArray[RendererDataArray[r].RendererIndex].MaterialCount;
        LODFastSearch = new StreamingRange[LODDataArray.Length];
        LOD2FastSearchContainer = new ushort[total];
        var at = 0;
        for (var level = 0; level < LODDataArray.Length; level++)
        {
            var (start, range) = (at, LODDataArray[level]);
            for (var r = range.StartIndex; r < range.StartIndex + range.Count; r++)
            {
                var common = CommonRendererDataArray[RendererDataArray[r].RendererIndex];
                LOD2FastSearchContainer[at++] = common.Mesh;
                for (var part = 0; part < common.MaterialCount; part++)
                    LOD2FastSearchContainer[at++] = (ushort)MaterialDataArray[common.MaterialOffset + part];
            }
            LODFastSearch[level] = new(start, checked((ushort)(at - start)));
        }
    }
}
