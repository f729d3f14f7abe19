using DAraz;
using Orvex.SDK;
using Orvex.Scripts;
using Orvex.Util;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.ZGame;

// Photos that are kept: those of the game, and those in the device's own album. Pictures go by their numbers, and whoever gets one
// gives it back.
partial class CameraFrameCtrl
{
    const int NoPicture = -1;

    /// <summary>The path of the new file; null without such a picture.</summary>
    /// <param name="photoType">an <see cref="EPhotoType"/></param>
    public string? SaveToCacheAlbum(int photoType, int nativeTextureId, bool ignoreCompression = false) =>
        ZDevices.SaveToCacheAlbum((EPhotoType)photoType, nativeTextureId, ignoreCompression);

    /// <summary>Asks the player first, where the system wants that.</summary>
    public void SaveToSystemAlbum(int nativeTextureId, Action<bool>? callback, string folderName = "") =>
        ZPermissionUtils.CheckOrRequestPermission(PlatformPermission.WritePhotoLibrary, isAllowed =>
        {
            var isSaved = isAllowed && ZDevices.SaveTextureToSystemAlbumById(nativeTextureId, folderName);
            callback?.Invoke(isSaved);
        });

    public string GetPCAlbumPath() => AlbumOf(Application.Product);

    internal static string AlbumOf(string? product) =>
        ZPath.MakePathStandard(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures), string.IsNullOrEmpty(product) ? "Vexor" : product));

    public string GetTextureCreateTime(string path) => ZDevices.GetTextureCreateTime(path);

    /// <summary>0 when the file is no picture.</summary>
    public int ReadTextureToSystemAlbum(string path, int token) => ZDevices.GetNativeTextureByPath(path, token);

    public void DeleteTextureToSystemAlbum(string path) => ZDevices.DeleteTextureToSystemAlbum(path);

    public bool CheckPhotoSafe(string path) => File.Exists(path);

    /// <summary>The file's name and its length in bytes.</summary>
    public string GetTextureBaseInfo(string path) => $"{Path.GetFileName(path)}|{new FileInfo(path).Length}";

    public async VeltTask<int> ReadPhotoToHttp(string url, uint token)
    {
        try
        {
            return await Download(url, token) is { } picture ? picture.Id : NoPicture;
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }
    }

    static async VeltTask<NativeTexture?> Download(string url, uint token)
    {
        var request = HttpRequest.Rent();
        request.Url = url;
        try
        {
            var picture = await PlayerPicture.Download(request, token, ZNativeTextureSourceToken.SOURCE_CAMERA_FRAME_CTRL);
            ZCancelSource.EnsureNotCanceled(token);
            if (picture == null)
                ZDebug.LogError("上传照片失败:respon为空");
            return picture;
        }
        finally
        {
            request.Recycle();
        }
    }
}
