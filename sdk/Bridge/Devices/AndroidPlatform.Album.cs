/*
 * Puts pictures into the device's shared album. Both overloads of SaveImageToAlbum hand AddToAlbum
 * only the step that fills the file, by writing bytes or by copying. AddToAlbum chooses folder and
 * name, runs that step, then tells the media scanner.
 */
using DAraz;
using Orvex.SDK;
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
            var folder = PictureFiles.FolderIn(album);
            // Below throws an IOException for a name that leads out of the folder, which ends here
            // as false.
            if (!string.IsNullOrEmpty(folderName))
                folder = PictureFiles.Below(folder, folderName);
            // Neither WriteAllBytes nor Copy creates missing folders; one that exists is left as
            // it is.
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, PictureFiles.NewName());
            write(path);
            // The file has to exist by now, since the scan reads it to list it for gallery
            // programs.
            AskWithActivity<object>("android.media.MediaScannerConnection", "scanFile", new[] { path }, new[] { "image/png" }, null);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PlatformException)
        {
            ZDebug.LogError(e, "SaveTextureToSystemAlbum");
            return false;
        }
    }

    internal static string? FindAlbum()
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
