using System.Globalization;
using DAraz;
using VeltEngine;
using VeltEngine.Platform;

partial class AndroidPlatform
{
    public bool SaveImageToAlbum(byte[] imageData, string? folderName) => AddToAlbum(folderName, path => File.WriteAllBytes(path, imageData));
    public bool SaveImageToAlbum(string imagePath, string? folderName) => AddToAlbum(folderName, path => File.Copy(imagePath, path));

    static bool AddToAlbum(string? folderName, Action<string> write)
    {
        if (FindAlbum() is not { } album)
            return false;
        try
        {
            var folder = Path.Combine(album, Application.Product is { Length: > 0 } product ? product : "Vexor", folderName ?? "");
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, DateTime.UtcNow.ToString("yyyyMMddHHmmss_fff_ffffff", CultureInfo.InvariantCulture) + ".png");
            write(path);
            AskWithActivity<object>("android.media.MediaScannerConnection", "scanFile", new[] { path }, new[] { "image/png" }, null);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PlatformException)
        {
            ZDebug.LogError(e, "SaveTextureToSystemAlbum");
            return false;
        }
    }

    static string? FindAlbum()
    {
        using var folder = Ask<PlatformObject?>("android.os.Environment", "getExternalStoragePublicDirectory", "DCIM");
        if (folder == null)
        {
            ZDebug.LogError("[AndroidPlatform]SaveImageToAlbum - Album folder is null");
            return null;
        }
        var path = folder.Call<string?>("getAbsolutePath");
        if (path == null)
            ZDebug.LogError("[AndroidPlatform]SaveImageToAlbum - Album path is null");
        return path;
    }
}
