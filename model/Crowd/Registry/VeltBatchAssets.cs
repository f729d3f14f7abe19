namespace Orvex.ZGame;

/// <summary>What the renderer knows by numbers. It forgets things a while after the last one has let go of them.</summary>
public abstract class VeltBatchAssets<T>(Func<double>? now) : CountedAssets<int, VeltBatchAssets<T>.BatchAssetData>(Delay, now) where T : VeltObject
{
    const double Delay = 2;

    public readonly record struct BatchAssetData(uint BatchID, T Asset, Action<T>? OnDestroyAsset);

    /// <param name="onDestroyAction">called when it is of no use any more; that of the first who registers it counts</param>
    /// <returns>the renderer's number</returns>
    public uint RegisterAsset(T asset, Action<T>? onDestroyAction)
    {
        if (RetainAsset(asset.InstanceId, out var known))
            return known.BatchID;
        var id = OnRegister(asset);
        Add(asset.InstanceId, new(id, asset, onDestroyAction));
        return id;
    }

    protected override void OnDispose(BatchAssetData data)
    {
        OnUnregister(data.BatchID);
        data.OnDestroyAsset?.Invoke(data.Asset);
    }

    protected abstract uint OnRegister(T asset);
    protected abstract void OnUnregister(uint batchId);
}
