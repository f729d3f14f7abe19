using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A place for one asset. The latest request counts, and what was there stays until its successor has come.</summary>
sealed class HeldAsset<T> where T : DataAsset
{
    ZCancelSource? source;
    T? asset;
    int loads;

    public T? Value => asset is { } held && held ? held : null;

    /// <param name="allowFail">a missing one is no error</param>
    /// <param name="dropMissing">a missing one also takes the place of what was there</param>
    /// <returns>whether another one is there now, or none any more</returns>
    public async VeltTask<bool> Load(string? address, bool allowFail = false, bool dropMissing = false)
    {
        Cancel();
        if (string.IsNullOrEmpty(address))
            return false;
        var turn = ++loads;
        source = ZCancelSource.Rent();
        try
        {
            var loaded = await ZResLoader.Instance.LoadAssetAsync<T>(address, source.CreateToken(), allowFail: allowFail);
            if (loaded is null && (!dropMissing || asset is null))
                return false;
            // Each load counts as a use, also that of the same asset.
            var isOther = !ReferenceEquals(loaded, asset);
            ZResLoader.Instance.ReleaseAsset(ref asset);
            asset = loaded;
            return isOther;
        }
        catch (ZCancelException)
        {
            return false;
        }
        finally
        {
            if (turn == loads)
                Cancel();
        }
    }

    public void Cancel() => ZCancelSource.Return(ref source);

    public void Release()
    {
        Cancel();
        ZResLoader.Instance.ReleaseAsset(ref asset);
        asset = null;
    }
}
