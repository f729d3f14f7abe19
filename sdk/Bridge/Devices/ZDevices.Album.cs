/*
 * Saves textures to the album through the platform plugin, given the texture or its number.
 * NativeTextureManager resolves a number first, and an unknown one gives false.
 */
using DAraz;
using Orvex.Utility.Native;
using VeltEngine;

namespace Orvex.SDK;

// Pictures in the player's album, which other programs show too.
partial class ZDevices
{
    /// <summary>
    /// A texture that came from a file is copied as it is, others are encoded as PNG. Without a
    /// platform the result is false before anything is encoded.
    /// </summary>
    public static bool SaveTextureToSystemAlbum(NativeTexture texture, string? folderName) => Platform is { } platform &&
        (texture is { IsNative: true, FilePath: { } file } ? platform.SaveImageToAlbum(file, folderName) : platform.SaveImageToAlbum(ImageCodec.Png(texture.MainTexture!), folderName));

    public static bool SaveTextureToSystemAlbumById(int textureId, string? folderName) =>
        NativeTextureManager.Instance.Get(textureId) is { } texture && SaveTextureToSystemAlbum(texture, folderName);

    public static bool SaveToAlbum(int textureId)
    {
        // MainTexture is required here even when the texture has a file; the empty name selects
        // the program's own folder.
        if (NativeTextureManager.Instance.Get(textureId) is { } texture && texture.MainTexture)
            return SaveTextureToSystemAlbum(texture, "");
        ZDebug.LogError("[PhotoTextureMgr] SaveToAlbum failed");
        return false;
    }
}
