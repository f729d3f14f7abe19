using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Holds effects that will be wanted soon. One that cannot be loaded keeps nobody waiting.</summary>
sealed class EffectPreload
{
    readonly List<Scenode> loaded_ = [];
    ZCancelSource? cancelSource_;

    /// <summary>What was held before is let go of.</summary>
    public async VeltTask Load(IEnumerable<string> paths)
    {
        Clear();
        var source = cancelSource_ = ZCancelSource.Rent();
        var tasks = new List<VeltTask>();
        foreach (var path in paths.Distinct())
            tasks.Add(Load(path, source));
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
