using DAraz;
using DAraz.Pool;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Holds the info of one scene's ground.</summary>
public sealed class TerrainInfoLoader : IObjPooled
{
    static readonly ZObjectPool<TerrainInfoLoader> pool_ = new(() => new TerrainInfoLoader(), 1, 4);

    ZCancelSource? cancelSource_;
    TerrainInfo? terrainInfo_;

    TerrainInfoLoader() { }

    public TerrainInfo? TerrainInfo => terrainInfo_;

    public static TerrainInfoLoader Rent() => pool_.Rent();

    /// <summary>Ends a load that is under way, and gives the info back.</summary>
    public static void Return(ref TerrainInfoLoader? loader) => pool_.Return(ref loader);

    /// <returns>False when the scene has no ground of its own.</returns>
    public async VeltTask<bool> LoadTerrainInfo(string infoPath)
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var info = await ZResLoader.Instance.LoadAssetAsync<TerrainInfo>(infoPath, cancelSource_.CreateToken(), allowFail: true);
            if (info is null)
                return false;
            ZCancelSource.Return(ref cancelSource_);
            terrainInfo_ = info;
            return true;
        }
        catch (ZCancelException)
        {
            return false;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"Fail to load terrain info:{infoPath}");
            ZCancelSource.Return(ref cancelSource_);
            return false;
        }
    }

    public void UnloadTerrainInfo()
    {
        if (ZSingleton<ZResLoader>.IsCreated)
            ZResLoader.Instance.ReleaseAsset(ref terrainInfo_);
        terrainInfo_ = null;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        ZCancelSource.Return(ref cancelSource_);
        UnloadTerrainInfo();
    }

    public void Recycle() => pool_.Recycle(this);
}
