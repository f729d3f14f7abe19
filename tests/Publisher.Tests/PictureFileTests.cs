/*
 * Saves, finds, shares and deletes pictures in a temporary folder and checks that names cannot
 * lead outside the program's own data folder. The constructor starts the engine, points the static
 * PersistentDataPath at a data folder within the temporary one, and draws a 4 by 2 texture for the
 * tests to save. Textures are held by NativeTextureManager, so those a test loads are removed
 * again by hand. Dispose puts the old path back before the engine stops and then deletes the
 * folder.
 */
using Orvex.SDK;
using Orvex.Utility.Native;
using VeltEngine;

namespace Publisher.Tests;

/// <summary>Pictures that scripts keep, delete and send, by names that may come from a server.</summary>
public sealed class PictureFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pictures").FullName;
    readonly string before;
    readonly NativeTexture drawn;

    public PictureFileTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        before = Application.PersistentDataPath;
        // The data folder lies one level below the temporary one, which leaves room for a file
        // that is outside the program's reach yet still cleaned up.
        Application.PersistentDataPath = folder + "/data";
        drawn = NativeTextureManager.Instance.Get(new Texture2D(4, 2, TextureFormat.RGBA32, false), 0)!;
    }

    public void Dispose()
    {
        NativeTextureManager.Instance.Remove(drawn);
        Application.PersistentDataPath = before;
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// These two bytes begin the PNG signature. A file shorter than that gives false instead of an
    /// exception.
    /// </summary>
    static bool IsPng(string path) => File.ReadAllBytes(path) is [0x89, 0x50, ..];

    [Fact]
    public void A_picture_is_kept_found_again_and_deleted()
    {
        var path = ZDevices.SaveToCacheAlbum(EPhotoType.CacheThumbnailPhoto, drawn.Id, false)!;
        Assert.StartsWith($"{folder}/data/ThumbnailPhoto/", path);
        Assert.True(IsPng(path));
        Assert.NotEmpty(ZDevices.GetTextureCreateTime(path));
        Assert.Equal(0, ZDevices.GetTextureSurplusTime(path));
        // Loading by path gives a new texture id, so the size is read back through that id to show
        // that the file really holds the picture.
        var found = ZDevices.GetNativeTextureByPath(path, 0);
        Assert.Equal((4, 2), (ZShare.GetTextureById(found)!.Width, ZShare.GetTextureById(found)!.Height));
        NativeTextureManager.Instance.Remove(found);

        var other = ZDevices.SaveToCacheAlbum(EPhotoType.CacheThumbnailPhoto, drawn.Id, false)!;
        // The second argument names the one file to keep.
        ZDevices.DeleteOtherFiles(Path.GetDirectoryName(path)!, Path.GetFileName(other));
        Assert.Equal([other], Directory.GetFiles(Path.GetDirectoryName(path)!));
        ZDevices.DeleteTextureToSystemAlbum(other);
        Assert.False(File.Exists(other));
    }

    [Fact]
    public void Nothing_outside_the_programs_folders_is_written_or_deleted()
    {
        var stranger = folder + "/stranger.png";
        File.WriteAllText(stranger, "mine");
        // One path is plainly outside, one starts inside but climbs out, and one is relative.
        foreach (var path in (string[])[stranger, folder + "/data/../stranger.png", "../stranger.png"])
        {
            Assert.ThrowsAny<IOException>(() => ZDevices.CacheTextureToSystemAlbum(drawn, path, ESavePhotoType.Png, false));
            // The relative path is resolved against the working directory, where there may be no
            // such file to delete.
            if (File.Exists(path))
                Assert.ThrowsAny<IOException>(() => ZDevices.DeleteTextureToSystemAlbum(path));
        }
        Assert.ThrowsAny<IOException>(() => ZDevices.DeleteOtherFiles(folder, ""));
        // This method reports a refusal with an empty path where the ones above throw. Both the
        // folder and the file name are tried, since either could climb out.
        Assert.Equal("", ZShare.SaveImageToLocal("..", "stranger", drawn));
        Assert.Equal("", ZShare.SaveImageToLocal("shared", "../../stranger", drawn));
        Assert.Equal("mine", File.ReadAllText(stranger));
    }

    [Fact]
    public void A_picture_for_sharing_replaces_the_last_one_but_never_itself()
    {
        var path = ZShare.SaveImageToLocal("shared", "me", drawn);
        Assert.Equal($"{folder}/data/shared/me.png", path);
        var loaded = NativeTextureManager.Instance.Get(path, 0)!;
        // The texture was loaded from the very file it is saved to, so deleting the old file first
        // could lose the picture.
        Assert.Equal(path, ZShare.SaveImageToLocal("shared", "me", loaded));
        Assert.True(IsPng(path));
        Assert.Equal(path, ZShare.SaveImageToLocal("shared", "me", drawn));
        // Saving under the same name leaves a single file and no temporary ones beside it.
        Assert.Equal([path], Directory.GetFiles($"{folder}/data/shared"));
        NativeTextureManager.Instance.Remove(loaded);

        ZShare.ShareImage("", path, Halvor.Plugins.Share.SharePlatform.Tocsa, "", "", "");
        Assert.Empty(EngineHost.OpenedUrls);
        ZShare.ShareImage("", path, Halvor.Plugins.Share.SharePlatform.System, "", "", "");
        // Sharing through the system opens the folder that holds the picture, not the picture
        // itself; the Tocsa call before it opened nothing.
        Assert.Equal([new Uri($"{folder}/data/shared").AbsoluteUri], EngineHost.OpenedUrls);
    }
}
