/*
 * Keeps track of which map region the player is in and supplies the map's picture addresses, sizes
 * and region data. Regions add and remove themselves through AddRegion and RemoveRegion; these,
 * like the regular area check, pass the result of getRegion to SetRegion, which stores the index
 * and announces a change. The size and picture queries read that index through Region and give
 * empty values when there is none. Region data of scenes is loaded separately, under one shared
 * cancel source, until UnLoadMapRegionData releases it.
 */
using DAraz;
using Halvor;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// Regions may overlap: the one with the greatest priority that holds the player is the present one.
partial class MiniMapManager
{
    const string Pictures = "ui/textures/scenemaps/";

    readonly List<ZSceneMapRegion> sceneMapRegions_ = new(8);
    /// <summary>
    /// An entry with null also keeps a second load of the same scene from starting.
    /// </summary>
    readonly Dictionary<int, ZMapRegionData?> regionDataDict_ = [];
    /// <summary>
    /// Rented at the first load and shared by the loads after it, so that all of them can be called
    /// off together.
    /// </summary>
    ZCancelSource? cancelSource_;
    /// <summary>
    /// Points into sceneMapRegions_, -1 for none; whatever moves the items of that list has to set
    /// it anew.
    /// </summary>
    int curRegionsIndex_ = -1;

    /// <summary>By scene; null while it loads.</summary>
    public IReadOnlyDictionary<int, ZMapRegionData?> RegionDataDict => regionDataDict_;

    /// <summary>
    /// As uint, -1 becomes 4294967295, so one comparison rules out both a negative index and one
    /// past the end.
    /// </summary>
    ZSceneMapRegion? Region => (uint)curRegionsIndex_ < (uint)sceneMapRegions_.Count ? sceneMapRegions_[curRegionsIndex_] : null;

    public void AddRegion(ZSceneMapRegion region)
    {
        sceneMapRegions_.Add(region);
        // The stored position may be old when a region appears, so it is refreshed first; without
        // a player the last one is used.
        if (Player is { } player)
            PlayerPos = player.GetLocalAttrVirtualPos();
        SetRegion(getRegion(PlayerPos));
    }

    public void RemoveRegion(ZSceneMapRegion region)
    {
        if (!sceneMapRegions_.Remove(region))
            return;
        // Later items move up, so the same number may now mean another region. With 0 removed, the
        // former 1 becomes 0, and SetRegion would take that for no change if the old index were
        // still 0.
        curRegionsIndex_ = -1;
        SetRegion(getRegion(PlayerPos));
    }

    public Vector3 GetCurRegionCenter() => Region?.Bounds.Center ?? default;

    public Vector2 GetCurRegionSize() => Region?.RegionSize ?? default;

    public Vector2 GetImgPos(Vector3 pos, Vector2 sizeDelta) => Region?.GetImgPos(pos, sizeDelta) ?? default;

    /// <summary>Of the whole picture with its margins, at so many units for each metre.</summary>
    public Vector3 GetImgSize(float preUnitSize) => Region is { } region
        ? new(region.RegionSize.X * preUnitSize / region.ImgViewRegion.X, region.RegionSize.Y * preUnitSize / region.ImgViewRegion.Y, 0) : default;

    public Vector2 GetImgViewRegion() => Region?.ImgViewRegion ?? default;

    public bool IsInSide(Vector3 pos) => Region?.IsInside(pos) ?? false;

    public string GetCurRegionMapAddress() => Region is { } region ? PictureOf(SceneMgr.Instance.SceneId, region.RegionName) : "";

    public string GetSceneMapAddress(int sceneId) => PictureOf(sceneId, NameOf(sceneId));

    public string GetSceneMapRegionDataAddress(int sceneId) => PictureOf(sceneId, "region_data");

    /// <summary>For the map of a scene that may not be loaded itself.</summary>
    public async VeltTask LoadMapRegionData(int sceneId)
    {
        // ContainsKey is true for loaded and for loading scenes alike. Scenes without a map row or
        // a minimap are passed over.
        if (regionDataDict_.ContainsKey(sceneId) || !MapInfoTableBase.Rows.TryGetValue(sceneId, out var map, false) || !map.IsShowMiniMap)
            return;
        // Set before the await, so that a second call in the meantime finds it.
        regionDataDict_[sceneId] = null;
        ZMapRegionData? data = null;
        try
        {
            data = await ZResLoader.Instance.LoadAssetAsync<ZMapRegionData>(GetSceneMapRegionDataAddress(sceneId), (cancelSource_ ??= ZCancelSource.Rent()).CreateToken());
        }
        catch (ZCancelException)
        {
            // The entry isn't touched here: unloading clears the dictionary, and a newer load may
            // have put its own entry there.
            return;
        }
        // After a load without result the entry goes, so a later call can try again.
        if (data != null)
            regionDataDict_[sceneId] = data;
        else
            regionDataDict_.Remove(sceneId);
    }

    public void ChangeTerrAnim(int sceneId) => LoadMapRegionData(sceneId).Forget();

    public void UnLoadMapRegionData()
    {
        // Comes first, because loads still under way hold tokens of this source and their entries
        // are about to go.
        ZCancelSource.Return(ref cancelSource_);
        foreach (var data in regionDataDict_.Values)
        {
            // A loop variable can't be passed by ref, hence the copy. It is null for a scene that
            // was still loading.
            var held = data;
            ZResLoader.Instance.ReleaseAsset(ref held);
        }
        regionDataDict_.Clear();
    }

    int getRegion(Vector3 pos)
    {
        // One below the least int, hence the long: even a region with the lowest priority can win.
        // Among equals the one added first stays, because only a greater priority replaces it.
        var (best, priority) = (-1, (long)int.MinValue - 1);
        for (var i = 0; i < sceneMapRegions_.Count; i++)
            if (sceneMapRegions_[i].Priority > priority && sceneMapRegions_[i].IsInside(pos))
                (best, priority) = (i, sceneMapRegions_[i].Priority);
        return best;
    }

    void SetRegion(int index)
    {
        if (curRegionsIndex_ == index)
            return;
        // Stored during loading too, so that queries are right even though the event is held back.
        curRegionsIndex_ = index;
        // While a scene loads, the last one still counts as the present one. Its entry tells.
        if (!StageMgr.Instance.IsLoading)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.MiniMapChanged);
    }

    static string GetZoneDataLoadPath(int sceneId, string suffix) => $"bin/areamap/{NameOf(sceneId)}{suffix}";

    static string PictureOf(int sceneId, string part) => $"{Pictures}{NameOf(sceneId)}/{NameOf(sceneId)}_{part}";

    static string NameOf(int sceneId)
    {
        // Takes what follows the last slash: "scenes/town" gives "town", and the region data lies
        // at "ui/textures/scenemaps/town/town_region_data". Without a slash LastIndexOf gives -1,
        // and the whole name is taken from 0.
        var file = SceneMgr.GetSceneFile(sceneId, out _);
        return file[(file.LastIndexOf('/') + 1)..];
    }
}
