using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Holds the info of one scene's ground. Each load has a loader of its own, so that what an ended one still brings belongs to nobody else.</summary>
public sealed class TerrainInfoLoader
{
    ZCancelSource? cancelSource_;
    TerrainInfo? terrainInfo_;
    Texture2DArray? heightMaps_, holeMaps_;
    bool mapsAreComing, isEnded;

    TerrainInfoLoader() { }

    public TerrainInfo? TerrainInfo => terrainInfo_;

    public static TerrainInfoLoader Rent() => new();

    /// <summary>Ends a load that is under way, and gives the info back.</summary>
    public static void Return(ref TerrainInfoLoader? loader)
    {
        loader?.End();
        loader = null;
    }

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
            if (isEnded)
            {
                Release();
                return false;
            }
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
            if (!isEnded)
                holeMaps_ = await Load(info.holeMapPath);
            if (isEnded)
            {
                Release();
                return;
            }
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
        Release();
    }

    void Release()
    {
        if (ZSingleton<ZResLoader>.IsCreated)
        {
            ZResLoader.Instance.ReleaseAsset(ref terrainInfo_);
            ZResLoader.Instance.ReleaseAsset(ref heightMaps_);
            ZResLoader.Instance.ReleaseAsset(ref holeMaps_);
        }
        (terrainInfo_, heightMaps_, holeMaps_) = (null, null, null);
    }

    void End()
    {
        isEnded = true;
        ZCancelSource.Return(ref cancelSource_);
        UnloadTerrainInfo();
    }
}
