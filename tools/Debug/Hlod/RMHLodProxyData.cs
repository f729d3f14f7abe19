using VeltEngine;

namespace Halvor.HLOD;

/// <summary>What stands for a group of objects in the distance.</summary>
[Serializable]
public sealed class RMHLodProxyData
{
    public string? groupName;

    /// <summary>The level of the objects that the proxy is made from; -1 for the last one.</summary>
    public int OriLodIndex = 2;

    public Bounds[]? areaBoundses;
    public Bounds objBounds;

    /// <summary>Levels are made from heights on the screen, not from numbers of faces.</summary>
    public bool usingScreenSize = true;

    public bool isCustom, isOutside;
    public bool isRemesh = true, usingOccluder = true;
    public int cullByTerrainIndex = -1;
    public float MinHLodDist = 150;
    public Vector2 LoadDistRange = new(80, 150);
    public float NextHLodDist = 50, MaxHLodDist = 1000, NextScreenScale = 0.6f;
    public RMHLODType hlodType = RMHLODType.Contour;
    public float FirstReduceRatio = 0.2f, NextReduceRatio = 0.5f;
    public int MinFaceCount = 1000, ImageSize = 1024;
    public RMLodInfo[]? lodInfos;
    public RMHLodRenderInfo[]? renderInfos;
    public Scenode[]? objs;
    public int sdLayer = -1;

    public float DistScale => RMHLodConfig.GetDistScale(isRemesh);
}
