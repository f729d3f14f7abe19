using Orvex.Utility.Native;
using Orvex.ZGame;

namespace Orvex.Scripts;

/// <summary>Pictures from web servers. Those that are asked for by a name are kept as files until their folder is deleted.</summary>
public sealed class ZDownloadManager : ZSingleton<ZDownloadManager>, ILifecycle
{
    const int NoPicture = -1;

    readonly record struct PendingCallbacksInfo(Action<int>? Callback, uint CancelToken);

    /// <summary>Who waits for the download from an address.</summary>
    readonly Dictionary<string, List<PendingCallbacksInfo>> pendingCallbacks_ = new(8);
    ZCancelSource? cancelSource_;

    public void Init() => cancelSource_ = ZCancelSource.Rent();

    public void UnInit()
    {
        pendingCallbacks_.Clear();
        ZCancelSource.Return(ref cancelSource_);
    }

    /// <summary>
    /// The callback gets the number of a native texture, which it has to give back, or -1. Callers who ask for an address
    /// that is being downloaded get that download's picture.
    /// </summary>
    public void GetPicture(string fileName, string url, uint cancelToken, Action<int>? callback, string foldName = "")
    {
        if (string.IsNullOrEmpty(fileName) || string.IsNullOrEmpty(url))
        {
            ZDebug.LogError("FileName or filePath is null!");
            callback?.Invoke(NoPicture);
            return;
        }
        var folder = string.IsNullOrEmpty(foldName) ? HttpFile.TempHttpPath : ZPath.FindBelow(HttpFile.TempHttpPath, foldName);
        if (folder == null || !ZPath.IsPlainName(fileName))
        {
            ZDebug.LogError("A picture cannot be kept as {0} in {1}", fileName, foldName);
            callback?.Invoke(NoPicture);
            return;
        }
        if (NativeTextureManager.Instance.Get($"{folder}/{fileName}.png", ZNativeTextureSourceToken.SOURCE_SNAPSHOOT) is { } kept)
        {
            if (callback != null)
                callback(kept.Id);
            else
                NativeTextureManager.Instance.Remove(kept);
            return;
        }
        if (pendingCallbacks_.TryGetValue(url, out var waiting))
        {
            waiting.Add(new(callback, cancelToken));
            return;
        }
        pendingCallbacks_.Add(url, [new(callback, cancelToken)]);
        Download(url, folder, fileName + ".png");
    }

    void Download(string url, string folder, string fileName)
    {
        var request = HttpRequest.Rent();
        (request.Url, request.UploadFilePath, request.FileName, request.DataType) = (url, folder, fileName, EHttpGetDataType.ETexture);
        var token = (cancelSource_ ??= ZCancelSource.Rent()).CreateToken();
        HttpMgr.Instance.PushRequestToQueue(request, token, false, response =>
        {
            ZCancelSource.ReleaseToken(token);
            var file = response.HasError ? "" : response.Value;
            response.Recycle();
            Answer(url, file);
        }, null, failed =>
        {
            ZCancelSource.ReleaseToken(token);
            Answer(failed, "");
        });
    }

    void Answer(string url, string file)
    {
        // Nobody waits any more when the first callback runs, so that it may ask again.
        if (!pendingCallbacks_.Remove(url, out var waiting))
            return;
        foreach (var (callback, token) in waiting)
        {
            try
            {
                callback?.Invoke(file == "" || ZCancelSource.IsCanceled(token) ? NoPicture
                    : NativeTextureManager.Instance.Get(file, ZNativeTextureSourceToken.SOURCE_HTTP_DOWNLOAD)?.Id ?? NoPicture);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e);
            }
        }
    }

    /// <summary>Downloads a picture without keeping it. The texture is the caller's; null when there is none.</summary>
    public async VeltTask<Texture2D?> LoadNextImage(string url, uint cancelToken)
    {
        if (string.IsNullOrEmpty(url))
            return null;
        var texture = new Texture2D(2, 2, TextureFormat.RGBA32);
        try
        {
            using var web = WebRequest.Get(url);
            (web.Timeout, web.MaxBytes) = (PlayerPicture.LongestDownload, PlayerPicture.MostBytes);
            await web.Send();
            if (web.Result != WebResult.Success)
                ZDebug.LogError("Load Image faild: " + web.Error);
            else if (ImageCodec.Load(texture, web.Data, PlayerPicture.LargestSide))
            {
                texture.Apply(true, true);
                return texture;
            }
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError("Load Image faild: " + e.Message);
        }
        VeltObject.Destroy(texture);
        return null;
    }

    /// <summary>Deletes folders of the program's data, or of what it keeps for a while. False when one could not be.</summary>
    public static bool DeleteDirectoryByPath(string[]? filePath, bool ispersistentDataPath)
    {
        if (filePath is null or [])
            return false;
        var root = ispersistentDataPath ? ZPath.PersistentDataPath : Application.TemporaryCachePath;
        try
        {
            foreach (var name in filePath)
                if (!string.IsNullOrEmpty(name))
                    ZDirectory.DeleteDirectorySafely(ZPath.FindBelow(root, name.TrimEnd('/', '\\')) ?? throw new IOException($"{name} is no folder below {root}."));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError("ZDownloadManager delete directory failed:" + e);
            return false;
        }
    }
}
