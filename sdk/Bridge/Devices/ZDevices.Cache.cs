using DAraz;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.SDK;

// Pictures that the game keeps for itself, by the paths that it gave them.
partial class ZDevices
{
    /// <returns>The picture's path.</returns>
    public static string CacheTextureToSystemAlbum(NativeTexture texture, EPhotoType photoType, bool ignoreCompression)
    {
        var folder = Path.Combine(Application.PersistentDataPath, photoType switch
        {
            EPhotoType.CacheThumbnailPhoto => "ThumbnailPhoto",
            EPhotoType.CacheRenderPhoto => "RenderPhoto",
            _ => "OriginalPhoto",
        });
        Directory.CreateDirectory(folder);
        return CacheTextureToSystemAlbum(texture, $"{folder}/{PictureFiles.NewName()}", ESavePhotoType.Png, ignoreCompression);
    }

    /// <summary>A picture that came from a file is copied, but not over another one.</summary>
    /// <param name="ignoreCompression">Keeps more of the picture where its kind loses some.</param>
    public static string CacheTextureToSystemAlbum(NativeTexture texture, string targetPath, ESavePhotoType saveType, bool ignoreCompression)
    {
        var path = PictureFiles.Own(targetPath);
        if (texture is { IsNative: true, FilePath: { } file })
        {
            File.Copy(file, path);
            return targetPath;
        }
        try
        {
            File.WriteAllBytes(path, saveType == ESavePhotoType.JPG ? ImageCodec.Jpg(texture.MainTexture!, ignoreCompression ? 100 : 90) : ImageCodec.Png(texture.MainTexture!));
        }
        catch (IOException)
        {
            // A half picture on a full disk helps nobody.
            File.Delete(path);
            throw;
        }
        return targetPath;
    }

    public static string? SaveToCacheAlbum(EPhotoType photoType, int saveTextureId, bool ignoreCompression)
    {
        if (saveTextureId != 0 && NativeTextureManager.Instance.Get(saveTextureId) is { } texture && texture.MainTexture)
            return CacheTextureToSystemAlbum(texture, photoType, ignoreCompression);
        ZDebug.LogError("[PhotoTextureMgr] SaveToCacheAlbum failed");
        return null;
    }

    /// <summary>0 when the file is no picture. Whoever asks has to give the texture back.</summary>
    public static int GetNativeTextureByPath(string path, int token) => NativeTextureManager.Instance.Get(path, token, false)?.Id ?? 0;

    /// <summary>As the player's country writes it; empty without a file.</summary>
    public static string GetTextureCreateTime(string path) => File.Exists(path) ? File.GetCreationTime(path).ToString() : "";

    /// <summary>Its age in whole days.</summary>
    public static int GetTextureSurplusTime(string path) => File.Exists(path) ? (DateTime.Now - File.GetCreationTime(path)).Days : 0;

    public static void DeleteTextureToSystemAlbum(string path)
    {
        if (File.Exists(path))
            File.Delete(PictureFiles.Own(path));
    }

    /// <summary>Leaves one file in a folder, and the folders in it.</summary>
    public static void DeleteOtherFiles(string folderPath, string notDelFileNmae)
    {
        if (!Directory.Exists(folderPath))
            return;
        foreach (var file in Directory.GetFiles(PictureFiles.Own(folderPath)))
            if (Path.GetFileName(file) != notDelFileNmae)
                File.Delete(file);
    }
}
