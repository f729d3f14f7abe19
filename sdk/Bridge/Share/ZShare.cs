/*
 * Shares links and pictures through the "Share" plugin, and saves textures as PNG files under the
 * program's persistent folder. Without a plugin ShareLink does nothing, while ShareImage can still
 * hand the picture to AndroidPlatform. The path that SaveImageToLocal returns can be given to
 * ShareImage.
 */
using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Share;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.SDK;

/// <summary>Lets players send links and pictures to others.</summary>
public static class ZShare
{
    public const string CAPABILITY = "Share";

    static IShare? Plugin => (IShare?)Plugins.GetPlugin(CAPABILITY);

    /// <summary>
    /// Empty instead of null without a plugin, so callers can loop over it unchecked.
    /// </summary>
    public static SharePlatform[] SupportSharePlatforms => Plugin?.SupportSharePlatforms ?? [];

    public static void ShareLink(string title, string link, SharePlatform sharePlatform, string thumb, string description, string extra) =>
        Plugin?.ShareLink(title, link, thumb, description, sharePlatform, extra);

    /// <param name="image">The path of a picture.</param>
    public static void ShareImage(string title, string image, SharePlatform sharePlatform, string thumb, string description, string extra)
    {
        // Without a plugin only SharePlatform.System is served; other targets are dropped without
        // a log entry.
        if (Plugin is { } plugin)
            plugin.ShareImage(title, image, thumb, description, sharePlatform, extra);
        else if (sharePlatform == SharePlatform.System)
            AndroidPlatform.ShareImage(image);
    }

    /// <summary>Writes a picture into one of the program's folders, over one of the same name.</summary>
    /// <returns>Its path, or an empty text.</returns>
    public static string SaveImageToLocal(string folderName, string fileName, NativeTexture? texture)
    {
        if (texture == null)
            return "";
        string path;
        try
        {
            // A null or empty folder name means the persistent folder itself.
            var folder = string.IsNullOrEmpty(folderName) ? Application.PersistentDataPath : PictureFiles.Below(Application.PersistentDataPath, folderName);
            Directory.CreateDirectory(folder);
            path = PictureFiles.Below(folder, fileName + ".png");
        }
        catch (IOException e)
        {
            ZDebug.LogError($"ZShare getPath :{e.Message}");
            return "";
        }
        // Only an IOException becomes an empty text; others, such as UnauthorizedAccessException,
        // reach the caller.
        try
        {
            // The old picture may be the very one that is asked for.
            if (texture is { IsNative: true, FilePath: { } file } && Path.GetFullPath(file) == Path.GetFullPath(path))
                return path;
            // For "a" the picture goes to "a.png.new" first, so a failed write leaves the old
            // "a.png" whole.
            var written = path + ".new";
            // Clears what a broken-off save may have left; a missing file is no error here.
            File.Delete(written);
            ZDevices.CacheTextureToSystemAlbum(texture, written, ESavePhotoType.Png, false);
            // If no file was written, this throws FileNotFoundException, which is an IOException,
            // and the caller gets an empty text.
            File.Move(written, path, overwrite: true);
            return path;
        }
        catch (IOException e)
        {
            ZDebug.LogError($"ZShare SaveImageToLocal :{e.Message}");
            return "";
        }
    }

    public static NativeTexture? GetTextureById(int textureId) => NativeTextureManager.Instance.Get(textureId);
}
