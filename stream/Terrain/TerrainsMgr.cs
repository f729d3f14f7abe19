/*
 * Owns the two load positions, one for what is drawn round the camera and one for what carries the
 * player, and the info of the current scene's ground. Init must come first; PreLoad then fetches
 * the info and waits for the ground at the place of arrival. After that Update follows both
 * positions each frame and starts a pass when one has moved far enough or is forced. Changes of
 * quality, layer or block set flags that the next frame picks up, and UnloadTerrain gives tiles
 * and info back.
 */
using DAraz;
using Halvor;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Physx;
using Orvex.Utility.Quality;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Keeps the ground round camera and player loaded, finer near them than far away.</summary>
public sealed partial class TerrainsMgr : ZSingleton<TerrainsMgr>, ILifecycle, IUpdate, ISceneLifecycle, IPhysxStreamingLoader
{
    /// <summary>
    /// The first two are also places in loadPosInfos_.
    /// </summary>
    public const ushort RENDER_TYPE = 0, PHYSICS_TYPE = 1, LOAD_POS_TYPE_COUNT = 2;

    /// <summary>The coarsest level that carries anyone.</summary>
    public const int LOAD_PHY_LOD = 1;

    const int MostTiles = 1 << 24, LongestName = 256;

    /// <summary>Tiles' objects that wait for their next use.</summary>
    static readonly ZList<Scenode> terrainObjBuffs_ = ZList<Scenode>.Rent(64);

    /// <summary>
    /// Indexed by dimension layer.
    /// </summary>
    readonly List<Scenode> sceneDimensionParents_ = [];
    readonly List<int> idBuffs_ = new(LoadTerrainDef.MAX_LOAD_TERRAIN_SIZE);
    /// <summary>
    /// Empty before Init and after UnInit; several methods test its length to see whether there is
    /// anything to work with.
    /// </summary>
    ZTerrainLoadPos[] loadPosInfos_ = [];
    Scenode? terrainParent_;
    TerrainInfoLoader? terrainInfoLoader_;
    /// <summary>
    /// The highest cell index along each axis, which is one less than the number of cells.
    /// </summary>
    Vector3Int clampSize_;
    /// <summary>
    /// A negative layer shows none, while block -1 shows all. lodOffset_ is the finest level that
    /// the present grade may use.
    /// </summary>
    int currentDimensionLayer_, currentBlockIndex_ = -1, lodOffset_;
    bool showsBaked_ = true;

    public TerrainInfo? TerrainInfoData => terrainInfoLoader_?.TerrainInfo;
    /// <summary>
    /// Info alone is not enough: without a folder or with an empty grid there is nothing to load,
    /// and Update and PreLoad stop there.
    /// </summary>
    public bool HasTerrainTiles => TerrainInfoData is { resDir.Length: > 0 } info && info.terrainSize != default;
    public Scenode? TerrainParent => terrainParent_;
    public ZTerrainLoadPos[] LoadPosInfos => loadPosInfos_;
    public ZList<Scenode> TerrainObjBuff => terrainObjBuffs_;
    public int CurrentDimensionLayer => currentDimensionLayer_;
    public int CurrentBlockIndex => currentBlockIndex_;

    public Vector3 CameraPos => (Camera.Main ?? Camera.Current)?.Transform.Position ?? default;

    /// <summary>The camera's while there is no player.</summary>
    public Vector3 PlayerPos => GlobalParameters.SceneInteractivePosistionValid ? GlobalParameters.CurrentCalculatePosition : CameraPos;

    public void Init()
    {
        terrainParent_ = new Scenode(TerrainHelper.TERRAINS_PARENT_NAME);
        // Tiles' objects hang below this node and are used again in later scenes.
        VeltObject.DontDestroyOnLoad(terrainParent_);
        // The order must match RENDER_TYPE and PHYSICS_TYPE.
        loadPosInfos_ = [new(RENDER_TYPE), new(PHYSICS_TYPE)];
        GamePhysics.Instance.AddPhysxLoader(this);
        QualityListeners.SceneDetail += Follow;
    }

    public void Update(float deltaTime)
    {
        // While the scene changes, PreLoad does the loading, for the place of arrival and not for
        // the present one.
        if (GlobalParameters.IsSwitching || !HasTerrainTiles)
            return;
        if (showsBaked_ != ZTerrainCellLoader.IsShowBaked())
            ChangeGround();
        Follow(loadPosInfos_[RENDER_TYPE], CameraPos);
        Follow(loadPosInfos_[PHYSICS_TYPE], PlayerPos);
    }

    /// <summary>Meshes for some scenes also where the graphics device makes the ground of others.</summary>
    public void SetUseBakeMeshTerrain(bool value) => ZTerrainGpuComputePass.Instance?.UseBakeMesh = value;

    /// <summary>All that is drawn comes in its other form.</summary>
    void ChangeGround()
    {
        showsBaked_ = ZTerrainCellLoader.IsShowBaked();
        // Returns at once when baked meshes are shown, as these need no height maps.
        terrainInfoLoader_!.LoadMaps().Forget();
        var drawn = loadPosInfos_[RENDER_TYPE];
        // With -1 a tile counts as not asked for, so the forced pass requests it anew although its
        // level is the same.
        foreach (var cell in drawn.loadedDict.Values)
            cell.lodLv = -1;
        drawn.forceLoad = true;
    }

    void Follow(ZTerrainLoadPos p, Vector3 position)
    {
        // The order matters: isChanged compares with the stored boxes, which
        // UpdateAndCheckLoadInfo then overwrites. The pass runs on by itself, and isLoading keeps
        // another from starting beside it.
        if (isChanged(p, position) && UpdateAndCheckLoadInfo(position, p))
            TryLoadTerrain(p).Forget();
    }

    /// <summary>Loads the ground round the place where somebody is about to arrive.</summary>
    /// <param name="sceneId">-1 stands for the scene that is there now.</param>
    /// <exception cref="InvalidDataException">There is ground, and it cannot be had.</exception>
    public async VeltTask PreLoad(Vector3 startPos, int sceneId)
    {
        if (loadPosInfos_.Length == 0)
            return;
        // A scene without a name leaves the present info as it is.
        await initTerrainInfo(GetSceneName(sceneId));
        if (TerrainInfoData is not { } info)
            return;
        if (info.terrainDatas.Length > MostTiles)
        {
            ZDebug.LogError("The terrain count is too big, more than {0}", MostTiles);
            return;
        }
        if (!HasTerrainTiles)
            return;
        // One pass and up to three more, a second apart; if the place still does not carry after
        // the fourth, loading has failed.
        for (var tries = 0; ; tries++)
        {
            var loads = new List<VeltTask>(loadPosInfos_.Length);
            foreach (var p in loadPosInfos_)
            {
                // Stays set when the start lies outside the grid, so that Update looks again.
                p.forceLoad = true;
                if (UpdateAndCheckLoadInfo(startPos, p))
                    loads.Add(TryLoadTerrain(p));
            }
            await VeltTask.WhenAll([.. loads]);
            // Left meanwhile, or there is something to stand on.
            if (TerrainInfoData != info || IsLoaded(startPos))
                return;
            if (tries == MostTries)
                throw new InvalidDataException($"The ground of {info.resDir} cannot be loaded at {startPos}.");
            await VeltTask.Delay(TryAgainMs, unscaled: true);
        }
    }

    async VeltTask initTerrainInfo(string? sceneName)
    {
        if (string.IsNullOrEmpty(sceneName))
            return;
        if (sceneName.Length >= LongestName)
        {
            ZDebug.LogError("The scene name is out of range 256: {0}, {1}", sceneName.Length, sceneName);
            return;
        }
        sceneName = SceneNames.LandOf(sceneName);
        // The old loader is ended before the new one starts, so its late results cannot reach this
        // scene.
        TerrainInfoLoader.Return(ref terrainInfoLoader_);
        var loader = terrainInfoLoader_ = TerrainInfoLoader.Rent();
        // A different loader here means that another scene was asked for, or this one unloaded,
        // during the wait.
        if (!await loader.LoadTerrainInfo(TerrainHelper.GetTerrainInfoAddrPath(sceneName)) || loader != terrainInfoLoader_)
            return;
        // A grid of 8 by 1 by 8 cells gives (7, 0, 7).
        clampSize_ = loader.TerrainInfo!.terrainSize - new Vector3Int(1, 1, 1);
        // Has to wait for the info, which holds mobileStartLod.
        UpdateLoadOffset();
    }

    /// <summary>
    /// Null when the id is in no table, or for -1 when no main scene is there.
    /// </summary>
    public string? GetSceneName(int sceneId)
    {
        if (sceneId == -1)
            return ZResLoader.Instance.GetMainScene(allowFailed: true)?.SceneName;
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene) || !SceneResourceTableBase.Rows.TryGetValue(scene.SceneResourceId, out var resource))
            return null;
        // The part after the last slash. Without a slash LastIndexOf gives -1, and the whole text
        // is taken.
        return resource.SceneFile[(resource.SceneFile.LastIndexOf('/') + 1)..];
    }

    public void UnloadTerrain()
    {
        foreach (var p in loadPosInfos_)
            p.OnUnload();
        // This also clears TerrainInfoData, by which a waiting PreLoad sees that the scene was
        // left.
        TerrainInfoLoader.Return(ref terrainInfoLoader_);
    }

    /// <summary>Follows the grade of scene details.</summary>
    public void SetTerrainBlocks(ETerrainBlocks terrainBlocks)
    {
        if (loadPosInfos_.Length > 0)
            loadPosInfos_[RENDER_TYPE].terrainBlocks = terrainBlocks;
        UpdateLoadOffset();
        // Both positions are forced, because the level offset also applies to the ground that
        // carries.
        foreach (var p in loadPosInfos_)
            p.forceLoad = true;
    }

    void Follow(QualitySceneDetail detail) => SetTerrainBlocks(detail.terrainBlocks);

    void UpdateLoadOffset() =>
        lodOffset_ = loadPosInfos_.Length == 0 || loadPosInfos_[RENDER_TYPE].terrainBlocks == ETerrainBlocks.E7x7 ? 0 : TerrainInfoData?.mobileStartLod ?? 1;

    /// <summary>Shows the ground of one part of the scene, or that of all with -1.</summary>
    public void SetLogicBlock(int blockIndex)
    {
        currentBlockIndex_ = blockIndex;
        // No tile is loaded for this; those held are shown or hidden.
        ShowDimension();
    }

    public void SetDimensionLayer(int layerIndex)
    {
        if (loadPosInfos_.Length == 0)
            return;
        currentDimensionLayer_ = layerIndex;
        if (layerIndex < sceneDimensionParents_.Count)
            for (var i = 0; i < sceneDimensionParents_.Count; i++)
                sceneDimensionParents_[i].SetActive(i == layerIndex);
        ShowDimension();
    }

    void ShowDimension()
    {
        foreach (var p in loadPosInfos_)
        {
            // Has an effect only on ground that is loaded as a whole and is not loaded yet; see
            // isChanged.
            p.isDimDataChanged = true;
            foreach (var cell in p.loadedDict.Values)
                ZTerrainCellLoader.UpdateCellShow(cell);
        }
    }

    public void SetOffset(Vector3 offset)
    {
        if (terrainParent_)
            terrainParent_!.Transform.Position = offset;
    }

    /// <summary>Whether the ground at a place carries.</summary>
    public bool IsLoaded(Vector3 position)
    {
        // True where no ground can be expected, such as outside the grid, so that nobody waits for
        // what never comes.
        if (TerrainInfoData is not { validCells.Count: > 0 } info || loadPosInfos_.Length == 0 || !GetSubPos3DByWorldPos(position, out var cell))
            return true;
        // What is drawn does not count, since tiles for the player are loaded apart from it.
        var loaded = loadPosInfos_[PHYSICS_TYPE].loadedDict;
        if (loaded.Count == 0)
            return false;
        // Each tile that reaches into the cell must be loaded. A cell without an entry has none
        // and counts as ready, and ids that name no tile are passed over, as no load could bring
        // them.
        if (info.validCells.TryGetValue(TerrainHelper.PosToIndex(cell, info.terrainSize), out var tiles))
            foreach (var id in tiles.terrainIndex)
                if ((uint)id < (uint)info.terrainDatas.Length && !(loaded.TryGetValue(id, out var tile) && tile.isLoaded))
                    return false;
        return true;
    }

    /// <summary>Ground comes with <see cref="PreLoad"/>, which whoever moves the player waits for.</summary>
    public VeltTask EnsureLoadedAsync(Vector3 position) => VeltTask.Completed;

    /// <summary>
    /// Nothing to do at these steps: ground comes with PreLoad and goes with UnloadTerrain.
    /// </summary>
    public void OnLeaveScene() { }
    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    public void UnInit()
    {
        // Listeners go first, so that no change of quality or physics request arrives while things
        // are taken apart.
        QualityListeners.SceneDetail -= Follow;
        GamePhysics.Instance.RemovePhysxLoader(this);
        // Comes before the parked objects are destroyed, since a tile that is recycled parks its
        // object in that list, below terrainParent_.
        UnloadTerrain();
        foreach (var p in loadPosInfos_)
            p.OnUnInit();
        loadPosInfos_ = [];
        foreach (var node in terrainObjBuffs_)
            VeltObject.Destroy(node);
        // The list is static and outlives this instance, so destroyed objects must not stay in it
        // for the next one.
        terrainObjBuffs_.Clear();
        sceneDimensionParents_.Clear();
        if (terrainParent_)
            VeltObject.Destroy(terrainParent_!);
        terrainParent_ = null;
    }
}
