/*
 * Loads the maps of a scene and exchanges their sectors as the player moves. LoadMapZoneData
 * clears the old state, then reads the world map, the storeys, the zones, the grounds and at last
 * the sectors around the player. LoopCheckSectorLoad later starts a load when the player's sector
 * is no longer lastSector. Both hand on the source in cancelSource_; while that is null the loop
 * starts nothing.
 */
using System.Text.Json;
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex;

partial class PixelMapUtil
{
    const string WorldMap = "bin/areamap/scenemaps_0", ChunkTable = "_map_attr_chunk_infos";

    static int curSceneId = -1;
    static (int X, int Z) lastSector = (-1, -1);
    static PixelMap? worldMapData_;
    static MapChunkInfo? mapChunkInfo_;

    /// <summary>Of all loads for the present scene.</summary>
    static ZCancelSource? cancelSource_;

    public static int GetSceneId() => curSceneId;

    public static void Init() => cancelSource_ = ZCancelSource.Rent();

    public static void UnInit()
    {
        Clear();
        ZCancelSource.Return(ref cancelSource_);
    }

    /// <summary>Replaces all maps by those of a scene. A file that cannot be read is told and left out.</summary>
    public static async VeltTask LoadMapZoneData(Vector3 playerPos, int sceneId, uint cancelToken)
    {
        // Has to come before the new source is stored, since it hands back the old one. It also
        // drops the dynamic areas, so those of the new scene must be registered afterwards.
        Clear();
        curSceneId = sceneId;
        var source = cancelSource_ = ZCancelSource.Rent();
        await LoadWorldMap(source);
        await LoadStoreys(source);
        await zones_.Load(sceneId, source);
        await grounds_.Load(sceneId, source);
        // Without a region lastSector stays (-1, -1), so LoopCheckSectorLoad can catch up once
        // there is one.
        if (GetSectorIndex(playerPos, out var x, out var z))
            await LoadSectors(x, z, source);
        ZCancelSource.EnsureNotCanceled(cancelToken);
    }

    /// <summary>After each step.</summary>
    public static void LoopCheckSectorLoad(Vector3 pos)
    {
        if (cancelSource_ != null && (zones_.IsSplit || grounds_.IsSplit) && GetSectorIndex(pos, out var x, out var z) && lastSector != (x, z))
            LoadSectors(x, z, cancelSource_).Forget();
    }

    static VeltTask LoadSectors(int x, int z, ZCancelSource source)
    {
        // Noted before the load is done, so that the next step in the same sector does not start
        // it again: going from (2, 3) to (2, 4) loads once.
        lastSector = (x, z);
        return VeltTask.WhenAll(zones_.MoveTo(curSceneId, x, z, source), grounds_.MoveTo(curSceneId, x, z, source));
    }

    /// <summary>
    /// Keeps the world map and the counts of entered zone volumes; the latter are emptied by
    /// LeaveLayers.
    /// </summary>
    static void Clear()
    {
        ZCancelSource.Return(ref cancelSource_);
        zones_.Clear();
        grounds_.Clear();
        dynamicAreaData_.Clear();
        (mapChunkInfo_, lastSector, lastLayerIndexCache) = (null, (-1, -1), NoLayer);
    }

    /// <summary>There is one for the whole game, and it stays.</summary>
    static async VeltTask LoadWorldMap(ZCancelSource source) => worldMapData_ ??= await PixelMapSet.Read(WorldMap, source, PixelMap.Whole);

    static async VeltTask LoadStoreys(ZCancelSource source)
    {
        var address = AddressOf(curSceneId, ChunkTable);
        if (ChunkInfoParser == null || !ZResLoader.Instance.ExistAsset<LoadedText>(address))
            return;
        var file = await ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, source.CreateToken());
        try
        {
            // When parsing throws, mapChunkInfo_ stays null as Clear left it: LoopCheckLayer then
            // returns at once, and the rest of the scene still loads.
            mapChunkInfo_ = file == null ? null : ChunkInfoParser(file.Text);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException or FormatException or IndexOutOfRangeException)
        {
            ZDebug.LogError("{0}: {1}", address, e.Message);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref file);
        }
    }
}
