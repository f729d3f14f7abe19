using Orvex.SDK;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.ZGame;

// Portraits that are kept on the device, and those that go to the object storage.
partial class SnapShotMgr
{
    const string Extension = ".png";

    /// <summary>Bytes that the picture takes as a file.</summary>
    public int GetTextureSize(int nativeTextureId) => nativeTextureId == NoPicture ? 0 : NativeTextureManager.Instance.Get(nativeTextureId)?.Size ?? 0;

    public long GetTextureSize(string path) => new FileInfo(path).Length;

    public void SavePortraitToLoacl(string folderName, string fileName, int textureId, bool isDelOtherFile = true) =>
        SavePortraitToLoacl(folderName, fileName, NativeTextureManager.Instance.Get(textureId), isDelOtherFile);

    /// <param name="isDelOtherFile">the folder keeps no other portrait</param>
    public void SavePortraitToLoacl(string folderName, string fileName, NativeTexture? texture, bool isDelOtherFile = true)
    {
        if (texture == null)
            return;
        var path = getPath(folderName, fileName);
        var folder = Path.GetDirectoryName(path)!;
        Directory.CreateDirectory(folder);
        if (!isDelOtherFile)
        {
            ZDevices.CacheTextureToSystemAlbum(texture, path, ESavePhotoType.Png, false);
            return;
        }
        // The picture's own file may be among those that go.
        if (texture.FilePath != path)
        {
            var written = path + ".new";
            File.Delete(written);
            ZDevices.CacheTextureToSystemAlbum(texture, written, ESavePhotoType.Png, false);
            File.Move(written, path, true);
        }
        ZDevices.DeleteOtherFiles(folder, Path.GetFileName(path));
    }

    /// <summary>0 without such a portrait, or when it has another size.</summary>
    /// <param name="size">bytes of the file; 0 for any</param>
    public int GetFilePathTextureId(string folderName, string fileName, int size, int token)
    {
        if (cancelSource_ is null || NativeTextureManager.Instance.Get(getPath(folderName, fileName), token) is not { } texture)
            return 0;
        if (size != 0 && size != texture.Size)
        {
            NativeTextureManager.Instance.Remove(texture);
            return 0;
        }
        addTextureCount(texture.Id);
        return texture.Id;
    }

    public void DeleLocalPortrait(string folderName, string fileName) => ZDevices.DeleteTextureToSystemAlbum(getPath(folderName, fileName));

    public bool isHaveFile(string path) => File.Exists(path);

    public byte[] LoadFile(string path) => File.ReadAllBytes(path);

    public void PostBytes(UploadParm parm, int textureId)
    {
        if (NativeTextureManager.Instance.Get(textureId)?.MainTexture is { } picture)
            postBytes(parm, ImageCodec.Png(picture));
    }

    /// <param name="filePath">below the program's data, without its extension</param>
    public void PostBytes(UploadParm parm, string filePath)
    {
        if (Below(filePath) is var path && File.Exists(path))
            postBytes(parm, LoadFile(path));
    }

    static void postBytes(UploadParm parm, byte[] bytes) => UploadMgr.Instance.UploadPicture(EUploadPlatform.Stovr, parm, bytes);

    static string getPath(string folder, string file) => Below($"{folder}/{file}");

    /// <summary>Scripts take names from servers: none leads out of the program's data.</summary>
    static string Below(string name) =>
        ZPath.FindBelow(ZPath.PersistentDataPath, name + Extension) ?? throw new IOException($"{name} is no plain name below {ZPath.PersistentDataPath}.");
}
