using DAraz;
using VeltEngine;

namespace Orvex.Utility;

partial class FileEx
{
    const int ThumbnailScale = 8;

    /// <summary>Writes a PNG file, and unless told otherwise a thumbnail with ".mip" behind its name.</summary>
    public static void SaveTexture(Texture2D texture, string path, bool destroyAfterSave = true, bool withMipmap = true)
    {
        if (!Directory.Exists(path))
            Directory.CreateDirectory(Path.GetDirectoryName(path) is { Length: > 0 } folder ? folder : throw new InvalidOperationException($"{path} lies in no folder."));
        File.WriteAllBytes(path, ImageCodec.Png(texture));
        if (withMipmap)
        {
            var small = TextureScale.ScaleTexture(texture, Math.Max(texture.Width / ThumbnailScale, 1), Math.Max(texture.Height / ThumbnailScale, 1));
            File.WriteAllBytes(path + ".mip", ImageCodec.Png(small));
            VeltObject.Destroy(small);
        }
        if (destroyAfterSave)
            VeltObject.Destroy(texture);
    }

    /// <summary>The picture's own size replaces the given one. Null for a file that is no picture.</summary>
    public static Texture2D? OpenTexture(int width, int height, string path)
    {
        var texture = new Texture2D(width, height, TextureFormat.RGBA32, false);
        if (ImageCodec.Load(texture, File.ReadAllBytes(path)))
            return texture;
        VeltObject.Destroy(texture);
        ZDebug.LogError("OpenTexture error, path={0}", path);
        return null;
    }
}
