using StbImageSharp;
using StbImageWriteSharp;

namespace VeltEngine;

/// <summary>PNG and JPEG. Files start with the top row, textures with the bottom one.</summary>
public static class ImageCodec
{
    const int Largest = 8192;

    /// <summary>Gives a texture the size and the pixels of a file; false leaves it as it was.</summary>
    /// <param name="largest">For either side. A small file can claim to be a picture that fills the memory.</param>
    public static bool Load(Texture2D t, ReadOnlySpan<byte> file, int largest = Largest)
    {
        ImageResult image;
        try
        {
            using (var header = new MemoryStream(file.ToArray(), false))
                if (ImageInfo.FromStream(header) is { } size && (size.Width > largest || size.Height > largest))
                {
                    EngineConsole.LogError($"{t.Name}: a picture of {size.Width} x {size.Height} is too large.");
                    return false;
                }
            image = ImageResult.FromMemory(file.ToArray(), StbImageSharp.ColorComponents.RedGreenBlueAlpha);
        }
        catch (Exception e)
        {
            EngineConsole.LogError($"{t.Name}: not a readable picture ({e.Message}).");
            return false;
        }
        t.Replace(image.Width, image.Height, Flip(image.Data, image.Width * 4));
        return true;
    }

    public static byte[] Png(Texture2D t)
    {
        CheckFormat(t);
        return PngFile.Write(t.Width, t.Height, t.GetPixels<byte>());
    }

    public static byte[] Jpg(Texture2D t, int quality = 75)
    {
        CheckFormat(t);
        using var stream = new MemoryStream();
        new ImageWriter().WriteJpg(Flip(t.GetPixels<byte>(), t.Width * 4), t.Width, t.Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream, quality);
        return stream.ToArray();
    }

    static void CheckFormat(Texture2D t)
    {
        if (t.Format is not (GraphicsFormat.R8G8B8A8_SRGB or GraphicsFormat.R8G8B8A8_UNorm))
            throw new NotSupportedException($"{t.Name}: only textures of 8 bits in four channels can be written as files.");
    }

    static byte[] Flip(ReadOnlySpan<byte> rows, int row)
    {
        var flipped = new byte[rows.Length];
        for (var i = 0; i < rows.Length; i += row)
            rows.Slice(i, row).CopyTo(flipped.AsSpan(rows.Length - row - i));
        return flipped;
    }
}
