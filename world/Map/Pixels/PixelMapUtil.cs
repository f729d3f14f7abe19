using VeltEngine;

namespace Orvex;

/// <summary>
/// Tells from small pictures of a scene what lies at a place: which named zone, and what the ground is. The pictures span the
/// present map region.
/// </summary>
public static partial class PixelMapUtil
{
    const int NoLayer = -1;

    /// <summary>Scene and the end of the file's name give the address.</summary>
    public static Func<int, string, string>? GetZoneDataLoadPath;
    public static Func<Vector3>? GetCurRegionCenter;
    public static Func<Vector2>? GetCurRegionSize;
    public static Func<string, MapChunkInfo?>? ChunkInfoParser;

    /// <summary>The player came into a zone, or back to the ground layer: the layer, and the zone in it.</summary>
    public static Action<int, int>? OnZoneAreaLayerChange;

    /// <summary>The storey, and the kind of its ground.</summary>
    public static Action<int, int>? OnTerrainAttrHeightChange;

    static readonly PixelMapSet zones_ = new("_", 1), grounds_ = new("_map_attr_", 2);
    static readonly Dictionary<int, int> pixelZoneLayerChangeDict_ = [];
    static readonly Dictionary<long, DynamicAreaData> dynamicAreaData_ = new(8);

    static int lastLayerIndexCache = NoLayer;

    /// <param name="xP">From 0 to 1 along the region, as is <paramref name="zP"/>.</param>
    /// <returns>False without a region.</returns>
    public static bool GetXYNormalizedPos(Vector3 pos, out float xP, out float zP)
    {
        var (center, size) = (GetCurRegionCenter?.Invoke() ?? default, GetCurRegionSize?.Invoke() ?? default);
        (xP, zP) = (Share(pos.X - center.X, size.X), Share(pos.Z - center.Z, size.Y));
        return size.X * size.X + size.Y * size.Y >= 1e-10f;

        static float Share(float from, float size) => size == 0 ? 0 : Mathf.Clamp01(from / size + 0.5f);
    }

    public static bool GetSectorIndex(Vector3 pos, out int xIndex, out int zIndex)
    {
        var known = GetXYNormalizedPos(pos, out var x, out var z);
        (xIndex, zIndex) = known ? (PixelMapSet.SectorAt(x), PixelMapSet.SectorAt(z)) : (0, 0);
        return known;
    }

    /// <summary>The zone at a place; 0 outside all.</summary>
    public static bool GetAreaMapBitIndex(Vector3 pos, out int bitIndex, int layer) => TryRead(zones_, pos, layer, 0, out bitIndex);

    /// <summary>The kind of ground at a place. Things that stand there come before the picture.</summary>
    public static bool GetTerrainAttrMapBitIndex(Vector3 pos, out int bitIndex, int layer, int height)
    {
        foreach (var area in dynamicAreaData_.Values)
            if (area.TestInRange(pos.X, pos.Z))
            {
                bitIndex = area.AttIndex;
                return true;
            }
        return TryRead(grounds_, pos, layer, height, out bitIndex);
    }

    /// <summary>The region of the whole world at a place of its map.</summary>
    public static bool GetWorldMapBitIndex(float xP, float zP, out int bitIndex)
    {
        bitIndex = 0;
        return worldMapData_ is { } map && map.TryRead(Mathf.Clamp01(xP), Mathf.Clamp01(zP), 0, out bitIndex);
    }

    /// <summary>The first area of an owner counts.</summary>
    /// <param name="rectRange">Before it is turned about its centre; its y is world z.</param>
    public static void RegDynamicArea(long uid, float rotY, Rect rectRange, int attrIndex) => dynamicAreaData_.TryAdd(uid, new(rectRange, rotY, attrIndex));

    public static void UnRegDynamicArea(long uid) => dynamicAreaData_.Remove(uid);

    /// <summary>The player came into a volume that belongs to a layer, or left it.</summary>
    public static bool OnPixelBitMapLayerChange(Vector3 pos, bool isEnter, int layerIndex, PixelMapType layerType) => layerType switch
    {
        PixelMapType.TerrainHeight => ChangeStorey(pos, isEnter ? layerIndex : 0),
        PixelMapType.TerrainLayer => false,
        PixelMapType.ZoneAreaLayer => ChangeZoneLayer(pos, isEnter, layerIndex),
        _ => true,
    };

    /// <summary>After each step: a storey lasts until another one is entered.</summary>
    public static void LoopCheckLayer(Vector3 pos)
    {
        if (mapChunkInfo_ == null || !GetSectorIndex(pos, out var x, out var z) || mapChunkInfo_.Find(PixelMapSet.Key(x, z), pos.Y, lastLayerIndexCache) is not { } layer
            || layer == NoLayer || layer == lastLayerIndexCache)
            return;
        grounds_.Add(layer);
        if (ChangeStorey(pos, layer))
            lastLayerIndexCache = layer;
    }

    /// <summary>The volumes of the scene are gone, and with them whoever was inside.</summary>
    public static void LeaveLayers() => pixelZoneLayerChangeDict_.Clear();

    internal static string AddressOf(int sceneId, string suffix) => GetZoneDataLoadPath?.Invoke(sceneId, suffix) ?? "";

    static bool TryRead(PixelMapSet maps, Vector3 pos, int layer, int height, out int bitIndex)
    {
        bitIndex = 0;
        return !GetXYNormalizedPos(pos, out var x, out var z) || maps.TryRead(layer, x, z, height, out bitIndex);
    }

    static bool ChangeStorey(Vector3 pos, int height)
    {
        if (!GetTerrainAttrMapBitIndex(pos, out var ground, 0, height))
            return false;
        OnTerrainAttrHeightChange?.Invoke(height, ground);
        return true;
    }

    static bool ChangeZoneLayer(Vector3 pos, bool isEnter, int layer)
    {
        var count = pixelZoneLayerChangeDict_.GetValueOrDefault(layer);
        if (!isEnter && count == 0)
            return true;
        pixelZoneLayerChangeDict_[layer] = count += isEnter ? 1 : -1;
        // Leaving the last volume leads back to the ground layer.
        var next = isEnter ? layer : 0;
        if (count != (isEnter ? 1 : 0))
            return true;
        // While the picture still loads the layer alone is known.
        OnZoneAreaLayerChange?.Invoke(next, GetAreaMapBitIndex(pos, out var zone, next) ? zone : 0);
        return true;
    }
}
