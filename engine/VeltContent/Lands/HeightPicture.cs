using System.Runtime.InteropServices;
using StbImageSharp;

namespace VeltContent.Lands;

/// <summary>Heights of a landscape from a grey picture of 16 bits. Rows count from the south, as the client's z does.</summary>
sealed class HeightPicture
{
    readonly ushort[] samples;
    readonly float lowest, step;

    public unsafe HeightPicture(string file, float lowest, float highest)
    {
        (this.lowest, step) = (lowest, (highest - lowest) / ushort.MaxValue);
        if (!File.Exists(file))
            throw new ContentException(file, "there is no such picture");
        using var stream = File.OpenRead(file);
        int width, height, channels;
        var texels = StbImage.stbi__load_and_postprocess_16bit(new(stream), &width, &height, &channels, 1);
        if (texels == null)
            throw new ContentException(file, "the heights cannot be read");
        (Width, Height, samples) = (width, height, new ushort[width * height]);
        for (var row = 0; row < height; row++)
            new ReadOnlySpan<ushort>(texels + row * width, width).CopyTo(samples.AsSpan((height - 1 - row) * width));
        Marshal.FreeHGlobal((nint)texels);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Beyond the edge the land goes on level.</summary>
    public float this[int x, int z] => lowest + samples[Math.Clamp(z, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)] * step;
}
