/*
 * Keeps the proxy data of one group and rebuilds its levels when asked. ReferehData is the main
 * path: it creates the data if needed, measures the objects, turns the face count into parameters
 * and those into levels. ReCalLodsInfoDist repeats only the last part with the ratios already
 * there, and CreateProxyLodsData does the whole for data and objects handed in. AddNewLodAt and
 * DeleteLodAt edit the array by replacing it. NeedRefreshGUI is raised by ReferehData and by these
 * edits.
 */
using VeltEngine;

namespace Halvor.HLOD;

/// <summary>Lies on the root of a group of objects and knows the levels of the proxy that stands for them in the distance.</summary>
public sealed partial class HLodHelper : VeltBehaviour
{
    /// <summary>
    /// Null until it is assigned or ReferehData creates it; the properties below answer with
    /// defaults until then.
    /// </summary>
    [SerializeField] RMHLodProxyData? proxyData;

    public static RMHLodConfig HLodCfg { get; } = new();
    public static bool IsShowRange { get; set; }

    /// <summary>The levels are not those that the editor shows.</summary>
    public bool NeedRefreshGUI { get; set; }

    /// <summary>
    /// True from the start, so that a new component counts as not yet calculated; ReferehData
    /// clears it.
    /// </summary>
    public bool RefreshData { get; set; } = true;

    /// <summary>Of the objects when their levels were made last.</summary>
    public int CurLodTotalFaceCount { get; private set; }

    public RMHLodProxyData? ProxyData { get => proxyData; set => proxyData = value; }

    /// <summary>
    /// A new kind throws the levels away and builds them again, since ratios and face count depend
    /// on it. Without data the value is dropped.
    /// </summary>
    public RMHLODType CurHLodType
    {
        get => proxyData?.hlodType ?? RMHLODType.Contour;
        set
        {
            if (proxyData == null || proxyData.hlodType == value)
                return;
            proxyData.hlodType = value;
            ReferehData(true);
        }
    }

    public RMLodInfo[]? LodInfos => proxyData?.lodInfos;
    public int LodCount => LodInfos?.Length ?? 0;
    public int OriLodIndex => proxyData?.OriLodIndex ?? -1;
    /// <summary>
    /// Without levels the index is -1, for which GetHideDistance gives 0.
    /// </summary>
    public float MaxDistance => GetHideDistance(LodCount - 1);
    public Bounds TotalBounds => proxyData?.objBounds ?? default;

    public float MinHLodDist
    {
        get => proxyData?.MinHLodDist ?? RMHLodConfig.MinHLodDist;
        set
        {
            if (proxyData != null)
                proxyData.MinHLodDist = value;
        }
    }

    /// <summary>Levels stay as they are unless there are none.</summary>
    public void ReferehData(bool recalLod)
    {
        proxyData ??= new();
        RefreshData = false;
        // Clearing the levels makes LodCount 0, which is what triggers the rebuild below.
        if (recalLod)
            proxyData.lodInfos = null;
        if (LodCount == 0)
        {
            CurLodTotalFaceCount = Measure([Scenode], proxyData, out var bounds);
            proxyData.objBounds = bounds;
            var parameters = CalReduceParams(CurLodTotalFaceCount, proxyData, RMHLodConfig.GetObjMaxSize(bounds), proxyData.MaxHLodDist);
            proxyData.lodInfos = CreateLodInfos(proxyData, CurLodTotalFaceCount, parameters, bounds, proxyData.LoadDistRange);
        }
        // Read again on each call, even when the levels stay, so that added or removed children
        // are noticed. Only direct children count.
        proxyData.objs = [.. Enumerable.Range(0, Transform.ChildCount).Select(i => Transform.GetChild(i).Scenode)];
        NeedRefreshGUI = true;
    }

    public void ReCalLodsInfoDist() => ReCalLodsInfoDist(proxyData?.LoadDistRange ?? HLODDefaultConfig.DefaultScenePreset.lodMinMaxLoadDist);

    /// <summary>Makes the levels anew from what each keeps.</summary>
    public void ReCalLodsInfoDist(Vector2 loadDist)
    {
        if (proxyData?.lodInfos == null)
            return;
        // Copied into an array before lodInfos is replaced. Levels without a renderer are left
        // out, as they hold no ratio of the proxy.
        float[] parameters = [.. proxyData.lodInfos.Where(level => level.hasRenderer).Select(level => level.reduceRatio)];
        var faces = Measure([Scenode], proxyData, out var bounds);
        proxyData.LoadDistRange = loadDist;
        proxyData.lodInfos = CreateLodInfos(proxyData, faces, parameters, bounds, loadDist);
    }

    /// <summary>The levels of a proxy for any objects.</summary>
    public static RMHLodProxyData? CreateProxyLodsData(RMHLodProxyData data, IReadOnlyList<Scenode>? objects, Vector2 lodMinMaxDist, float sceneMaxSize)
    {
        if (objects == null)
            return null;
        // Measure reads OriLodIndex and hlodType, so the caller must have set them. The data
        // passed in is itself changed and returned.
        var faces = Measure(objects, data, out var bounds);
        data.LoadDistRange = lodMinMaxDist;
        data.objBounds = bounds;
        // Spreads the rest of the scene over the possible levels: size 600 and least distance 150
        // give 450 / 5 = 90, while size 1000 gives 170 and is cut to 150.
        data.NextHLodDist = Math.Clamp((sceneMaxSize - data.MinHLodDist) / RMHLodConfig.MaxLodCount, RMHLodConfig.MinNextLodDist, RMHLodConfig.MaxHLodDist);
        data.MaxHLodDist = sceneMaxSize * 0.6f;
        // Null means that no levels can be made; lodInfos then stays as it was and only the least
        // distance is set anew.
        if (CalReduceParams(faces, data, RMHLodConfig.GetObjMaxSize(bounds), sceneMaxSize) is { } parameters)
            data.lodInfos = CreateLodInfos(data, faces, parameters, bounds, lodMinMaxDist);
        else
            data.MinHLodDist = CalHLodMinDist(data, lodMinMaxDist.X, lodMinMaxDist.Y);
        return data;
    }

    /// <summary>Before the one that is there; the last stays last.</summary>
    public void AddNewLodAt(int index)
    {
        if (proxyData == null)
            return;
        NeedRefreshGUI = true;
        if (proxyData.lodInfos is not { Length: > 0 } levels)
        {
            proxyData.lodInfos = [default];
            return;
        }
        var place = Math.Clamp(index, 0, levels.Length - 1);
        // Halfway between the neighbours, so that heights keep falling: between 0.5 and 0.2 it is
        // 0.35, and before a first level of 0.5 it is 0.75.
        var height = ((place == 0 ? 1 : levels[place - 1].screenHeight) + levels[place].screenHeight) / 2;
        proxyData.lodInfos = [.. levels[..place], new() { screenHeight = height }, .. levels[place..]];
    }

    public void DeleteLodAt(int index)
    {
        // As uint a negative index becomes huge, so one comparison checks both ends.
        if (LodInfos is not { } levels || (uint)index >= (uint)levels.Length)
            return;
        proxyData!.lodInfos = [.. levels[..index], .. levels[(index + 1)..]];
        NeedRefreshGUI = true;
    }

    /// <summary>From where on a level is no longer seen.</summary>
    public float GetHideDistance(int lodId) =>
        (uint)lodId < (uint)LodCount ? RMHLodConfig.GetRelativeDistance(LodInfos![lodId].screenHeight, TotalBounds, proxyData!.DistScale) : 0;

    /// <summary>
    /// Puts the renderers of all objects into one list first, so that box and face count cover the
    /// same set.
    /// </summary>
    static int Measure(IEnumerable<Scenode> objects, RMHLodProxyData data, out Bounds bounds)
    {
        var renderers = new List<Renderer>();
        foreach (var node in objects)
            GetRendererFromObj(node, data.OriLodIndex, renderers);
        GetObjsBounds(renderers, out bounds);
        return CalTotalFaceCount(renderers, data.hlodType);
    }
}
