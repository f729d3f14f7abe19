/*
 * Holds the streamed scene as flat tables that refer to one another by index: an object leads to
 * its levels, a level to its renderers, and a renderer to its mesh and materials. ListAssets
 * derives two more tables from these, and through them AssetsOf answers with one slice which
 * assets a level needs; StreamingQuarnResourceCache counts users by that list. The tables are
 * static and hold one scene at a time, until Clear empties them.
 */
using VeltEngine;

namespace Orvex.Streaming.Quarn;

/// <summary>The tables of the scene that is streamed. Whoever reads them may trust their indices: they are checked once, with the file.</summary>
public static partial class StreamingQuarnConf
{
    public const int CURRENT_VERSION = 15;

    // They keep their room for the next scene.
    static readonly NativeList<StreamingTmplet> tmpletDataArray = new(0, Allocator.Persistent);
    static readonly NativeList<float> lodDistanceArray = new(0, Allocator.Persistent);
    /// <summary>
    /// Both have one entry for each level, under the same index, but lodDataArray gives ranges of
    /// rendererDataArray and lodFastSearch gives ranges of lod2FastSearchContainer.
    /// </summary>
    static readonly NativeList<StreamingRange> lodDataArray = new(0, Allocator.Persistent), lodFastSearch = new(0, Allocator.Persistent);
    static readonly NativeList<StreamingRenderer> rendererDataArray = new(0, Allocator.Persistent);
    static readonly NativeList<StreamingTransform> rendererTransformsArray = new(0, Allocator.Persistent);
    static readonly NativeList<CommonStreamingRenderer> commonRendererDataArray = new(0, Allocator.Persistent);
    /// <summary>
    /// Asset numbers of materials; a common renderer points at the MaterialCount entries from its
    /// MaterialOffset on.
    /// </summary>
    static readonly NativeList<int> materialDataArray = new(0, Allocator.Persistent);
    static readonly NativeList<StreamingRawTmplet> rawTmpletDataArray = new(0, Allocator.Persistent);
    static readonly NativeList<RotateData> rotateSpeedArray = new(0, Allocator.Persistent);
    static readonly NativeList<ushort> lod2FastSearchContainer = new(0, Allocator.Persistent);

    public static NativeList<StreamingTmplet> TmpletDataArray => tmpletDataArray;
    /// <summary>Squared.</summary>
    public static NativeList<float> LODDistanceArray => lodDistanceArray;
    public static NativeList<StreamingRange> LODDataArray => lodDataArray;
    public static NativeList<StreamingRenderer> RendererDataArray => rendererDataArray;
    public static NativeList<StreamingTransform> RendererTransformsArray => rendererTransformsArray;
    public static NativeList<CommonStreamingRenderer> CommonRendererDataArray => commonRendererDataArray;
    public static NativeList<int> MaterialDataArray => materialDataArray;
    public static NativeList<StreamingRawTmplet> RawTmpletDataArray => rawTmpletDataArray;
    public static NativeList<RotateData> RotateSpeedArray => rotateSpeedArray;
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
    public static NativeList<StreamingRange> LODFastSearch => lodFastSearch;
    public static NativeList<ushort> LOD2FastSearchContainer => lod2FastSearchContainer;

    /// <summary>Tokens of the stories whose scenes are open.</summary>
    public static HashSet<short> OpenedStorySceneTokens { get; } = [];

    /// <summary>
    /// A view into the table, so it must not be kept past Clear or ListAssets. An asset that two
    /// renderers of the level share is in it twice; Acquire and Release both walk this list, so
    /// their counts still balance.
    /// </summary>
    public static ReadOnlySpan<ushort> AssetsOf(int level) => lod2FastSearchContainer.AsSpan().Slice(lodFastSearch[level].StartIndex, lodFastSearch[level].Count);

    /// <summary>
    /// The cast turns a negative number into a huge one, so a single comparison rejects both ends:
    /// -1 becomes 4294967295 and gives the empty address.
    /// </summary>
    public static string AddressOf(int asset) => (uint)asset < (uint)AssetAddresses.Length ? AssetAddresses[asset] : "";

    /// <summary>
    /// A Release that is still due must come before this, because it reads AssetsOf.
    /// OpenedStorySceneTokens stays as it is; EntityManager adds and removes its tokens.
    /// </summary>
    public static void Clear()
    {
        tmpletDataArray.Clear();
        lodDistanceArray.Clear();
        lodDataArray.Clear();
        rendererDataArray.Clear();
        rendererTransformsArray.Clear();
        commonRendererDataArray.Clear();
        materialDataArray.Clear();
        rawTmpletDataArray.Clear();
        rotateSpeedArray.Clear();
        lodFastSearch.Clear();
        lod2FastSearchContainer.Clear();
        (Layers, Hlods, AssetAddresses, AssetIsMesh, AdditiveScenes) = ([], [], [], [], []);
        MeshIndex2MetricMap.Clear();
    }

    static Span<T> Resize<T>(NativeList<T> table, int count) where T : unmanaged
    {
        table.Clear();
        table.Length = count;
        return table.AsSpan();
    }

    /// <summary>Concatenates what the levels need, each mesh before its materials.</summary>
    static void ListAssets()
    {
        // Counted first, so that the container gets its final length at once and is filled in
        // place. A level with two renderers of 2 and 1 materials adds (1 + 2) + (1 + 1) = 5.
        var total = 0;
        foreach (var level in LODDataArray.AsSpan())
            for (var r = level.StartIndex; r < level.StartIndex + level.Count; r++)
                total += 1 + CommonRendererDataArray[RendererDataArray[r].RendererIndex].MaterialCount;
        Resize(lodFastSearch, LODDataArray.Length);
        Resize(lod2FastSearchContainer, total);
        var at = 0;
        for (var level = 0; level < LODDataArray.Length; level++)
        {
            var (start, range) = (at, LODDataArray[level]);
            for (var r = range.StartIndex; r < range.StartIndex + range.Count; r++)
            {
                var common = CommonRendererDataArray[RendererDataArray[r].RendererIndex];
                lod2FastSearchContainer[at++] = common.Mesh;
                for (var part = 0; part < common.MaterialCount; part++)
                    lod2FastSearchContainer[at++] = (ushort)MaterialDataArray[common.MaterialOffset + part];
            }
            // If the first level has those 5 assets, it gets (0, 5) and the next begins at 5. More
            // than 65535 entries in one level throw an OverflowException instead of storing a
            // wrapped count.
            lodFastSearch[level] = new(start, checked((ushort)(at - start)));
        }
    }
}
