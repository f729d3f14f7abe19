/*
 * Keeps the photo addresses of each screen and sets the pace at which they change. A dungeon data
 * message leads to UpdateElectronicScreenData, which fills one list per screen. Update then fires
 * a Modify event at each interval; a listener answers by calling GetNextTextureStovrUrl for an
 * address and LoadNextImage for the picture. Init must have run before data is accepted, and
 * UnInit gives the pooled collections back.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Core;
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice.WorldNtfEvents;

namespace Orvex;

/// <summary>Two screens show photos of the players, one after the other. All screens change at the same time.</summary>
public sealed class ZUnionElectronicScreenMgr : ZSingleton<ZUnionElectronicScreenMgr>, ILifecycle, IUpdate
{
    const int Screens = 2;
    /// <summary>
    /// In seconds, and well above the one second that ZBillboard takes to fade, so a fade is
    /// normally over before the next begins.
    /// </summary>
    const float ChangeInterval = 6;

    /// <summary>
    /// Screen 1 has index 0. The values of screenDataDict_ are these same lists, not copies.
    /// </summary>
    readonly ZList<UnionElectronicScreenPhotoInfo>?[] tempList_ = new ZList<UnionElectronicScreenPhotoInfo>?[Screens];
    readonly IDisposable _disposable;
    ZDictionary<int, ZList<UnionElectronicScreenPhotoInfo>>? screenDataDict_;
    ZDictionary<int, int>? curPhotoIndexDict_;
    float changeTime_;
    bool isFuncOn_ = true;

    ZUnionElectronicScreenMgr() => throw new InvalidOperationException("ZUnionElectronicScreenMgr需要通过依赖注入框架初始化");

    /// <summary>
    /// Listening begins here, before Init. A message that comes so early is dropped, because
    /// screenDataDict_ is still null.
    /// </summary>
    public ZUnionElectronicScreenMgr(IDungeonDataService dungeonDataService, ISubscriber<SyncDungeonDataMessageEvent> subscriber) =>
        _disposable = subscriber.Subscribe(_ => UpdateElectronicScreenData(dungeonDataService.GetDungeonUnionEScreenInfo()));

    public void Init()
    {
        foreach (ref var photos in tempList_.AsSpan())
            photos = ZList<UnionElectronicScreenPhotoInfo>.Rent(8);
        (screenDataDict_, curPhotoIndexDict_) = (ZDictionary<int, ZList<UnionElectronicScreenPhotoInfo>>.Rent(8), ZDictionary<int, int>.Rent(8));
    }

    public void UnInit()
    {
        // Empties the dictionary before the lists it refers to go back to the pool.
        ClearAll();
        _disposable.Dispose();
        foreach (ref var photos in tempList_.AsSpan())
            ZList.Return(ref photos);
        ZDictionary<int, ZList<UnionElectronicScreenPhotoInfo>>.Return(ref screenDataDict_);
        ZDictionary<int, int>.Return(ref curPhotoIndexDict_);
    }

    public void ClearAll()
    {
        changeTime_ = 0;
        screenDataDict_?.Clear();
        curPhotoIndexDict_?.Clear();
    }

    /// <summary>Each screen begins anew with its first photo.</summary>
    public void UpdateElectronicScreenData(IReadOnlyDictionary<int, UnionEScreenInfo>? screenInfoDict)
    {
        if (screenDataDict_ == null)
            return;
        // Asked once for each set of data; LoadNextImage goes by this answer until the next one.
        isFuncOn_ = IsOpen();
        screenDataDict_.Clear();
        curPhotoIndexDict_!.Clear();
        if (screenInfoDict == null)
            return;
        foreach (var photos in tempList_)
            photos!.Clear();
        foreach (var (id, info) in screenInfoDict)
        {
            // There is no other screen.
            if (id is < 1 or > Screens)
                continue;
            var photos = tempList_[id - 1]!;
            if (info.PhotoGraphs != null)
                foreach (var photo in info.PhotoGraphs)
                    Add(photo, photos);
            screenDataDict_[id] = photos;
            // A screen named without photos returns to its default pictures at once. One with
            // photos waits for the next Modify event.
            if (info.PhotoGraphs is not { Count: > 0 })
                ZWorld.Instance.FireWorldEvent(EEventLocalType.UnionElectronicScreenReset, id);
        }
    }

    public int GetPhotoCount(int screenId) => screenDataDict_ != null && screenDataDict_.TryGetValue(screenId, out var photos) ? photos.Count : 0;

    /// <returns>empty for a screen without photos</returns>
    public string GetNextTextureStovrUrl(int screenId)
    {
        if (screenDataDict_ == null || !screenDataDict_.TryGetValue(screenId, out var photos) || photos.Count == 0)
            return "";
        // The first call has no index yet and gives photo 0. With three photos the next calls give
        // 1, 2 and then (2 + 1) % 3 = 0.
        var next = curPhotoIndexDict_!.TryGetValue(screenId, out var current) ? (current + 1) % photos.Count : 0;
        curPhotoIndexDict_![screenId] = next;
        return photos[next].StovrUrl;
    }

    public void Update(float deltaTime)
    {
        // Time counts only while there is data for a screen, as the sum isn't reached otherwise.
        // What exceeds the interval is dropped: 5.99 + 0.03 starts again at 0, not at 0.02.
        if (screenDataDict_ is not { Count: > 0 } || (changeTime_ += deltaTime) < ChangeInterval)
            return;
        changeTime_ = 0;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.UnionElectronicScreenModify);
    }

    /// <returns>the caller's; null while the photo wall is closed, and for a picture that can't be had</returns>
    public async VeltTask<NativeTexture?> LoadNextImage(string url, uint cancelToken)
    {
        // The address is tested here as well as in Add, since a caller may pass one that never was
        // in a list.
        if (!isFuncOn_ || !IsTrusted(url))
            return null;
        var request = HttpRequest.Rent();
        (request.Url, request.DataType) = (url, EHttpGetDataType.ETexture);
        HttpResponse? response = null;
        try
        {
            response = await HttpMgr.Instance.Get(request, cancelToken);
            if (response == null)
                ZDebug.LogError("下载照片失败:response为空");
            // The texture is taken from the response before the finally block recycles it. That
            // block also runs on cancellation and errors, so request and response go back either
            // way.
            return response is { HasError: false } ? NativeTextureManager.Instance.Get(response.Value, ZNativeTextureSourceToken.SOURCE_UNION_ELECTRONIC_SCREEN, true) : null;
        }
        finally
        {
            request.Recycle();
            response?.Recycle();
        }
    }

    /// <summary>
    /// One photo can add several entries, or none. Filtering here means that GetPhotoCount and the
    /// order of photos leave out what LoadNextImage would refuse for its address.
    /// </summary>
    static void Add(PhotoGraphShow photo, ZList<UnionElectronicScreenPhotoInfo> photos)
    {
        if (photo.Images == null)
            return;
        foreach (var image in photo.Images)
            if (image.Type == EPictureType.ECameraRender && IsTrusted(image.StovrUrl))
                photos.Add(new(photo.PhotoId, image.StovrUrl));
    }

    /// <summary>Whoever took a photo may have named any address. Pictures lie where the game's server is, which only this machine may do without encryption.</summary>
    internal static bool IsTrusted(string url)
    {
        // Drops the port: "localhost:8000" gives "localhost".
        var host = GameContext.ServerAddr.Split(':')[0];
        // A picture on this machine passes only if the server is here too; any other needs https
        // and the server's own host name. The scheme test at the end matters for the first case:
        // Uri also counts a file path without a host as loopback, and only this test turns it
        // down.
        var isTrusted = Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.IsLoopback ? host is "" or "127.0.0.1" or "localhost" : address.Scheme == Uri.UriSchemeHttps)
            && (address.IsLoopback || address.Host.Equals(host, StringComparison.OrdinalIgnoreCase)) && address.Scheme is "http" or "https";
        if (!isTrusted)
            ZDebug.LogWarning("A screen does not show {0}", url);
        return isTrusted;
    }

    /// <summary>
    /// Asks the Lua side. If any step on the way is missing, the null runs through to the end and
    /// the wall counts as open. The Lua handles are disposed on return.
    /// </summary>
    static bool IsOpen()
    {
        using var find = LuaClient.Instance?.GetTableFunc("Z.VMMgr", "GetVM");
        using var union = find?.Invoke<string, VeltEngine.Lua.LuaTable>("union");
        using var isOpen = union?.Get<VeltEngine.Lua.LuaFunction>("IsUnionPhotoWallOpen");
        return isOpen?.Invoke<bool>() ?? true;
    }
}
