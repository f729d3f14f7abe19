using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Holds effects that will be wanted soon. One that cannot be loaded keeps nobody waiting.</summary>
sealed class EffectPreload
{
    readonly List<Scenode> loaded_ = [];
    readonly List<string> made_ = [];
    ZCancelSource? cancelSource_;

    /// <summary>What was held before is let go of.</summary>
    /// <param name="withInstances">also makes one of each, so that the first use costs nothing</param>
    public async VeltTask Load(IEnumerable<string> paths, bool withInstances)
    {
        Clear();
        var source = cancelSource_ = ZCancelSource.Rent();
        var tasks = new List<VeltTask>();
        foreach (var path in paths.Distinct())
        {
            tasks.Add(Load(path, source));
            if (withInstances)
                tasks.Add(Make(path, source));
        }
        await VeltTask.WhenAll([.. tasks]);
        if (ReferenceEquals(source, cancelSource_))
            ZCancelSource.Return(ref cancelSource_);
    }

    public void Clear()
    {
        ZCancelSource.Return(ref cancelSource_);
        foreach (var asset in loaded_)
        {
            var held = (Scenode?)asset;
            ZResLoader.Instance.ReleaseAsset(ref held);
        }
        loaded_.Clear();
        foreach (var path in made_)
            ZResLoader.Instance.ReleasePreloadObject(path, 1);
        made_.Clear();
    }

    async VeltTask Make(string path, ZCancelSource source)
    {
        made_.Add(path);
        try
        {
            await ZResLoader.Instance.PreloadObject(path, 1, source.CreateToken());
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[effect] preload " + path);
        }
    }

    async VeltTask Load(string path, ZCancelSource source)
    {
        try
        {
            var asset = await ZResLoader.Instance.LoadAssetAsync<Scenode>(path, source.CreateToken());
            if (asset is not null && ReferenceEquals(source, cancelSource_))
                loaded_.Add(asset);
            else
                ZResLoader.Instance.ReleaseAsset(ref asset);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[effect] preload " + path);
        }
    }
}
