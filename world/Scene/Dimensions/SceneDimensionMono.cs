using DAraz;
using Halvor.Rendering;
using Orvex.Physx;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>
/// Stands in a scene that exists in several versions. These lie side by side; the one that is shown is moved to where the first one
/// belongs, with its own light, ground and weather.
/// </summary>
public sealed class SceneDimensionMono : VeltBehaviour
{
    const int First = 0, NoLayer = -1;

    ZCancelSource? cancelSource_;
    Vector3 layerOffset_;
    int nowLayer_ = NoLayer, askedLayer = NoLayer;

    /// <summary>What all versions share. It stays where it is.</summary>
    public Transform? PubLayer;

    /// <summary>By version, like the lights.</summary>
    public Transform[] LayerList = [];
    public Transform?[] LightRootList = [];

    /// <summary>The scene has come: shows the player's version of it.</summary>
    public VeltTask InitSceneDimension()
    {
        foreach (var root in LayerList)
            root.GetComponent<ColliderRootBase>()?.SyncInitPos(root.Position);
        return ChangeLayer(ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrLayer) ?? First);
    }

    /// <summary>Ends an earlier change that is still under way.</summary>
    public async VeltTask ChangeLayer(int layer)
    {
        if (layer < 0 || layer >= LayerList.Length)
        {
            ZDebug.LogError("invalid layer on ChangeLayer, layer={0}, layerLength={1}", layer, LayerList.Length);
            return;
        }
        if (layer == askedLayer)
            return;
        askedLayer = layer;
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            await Show(layer, cancelSource_.CreateToken());
            ZCancelSource.Return(ref cancelSource_);
        }
        catch (ZCancelException)
        {
            // Another version is wanted by now.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            askedLayer = nowLayer_;
            ZCancelSource.Return(ref cancelSource_);
        }
    }

    protected override void Awake()
    {
        SceneDimensionMgr.Instance.Mono = this;
        KeepMoving(true);
        for (var i = 0; i < LayerList.Length; i++)
            LayerList[i].Scenode.SetActiveEx(i == First);
    }

    protected override void OnDestroy()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (SceneDimensionMgr.Instance.Mono != this)
            return;
        SceneDimensionMgr.Instance.Mono = null;
        KeepMoving(false);
        TerrainsMgr.Instance.SetDimensionLayer(First);
        MoveGround(default);
    }

    /// <summary>The old version stays until one can stand in the new one.</summary>
    async VeltTask Show(int layer, uint token)
    {
        var before = layerOffset_;
        layerOffset_ = LayerList[layer].Position - LayerList[First].Position;
        for (var i = 0; i < LayerList.Length; i++)
        {
            LayerList[i].Position += before - layerOffset_;
            if (i != nowLayer_)
                LayerList[i].Scenode.SetActiveEx(i == layer);
        }
        TerrainsMgr.Instance.SetDimensionLayer(layer);
        MoveGround(-layerOffset_);
        changeLight(layer);
        var place = LayerList[layer].Position;
        await TerrainsMgr.Instance.PreLoad(place, NoLayer);
        ZCancelSource.EnsureNotCanceled(token);
        await GamePhysics.Instance.EnsureLoadedAsync(place);
        ZCancelSource.EnsureNotCanceled(token);
        ZCancelSource.ReleaseToken(token);
        if (nowLayer_ != NoLayer && nowLayer_ != layer)
            LayerList[nowLayer_].Scenode.SetActiveEx(false);
        nowLayer_ = layer;
        // Those that are kept lie where the old version stood.
        ZShadowCachePass.Instance?.forceUpdateAll = true;
        ShadowASMPass.Instance?.ForceUpdate = true;
    }

    void changeLight(int layer)
    {
        for (var i = 0; i < LightRootList.Length; i++)
            if (LightRootList[i] is { } light && light)
                light.Scenode.SetActiveEx(i == layer);
            else
                ZDebug.LogError("场景:{0}，次元:{1}，LightRootList下标{2}对应的Transform无效，请美术检查",
                    SceneMgr.Instance.ToSceneId != 0 ? SceneMgr.Instance.ToSceneId : SceneMgr.Instance.SceneId, layer, i);
        if (ZWorld.Instance.GetWorldAttr<RepeatedField<int>?>(EAttrType.AttrSceneWeather) is { } weathers && weathers.Count > layer)
            FarshoreEnvInterface.instance?.CrossToEnvRecordByIndex(weathers[layer]);
    }

    /// <summary>What the graphics device knows of ground and boxes stays where it was stored.</summary>
    static void KeepMoving(bool on)
    {
        ZHizCull.Instance.SkipDispatch = on;
        ZShadowCachePass.Instance?.delayDrawShadowCache = !on;
        TerrainsMgr.Instance.SetUseBakeMeshTerrain(on);
    }

    static void MoveGround(Vector3 offset)
    {
        TerrainsMgr.Instance.SetOffset(offset);
        ZVegetationMgr.Instance.SetOffset(offset);
    }
}
