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
    Texture2DArray? heightMaps_, holeMaps_;
    bool mapsAreComing;

    TerrainInfoLoader() { }

    public TerrainInfo? TerrainInfo => terrainInfo_;

    public static TerrainInfoLoader Rent() => pool_.Rent();

    /// <summary>Ends a load that is under way, and gives the info back.</summary>
    public static void Return(ref TerrainInfoLoader? loader) => pool_.Return(ref loader);

    /// <returns>False when the scene has no ground of its own, or was left meanwhile.</returns>
    /// <exception cref="InvalidDataException">It has, and its description is damaged.</exception>
    public async VeltTask<bool> LoadTerrainInfo(string infoPath)
    {
        ZCancelSource.Return(ref cancelSource_);
        if (!ZResLoader.Instance.ExistAsset<TerrainInfo>(infoPath))
            return false;
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var info = await ZResLoader.Instance.LoadAssetAsync<TerrainInfo>(infoPath, cancelSource_.CreateToken(), allowFail: true);
            terrainInfo_ = info ?? throw new InvalidDataException($"The description {infoPath} of the ground cannot be read.");
            await LoadMaps();
            ZCancelSource.Return(ref cancelSource_);
            return true;
        }
        catch (ZCancelException)
        {
            return false;
        }
    }

    /// <summary>Only ground that the graphics device makes needs them.</summary>
    public async VeltTask LoadMaps()
    {
        if (terrainInfo_ is not { } info || mapsAreComing || heightMaps_ is not null || ZTerrainCellLoader.IsShowBaked())
            return;
        mapsAreComing = true;
        cancelSource_ ??= ZCancelSource.Rent();
        try
        {
            heightMaps_ = await Load(info.heightMapPath);
            holeMaps_ = await Load(info.holeMapPath);
            TerrainHelper.OnTerrainInfoLoad(info, heightMaps_, holeMaps_);
        }
        catch (ZCancelException)
        {
            // The scene was left.
        }
        finally
        {
            mapsAreComing = false;
        }

        async VeltTask<Texture2DArray?> Load(string path) =>
            path == "" ? null : await ZResLoader.Instance.LoadAssetAsync<Texture2DArray>(path, cancelSource_!.CreateToken(), allowFail: true);
    }

    public void UnloadTerrainInfo()
    {
        TerrainHelper.OnTerrainInfoUnload();
        if (ZSingleton<ZResLoader>.IsCreated)
        {
            ZResLoader.Instance.ReleaseAsset(ref terrainInfo_);
            ZResLoader.Instance.ReleaseAsset(ref heightMaps_);
            ZResLoader.Instance.ReleaseAsset(ref holeMaps_);
        }
        (terrainInfo_, heightMaps_, holeMaps_) = (null, null, null);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        ZCancelSource.Return(ref cancelSource_);
        UnloadTerrainInfo();
    }

    public void Recycle() => pool_.Recycle(this);
}
