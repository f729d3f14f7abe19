/*
 * Lets scripts load and release instances, preloaded assets and images through the one resource
 * loader. The loads return at once and answer through callbacks, and what they obtain stays with
 * the script until it calls the matching release method. Only CreateInstanceAsync takes a cancel
 * token from the caller; the other loads pass NeverCancelToken and cannot be stopped from here.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex;

partial class LuaAsyncBridge
{
    const int Urgent = 7000;

    static ZResLoader Loader => ZResLoader.Instance;

    public static void CreateInstanceAsync(string address, uint token, Action<Scenode?>? onLoad, Action<Exception>? onException) =>
        Loader.CreateInstanceAsync(new ZResAddress(address), token, Urgent).Deliver(onLoad, onException);

    /// <summary>
    /// The ref reaches only this parameter. The script's own variable is not changed, so the script
    /// has to drop it itself.
    /// </summary>
    public static void ReleaseInstance(Scenode? instance, bool parentStay = false) => Loader.ReleaseInstance(ref instance, false, parentStay);

    /// <summary>Keeps an asset until <see cref="ReleasePreloadAsset"/>.</summary>
    /// <param name="type">an <see cref="EPreloadAssetTypeForLua"/></param>
    public static void PreloadAsset(string address, int type, Action? onLoad, Action<Exception>? onException)
    {
        // An unknown type becomes a failed task instead of a throw, so it takes the same way
        // through Deliver as a load that fails.
        var load = type switch
        {
            (int)EPreloadAssetTypeForLua.ETexture => Loader.HoldAsset<Texture>(address, ZCancelSource.NeverCancelToken),
            (int)EPreloadAssetTypeForLua.ETmplet => Loader.HoldAsset<Scenode>(address, ZCancelSource.NeverCancelToken),
            (int)EPreloadAssetTypeForLua.ETextAsset => Loader.HoldAsset<LoadedText>(address, ZCancelSource.NeverCancelToken),
            _ => VeltTask.FromException(new ArgumentException($"type invalid {type}")),
        };
        load.Deliver(onLoad, onException);
    }

    public static void ReleasePreloadAsset(string address) => Loader.UnHoldAsset(address);

    /// <summary>
    /// The count of 1 has its counterpart in ReleasePreloadObject; change both together.
    /// </summary>
    public static void PreloadObject(string address, Action? onLoad, Action<Exception>? onException) =>
        Loader.PreloadObject(address, 1, ZCancelSource.NeverCancelToken).Deliver(onLoad, onException);

    public static void ReleasePreloadObject(string address) => Loader.ReleasePreloadObject(address, 1);

    /// <summary>
    /// Forget lets the script go on without a task to await. Failures other than cancelling are
    /// logged inside AsyncLoadImage.
    /// </summary>
    public static void LoadImage(ZResAddress address, Action<Texture> callback) => AsyncLoadImage(address, callback).Forget();

    /// <summary>The texture is the caller's until <see cref="ReleaseImage"/>. Without one there is no call.</summary>
    public static async VeltTask AsyncLoadImage(ZResAddress address, Action<Texture> callback)
    {
        if (address.IsEmpty)
        {
            ZDebug.LogError("[AsyncLoadImage] address is empty!");
            return;
        }
        // The callback runs inside the try as well, so an exception from the script's own code is
        // logged as a load error. A cancel passes the filter and reaches whoever awaits.
        try
        {
            // The pattern rules out null, then the texture's own conversion to bool has to agree
            // before the callback runs.
            if (await Loader.LoadAssetAsync<Texture>(address, ZCancelSource.NeverCancelToken, Urgent) is { } texture && texture)
                callback(texture);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, "[AsyncLoadImage] load image error");
        }
    }

    public static void ReleaseImage(Texture? texture) => Loader.ReleaseAsset(ref texture);

    public static void OnLowMemory() => Loader.OnLowMemory();
}
