using DAraz.Interface;

namespace Halvor.Rendering;

/// <summary>The ground that is there to be drawn by the graphics device, and how high it reaches.</summary>
public sealed class TerrainVTMgr : ZSingleton<TerrainVTMgr>, ILifecycle
{
    /// <summary>A scene has a main ground and at most one other.</summary>
    public const int MostSlices = 2;

    readonly List<TerrainInfo> terrainInfoList_ = [];
    readonly Vector4[] loadTerranBoundses = new Vector4[MostSlices];

    public IReadOnlyList<TerrainInfo> TerrainInfoList => terrainInfoList_;
    public int SliceCount { get; set; }
    /// <summary>From the lowest to the highest that the height maps can tell.</summary>
    public float HeightScale { get; set; } = 1;
    public float HeightBaseY { get; set; }

    /// <summary>For each slice the rectangle round all its ground: west, south, east, north.</summary>
    public ReadOnlySpan<Vector4> LoadTerrainSizes => loadTerranBoundses;

    public void Init() { }
    public void UnInit() => RemoveAllTerrains();

    public void AddTerrain(TerrainInfo terrain)
    {
        terrainInfoList_.Add(terrain);
        UpdateLoadTerrainBounds(terrain);
    }

    public bool IsTerrainAdded(Transform terrainTrans) => terrainInfoList_.Exists(terrain => ReferenceEquals(terrain.TerrainTrans, terrainTrans));

    /// <returns>False when it was not there.</returns>
    public bool RemoveTerrain(Transform terrainTrans)
    {
        var at = terrainInfoList_.FindIndex(terrain => ReferenceEquals(terrain.TerrainTrans, terrainTrans));
        if (at < 0)
            return false;
        VeltObject.Destroy(terrainInfoList_[at].Material);
        terrainInfoList_.RemoveAt(at);
        Array.Clear(loadTerranBoundses);
        foreach (var terrain in terrainInfoList_)
            UpdateLoadTerrainBounds(terrain);
        return true;
    }

    public void RemoveAllTerrains()
    {
        while (terrainInfoList_.Count > 0)
            RemoveTerrain(terrainInfoList_[^1].TerrainTrans);
    }

    void UpdateLoadTerrainBounds(TerrainInfo terrain)
    {
        if ((uint)terrain.SlicedIndex >= MostSlices)
            return;
        ref var all = ref loadTerranBoundses[terrain.SlicedIndex];
        var own = terrain.Place;
        all = all.X == all.Z ? new(own.X, own.Y, own.X + own.Width, own.Y + own.Height)
            : new(MathF.Min(all.X, own.X), MathF.Min(all.Y, own.Y), MathF.Max(all.Z, own.X + own.Width), MathF.Max(all.W, own.Y + own.Height));
    }
}
