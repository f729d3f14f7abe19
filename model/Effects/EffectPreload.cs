using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Holds effects that will be wanted soon. One that cannot be loaded keeps nobody waiting.</summary>
sealed class EffectPreload
{
    readonly List<Scenode> loaded_ = [];
    readonly List<string> made_ = [];
    ZCancelSource? cancelSource_;

    /// <summary>Tells loads that nobody wants any more from the present ones: a cancelled source may serve them again.</summary>
    int run_;

    /// <summary>What was held before is let go of.</summary>
    /// <param name="withInstances">also makes one of each, so that the first use costs nothing</param>
    public async VeltTask Load(IEnumerable<string> paths, bool withInstances)
    {
        Clear();
        var run = run_;
        cancelSource_ = ZCancelSource.Rent();
        var tasks = new List<VeltTask>();
        foreach (var path in paths.Distinct())
        {
            tasks.Add(Load(path, run, cancelSource_.CreateToken()));
            if (withInstances)
                tasks.Add(Make(path, cancelSource_.CreateToken()));
        }
        await VeltTask.WhenAll([.. tasks]);
        if (run == run_)
            ZCancelSource.Return(ref cancelSource_);
    }

    public void Clear()
    {
        run_++;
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

    async VeltTask Make(string path, uint token)
    {
        made_.Add(path);
        try
        {
            await ZResLoader.Instance.PreloadObject(path, 1, token);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[effect] preload " + path);
        }
    }

    async VeltTask Load(string path, int run, uint token)
    {
        try
        {
            var asset = await ZResLoader.Instance.LoadAssetAsync<Scenode>(path, token);
            if (asset is not null && run == run_)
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
